/*
 * Offers the overlays and backgrounds of the scene library as cues, with the scene's own id as cue
 * id. A background goes on air or into preview as the caller asks, while an overlay is only ever
 * handed to the switcher.
 */
import { backgrounds, overlays } from '#library/scenes/library'
import { stackOverlay } from '#live/switcher/overlays'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import type { Cue } from './cue'

/**
 * Takes the id out of the scene and passes just that on, so the action works by id and not with
 * this copy.
 */
export function fireBackground(press: Press, { id }: ScenePreset, goLive: boolean): void {
  if (goLive) actions.takeScene?.(press, id)
  else actions.preparePresetInPreview?.(id, true)
}

export const overlayCues = (): Cue[] =>
  overlays().map((scene) => ({
    cueId: scene.id,
    badge: 'OVERLAY',
    isLive: state.activeOverlayIds.includes(scene.id),
    name: scene.name,
    sub: scene.folder || 'Overlays',
    outTrigger: 'on_overlay_on',
    filterName: scene.name,
    // Leaves goLive aside: there is no way into preview for an overlay here.
    fire: (press) => stackOverlay(press, scene.id),
  }))

export const backgroundCues = (): Cue[] =>
  backgrounds().map((scene) => ({
    cueId: scene.id,
    badge: scene.isMediaLoopPreset ? 'LOOP VIDEO' : 'FONDO',
    name: scene.name,
    sub: scene.folder || 'Fondos',
    outTrigger: 'on_take_preset',
    filterName: scene.name,
    fire: (press, goLive) => fireBackground(press, scene, goLive),
  }))
