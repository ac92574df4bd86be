/*
 * Drives the mounted worship view in a browser and follows imports from the file field through the
 * options dialog to the library, the editor and the playlist. The view is mounted once and the
 * tests share the global `state`, so each test first sets the library it starts from.
 * `importFiles` ends when the options dialog is open; the test then confirms or escapes, and
 * `readAnswer` takes the message that follows.
 */
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { exportedLibrary } from '#library/songs/import/export-songs'
import { state } from '#state/state'
import { byId } from '#testing/by-id'
import { launchEntry } from '../playlist/entry'
import { mountWorshipView } from '../worship-view'

// The section has to be in the document before the mount, which is given the element found by its
// id.
beforeAll(async () => {
  await page.viewport(1280, 800)
  document.body.innerHTML =
    '<main><section class="view active" id="view-worship" style="height: 740px"></section></main>'
  state.activeView = 'worship'
  mountWorshipView(document.getElementById('view-worship') as HTMLElement)
})

/**
 * The files are read asynchronously, so the dialog is polled for and not expected right after the
 * upload.
 */
async function importFiles(files: File | File[]): Promise<void> {
  await userEvent.upload(byId('importHolyricsInput'), files)
  await expect.poll(() => document.querySelector('#holyricsImportOptionsModal[open]')).toBeTruthy()
}

/**
 * Closing the message matters as much as reading it: one left open would satisfy the next call's
 * poll at once and give the old text.
 */
async function readAnswer(): Promise<string> {
  await expect.poll(() => document.querySelector('#zolvaMessageModal[open]')).toBeTruthy()
  const text = document.querySelector('#zolvaMessageModal p')?.textContent ?? ''
  await userEvent.click(page.getByRole('button', { name: 'Aceptar' }))
  return text
}

test('a song is imported, its export overwrites it, and the open editor shows the new words', async () => {
  state.songsDb = []
  // The markup in the file name has to come out as plain text in the list, or the filter on the
  // list item below finds nothing.
  await importFiles(new File(['Sublime gracia'], 'Sublime <b>Gracia.txt'))
  expect(document.querySelector<HTMLInputElement>('[value="smart_short"]')?.checked).toBe(true)
  await userEvent.click(byId('confirmHolyricsImpModalBtn'))
  expect(await readAnswer()).toBe('✅ Importación finalizada:\n• Nuevas agregadas: 1\n• Actualizadas / Sobrescritas: 0')
  await userEvent.click(page.getByRole('listitem').filter({ hasText: 'Sublime <b>Gracia' }))
  const words = () => (document.getElementById('edSongSlidesRaw') as HTMLTextAreaElement).value
  expect(words()).toBe('Sublime gracia')

  // Only the slides change. Id and title stay, so the exported song comes back as a duplicate.
  const changed = state.songsDb.map((song) => ({
    ...song,
    slides: [{ tag: 'CORO', text: 'hay pan caliente', isBlank: false, metaTags: {} }],
  }))
  await importFiles(exportedLibrary('text', changed))
  expect(document.getElementById('holyricsImpDupNames')?.textContent).toBe('Sublime <b>Gracia')
  // Escape must discard the batch, which the unchanged words in the editor show.
  await userEvent.keyboard('{Escape}')
  expect(words()).toBe('Sublime gracia')

  // The same file again, now confirmed with the preselected 'overwrite', has to reach both the
  // editor and the preview.
  await importFiles(exportedLibrary('text', changed))
  await userEvent.click(byId('confirmHolyricsImpModalBtn'))
  await readAnswer()
  expect(words()).toBe('[CORO]\nhay pan caliente')
  expect(document.querySelector('[data-id="preview 0"]')?.textContent).toContain('hay pan caliente')
})

test('many files come in together, in their order', async () => {
  state.songsDb = []
  const names = Array.from({ length: 60 }, (_, index) => `Canción ${index}`)
  const files = names.map((name) => new File([`Letra de ${name}`], `${name}.txt`))
  // The JSON breaks off in the middle of a title. It must be named among the empty files without
  // stopping the other 60.
  await importFiles([new File(['{"songs": [{"title": "Gra'], 'copia cortada.json'), ...files])
  expect(document.getElementById('holyricsImpEmptyNames')?.textContent).toContain('copia cortada.json')
  await userEvent.click(byId('confirmHolyricsImpModalBtn'))
  await readAnswer()
  // The library holds the last file first: "Canción 59" leads and "Canción 0" ends.
  expect(state.songsDb.map(({ title }) => title)).toEqual(names.toReversed())
})

test('a deleted song that comes in again is back in the playlist', async () => {
  const entry = { id: 'wp', type: 'song', refId: 'old', title: 'Sublime Gracia' } as const
  Object.assign(state, { songsDb: [], worshipPlaylist: [entry] })
  launchEntry(entry)
  expect(await readAnswer()).toContain('ya no está en la biblioteca')

  // The title differs from the playlist entry in the case of one letter, and the song must still
  // get the id 'old' that the entry refers to.
  await importFiles(new File(['hay pan caliente'], 'Sublime gracia.txt'))
  await userEvent.click(byId('confirmHolyricsImpModalBtn'))
  await readAnswer()
  expect(state.songsDb.map(({ id }) => id)).toEqual(['old'])
})

test('a backup brings songs of one title back to where the playlist names them', async () => {
  const slide = { tag: '', isBlank: false, metaTags: {} }
  // Both songs are called "Santo", so the title cannot tell them apart. Each id equals its words,
  // which shows a mix-up at once.
  const songs = ['digno', 'aleluya'].map((text) => ({ id: text, title: 'Santo', slides: [{ ...slide, text }] }))
  const worshipPlaylist = songs.map(({ id, title }) => ({ id: `wp ${id}`, type: 'song' as const, refId: id, title }))
  Object.assign(state, { songsDb: [], worshipPlaylist })
  await importFiles(exportedLibrary('song', songs))
  await userEvent.click(byId('confirmHolyricsImpModalBtn'))
  await readAnswer()
  expect(state.songsDb.map(({ id, slides }) => [id, slides[0]?.text])).toEqual([
    ['digno', 'digno'],
    ['aleluya', 'aleluya'],
  ])
})
