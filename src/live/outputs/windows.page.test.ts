/*
 * Runs the browser variant of outputWindows with a real popup.
 */
import { expect, test } from 'vitest'
import { outputWindows } from './windows'

test('a browser without the host opens one window for each name', async () => {
  const stage = { name: 'ZOLVA_SecOut_stage_band', address: 'about:blank', width: 640, height: 360 }
  expect(await outputWindows.open(stage)).toBe(true)
  // The second call finds the first window by name, so the list holds one entry.
  expect(await outputWindows.open(stage)).toBe(true)
  expect(await outputWindows.list()).toEqual([stage.name])
  await outputWindows.close(stage.name)
  expect(await outputWindows.list()).toEqual([])
  expect(await outputWindows.focus(stage.name)).toBe(false)
})
