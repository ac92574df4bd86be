import { editPresetsLightly } from '#library/scenes/presets'
import { broadcastState, post } from '#live/windows/live-sync'
import { countdownSyncOf } from '#model/scenes/countdown'
import type { ScenePreset } from '#model/scenes/scene'
import { withStreamFormat } from '#program/overlays'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { on, raise } from '#state/hub'
import { state } from '#state/state'
import { beginCountdownOf } from './countdown-on-air'
import { readSwitcher } from './switcher'
import { takePreviewToProgram } from './take'

/** Whether a scene of the catalogue is on air: as the program, or over it. */
export const isOnAir = (id: string): boolean => id === state.liveProgramPresetId || state.activeOverlayIds.includes(id)

/** Puts these overlays on air and no others. */
export function showOverlays(ids: string[]): void {
  state.activeOverlayIds = ids
  editPresetsLightly((preset) => (ids.includes(preset.id) ? withStreamFormat(preset) : preset))
  raise('overlays')
}

/** Tells the windows that an overlay was switched; the second console asks the main one to do so. */
export function tellOverlay(ovId: string): void {
  const { activeOverlayIds } = state
  const countdownSync = countdownSyncOf(state)
  if (state.IS_COMPANION_CONTROL_WIN)
    post({ type: 'COMPANION_CMD', cmd: 'toggle_overlay', ovId, activeOverlayIds, countdownSync })
  else broadcastState()
}

/** Lets an overlay join those on air, or leave them, and nothing else: for keys, pads and favourites. */
export function stackOverlay(overlay: ScenePreset): void {
  showOverlays(switched(overlay.id, true))
  if (state.activeOverlayIds.includes(overlay.id)) beginCountdownOf(overlay)
  tellOverlay(overlay.id)
}

/** What is on air once an overlay is switched: alone it takes the place of all others, or goes; stacked it joins or leaves them. */
function switched(id: string, isStacked = false): string[] {
  const onAir = state.activeOverlayIds
  if (!isStacked) return onAir.length === 1 && onAir[0] === id ? [] : [id]
  return onAir.includes(id) ? onAir.filter((other) => other !== id) : [...onAir, id]
}

/** Switches an overlay from where it is made: what is linked to it stays as it is. */
export function switchOverlayAlone(overlay: ScenePreset): void {
  readSwitcher()
  showOverlays(switched(overlay.id))
  if (state.activeOverlayIds.includes(overlay.id)) beginCountdownOf(overlay)
  tellOverlay(overlay.id)
}

/**
 * Switches an overlay on or off air. A background linked to it goes on air with it.
 */
export function toggleOverlayLiveNow(id: string, stackShift = false): void {
  const overlay = state.presets.find((preset) => preset.id === id)
  if (!overlay) return
  readSwitcher()

  showOverlays(switched(id, stackShift))
  const isTurnedOn = state.activeOverlayIds.includes(id)

  const background = isTurnedOn && actions.linkedBackgroundOf?.(id)
  if (background) {
    actions.preparePresetInPreview?.(background)
    takePreviewToProgram()
  }
  if (isTurnedOn) beginCountdownOf(overlay)
  emitInternalEventForAutomation(isTurnedOn ? 'on_overlay_on' : 'on_overlay_off', { name: overlay.name, id })
  tellOverlay(id)
}

/** The switch of all overlays: those on air stay marked and come back with it. */
export function setMasterOverlays(enabled: boolean): void {
  readSwitcher()
  state.masterOverlaysEnabled = enabled
  raise('overlays')
  broadcastState()
}

export function turnOffAllOverlays(): void {
  readSwitcher()
  showOverlays([])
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
