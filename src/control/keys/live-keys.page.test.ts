/*
 * Checks what F9, Escape and the arrows do for the slides on air, depending on what is live, which
 * tab is shown and where the focus stands. Stubbed actions record their calls without changing the
 * state, so a text stays on air even after its close was recorded. The last test covers the other
 * half of the handler, which takes the focus away from fields that were set with the mouse.
 */
import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { livePresentationAtStart } from '#model/media/media-records'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { answerLiveKeys } from './live-keys'

const pressed: string[] = []
Object.assign(actions, {
  toggleHideMainLyrics: () => pressed.push('hide'),
  closeLiveWorshipSong: () => pressed.push('close'),
  stepWorshipSlide: (delta) => pressed.push(`step ${delta}`),
  closeLivePresentation: () => pressed.push('close deck'),
  // push returns the new length, so this stub answers true each time.
  stepPresentationSlide: (_press, delta) => pressed.push(`step deck ${delta}`) > 0,
} satisfies Partial<typeof actions>)
answerLiveKeys()

/** What the keys do while this has the focus. */
async function pressAll(focused: string, init: KeyboardEventInit = {}): Promise<string[]> {
  document.body.innerHTML = focused
  const element = document.body.firstElementChild as HTMLElement
  element.focus()
  // Emptied in place, since the stubs write to this very array. The caller gets the same array
  // back and has to compare it before the next call.
  pressed.length = 0
  for (const key of ['F9', 'Escape', 'ArrowLeft', 'ArrowRight']) {
    element.dispatchEvent(new KeyboardEvent('keydown', { key, code: key, bubbles: true, cancelable: true, ...init }))
    // Escape leaves a field in a timeout. Waiting here lets that happen before the arrows are
    // pressed.
    await new Promise((resolve) => setTimeout(resolve))
  }
  return pressed
}

beforeEach(() => {
  Object.assign(state, {
    activeView: 'home',
    homeCenterSubTab: 'presets',
    liveWorshipState: liveWorshipAtStart(),
    livePresentationState: livePresentationAtStart(),
  })
})

test('the keys of the text on air leave the fields theirs until Escape has left the field', async () => {
  expect(await pressAll('<button>a</button>')).toEqual([])
  state.liveWorshipState = { ...liveWorshipAtStart(), active: true }
  expect(await pressAll('<button>a</button>')).toEqual(['hide', 'close', 'step -1', 'step 1'])
  // A range slider has no use for F9 or Escape, so both work, but it keeps the arrows to move its
  // value.
  expect(await pressAll('<input type="range">')).toEqual(['hide', 'close'])
  // The text field keeps F9, and Escape only takes the focus out of it. The arrows that follow
  // find no field in focus and step the slides.
  expect(await pressAll('<input>')).toEqual(['step -1', 'step 1'])
  expect(await pressAll('<button>a</button>', { repeat: true })).toEqual([])
})

test('arrows step the slides from a field in which nothing stands', () => {
  state.liveWorshipState = { ...liveWorshipAtStart(), active: true }
  document.body.innerHTML = '<input placeholder="Libro">'
  const field = document.body.firstElementChild as HTMLInputElement
  field.focus()
  pressed.length = 0
  // While the field is empty its placeholder shows, and the arrow steps the slides. With 16 in it
  // the placeholder is gone, and the arrow belongs to the cursor again.
  for (const typed of ['', '16']) {
    field.value = typed
    field.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'ArrowRight', code: 'ArrowRight', bubbles: true, cancelable: true }),
    )
  }
  expect(pressed).toEqual(['step 1'])
})

test('without a text on air, too, Escape empties a search before it leaves the field, and the list hears of it', async () => {
  document.body.innerHTML = '<input type="search" value="sublime">'
  const field = document.body.firstElementChild as HTMLInputElement
  const searched: string[] = []
  field.addEventListener('input', () => searched.push(field.value))
  field.focus()
  // A real key press is needed: a dispatched event would not make the browser empty the search
  // field. The focus must leave only after that, or the input event would not be heard.
  await userEvent.keyboard('{Escape}')
  await expect.poll(() => document.activeElement).toBe(document.body)
  expect(searched).toEqual([''])
})

const text = { liveWorshipState: { ...liveWorshipAtStart(), active: true } }
const deck = { livePresentationState: { ...livePresentationAtStart(), active: true } }
const tab = { homeCenterSubTab: 'presentations' } as const

// The presentations tab on the home view makes the arrows step decks even with nothing on air, and
// puts decks before a live text. F9 and Escape look only at what is on air, so the second row has
// neither.
test.each([
  ['a deck on air', deck, ['close deck', 'step deck -1', 'step deck 1']],
  ['the presentations on show', tab, ['step deck -1', 'step deck 1']],
  ['these, and a text on air', { ...tab, ...text }, ['hide', 'close', 'step deck -1', 'step deck 1']],
  ['the same in another view', { ...tab, ...text, activeView: 'worship' }, ['hide', 'close', 'step -1', 'step 1']],
])('with %s the keys do: %j', async (_, shown, done) => {
  Object.assign(state, shown)
  expect(await pressAll('<button>a</button>')).toEqual(done)
})

test('a field that was set with the mouse leaves the keys to the slides on air', () => {
  document.body.innerHTML = '<select><option>a<option>b</select><input type="checkbox"><input type="range"><input>'
  const fields = [...document.body.children] as HTMLElement[]
  const kept = () =>
    fields.map((field) => {
      field.focus()
      // The blur happens within this dispatch, so the focus can be read right after it.
      field.dispatchEvent(new Event('change', { bubbles: true }))
      return document.activeElement === field
    })
  window.dispatchEvent(new PointerEvent('pointerdown'))
  // Nothing is on air yet, so the arrows are not wanted elsewhere and every field keeps the focus.
  expect(kept()).toEqual([true, true, true, true])
  Object.assign(state, text)
  // With a text on air the select, the checkbox and the slider give up the focus. The text field
  // keeps it, as somebody may go on typing there.
  expect(kept()).toEqual([false, false, false, true])
  // Tab marks the focus as meant by the keyboard, until the next pointerdown.
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }))
  expect(kept()).toEqual([true, true, true, true])
})
