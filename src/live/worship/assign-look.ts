import { sceneById } from '#library/scenes/library'
import { findSong } from '#library/songs/song-library'
import type { Song, SongType } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { editSong } from './edit-song'
import { showLook } from './target-look'

interface Target {
  type: SongType
  song: Song
}

const targetOf = (type: SongType, id = ''): Target | undefined => {
  const song = findSong(type, id)
  return song && { type, song }
}

/** The song that the operator works on: in the editor, in preview, or on air. */
function getActiveTargetSongObj(): Target | undefined {
  const { editingWorshipItem: edited, previewWorshipItem: prepared, liveWorshipState: live } = state
  return (
    (edited?.catType === 'song' ? targetOf('song', edited.id) : undefined) ??
    (prepared ? targetOf(prepared.itemType === 'text' ? 'text' : 'song', prepared.refId) : undefined) ??
    (live.active ? targetOf(live.itemType === 'text' ? 'text' : 'song', live.refId) : undefined)
  )
}

/** Gives that song a style of its own, or takes it away when it has this one. Tells whether there was a song. */
export function assignStyleToActiveSong(themeId: string): boolean {
  const target = getActiveTargetSongObj()
  if (!target || !themeId) return false
  const { type, song } = target
  const isLinked = song.defaultThemeId !== themeId
  editSong(type, song.id, { defaultThemeId: isLinked ? themeId : '' })
  // What is on air keeps its style when the song loses it.
  if (isLinked && state.liveWorshipState.active && state.liveWorshipState.refId === song.id) showLook({ themeId })
  const name = state.worshipThemes.find(({ id }) => id === themeId)?.name ?? 'Estilo'
  actions.showQuickToast?.(
    isLinked ? `🔗 Estilo "${name}" guardado en "${song.title}"` : `🔓 Estilo desvinculado de "${song.title}"`,
    '#38bdf8',
  )
  return true
}

/** The same for its background, which comes when the song next goes on air. */
export function assignBgToActiveSong(presetId: string): boolean {
  const target = getActiveTargetSongObj()
  if (!target || !presetId) return false
  const { type, song } = target
  const isLinked = song.bgPresetId !== presetId
  editSong(type, song.id, { bgPresetId: isLinked ? presetId : '' })
  const name = sceneById(presetId)?.name ?? 'Fondo'
  actions.showQuickToast?.(
    isLinked ? `🔗 Fondo "${name}" guardado en "${song.title}"` : `🔓 Fondo desvinculado de "${song.title}"`,
  )
  return true
}
