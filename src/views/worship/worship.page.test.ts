/*
 * Works the mounted worship view with real clicks and keys in a browser, then checks the page, the
 * state, the store and what the hall is sent. The view is mounted once, and the tests share that
 * page and state; open() closes what is on air and puts in the songs a test needs. What the hall
 * reads is taken from the last STATE_UPDATE heard from this window, not from the page. Since
 * clicks and messages take effect later, many results are polled.
 */
import { pressedHere } from '#state/press'
import '#styles/console.css'
import { beforeAll, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerLiveKeys } from '#control/keys/live-keys'
import { joinLiveSync } from '#live/windows/control-windows'
import { closeLiveWorshipSong } from '#live/worship/close'
import { previewWorshipSlideItem } from '#live/worship/preview'
import { offerWorshipActions } from '#live/worship/worship-actions'
import type { Slide, Song } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { loadState } from '#state/load-state'
import { openStore } from '#state/open-store'
import { save } from '#state/save'
import { state } from '#state/state'
import { store } from '#state/store'
import { byId } from '#testing/by-id'
import { heard, heardTypes } from '#testing/other-window'
import { refuseStrays } from '#ui/lists/refuse-strays'
import { mountWorshipView } from './worship-view'

// The page has a fixed size and the section a fixed height, so that lists scroll and slides lie in
// the same places on each run.
beforeAll(async () => {
  await page.viewport(1280, 800)
  document.body.innerHTML =
    '<main><section class="view active" id="view-worship" style="height: 740px"></section></main>'
  state.activeView = 'worship'
  offerWorshipActions()
  answerLiveKeys()
  await joinLiveSync()
  mountWorshipView(byId('view-worship').element() as HTMLElement)
  refuseStrays(document.body)
})

/**
 * Matches a part of the text, so 'uno' finds "Canción uno". The first match is taken because a
 * song can stand in both the library and the playlist; hidden items are passed over by role.
 */
const row = (name: string) => page.getByRole('listitem').filter({ hasText: name }).first()
/**
 * The element is looked up at the call, as in "program 0". Ask again after a drawing that may have
 * replaced it.
 */
const slide = (deck: 'program' | 'preview', index: number) =>
  page.elementLocator(document.querySelector(`[data-id="${deck} ${index}"]`) as Element)
const shownSlide = (deck: 'program' | 'preview') =>
  document.querySelector(`.slide.${deck === 'program' ? 'on-air' : 'prepared'} p`)?.textContent

/** What the hall reads. */
async function readInHall(): Promise<string | undefined> {
  // Letters that follow one another go out together, with the next frame.
  await new Promise(requestAnimationFrame)
  await heardTypes()
  // Older updates stay in heard, so the newest is searched from the end. If none has come yet, the
  // fallback has no active and the hall counts as empty.
  const { slides, slideIdx, active, closing } = heard.findLast((message) => message.type === 'STATE_UPDATE')
    ?.liveWorshipState ?? { slides: [], slideIdx: 0 }
  // A song that is still closing already counts as gone, so undefined means that the hall has no
  // words or is losing them.
  return active && !closing ? slides[slideIdx]?.text : undefined
}

/**
 * Opens the store anew and loads from it instead of asking the state, so it shows what was really
 * written. The name below is read only when this is called.
 */
const wordsAfterRestart = async () =>
  loadState(await openStore('zolvavj_store')).songsDb.find(({ title }) => title === name)?.slides[0]?.text

/**
 * The tags and the ampersand have to come through as plain letters: in the title, in the slides
 * and in the marks of the search.
 */
const name = 'Sublime <b>gracia</b> & paz'
const words = `[VERSO 1]
Cuán dulce <i>canción</i>
que a un náufrago salvo;

[CORO]
perdido anduve, me halló`

test('a song is typed, found by a line, previewed, taken, corrected on air, stepped and closed, and is there after a restart', async () => {
  // Keys go to whatever has the focus, so the title has to have it before the name is typed.
  await userEvent.click(byId('newWorshipItemBtn'))
  await expect.poll(() => document.activeElement?.id).toBe('edSongTitle')
  await userEvent.keyboard(name)
  await userEvent.fill(byId('edSongSlidesRaw'), words)
  expect(row(name)).toBeVisible()

  // A second new song takes over the editor, so that the first has to be found by searching.
  await userEvent.click(byId('newWorshipItemBtn'))
  // Accents and capitals differ from the song's on purpose. The mark still covers the song's own
  // letters, and ends before the closing tag, which was not typed.
  await userEvent.fill(byId('worshipSearchInput'), 'cuan dulce <I>CANCIÓN')
  expect([...document.querySelectorAll('#worshipLibraryList mark')].map((mark) => mark.textContent)).toEqual([
    'Cuán dulce <i>canción',
  ])
  await userEvent.click(row(name))
  expect(shownSlide('preview')).toBe('Cuán dulce <i>canción</i>\nque a un náufrago salvo;')
  // What is only prepared must not reach the hall.
  await expect.poll(readInHall).toBeUndefined()

  await userEvent.dblClick(byId('worshipTakeToProgramBtn'))
  await expect.poll(readInHall).toContain('náufrago salvo;')

  await userEvent.click(byId('edSongSlidesRaw'))
  // From the start of the field two lines down is "que a un náufrago salvo;". One step left of its
  // end stands before the semicolon, so Backspace takes the "o" and "ó" replaces it.
  await userEvent.keyboard('{Control>}{Home}{/Control}{ArrowDown}{ArrowDown}{End}{ArrowLeft}{Backspace}ó')
  await expect.poll(readInHall).toContain('náufrago salvó;')
  expect(shownSlide('program')).toBe('Cuán dulce <i>canción</i>\nque a un náufrago salvó;')

  // The click takes the focus out of the text field; there the arrow would move the caret instead
  // of the slide.
  await userEvent.click(slide('program', 0))
  await userEvent.keyboard('{ArrowRight}')
  await expect.poll(readInHall).toBe('perdido anduve, me halló')
  await userEvent.keyboard('{Escape}')
  await expect.poll(readInHall).toBeUndefined()

  // Kept within a second
  await expect.poll(wordsAfterRestart).toContain('náufrago salvó;')
})

/**
 * Each letter of texts becomes a slide of its own: song('uno', 'ab') is "Canción uno" with the
 * slides "a" and "b".
 */
const song = (id: string, texts: string): Song => ({
  id,
  title: `Canción ${id}`,
  slides: [...texts].map((text) => ({ tag: 'VERSO', text, isBlank: false, metaTags: {} })),
})
const entry = (id: string) => ({ id: `wp_${id}`, type: 'song' as const, refId: id, title: `Canción ${id}` })

/** Tests that follow one another click other songs: quick clicks on the same one would be a double click. */
async function open(...songs: Song[]): Promise<void> {
  // Closed at once, without waiting for a fade, and before the songs are replaced, so that nothing
  // of the last test is still on air.
  closeLiveWorshipSong(pressedHere(), { immediate: true })
  Object.assign(state, {
    songsDb: songs,
    worshipPlaylist: songs.map(({ id }) => entry(id)),
    previewWorshipItem: null,
    editingWorshipItem: null,
    worshipLibSubTab: 'songs',
  })
  // Songs and playlist are drawn on 'worship', the tab on 'view'; both were replaced. The search
  // field can only be cleared once the songs tab shows it.
  raise('worship', 'view')
  await expect.element(byId('worshipSearchInput')).toBeVisible()
  await userEvent.clear(byId('worshipSearchInput'))
}

test("letters that wait behind the click on the Bible's tab are typed in its field", async () => {
  await open()
  // A click from script runs its listeners before it returns, so the test goes on directly behind
  // it, with no pause in which a late focus could catch up.
  document.querySelector<HTMLElement>('[data-wlib="bible"]')?.click()
  // Microtasks run in the order they were queued: the view's beginEntry was queued during the
  // click, so it is done when this one resolves.
  await new Promise<void>(queueMicrotask)
  expect(document.activeElement?.id).toBe('bibleQuickTypeInput')
})

test('a song that is asked for goes from the search to the hall by keys alone', async () => {
  // Eighty more songs make the list long enough to be scrolled; a new search has to bring it back
  // to the top.
  const others = Array.from({ length: 80 }, (_, index) => song(`${index}`, 'xy'))
  await open(...others, song('pedida', 'ab'), song('también pedida', 'cd'))
  const list = byId('worshipLibraryList').element()
  list.scrollTop = 2000
  await userEvent.fill(byId('worshipSearchInput'), 'canción')
  await expect.poll(() => list.scrollTop).toBe(0)

  // Both "Canción pedida" and "Canción también pedida" match. Enter prepares the first, whose
  // first slide is "a", and Shift with Enter takes it to the hall.
  await userEvent.fill(byId('worshipSearchInput'), 'pedida')
  await userEvent.keyboard('{Enter}')
  expect(shownSlide('preview')).toBe('a')
  await userEvent.keyboard('{Shift>}{Enter}{/Shift}')
  await expect.poll(readInHall).toBe('a')
  await userEvent.keyboard('{ArrowRight}')
  await expect.poll(readInHall).toBe('b')
  // A sign asks for nothing.
  await userEvent.fill(byId('worshipSearchInput'), '¿')
  await userEvent.keyboard('{Shift>}{Enter}{/Shift}')
  // Read once and not polled, since the slide on air has to be the same as before.
  expect(await readInHall()).toBe('b')

  // The words searched stand in the second slide, without the comma that the song has, so the hall
  // must get that slide and not "e".
  const line = song('otra', 'e')
  await open({ ...line, slides: [...line.slides, { tag: 'CORO', text: 'Digno, digno', isBlank: false, metaTags: {} }] })
  await userEvent.fill(byId('worshipSearchInput'), 'digno digno')
  await userEvent.keyboard('{Shift>}{Enter}{/Shift}')
  await expect.poll(readInHall).toBe('Digno, digno')
})

test('the first letters after + Crear are its name, also while backgrounds stand in place of the editor; its example gives way to words', async () => {
  await open(song('uno', 'ab'))
  await userEvent.click(row('uno'))
  await userEvent.click(page.getByRole('button', { name: 'Fondos' }))
  // This search does not match "Nueva", yet the new song has to be visible in the list afterwards.
  await userEvent.fill(byId('worshipSearchInput'), 'otra')
  // A double click may create one song only: the titles below are the new one, in first place, and
  // "Canción uno".
  await userEvent.dblClick(byId('newWorshipItemBtn'))
  await userEvent.keyboard('Nueva')
  await expect.element(row('Nueva')).toBeVisible()
  expect(state.songsDb.map(({ title }) => title)).toEqual(['Nueva', 'Canción uno'])

  // Clicking twice must not bring the example back between the words: what is left is one slide.
  // Enter in the title leads on to the text, where "to" joins "San" to "Santo".
  await userEvent.click(byId('edSongSlidesRaw'))
  await userEvent.click(byId('edSongSlidesRaw'))
  await userEvent.keyboard('San')
  await userEvent.click(byId('edSongTitle'))
  await userEvent.keyboard('{Enter}to')
  expect(state.songsDb[0]?.slides.map(({ text }) => text)).toEqual(['Santo'])
})

test('Ctrl+Z brings no other words into the song on air', async () => {
  await open(song('uno', 'ab'), song('dos', 'cd'))
  await userEvent.click(row('uno'))
  // Gives the field something to undo while "uno" is in it, before the double click puts "dos" on
  // air and into the editor.
  await userEvent.fill(byId('edSongSlidesRaw'), 'otra letra')
  await userEvent.click(byId('edSongSlidesRaw'))
  await userEvent.keyboard(' más')
  await userEvent.dblClick(row('dos'))
  await userEvent.click(byId('edSongSlidesRaw'))
  // More undos than there were changes: none may reach back to the words of "uno", so "dos" keeps
  // "c" and "d".
  await userEvent.keyboard('{Control>}zzzzzz{/Control}')
  expect(state.songsDb[1]?.slides.map(({ text }) => text)).toEqual(['c', 'd'])

  await userEvent.click(byId('edSongSlidesRaw'))
  await userEvent.keyboard('{Control>}{End}{/Control} fin')
  await userEvent.hover(slide('program', 0))
  // Changes the song from outside the text field, between the typing and the undoing. The words
  // typed before it, " fin", have to stay.
  await userEvent.click(slide('program', 0).getByRole('button', { name: '+ barra' }))
  await userEvent.click(byId('edSongSlidesRaw'))
  await userEvent.keyboard('{Control>}zzzzzz{/Control}')
  expect(state.songsDb.map(({ slides }) => slides.map(({ text }) => text).join(' '))).toEqual([
    'otra letra más',
    'c d fin',
  ])
})

test('two people write in the same song: each goes on where the caret stood, and the preview has the words of both', async () => {
  await open(song('de dos', 'abc'))
  const textsOf = (slides?: readonly Slide[]) => slides?.map(({ text }) => text)
  // The song is looked up by its id at each call, because a change from the other console brings
  // new records.
  const written = () => textsOf(state.songsDb.find(({ id }) => id === 'de dos')?.slides)
  // The song has to be in the store before the other console opens it, and so do the words typed
  // next.
  expect(await save('songsDb')).toBe(true)
  await userEvent.click(row('de dos'))
  await userEvent.click(byId('edSongSlidesRaw'))
  // The first line of the field is the tag, so one line down and to its end is behind "a". The
  // space typed last is in the field but not in the slide, which reads "a gran".
  await userEvent.keyboard('{Control>}{Home}{/Control}{ArrowDown}{End} gran ')
  // Told only after the other console has opened, it would be joined to that one's first change.
  expect(await save('songsDb')).toBe(true)

  const otherConsole = await openStore('zolvavj_store')
  const songs = otherConsole.list('zolvavj_songs_v55') as Song[]
  // The other console keeps the first two slides and puts "X" and "Y" in place of the third, "c".
  const changed = songs.map((each) =>
    each.id === 'de dos' ? { ...each, slides: [...each.slides.slice(0, 2), ...song('', 'XY').slides] } : each,
  )
  await otherConsole.write({ zolvavj_songs_v55: changed })
  await expect.poll(written).toEqual(['a gran', 'b', 'X', 'Y'])
  // The caret still stands behind the last space, so "amor" continues that line although the
  // slides below it have changed.
  await userEvent.keyboard('amor')
  expect(written()).toEqual(['a gran amor', 'b', 'X', 'Y'])
  expect(textsOf(state.previewWorshipItem?.slides)).toEqual(written())
})

test('a hand that goes on clicking shows the hall no other slide', async () => {
  await open(song('uno', 'abcdefghijklmnopqrstuvwxyz'), song('dos', 'ABC'), song('tres', 'ABC'))
  await userEvent.dblClick(row('uno'))
  expect(shownSlide('program')).toBe('a')
  // What was prepared gives its room to what is on air, and other slides come under the hand.
  await userEvent.click(row('dos'))
  // The first click closes the preview; the second meets whatever has moved to that place, and
  // must not change the slide on air.
  await userEvent.dblClick(byId('closePreviewDeckBtn'))
  expect(shownSlide('program')).toBe('a')
  await userEvent.click(row('tres'))
  // Index 1 of "ABC" is "B". The clicks beyond the one that takes it to the hall must not move it
  // on.
  await userEvent.tripleClick(slide('preview', 1))
  expect(shownSlide('program')).toBe('B')
})

test('the next letter in the editor keeps what was chosen elsewhere', async () => {
  // A slide without words has nothing to show for itself in the text, yet it has to be there after
  // the editor writes the song again.
  const instrumental = { tag: 'INTRO', text: '', isBlank: true, metaTags: {} }
  const { slides, ...rest } = song('uno', 'a')
  await open({ ...rest, slides: [...slides, instrumental] })
  // The label counts the entries, and open() made one. From here the song is chosen from the
  // playlist instead of the library.
  await userEvent.click(page.getByRole('button', { name: 'Playlist 1' }))
  await userEvent.click(row('uno'))
  const style = state.worshipThemes[1]?.id as string
  await userEvent.selectOptions(page.getByTitle('Estilo de Texto', { exact: true }).first(), style)
  await userEvent.hover(slide('preview', 0))
  await userEvent.click(slide('preview', 0).getByRole('button', { name: '+ barra' }))
  // The field keeps the space as typed, so that a second name could follow, while the record has
  // "Ana" without it.
  await userEvent.type(byId('edSongAuthor'), 'Ana ')
  expect(byId('edSongAuthor')).toHaveValue('Ana ')
  // The style and the bars were chosen outside the editor's fields; typing the author must not
  // write older values over them.
  expect(state.songsDb[0]).toMatchObject({
    author: 'Ana',
    defaultThemeId: style,
    slides: [{ bars: 5 }, { tag: 'INTRO' }],
  })
})

test('fade and tempo are shown as they are, also while a song is prepared', async () => {
  await open(song('uno', 'ab'))
  await userEvent.click(row('uno'))
  await userEvent.click(page.getByText('énfasis, fundido'))
  await userEvent.fill(byId('slideFadeMsSlider'), '800')
  await expect.element(byId('slideFadeMsVal')).toHaveTextContent('800ms')
  // 300 is above what is accepted, and after Enter the field has to show the 260 that holds.
  await userEvent.fill(byId('wBpmValueInput'), '300')
  await userEvent.keyboard('{Enter}')
  expect(byId('wBpmValueInput')).toHaveValue(260)
})

test('the library’s tabs bring what is needed there: styles for the Bible, else the editor', async () => {
  await open(song('dos', 'ab'))
  previewWorshipSlideItem(state.songsDb[0])
  await userEvent.click(page.getByRole('button', { name: 'Fondos' }))
  await expect.element(byId('songEditorCard')).not.toBeVisible()
  // Choosing a song puts the editor back in the place that the backgrounds had taken.
  await userEvent.click(row('dos'))
  await expect.element(byId('songEditorCard')).toBeVisible()
  for (const [tab, panel] of [
    ['bible', 'worshipStylesOnlyCard'],
    ['songs', 'songEditorCard'],
  ]) {
    await userEvent.click(document.querySelector(`[data-wlib="${tab}"]`) as Element)
    await expect.element(byId(panel as string)).toBeVisible()
  }
})

test('the operator reads whether a song was kept', async () => {
  await open(song('uno', 'a'))
  await userEvent.click(row('uno'))
  // The store answers false, as for a write that did not succeed, instead of throwing.
  const write = vi.spyOn(store, 'write').mockResolvedValue(false)
  await userEvent.click(byId('saveEditedSongBtn'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('"Canción uno" no se pudo guardar')
  write.mockRestore()
  await userEvent.click(byId('saveEditedSongBtn'))
  await expect.element(page.getByText('✅ "Canción uno" guardado')).toBeVisible()
  // The earlier alert has to go once the song is kept, or the operator would read both messages.
  expect(page.getByRole('alert').query()).toBeNull()
  // Without any words the save is refused with an alert, and the song in the state keeps the
  // slides it had.
  await userEvent.fill(byId('edSongSlidesRaw'), '')
  await userEvent.click(byId('saveEditedSongBtn'))
  await expect.element(page.getByRole('alert')).toHaveTextContent('Sin letra no se guarda')
  expect(state.songsDb[0]?.slides).not.toHaveLength(0)
})

test('a song that was cut is not offered to be cut again, also after a restart', async () => {
  const offer = () => document.getElementById('edSmartSplitBanner')
  await open(song('tres', 'a'))
  await userEvent.click(row('tres'))
  // No place in this line is one to breathe at.
  await userEvent.fill(byId('edSongSlidesRaw'), `uno\ndos\n${'x'.repeat(40)}`)
  // The cut leaves two slides, and the line of forty letters stays long. Its length alone must not
  // bring the offer back; keepsSlides is stored with the song for that.
  await userEvent.click(byId('edBannerApplySplitBtn'))
  expect(offer()).toBeNull()
  const storedSongs = async () => loadState(await openStore('zolvavj_store')).songsDb
  await expect.poll(storedSongs).toMatchObject([{ keepsSlides: true, slides: { length: 2 } }])
  // Puts the stored songs in place of those in memory, as they would be after a restart.
  state.songsDb = await storedSongs()
  raise('worship')
  await expect.poll(offer).toBeNull()
  await userEvent.click(byId('edUndoSmartSplitBtn'))
  await expect.poll(offer).not.toBeNull()
})

test('slides that are cut into short ones come back letter for letter', async () => {
  await open(song('dos', 'a'))
  await userEvent.click(row('dos'))
  // Has what cutting loses: a line of chords, double spaces, an indent, a tag and an entity. The
  // slides come out without chords and extra spaces, but undoing must give the field this exact
  // text again.
  const long =
    '  .G    D/F#\n<i>Cuán</i> dulce &amp; fiel,  canción\nque a un náufrago salvó\nperdido anduve\n\n[CORO]\n  hoy'
  const field = byId('edSongSlidesRaw')
  await userEvent.fill(field, long)
  await userEvent.click(byId('edSmartShortSplitBtn'))
  expect(state.songsDb[0]?.slides.map(({ text }) => text)).toEqual([
    '<i>Cuán</i> dulce &amp;\nfiel, canción',
    'que a un náufrago salvó\nperdido anduve',
    'hoy',
  ])
  await userEvent.click(byId('edUndoSmartSplitBtn'))
  expect(field).toHaveValue(long)
})

test('the small monitor of the hall names what covers the program', async () => {
  await page.viewport(1920, 1080)
  // Set directly in the state, so the raise is needed for the monitor to be drawn. It is set back
  // below, because the state is shared.
  state.isBlackout = true
  raise('onAir')
  await expect.element(page.getByText('Negro')).toBeInViewport()
  state.isBlackout = false
  raise('onAir')
  await expect.element(page.getByText('Negro')).not.toBeInTheDocument()
})
