import { expect, test } from 'vitest'
import { consoleIsGone, keepShown, recallShown } from './kept-on-air'

test('windows get the last message of each type, but only until the next console tells them itself', async () => {
  const shown = async () => (await recallShown().text()).split('\n').filter(Boolean)
  await keepShown(new Blob(['STATE_UPDATE\n{"scene":1}']))
  await keepShown(new Blob(['VIDEO_SYNC\n{"video":1}']))
  await keepShown(new Blob(['STATE_UPDATE\n{"scene":2}']))
  expect(await shown()).toEqual([])
  consoleIsGone()
  expect(await shown()).toEqual(['{"scene":2}', '{"video":1}'])
  await keepShown(new Blob(['VIDEO_SYNC\n{"video":2}']))
  expect(await shown()).toEqual([])
})
