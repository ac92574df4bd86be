/*
 * Checks the function keys with real keydown events: the double Escape that cleans the screen,
 * what is left to fields, and the search that F5 opens. The handler is installed once for all
 * tests, so the time of the last Escape carries over from one to the next.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { chance } from '#model/basics/chance'
import { actions } from '#state/actions'
import { on } from '#state/hub'
import { state } from '#state/state'
import { answerFunctionKeys } from './function-keys'

const panic = vi.fn()
actions.panicCleanAllAndGoToLogo = panic
answerFunctionKeys()

const press = (key: string, init: KeyboardEventInit = {}) =>
  (document.activeElement as HTMLElement).dispatchEvent(
    new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true, ...init }),
  )

let start = 0

// Two presses pair when less than 420 ms lie between them, and a pair is then forgotten. With 0,
// 100, 200 the second completes a pair and the third begins anew, so it runs once; a fourth at 300
// makes it two.
test.each([
  ['400 ms apart', [0, 400], 1],
  ['450 ms apart', [0, 450], 0],
  ['three quick presses', [0, 100, 200], 1],
  ['four quick presses', [0, 100, 200, 300], 2],
])('Escape, %s', (_name, times, runs) => {
  panic.mockClear()
  // Ten seconds on, no Escape of the case before can pair with the first one here.
  start += 10_000
  for (const time of times) {
    vi.spyOn(chance, 'monotonic').mockReturnValue(start + time)
    press('Escape')
  }
  vi.restoreAllMocks()
  expect(panic).toHaveBeenCalledTimes(runs)
})

test('a held Escape and one in a field clean nothing; the other keys work in fields, too', () => {
  panic.mockClear()
  press('Escape')
  press('Escape', { repeat: true })
  document.body.innerHTML = '<input type="range">'
  document.querySelector('input')?.focus()
  press('Escape')
  press('Escape')
  expect(panic).not.toHaveBeenCalled()
  press('F3')
  expect(state.activeView).toBe('alerts')
})

test('the first letter after F5 begins a search, also when its view is only drawn then', async () => {
  // The field exists only once the view is raised, so the focus has to come after showView.
  on('view', () => {
    document.body.innerHTML = '<input id="worshipSearchInput" value="gracia">'
  })
  press('F5')
  await new Promise((resolve) => setTimeout(resolve))
  await userEvent.keyboard('p')
  expect((document.activeElement as HTMLInputElement).value).toBe('p')
})
