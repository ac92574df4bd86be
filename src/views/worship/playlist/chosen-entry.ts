/*
 * Builds the panel for a single playlist entry: its picture, its own style and background, and
 * buttons to move or remove it. A look is changed by passing just the one field to
 * setPlaylistEntryLook, so the other stays out of it. Moving and removing make a new list and hand
 * it to setPlaylist. Removing compares objects, not ids, so the entry passed in must be the very
 * one that is in state.worshipPlaylist.
 */
import { html } from 'lit-html'
import { setPlaylist } from '#library/songs/meeting-playlist'
import { setPlaylistEntryLook } from '#live/worship/playlist-look'
import { movedBy } from '#model/basics/lists'
import { shortened } from '#model/basics/shortened'
import type { WorshipPlaylistEntry } from '#model/songs/worship-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { recordSelect } from '#ui/controls/record-select'
import { entryPicture } from './entry'

/**
 * The playlist is read at the click, so the move applies to the order of that moment. The entry is
 * found by id; -1 is one place up.
 */
const mover = (id: string, places: number, title: string, face: string) => html`
  <button
    class="btn square small"
    title=${title}
    @click=${() => setPlaylist(movedBy(state.worshipPlaylist, id, places))}
  >
    ${face}
  </button>
`

/** What can be set and done with the entry that was clicked last. It stands below the list, whose rows so never move. */
export const chosenEntry = (entry: WorshipPlaylistEntry) => html`
  ${entryPicture(entry, 240)}
  <div class="entry-look">
    ${recordSelect({
      title: 'Estilo de Texto',
      none: '🔤 Seguir Activo',
      records: state.worshipThemes,
      option: ({ name }) => `🔤 ${shortened(name, 18)}`,
      chosen: entry.themeId,
      choose: (themeId) => setPlaylistEntryLook(pressedHere(), entry.id, { themeId }),
    })}
    ${recordSelect({
      title: 'Fondo',
      none: '🌌 Seguir Actual',
      records: state.presets,
      option: ({ isOverlay, name }) => (isOverlay ? undefined : `🌌 ${shortened(name, 18)}`),
      chosen: entry.bgPresetId,
      choose: (bgPresetId) => setPlaylistEntryLook(pressedHere(), entry.id, { bgPresetId }),
    })}
  </div>
  <div class="toolbar">
    ${mover(entry.id, -1, 'Subir', '↑')} ${mover(entry.id, 1, 'Bajar', '↓')}
    <button
      class="btn quiet small"
      title="Quitar"
      @click=${() => setPlaylist(state.worshipPlaylist.filter((each) => each !== entry))}
    >
      ✕ Quitar
    </button>
  </div>
`
