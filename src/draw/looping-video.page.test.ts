/*
 * Runs the shared loops on a faked clock, so that seconds of rest pass at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { runningLoop } from './looping-video'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('videos rest when nobody looks, and those seen longest ago are forgotten', () => {
  const addresses = Array.from({ length: 14 }, (_, i) => `data:video/webm,${i}`)
  const videos = addresses.map((address) => {
    // The videos are asked for at 10, 20, up to 140 ms, which gives them an order of age.
    vi.advanceTimersByTime(10)
    return runningLoop(address)
  })
  expect(videos.every(({ paused }) => paused)).toBe(false)
  // The check at 3010 ms finds only the first video 3000 ms old, rests it and forgets it, as 14
  // are more than 12. The one at 6010 rests the others and forgets the second.
  vi.advanceTimersByTime(7000)
  expect(videos.every(({ paused }) => paused)).toBe(true)
  expect(videos.map((video) => video.hasAttribute('src'))).toEqual(addresses.map((_, i) => i > 1))
  expect(runningLoop(addresses[13] ?? '')).toBe(videos[13])
  expect(runningLoop(addresses[0] ?? '')).not.toBe(videos[0])
})

test('a video that failed is tried again after a while', async () => {
  const video = runningLoop('data:video/webm,broken')
  await new Promise((resolve) => video.addEventListener('error', resolve))
  expect(runningLoop('data:video/webm,broken')).toBe(video)
  vi.advanceTimersByTime(3000)
  expect(runningLoop('data:video/webm,broken')).not.toBe(video)
})
