/*
 * Presses things on the desk in awkward orders, with files that take time to load, and checks what
 * is on air at the end. Each row holds steps and the hall expected of them. The steps are split
 * into timed presses and a table of loading times, and endOf plays both on the desk.
 */
import { expect, test } from 'vitest'
import { endOf } from '../../../scripts/chance/course.js'
import { desk } from '../../../scripts/chance/in-one-page.js'
import { type Air, ANNOUNCEMENT, type What, type Who } from '../../../scripts/chance/things.js'

/** What is pressed, so many milliseconds after the press before, and how long its file takes. */
type Step = [what: What, after: number, loads?: number, who?: Who]

// biome-ignore format: it reads as a table
test.each<[steps: Step[], hall: Partial<Air>]>([
  [[['film', 0, 1500], ['pinned photo', 50]],                    { film: 'film', picture: 'pinned photo' }],
  [[['film', 0, 800], ['track', 300]],                           { film: 'film', isHeard: false, track: 'track' }],
  [[['film', 0, 3000], ['carousel', 50, 800]],                   { film: '', carousel: 'carousel', picture: ANNOUNCEMENT }],
  [[['panic', 0], ['film', 150, 3000], ['panic', 1300]],         { film: '', logo: true }],
  [[['carousel', 0, 1500], ['film', 300, 200], ['song', 50]],    { film: 'film', text: 'song', carousel: '' }],
  [[['carousel', 0], ['film', 1150, 400], ['stop carousel', 300]], { film: 'film', carousel: '' }],
  [[['track', 0], ['film', 400, 3000], ['scene', 600]],          { film: '', track: 'track', scene: 'scene' }],
  [[['pinned photo', 0, 3000], ['carousel', 400, 400]],          { picture: ANNOUNCEMENT, carousel: 'carousel' }],
  [[['photo', 0], ['carousel', 300, 1500], ['stop picture', 150]], { picture: ANNOUNCEMENT, carousel: 'carousel' }],
  [[['film', 0], ['carousel', 600, 1500], ['stop carousel', 200]], { film: 'film', carousel: '' }],
  [[['carousel', 0, 3000, 'second'], ['film', 50, 3000]],        { film: 'film', picture: '', carousel: '' }],
  [[['track', 0], ['stop track', 600, 0, 'second'], ['other track', 10]], { track: 'other track' }],
  [[['photo', 0], ['stop picture', 600, 0, 'second'], ['other photo', 10]], { picture: 'other photo' }],
  [[['film', 0], ['pinned photo', 300, 1500], ['stop all media', 100, 0, 'phone']], { film: '', picture: '' }],
  [[['pinned photo', 0], ['photo', 300, 1500], ['stop all media', 100, 0, 'phone']], { picture: '' }],
  [[['deck', 0], ['close deck', 600, 0, 'second'], ['other deck', 10]], { deck: 'other deck' }],
])('%j', async (steps, hall) => {
  // A step without a fourth entry is the operator's. Times add up: in the fifth row the song is
  // pressed at 0 + 300 + 50 = 350 ms.
  const presses = steps.map(([what, after, , who = 'operator']) => ({ what, after, who }))
  // Loading times are kept by thing and not by press, so the last step of a thing decides. The
  // carousel's time is filed under ANNOUNCEMENT.
  const delays = steps.map(([what, , loads = 0]) => [what === 'carousel' ? ANNOUNCEMENT : what, loads])
  const { air } = await endOf(desk, presses, Object.fromEntries(delays))
  // Only the fields that a row names are compared, so what must be gone is written out as an empty
  // string.
  expect(air).toMatchObject(hall)
})
