/*
 * Sends events to a small page on which refuseBrowserHabits is set up, and looks at what is left
 * to the browser. dispatchEvent answers false once a listener has called preventDefault, and that
 * answer is what many of the checks read. Page and listeners serve all the tests, so those that
 * change the state put it back at their end.
 */
import { html } from 'lit-html'
import { beforeAll, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { state } from '#state/state'
import { store } from '#state/store'
import { hideModal, showModal } from '#ui/dialogs/modal'
import { refuseBrowserHabits } from './browser-habits'

beforeAll(() => {
  // A button and a field, because some habits are refused on the one and left to the other, such
  // as the menu of a right click.
  document.body.innerHTML = '<button>Take</button><input>'
  refuseBrowserHabits()
})

/**
 * Without cancelable, preventDefault would do nothing and every answer would be true; bubbles lets
 * listeners further up hear the event.
 */
const key = (init: KeyboardEventInit) => new KeyboardEvent('keydown', { ...init, bubbles: true, cancelable: true })
const menu = () => new MouseEvent('contextmenu', { bubbles: true, cancelable: true })

test.each([
  ['F5', 'button', false, key({ key: 'F5' })],
  ['Ctrl+R', 'input', false, key({ key: 'r', ctrlKey: true })],
  ['an r', 'input', true, key({ key: 'r' })],
  ['Enter held down', 'button', false, key({ key: 'Enter', repeat: true })],
  ['a right click', 'button', false, menu()],
  ['a right click', 'input', true, menu()],
  ['a dropped file', 'button', false, new DragEvent('drop', { bubbles: true, cancelable: true })],
])('%s on a %s is left to the browser: %s', (_what, target, isLeft, event) => {
  expect(document.querySelector(target)?.dispatchEvent(event)).toBe(isLeft)
})

test('F5 loads nothing again while a dialog waits for a name', () => {
  const dialog = showModal('name', html`<input>`)
  expect(dialog.querySelector('input')?.dispatchEvent(key({ key: 'F5' }))).toBe(false)
  hideModal('name')
})

test('the wheel never makes the desk smaller, and scrolls again though Ctrl was let go in another window', () => {
  const turnWheel = (ctrlKey: boolean) =>
    document.body.dispatchEvent(new WheelEvent('wheel', { ctrlKey, bubbles: true, cancelable: true }))
  // Ctrl goes down and no keyup follows, as when it is let go elsewhere. The wheel has to be
  // judged by its own ctrlKey, not by a remembered key.
  document.body.dispatchEvent(key({ key: 'Control' }))
  expect(turnWheel(true)).toBe(false)
  expect(turnWheel(false)).toBe(true)
})

test('the wheel changes no number', async () => {
  document.body.insertAdjacentHTML('beforeend', '<input type="number" value="480">')
  const field = document.querySelector('[type="number"]') as HTMLInputElement
  // Real input and not a made event, which would change no number anyway. The click gives the
  // field the focus, without which the wheel might leave the number alone in any case.
  await userEvent.click(field)
  await userEvent.wheel(field, { direction: 'down', times: 3 })
  expect(field.value).toBe('480')
})

test('while an output is open, the main console alone asks before it closes', () => {
  // A new event each time, since one that was cancelled stays so.
  const closes = () => dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(closes()).toBe(true)
  state.openOutputs = ['main']
  expect(closes()).toBe(false)
  state.IS_COMPANION_CONTROL_WIN = true
  expect(closes()).toBe(true)
  Object.assign(state, { IS_COMPANION_CONTROL_WIN: false, openOutputs: [] })
})

test('with anything unsaved either console asks, and says what is lost', async () => {
  const closes = () => dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect([closes(), await window.mayClose?.()]).toEqual([true, true])
  const before = state.editorScene
  // The name looks like markup, and the dialog must show it letter by letter.
  state.editorScene = { ...before, name: '<b>Alba</b>' }
  // Two stores are unkept, yet the dialog is to name them in one line.
  const asked = vi.spyOn(store, 'unkept', 'get').mockReturnValue(['zolvavj_songs_v55', 'zolvavj_freetexts_v55'])
  expect(closes()).toBe(false)
  // Not awaited yet: it is settled only once the dialog is answered, which happens below.
  const answer = window.mayClose?.()
  await expect
    .poll(() => document.querySelector('dialog[open]')?.textContent)
    .toContain('• Canciones / Textos\n• Escena "<b>Alba</b>" del editor')
  // Enter has to mean staying, so that a key pressed in haste loses nothing.
  await userEvent.keyboard('{Enter}')
  expect(await answer).toBe(false)
  asked.mockRestore()
  state.editorScene = before
})

test('a button keeps the focus of the keyboard, not that of a click', () => {
  const button = document.querySelector('button') as HTMLButtonElement
  // detail counts the clicks of a pointer and is 0 when a button is pressed by keyboard.
  const keepsFocus = (detail: number) => {
    button.focus()
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))
    return document.activeElement === button
  }
  expect([keepsFocus(0), keepsFocus(1)]).toEqual([true, false])
})
