import { html } from 'lit-html'
import { beforeAll, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { state } from '#state/state'
import { hideModal, showModal } from '#ui/dialogs/modal'
import { refuseBrowserHabits } from './browser-habits'

beforeAll(() => {
  document.body.innerHTML = '<button>Take</button><input>'
  refuseBrowserHabits()
})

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
  document.body.dispatchEvent(key({ key: 'Control' }))
  expect(turnWheel(true)).toBe(false)
  expect(turnWheel(false)).toBe(true)
})

test('the wheel changes no number', async () => {
  document.body.insertAdjacentHTML('beforeend', '<input type="number" value="480">')
  const field = document.querySelector('[type="number"]') as HTMLInputElement
  await userEvent.click(field)
  await userEvent.wheel(field, { direction: 'down', times: 3 })
  expect(field.value).toBe('480')
})

test('the console asks before it closes while an output is open, the second one never', () => {
  const closes = () => dispatchEvent(new Event('beforeunload', { cancelable: true }))
  expect(closes()).toBe(true)
  state.openOutputs = ['main']
  expect(closes()).toBe(false)
  state.IS_COMPANION_CONTROL_WIN = true
  expect(closes()).toBe(true)
  Object.assign(state, { IS_COMPANION_CONTROL_WIN: false, openOutputs: [] })
})

test('a button keeps the focus of the keyboard, not that of a click', () => {
  const button = document.querySelector('button') as HTMLButtonElement
  const keepsFocus = (detail: number) => {
    button.focus()
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail }))
    return document.activeElement === button
  }
  expect([keepsFocus(0), keepsFocus(1)]).toEqual([true, false])
})
