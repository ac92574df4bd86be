/*
 * Drives the online lyrics dialog in a real browser page, with window.fetch spied on so that a
 * test decides what the lyrics service answers and when. The view is mounted once and shared by
 * the tests; the song list and the spy are reset before each of them. A test opens the dialog by
 * its button, acts through userEvent, and then reads the result list, the raw lyrics field or the
 * saved songs. Answers arrive asynchronously, so their effects are awaited with expect.poll. Tests
 * that save nothing end with Escape.
 */
import '#styles/console.css'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { state } from '#state/state'
import { byId } from '#testing/by-id'
import { mountWorshipView } from '../worship-view'

const service = vi.spyOn(window, 'fetch')

/**
 * The lyrics are spread last; {} makes a track without words. The markup in the artist's name has
 * to come through unchanged as the saved author.
 */
const track = (trackName: string, lyrics: object) => ({ trackName, artistName: 'Ana <i>', albumName: 'Fe', ...lyrics })

beforeAll(async () => {
  await page.viewport(1280, 800)
  document.body.innerHTML =
    '<main><section class="view active" id="view-worship" style="height: 740px"></section></main>'
  state.activeView = 'worship'
  state.lyricsServiceAddress = 'http://letras.test'
  mountWorshipView(document.getElementById('view-worship') as HTMLElement)
})

beforeEach(() => {
  // With no songs left over, songsDb[0] is a song that the running test has saved.
  state.songsDb = []
  service.mockReset()
})

const results = () => document.getElementById('olResultsListBox')?.textContent.trim()
const slides = () => (document.getElementById('olPreviewRawTextarea') as HTMLTextAreaElement).value

test('what was searched in the library is found online, cut and saved', async () => {
  // A function, not one fixed answer: a Response body can be read only once, and this test
  // searches twice.
  service.mockImplementation(async () =>
    Response.json([
      track('Nada', {}),
      track('Gracia', { syncedLyrics: '[00:01.00] hay pan caliente\n[00:02.00] y café' }),
      track('GRACIA', { plainLyrics: 'otra vez' }),
      track('Paz', { plainLyrics: 'paz' }),
    ]),
  )
  await userEvent.fill(byId('worshipSearchInput'), 'sublime')
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  // Four tracks leave two cards: the one without lyrics goes, and "GRACIA" counts as a repeat of
  // "Gracia".
  await expect.poll(() => document.querySelectorAll('.lyrics-card').length).toBe(2)
  await userEvent.fill(byId('olSearchArtistInp'), 'Ana')
  await userEvent.keyboard('{Enter}')
  // Comparing the whole list also proves that there were exactly two requests: one on opening, one
  // on Enter with the artist added.
  await expect
    .poll(() => service.mock.calls.map(([address]) => address))
    .toEqual(['http://letras.test/api/search?q=sublime', 'http://letras.test/api/search?q=sublime+Ana'])
  await expect.poll(slides).toBe('[INTRO]\n\nhay pan caliente\ny café\n\n[FINAL]')

  await userEvent.click(byId('olImportSaveOnlyBtn'))
  // Three slides: the intro, the words and the final.
  expect(state.songsDb).toMatchObject([{ title: 'GRACIA', author: 'Ana <i>', slides: { length: 3 } }])
  expect(state.editingWorshipItem?.id).toBe(state.songsDb[0]?.id)

  // The next song brings its own words and title.
  await userEvent.fill(byId('worshipSearchInput'), '')
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  expect(slides()).toBe('')
  // Typed words are not cut, so they are saved as one slide, without intro or final.
  await userEvent.fill(byId('olPreviewRawTextarea'), 'otra letra')
  await userEvent.click(byId('olImportSaveOnlyBtn'))
  expect(state.songsDb[0]).toMatchObject({ title: 'NUEVA CANCIÓN IMPORTADA', author: '', slides: { length: 1 } })
})

test('a failing and an empty service leave the lyrics alone', async () => {
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  await userEvent.fill(byId('olSearchQueryInp'), 'sublime')
  await userEvent.fill(byId('olPreviewRawTextarea'), 'a mano')
  service.mockImplementation(async () => new Response('', { status: 503 }))
  await userEvent.click(byId('olRunSearchBtn'))
  await expect.poll(results).toContain('(HTTP 503)')
  // An object where a list is expected has to read as no results.
  service.mockImplementation(async () => Response.json({}))
  await userEvent.click(byId('olRunSearchBtn'))
  await expect.poll(results).toContain('No se encontraron resultados exactos para "sublime".')
  expect(slides()).toBe('a mano')
  await userEvent.keyboard('{Escape}')
})

test('words that are written while the service is slow stay', async () => {
  let answer = (_: Response): void => {}
  // The executor runs at once, so answer is already the real resolve when the search starts.
  service.mockReturnValue(new Promise((resolve) => (answer = resolve)))
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  await userEvent.click(byId('olRunSearchBtn'))
  await userEvent.fill(byId('olPreviewRawTextarea'), 'a mano')
  answer(Response.json([track('Tarde', { plainLyrics: 'tarde' })]))
  // Waiting for the result first matters: before it arrives, the field would be unchanged anyway.
  await expect.poll(results).toContain('Tarde')
  expect(slides()).toBe('a mano')
  await userEvent.keyboard('{Escape}')
})

test('a late answer never takes the place of a newer search', async () => {
  const answers: ((answer: Response) => void)[] = []
  service.mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  for (const words of ['primera', 'segunda']) {
    await userEvent.fill(byId('olSearchQueryInp'), words)
    await userEvent.keyboard('{Enter}')
  }
  // Both requests must be pending, or the optional calls below would silently answer nothing.
  await expect.poll(() => answers.length).toBe(2)
  answers[1]?.(Response.json([track('Segunda', { plainLyrics: 'dos' })]))
  await expect.poll(results).toContain('Segunda')
  answers[0]?.(Response.json([track('Primera', { plainLyrics: 'uno' })]))
  // A dropped answer changes nothing that could be polled for, so it just gets time to do harm.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(results()).toContain('Segunda')
  expect(slides()).toContain('dos')
  await userEvent.keyboard('{Escape}')
})

test('lyrics that are pasted over all others are cut, too', async () => {
  await userEvent.click(byId('openOnlineLyricsSearchBtn'))
  const field = document.getElementById('olPreviewRawTextarea') as HTMLTextAreaElement
  field.value = 'de antes'
  field.select()
  // A synthetic paste event inserts no text. The test therefore selects everything, sends the
  // event and then sets the new value itself, in the order of a real paste.
  field.dispatchEvent(new ClipboardEvent('paste'))
  field.value = 'Coro:\nuno'
  await expect.poll(slides).toBe('[INTRO]\n\n[CORO]\nuno\n\n[FINAL]')

  await userEvent.fill(byId('olPreviewRawTextarea'), 'Estrofa 1:\ndos')
  await userEvent.click(byId('olImportSaveOnlyBtn'))
  // Typed text stays one slide, but its heading is still read as a tag when saved.
  expect(state.songsDb[0]?.slides).toMatchObject([{ tag: 'VERSO 1', text: 'dos' }])
})
