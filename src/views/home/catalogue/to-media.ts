/*
 * Turns loops of the catalogue into media videos, from a card button, a menu entry or the
 * selection bar. All three first map scenes to clips of the video bank, and appear only if that
 * finds one. The clips are looked up again when the action runs, so it works on the bank as it is
 * then.
 */
import { html, nothing } from 'lit-html'
import { convertMediaBankItemsKind } from '#library/media/bank'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import type { MenuAction } from '#ui/dialogs/context-menu'
import type { CardButton } from '#ui/lists/picture-card'
import { selectedScenes, selection } from './selection'

/** The clips of the media bank that these scenes show. */
function clipsOf(scenes: readonly ScenePreset[]): string[] {
  // A set, so two scenes that show the same clip yield it once. Going through the bank also drops
  // links to clips that are no longer in it.
  const linked = new Set(scenes.filter((scene) => scene.isMediaLoopPreset).map((scene) => scene.linkedMediaLoopId))
  return state.videoLoopsBank.filter(({ id }) => linked.has(id)).map(({ id }) => id)
}

/** A loop becomes a video that plays once with sound, and leaves the catalogue. */
const makeVideos = (scenes: readonly ScenePreset[]) => (): void =>
  void convertMediaBankItemsKind(clipsOf(scenes), 'media')

/**
 * Mapping over the clips gives an empty list for a scene without one, so a caller can spread the
 * result with no check of its own.
 */
export const toMediaButton = (scene: ScenePreset): CardButton[] =>
  clipsOf([scene]).map(() => ({
    act: 'toMedia',
    icon: '⇄',
    title: 'Pasar este videoloop a la pestaña Media (Videos)',
    run: makeVideos([scene]),
  }))

export const toMediaEntry = (scene: ScenePreset): MenuAction[] =>
  clipsOf([scene]).map(() => ({ label: '⇄ Pasar a Media (Videos)', onClick: makeVideos([scene]) }))

function makeSelectedVideos(): void {
  // Read before clearing, since the scenes are derived from the selected ids.
  const scenes = selectedScenes()
  selection.clear()
  makeVideos(scenes)()
}

export const selectedToMediaButton = () =>
  clipsOf(selectedScenes()).length > 0
    ? html`
        <button
          class="btn small"
          id="presetsBulkConvertToMediaBtn"
          title="Pasar los videoloops seleccionados a la pestaña Media (Videos con audio, fuera de Loops)"
          @click=${makeSelectedVideos}
        >
          ${label('⇄ Pasar a Media{ (Videos)}')}
        </button>
      `
    : nothing
