/*
 * Feeds a fake screen list to watchDisplays and checks when a lost display is reported.
 */
import { expect, test } from 'vitest'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import { watchDisplays } from './watch-displays'

test('a display that is gone is told while an output is open', async () => {
  const displays = Object.assign(new EventTarget(), { screens: [screen, screen, screen] })
  window.getScreenDetails = async () => displays
  await watchDisplays()
  const hintWith = (count: number) => {
    displays.screens = Array(count).fill(screen)
    displays.dispatchEvent(new Event('screenschange'))
    return statusHint()
  }
  // One display fewer gives no hint without an open output; the next step back to 3 gives none
  // either, as the count grows.
  expect(hintWith(2)).toBe('')
  state.openOutputs = ['hall']
  expect(hintWith(3)).toBe('')
  expect(hintWith(2)).toContain('Se desconectó una pantalla')
})
