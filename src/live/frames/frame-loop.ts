import type { Ctx } from '#draw/drawing'
import { guarded } from '#draw/faults'
import { resetSurface } from '#draw/surface'
import { beginFrame } from '#program/frame-pictures'
import { type EndedProgramFade, stepProgramFades } from '#program/media-fades'
import { state, type View } from '#state/state'

export interface Moment {
  /** The callback's time in milliseconds. */
  now: number
  /** Seconds of animation. */
  time: number
  /** When the work of this frame began. */
  startedAt: number
}

/** One monitor: the canvas is looked up anew each time, since a screen may redraw it. */
export interface Painter {
  view: View
  canvas: string
  /** The size the canvas gets; without it the canvas keeps its own. */
  size?: () => [w: number, h: number]
  paint: (ctx: Ctx, w: number, h: number, time: number) => void
  /** Milliseconds from one picture to the next, for a small monitor beside a large one. */
  pause?: number
}

const FASTEST = 30
const SILENCE = 100
/** Milliseconds that the monitors wait at most for the answer to a click: a key held down clicks on and on. */
const LONGEST_WAIT = 50

const painters: Painter[] = []
const jobs: ((moment: Moment) => void)[] = []
const fadeListeners: ((fade: EndedProgramFade) => void)[] = []

/** A monitor is drawn in every frame while its view is on screen. */
export const addPainter = (...added: Painter[]): void => void painters.push(...added)

/** Jobs run in every frame after the monitors, in the order in which they were added. */
export const addFrameJob = (job: (moment: Moment) => void): void => void jobs.push(job)

export const onFadeEnd = (listener: (fade: EndedProgramFade) => void): void => void fadeListeners.push(listener)

/** When each monitor with a pause was painted last. */
const paintedAt = new Map<string, number>()

function isPausing({ canvas, pause }: Painter, now: number): boolean {
  if (!pause) return false
  if (now - (paintedAt.get(canvas) ?? -pause) < pause) return true
  paintedAt.set(canvas, now)
  return false
}

function paintMonitor({ canvas: id, size, paint }: Painter, time: number): void {
  const canvas = document.getElementById(id) as HTMLCanvasElement | null
  if (!canvas || canvas.offsetParent === null) return
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  const [w, h] = size?.() ?? [canvas.width, canvas.height]
  resetSurface({ canvas, ctx }, w, h)
  paint(ctx, w, h, time)
}

/** Renders a frame when one is due. Nothing is caught up: the next one is measured from this call. */
export function renderFrame(now: number): void {
  const interval = 1000 / Math.min(state.targetFPS || FASTEST, FASTEST)
  const elapsed = now - state.lastFrameTime
  if (elapsed < 0.9 * interval) return

  const startedAt = performance.now()
  state.lastFrameTime = now
  state.simTime += elapsed / 1000
  const time = state.simTime
  // A hidden window may get one frame a second. Nobody sees it jump, and the outputs take its fades over with each snapshot.
  const longestStep = document.hidden ? elapsed : undefined
  for (const fade of stepProgramFades(state, elapsed, longestStep)) {
    for (const listener of fadeListeners) guarded(`The end of the ${fade} fade`, () => listener(fade))
  }
  beginFrame()
  const isCovered = state.isCleanOutputShown
  for (const painter of painters) {
    if (painter.view !== state.activeView || isCovered || isPausing(painter, now)) continue
    guarded(painter.canvas, () => paintMonitor(painter, time))
  }
  for (const job of jobs) guarded('A job', () => job({ now, time, startedAt }))
}

let lastCallback = 0
let isAnswering = false

/** The frame callback: it asks for the next one first, so that no failure stops the loop. */
function mainLoop(now: number): void {
  requestAnimationFrame(mainLoop)
  lastCallback = now
  if (!isAnswering || now - state.lastFrameTime > LONGEST_WAIT) renderFrame(now)
  isAnswering = false
}

/** Runs for the life of the window, also while the system gives a covered or minimised window no callbacks. */
export function startMainLoop(): void {
  requestAnimationFrame(mainLoop)
  // What a click or key did shows before the monitors go on: without a graphics card their next picture takes 30 ms.
  for (const input of ['pointerdown', 'click', 'keydown']) {
    addEventListener(
      input,
      () => {
        isAnswering = true
      },
      true,
    )
  }
  setInterval(() => {
    const now = performance.now()
    if (now - lastCallback > SILENCE) renderFrame(now)
  }, 1000 / FASTEST)
}
