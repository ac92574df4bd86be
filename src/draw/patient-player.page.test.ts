/*
 * Plays three addresses and notes which event a listener outside the player hears first.
 */
import { expect, test } from 'vitest'
import clipUrl from '#testing/clip.webm?url'
import { patient } from './patient-player'

test.each([
  [`/dropped${clipUrl}?film`, 'playing'],
  ['data:video/webm,broken', 'error'],
  ['/gone.webm', 'error'],
])('a player of %s tells of "%s" first', async (address, end) => {
  const player = Object.assign(patient(document.createElement('video')), { muted: true, src: address })
  // These listeners are added after the one in patient, which can therefore hold an error back
  // from them while it has tries left.
  const heard = new Promise<string>((resolve) => {
    for (const event of ['playing', 'error']) player.addEventListener(event, () => resolve(event))
  })
  player.play().catch(() => {})
  expect(await heard).toBe(end)
})
