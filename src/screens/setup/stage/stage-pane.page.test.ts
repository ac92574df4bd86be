/*
 * Checks in a real browser page that the stage pane, mounted before the song gets its slides,
 * offers the `#BAJO` tag of a note once the edit is done.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { parseEditorTextToSlides } from '#library/songs/parse-editor-text'
import { editSong } from '#live/worship/edit-song'
import { state } from '#state/state'
import { mountStagePane } from './stage-pane'

test('a note that a song brings can be shown on a display at once', async () => {
  mountStagePane(document.body)
  state.songsDb = [{ id: 'santo', title: 'Santo', slides: [] }]
  await editSong('song', 'santo', { slides: parseEditorTextToSlides('//#BAJO entra\nSanto') })
  await expect.element(page.getByLabelText('#BAJO')).toBeVisible()
})
