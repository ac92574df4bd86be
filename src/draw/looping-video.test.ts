/*
 * Calls wrapBeforeEnd on plain objects that have just the fields it reads, and compares where the
 * playhead ends up.
 */
import { expect, test } from 'vitest'
import { wrapBeforeEnd } from './looping-video'

// With a length of 10 the jump comes from 9.955 on. A trim of 0.2 leads to 0.2 * 10 + 0.005 =
// 2.005; a length that is NaN fails the comparison with 0.6, so nothing moves.
test.each([
  ['in the middle', { currentTime: 5 }, 0, 5],
  ['just before the end', { currentTime: 9.96 }, 0, 0.005],
  ['back to where its part begins', { currentTime: 9.96 }, 0.2, 2.005],
  ['when it does not loop', { currentTime: 9.96, loop: false }, 0, 9.96],
  ['while it jumps', { currentTime: 9.96, seeking: true }, 0, 9.96],
  ['too short for a jump', { currentTime: 0.49, duration: 0.5 }, 0, 0.49],
  ['without a length yet', { currentTime: 3, duration: Number.NaN }, 0, 3],
])('a video %s', (_, fields, trimIn, expected) => {
  const video = { loop: true, seeking: false, duration: 10, ...fields } as HTMLVideoElement
  wrapBeforeEnd(video, trimIn)
  expect(video.currentTime).toBe(expected)
})
