/*
 * Drives the worship view in a browser by clicks and keys, and reads from the shared state what is
 * in the preview and what is on air. The view is mounted once and nothing resets it between the
 * tests, so their order counts: the first leaves Juan 3 open and TLA chosen, and the later ones
 * build on that.
 */
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { offerWorshipActions } from '#live/worship/worship-actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { generatedBible } from '#testing/generated-bible'
import { mountWorshipView } from '../worship-view'

beforeAll(async () => {
  await page.viewport(1280, 800)
  document.body.innerHTML =
    '<main><section class="view active" id="view-worship" style="height: 740px"></section></main>'
  state.activeView = 'worship'
  offerWorshipActions()
  mountWorshipView(document.getElementById('view-worship') as HTMLElement)
  // The verses arrive after the view was mounted, so raise has to tell it of them.
  state.bibleDb = generatedBible(['NTV', 'TLA'])
  state.BIBLE_VERSIONS_LIST = ['NTV', 'TLA']
  raise('bible', 'view')
})

const find = (selector: string) => page.elementLocator(document.querySelector(selector) as Element)
const verse = (number: number) => find(`[data-verse-num="${number}"] span`)
/**
 * A title left behind in the state does not count once nothing is active.
 */
const onAir = () => (state.liveWorshipState.active ? state.liveWorshipState.title : undefined)

test('a verse is typed right after its tab was opened, shown, put on air and changed to another version', async () => {
  await userEvent.click(find('[data-wlib="bible"]'))
  await expect.poll(() => document.activeElement?.id).toBe('bibleQuickTypeInput')
  await userEvent.keyboard('juan 3 16')
  // Typing the 16 already selects the verse, but only for the preview.
  expect([state.previewWorshipItem?.title, onAir()]).toEqual(['Juan 3:16 (NTV)', undefined])
  // The first Enter takes the verse and empties the field, the second finds the field empty and
  // puts the selected verse on air.
  await userEvent.keyboard('{Enter}{Enter}')
  expect(onAir()).toBe('Juan 3:16 (NTV)')
  // The second half would cut the fade short.
  await userEvent.dblClick(page.getByRole('button', { name: 'TLA' }))
  expect(onAir()).toBe('Juan 3:16 (TLA)')
  expect(state.liveWorshipState.prevSlideObj?.tag).toContain('NTV')
})

test('clicks with Shift and Ctrl join verses, and a double click puts them on air with the one under the hand', async () => {
  await userEvent.click(verse(2))
  await userEvent.click(verse(4), { modifiers: ['Shift'] })
  // Shift has made 2,3,4 of the selection, and Ctrl takes the 3 out again.
  await userEvent.click(verse(3), { modifiers: ['Control'] })
  expect(state.previewWorshipItem?.title).toBe('Juan 3:2,4 (TLA)')
  expect(onAir()).toBe('Juan 3:16 (TLA)')
  // A double click brings two clicks, which with Ctrl would add verse 5 and remove it again. It
  // must go on air all the same.
  await userEvent.dblClick(verse(5), { modifiers: ['Control'] })
  expect(onAir()).toBe('Juan 3:2,4-5 (TLA)')
  await userEvent.dblClick(verse(1))
  expect(onAir()).toBe('Juan 3:1 (TLA)')
})

test('verses of a book with one chapter are typed as a range', async () => {
  await userEvent.clear(find('#bibleQuickTypeInput'))
  // With the field empty, the first Backspace closes the chapter and the second the book.
  await userEvent.keyboard('{Backspace}{Backspace}judas 3-5{Enter}')
  expect(state.previewWorshipItem?.title).toBe('Judas 1:3-5 (TLA)')
})

test('a verse that the chapter lacks gets an answer', async () => {
  await userEvent.clear(find('#bibleQuickTypeInput'))
  await userEvent.keyboard('{Backspace}{Backspace}juan 3 39')
  await expect.element(page.getByText('Sin versículos para "39" en Juan 3.')).toBeVisible()
  // Held too long, the key empties the field and no more.
  await userEvent.keyboard('{Backspace}{Backspace}')
  // The field has no digits left, so a fresh Backspace would close the chapter here. The repeat
  // flag marks a key still held.
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Backspace', repeat: true, bubbles: true }))
  expect(state.bibleDrillState).toMatchObject({ book: 'Juan', ch: 3 })
})

test.each([
  ['jehova rey', 'Jeremías', 'Jehová rey'],
  ['luz', 'Lucas', 'luz'],
])('"%s" is found also when its first letters open %s', async (phrase, book, words) => {
  await userEvent.clear(find('#bibleQuickTypeInput'))
  await userEvent.keyboard(`{Backspace}{Backspace}${phrase}`)
  // "je" has opened the book and only "hova rey" is left in the field, so the search has to put
  // the phrase together again.
  expect(state.bibleDrillState.book).toBe(book)
  await userEvent.keyboard('{Enter}')
  // A verse may be spread over several slides and lines, hence the joining and the single blanks.
  const shown = state.previewWorshipItem?.slides.map(({ text }) => text).join(' ')
  expect(shown?.replace(/\s+/g, ' ')).toContain(words)
})
