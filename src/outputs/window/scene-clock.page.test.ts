/*
 * Loads the scene clock a second time inside an iframe, whose performance clock has another origin
 * than this page's, and compares the two as if they were two windows.
 */
import { expect, test } from 'vitest'
import type * as clock from './scene-clock'
import { sceneSeconds } from './scene-clock'

test('a window that is opened later shows the same moment of a scene', async () => {
  const frame = document.createElement('iframe')
  document.body.append(frame)
  const there = await new Promise<() => number>((resolve) => {
    Object.assign(frame.contentWindow as Window, {
      resolve: (module: typeof clock, own: Performance) => resolve(() => module.sceneSeconds(own.now())),
    })
    const script = document.createElement('script')
    script.type = 'module'
    script.textContent = `
      import * as clock from '${new URL('./scene-clock.ts', import.meta.url)}'
      resolve(clock, performance)`
    frame.contentDocument?.head.append(script)
  })
  expect(frame.contentWindow?.performance.timeOrigin).not.toBe(performance.timeOrigin)
  expect(there()).toBeCloseTo(sceneSeconds(performance.now()), 1)
  // With no desk clock the count begins at the latest five in the morning, so it stays under a
  // day, plus one hour for the day when clocks go back.
  expect(there()).toBeLessThan(24 * 60 * 60 + 60 * 60)
})
