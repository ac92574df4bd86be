/*
 * Gives the dialog for duplicates one way to read, delete and rename records that are kept in
 * different places. Each category passes these calls on to the module in charge of its records,
 * and getCategoryDataset turns what it reads into twins with an id and a name. Records are read
 * anew at each call, so a list drawn after a deletion shows what is left.
 */
import { takeOutOfBank } from '#library/media/bank'
import { editBankItems } from '#library/media/bank-items'
import { deleteScenes } from '#library/scenes/library'
import { libraryOf, setLibrary } from '#library/songs/song-library'
import { changePreset } from '#live/editor/change-preset'
import { editSong } from '#live/worship/edit-song'
import { deleteStyle, editStyle } from '#live/worship/edit-styles'
import type { MediaBankItem } from '#model/media/media-records'
import type { ScenePreset } from '#model/scenes/scene'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { Song, SongType } from '#model/songs/worship-records'
import { state } from '#state/state'
import type { Twin } from './twins'

interface Category {
  label: string
  records: () => readonly object[]
  remove: (ids: ReadonlySet<string>) => void
  rename: (id: string, name: string) => void
}

const songs = (label: string, type: SongType): Category => ({
  label,
  records: () => libraryOf(type),
  remove: (ids) =>
    void setLibrary(
      type,
      libraryOf(type).filter(({ id }) => !ids.has(id)),
    ),
  // Songs and texts are called by their title, the other categories by name; getCategoryDataset
  // looks for the two in that order.
  rename: (id, title) => void editSong(type, id, { title }),
})

const scenes = (label: string, areOverlays: boolean): Category => ({
  label,
  // A scene without isOverlay counts as false and so belongs to the backgrounds. The pinned empty
  // scene is in neither list and cannot be deleted from here.
  records: () => state.presets.filter((scene) => !scene.isPinnedEmpty && Boolean(scene.isOverlay) === areOverlays),
  remove: (ids) => deleteScenes(state.presets.filter(({ id }) => ids.has(id))),
  rename: (id, name) => void changePreset(id, (scene) => ({ ...scene, name })),
})

/** The libraries in which twins are looked for. What else names a record goes on doing so when it is gone. */
export const categories = {
  songs: songs('🎵 Canciones', 'song'),
  texts: songs('📝 Textos', 'text'),
  fondos: scenes('🌌 Fondos', false),
  overlays: scenes('💬 Overlays', true),
  styles: {
    label: '🔤 Estilos Texto',
    records: () => state.worshipThemes,
    // forEach of a set passes the id twice and then the set, so a second parameter of deleteStyle
    // would receive the id.
    remove: (ids) => ids.forEach(deleteStyle),
    rename: (id, name) => editStyle(id, { name }),
  },
  media: {
    label: '🎬 Media / Loops',
    records: () => state.videoLoopsBank,
    remove: (ids) => takeOutOfBank(state.videoLoopsBank.filter(({ id }) => ids.has(id))),
    // Until the next start: the file on the disk keeps its name.
    rename: (id, name) => editBankItems(new Set([id]), { name }),
  },
} as const satisfies Record<string, Category>

export type CategoryKey = keyof typeof categories

type AnyRecord = { id: string } & Partial<Song & ScenePreset & WorshipTheme & MediaBankItem>

export const getCategoryDataset = (category: CategoryKey): Twin[] =>
  (categories[category].records() as readonly AnyRecord[]).map((record) => ({
    id: record.id,
    name: record.title ?? record.name ?? '',
    record,
  }))

/** What tells one twin from the other. */
export const detailOf = ({ id, record }: Twin): string => {
  // An empty folder falls through as a missing one does: '' with the author 'Nosotros' gives
  // 'Nosotros', and with neither the id is shown.
  const { folder, author } = record as AnyRecord
  return folder || author || id
}
