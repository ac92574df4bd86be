import { editPresetsLightly } from '#library/scenes/presets'
import { broadcastState } from '#live/windows/live-sync'
import { withStreamFormat } from '#program/overlays'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { on, raise } from '#state/hub'
import { overrules, type Press } from '#state/press'
import { state } from '#state/state'
import { beginCountdownOf } from './countdown-on-air'
import { readSwitcher } from './switcher'
import { takeScene } from './take'

/** Whether a scene of the catalogue is on air: as the program, or over it. */
export const isOnAir = (id: string): boolean => id === state.liveProgramPresetId || state.activeOverlayIds.includes(id)

/** Puts these overlays on air and no others. */
export function showOverlays(ids: string[]): void {
  state.activeOverlayIds = ids
  editPresetsLightly((preset) => (ids.includes(preset.id) ? withStreamFormat(preset) : preset))
  raise('overlays')
}

/** The last press on each overlay, and on all of them together. */
const lastOn = new Map<string, Press>()
const ALL = ''

/** Whether something was pressed later that is about this overlay, too. */
const isOverruled = (press: Press, id: string): boolean =>
  [lastOn.get(id), lastOn.get(ALL)].some((last) => last && overrules(last, press))

/** What is on air once an overlay is switched: alone it takes the place of all others, or goes; stacked it joins or leaves them. */
function switched(press: Press, id: string, isStacked: boolean): string[] {
  const isOn = state.activeOverlayIds.includes(id)
  const others = state.activeOverlayIds.filter((other) => other !== id)
  const staying = isStacked ? others : others.filter((other) => isOverruled(press, other))
  const goes = isOn && staying.length === others.length
  return goes ? staying : [...staying, id]
}

/** Switches an overlay on or off air. A background linked to it goes on air with it, unless the one there shall stay. */
export function toggleOverlayLiveNow(
  press: Press,
  id: string,
  { isStacked = false, keepsBackground = false } = {},
): void {
  const overlay = state.presets.find((preset) => preset.id === id)
  if (!overlay || isOverruled(press, id)) return
  readSwitcher()
  showOverlays(switched(press, id, isStacked))
  lastOn.set(isStacked ? id : ALL, press)
  const isTurnedOn = state.activeOverlayIds.includes(id)
  const background = isTurnedOn && !keepsBackground && actions.linkedBackgroundOf?.(id)
  if (background) takeScene(press, background)
  if (isTurnedOn) beginCountdownOf(overlay)
  emitInternalEventForAutomation(isTurnedOn ? 'on_overlay_on' : 'on_overlay_off', { name: overlay.name, id })
  broadcastState()
}

/** Lets an overlay join those on air, or leave them, and nothing else: for keys, pads and favourites. */
export const stackOverlay = (press: Press, id: string): void =>
  actions.toggleOverlay?.(press, id, { isStacked: true, keepsBackground: true })

/** The switch of all overlays: those on air stay marked and come back with it. */
export function setMasterOverlays(enabled: boolean): void {
  readSwitcher()
  state.masterOverlaysEnabled = enabled
  raise('overlays')
  broadcastState()
}

export function turnOffAllOverlays(press: Press): void {
  readSwitcher()
  showOverlays(state.activeOverlayIds.filter((id) => isOverruled(press, id)))
  lastOn.set(ALL, press)
  broadcastState()
}

/**
 * Takes off the air what is no overlay any more, and answers whether something was. It goes at once: a scene that became
 * a background would cover the program while it fades.
 */
export function dropFormerOverlays(): boolean {
  const overlays = new Set(state.presets.flatMap(({ id, isOverlay }) => (isOverlay ? id : [])))
  const kept = state.activeOverlayIds.filter((id) => overlays.has(id))
  for (const id of state.overlayAlphas.keys()) if (!overlays.has(id)) state.overlayAlphas.delete(id)
  if (kept.length === state.activeOverlayIds.length) return false
  showOverlays(kept)
  return true
}

// Whoever deletes a scene, here or in the second console, only tells that the library has changed.
// A deleted background stays until the next take: the program has a copy of its own.
on('presets', () => {
  if (!state.IS_COMPANION_CONTROL_WIN && dropFormerOverlays()) broadcastState()
})
