/*
 * Checks which record takes a style or background that is clicked: the song in the editor, the
 * song or passage in preview, or the song on air. The tests put made-up songs into the real state,
 * open them with the real preview and live functions, and then read the stored record beside what
 * is shown.
 */
import { beforeEach, expect, test } from 'vitest'
import { findSong } from '#library/songs/song-library'
import { liveWorshipAtStart, type Song } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { assignBgToActiveSong, assignStyleToActiveSong } from './assign-look'
import { goLiveWithSlideItem } from './go-live'
import { previewWorshipSlideItem } from './preview'
import { goLiveWithBibleVerse, previewBibleVerse } from './verses'

const song = (id: string): Song => ({ id, title: `Canto ${id}`, slides: [{ text: 'La luz vuelve' }] }) as Song

const said: string[] = []
// Collects the toasts across all tests, so a test reads the last one.
actions.showQuickToast = (text) => void said.push(text)

beforeEach(() => {
  Object.assign(state, {
    songsDb: [song('alba'), song('río')],
    freeTextsDb: [song('aviso')],
    editingWorshipItem: null,
    previewWorshipItem: null,
    liveWorshipState: { ...liveWorshipAtStart(), themeId: 'plain' },
  })
})

const styleOf = (id: string) => findSong('song', id)?.defaultThemeId

test('a song on air shows the style that it gets, and keeps it there when it loses it', () => {
  goLiveWithSlideItem(pressedHere(), song('alba'), 'song')
  // The same click links, unlinks and links again. The stored style goes warm, empty, warm, while
  // the text on air goes from plain to warm and stays there.
  for (const linked of ['warm', '', 'warm']) {
    expect(assignStyleToActiveSong('warm')).toBe(true)
    expect([styleOf('alba'), state.liveWorshipState.themeId]).toEqual([linked, 'warm'])
  }
  expect(said.at(-1)).toBe('🔗 Estilo "Estilo" guardado en "Canto alba"')
})

test('the song in hand is that of the editor, then that in preview; a text in the editor is none', () => {
  previewWorshipSlideItem(song('río'), 'song')
  // A free text in the editor does not count, so the background goes to the song in preview.
  state.editingWorshipItem = { id: 'aviso', catType: 'text' }
  assignBgToActiveSong('mar')
  state.editingWorshipItem = { id: 'alba', catType: 'song' }
  assignStyleToActiveSong('warm')
  expect(state.previewWorshipItem).toMatchObject({ refId: 'río', bgPresetId: 'mar' })
  // The undefined in the middle proves that the second click passed by the song in preview once
  // the editor held one.
  expect([findSong('song', 'río')?.bgPresetId, styleOf('río'), styleOf('alba')]).toEqual(['mar', undefined, 'warm'])
})

test('without a song the click does what it always does', () => {
  // False tells the caller that no song took the look.
  expect([assignStyleToActiveSong('warm'), assignBgToActiveSong('mar')]).toEqual([false, false])
})

test('a passage that was opened after a song gets the look, and the song keeps its own', () => {
  const verse = { book: 'Rut', ch: 1, v: 16, NTV: 'Iré' }
  state.worshipPlaylist = [{ id: 'w', type: 'verse', verseList: [verse], version: 'NTV', title: 'Rut 1:16 (NTV)' }]
  previewWorshipSlideItem(song('alba'), 'song')
  previewBibleVerse(verse)
  // Unlike a song on air, the passage in preview loses the style together with its playlist entry
  // on the second click.
  for (const themeId of ['warm', '', 'warm']) {
    assignStyleToActiveSong('warm')
    expect([state.previewWorshipItem?.themeId, state.worshipPlaylist[0]?.themeId]).toEqual([themeId, themeId])
  }
  assignBgToActiveSong('mar')
  expect(state.previewWorshipItem).toMatchObject({ themeId: 'warm', bgPresetId: 'mar' })
  goLiveWithBibleVerse(pressedHere(), verse)
  expect(state.liveWorshipState.themeId).toBe('warm')
  expect(assignStyleToActiveSong('cold')).toBe(false)
  // Compared with a freshly built song, so a style or background that slipped into the stored one
  // would show.
  expect(findSong('song', 'alba')).toEqual(song('alba'))
})
