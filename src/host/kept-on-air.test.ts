/*
 * Follows what outlives a broken console: the messages for output windows and the state on air.
 * Both tests share the module's state, and the second records four starts within a minute, after
 * which consoleIsGone would show nothing again, so the first must run before it.
 */
import { expect, test } from 'vitest'
import { consoleIsGone, keepOnAir, keepShown, recallOnAir, recallShown } from './kept-on-air'

test('windows get the last message of each type, but only until the next console tells them itself', async () => {
  const shown = async () => (await recallShown().text()).split('\n').filter(Boolean)
  await keepShown(new Blob(['STATE_UPDATE\n{"scene":1}']))
  await keepShown(new Blob(['VIDEO_SYNC\n{"video":1}']))
  await keepShown(new Blob(['STATE_UPDATE\n{"scene":2}']))
  expect(await shown()).toEqual([])
  consoleIsGone()
  // A replaced message keeps its type's first place in the Map, so scene 2 still precedes the
  // video.
  expect(await shown()).toEqual(['{"scene":2}', '{"video":1}'])
  await keepShown(new Blob(['VIDEO_SYNC\n{"video":2}']))
  expect(await shown()).toEqual([])
})

test('the console that breaks down again and again begins fresh, and what covered the hall stays covered', () => {
  const before = { programScene: {}, isBlackout: false, isLogoMode: true }
  keepOnAir(before)
  // Three starts are still tolerated; the fourth exceeds the limit, and logo mode comes back as
  // blackout.
  for (let start = 0; start < 3; start++) expect(recallOnAir()).toEqual(before)
  expect(recallOnAir()).toEqual({ isBlackout: true })
})
