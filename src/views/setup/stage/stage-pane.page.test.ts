/*
 * Mounts the stage pane in a real browser page and checks it through what a person would see and
 * type.
 */
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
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

test('a tag can only be as large as it is shown', async () => {
  mountStagePane(document.body)
  const size = page.getByTitle('Escala en porcentaje respecto al tamaño de la letra').first()
  // Two values above the limit are typed one after the other. Both end as 180, so on the second
  // round the stored scale doesn't change, and the field must still drop the 400.
  for (const typed of ['300', '400']) {
    await size.fill(typed)
    await userEvent.keyboard('{Enter}')
    await expect.element(size).toHaveValue(180)
  }
})
