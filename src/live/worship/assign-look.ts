import { sceneById } from '#library/scenes/library'
import { findSong } from '#library/songs/song-library'
import type { SongType } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { editSong } from './edit-song'
import type { TextLook } from './go-live'
import { prepareLook, showLook } from './target-look'

interface Target extends TextLook {
  refId: string
  title: string
  keep: (look: TextLook) => void
}

function songOf(type: SongType, refId = ''): Target | undefined {
  const song = findSong(type, refId)
  if (!song) return undefined
  const { title, defaultThemeId, bgPresetId } = song
  const keep = (look: TextLook) =>
    void editSong(type, refId, look.themeId === undefined ? look : { defaultThemeId: look.themeId })
  return { refId, title, themeId: defaultThemeId, bgPresetId, keep }
}

/** What the operator works on: the passage in preview, else the song in the editor, in preview, or on air. */
function textInHand(): Target | undefined {
  const { editingWorshipItem: edited, previewWorshipItem: prepared, liveWorshipState: live } = state
  if (prepared?.itemType === 'verse') return { ...prepared, keep: (look) => prepareLook(prepared, look) }
  // The editor still has the song that was opened before the passage on air.
  if (!prepared && live.active && live.itemType === 'verse') return undefined
  return (
    (edited?.catType === 'song' ? songOf('song', edited.id) : undefined) ??
    (prepared ? songOf(prepared.itemType === 'text' ? 'text' : 'song', prepared.refId) : undefined) ??
    (live.active ? songOf(live.itemType === 'text' ? 'text' : 'song', live.refId) : undefined)
  )
}

/** Gives that text a style of its own, or takes it away when it has this one. Tells whether there was a text. */
export function assignStyleToActiveSong(themeId: string): boolean {
  const target = textInHand()
  if (!target || !themeId) return false
  const isLinked = target.themeId !== themeId
  target.keep({ themeId: isLinked ? themeId : '' })
  // What is on air keeps its style when the text loses it.
  if (isLinked && state.liveWorshipState.active && state.liveWorshipState.refId === target.refId) showLook({ themeId })
  const name = state.worshipThemes.find(({ id }) => id === themeId)?.name ?? 'Estilo'
  actions.showQuickToast?.(
    isLinked ? `🔗 Estilo "${name}" guardado en "${target.title}"` : `🔓 Estilo desvinculado de "${target.title}"`,
    '#38bdf8',
  )
  return true
}

/** The same for its background, which comes when the text next goes on air. */
export function assignBgToActiveSong(presetId: string): boolean {
  const target = textInHand()
  if (!target || !presetId) return false
  const isLinked = target.bgPresetId !== presetId
  target.keep({ bgPresetId: isLinked ? presetId : '' })
  const name = sceneById(presetId)?.name ?? 'Fondo'
  actions.showQuickToast?.(
    isLinked ? `🔗 Fondo "${name}" guardado en "${target.title}"` : `🔓 Fondo desvinculado de "${target.title}"`,
  )
  return true
}
