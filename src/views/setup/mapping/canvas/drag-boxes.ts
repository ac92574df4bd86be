/*
 * Turns presses on boxes, grips and the knob into changes of a screen. The three press functions
 * differ in how they reckon the changes; dragScreen applies these on each move and stores the
 * screens on release. The lines in `snapped` are shared with the overlay, which reads them at each
 * redraw.
 */
import { moveScreen, setScreens } from '#live/screens/edit-screens'
import { dragHandle, type Handle, moveBox, scaleOnStage, turnTowards } from '#model/screens/drag'
import type { OutputScreen } from '#model/screens/output-records'
import { boxOf, isLocked } from '#model/screens/places'
import { type Axis, snapLines } from '#model/screens/snap'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { type Drag, followPress } from '#ui/frame/follow-press'

/** The lines to which the dragged box has snapped. */
export let snapped: Partial<Record<Axis, number>> = {}

/**
 * The size on the page, zoom included, by which pointer distances become fractions: 82 pixels on a
 * map 820 wide are 0.1.
 */
const canvasSize = () => {
  const { width, height } = element('multiscreenMap').getBoundingClientRect()
  return { width, height }
}

/** While it is dragged, only the canvas is drawn; the release stores it and tells the hall. */
const dragScreen = (
  down: PointerEvent,
  { id }: OutputScreen,
  redraw: () => void,
  changesFor: (...moved: Parameters<Drag['move']>) => Partial<OutputScreen>,
) =>
  followPress(down, {
    move(...moved) {
      moveScreen(id, changesFor(...moved))
      redraw()
    },
    end(hasMoved) {
      // Emptied before either branch draws again, so that no snap line outlasts the drag.
      snapped = {}
      if (hasMoved) setScreens(state.screens)
      else redraw()
    },
  })

/** Selects a box, and moves it if it is not locked. */
export function pressBox(down: PointerEvent, screen: OutputScreen, redraw: () => void): void {
  if (down.button !== 0) return
  state.selectedScreenId = screen.id
  raise('setup')
  const view = state.setupViewMode
  // Comes after the selection, so a locked box can still be selected.
  if (isLocked(screen, view)) return
  const { width, height } = canvasSize()
  const start = boxOf(screen, view)
  // The box itself is left out, or it would snap to its own edges.
  const others = state.screens.filter(({ id }) => id !== screen.id)
  const lines = {
    x: snapLines('x', view, state.setupGuides, others),
    y: snapLines('y', view, state.setupGuides, others),
  }
  dragScreen(down, screen, redraw, (_, dx, dy) => {
    const to = { x: start.x + dx / width, y: start.y + dy / height }
    // Whether to snap is read on each move, while the lines stay those found at the press.
    const moved = moveBox(screen, view, to, state.setupSnapEnabled ? lines : { x: [], y: [] })
    snapped = moved.snapped
    return moved.changes
  })
}

export function pressHandle(down: PointerEvent, screen: OutputScreen, handle: Handle, redraw: () => void): void {
  if (down.button !== 0) return
  const { width, height } = canvasSize()
  dragScreen(down, screen, redraw, ({ ctrlKey, metaKey, altKey }, dx, dy) => {
    // The keys are read on each move, so pressing Ctrl midway takes effect at once; the stage view
    // ignores them.
    const moved = [dx / width, dy / height] as const
    if (state.setupViewMode === 'stage') return scaleOnStage(screen, handle, ...moved)
    return dragHandle(screen, handle, ...moved, ctrlKey || metaKey || altKey)
  })
}

export function pressKnob(down: PointerEvent, screen: OutputScreen, redraw: () => void): void {
  if (down.button !== 0) return
  const box = (down.currentTarget as HTMLElement).parentElement as HTMLElement
  // Measured once, at the press. The rectangle around a turned box has the same centre as the box,
  // so the angle is right at whatever turn the drag begins.
  const { left, top, width, height } = box.getBoundingClientRect()
  // Each view has its own angle, so turning a screen on the stage leaves its output alone.
  const field = state.setupViewMode === 'stage' ? 'stageRot' : 'outRot'
  dragScreen(down, screen, redraw, ({ clientX, clientY, shiftKey }) => ({
    [field]: turnTowards(clientX - left - width / 2, clientY - top - height / 2, shiftKey),
  }))
}
