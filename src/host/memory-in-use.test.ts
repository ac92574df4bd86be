/*
 * Checks that both shapes of process list parse to the same bytes, and that this very process
 * measures plausibly.
 */
import { expect, test } from 'vitest'
import { memoryInUse, readProcessList } from './memory-in-use'

test.each([
  '  812 12345\n 9 7\n',
  '"chrome.exe","812","Console","1","12.345 K"\r\n"node.exe","9","Console","1","7 K"\r\n',
])('the memory of each process is read out of %j', (list) => {
  const processes = readProcessList(list)
  expect([processes.get(812), processes.get(9)]).toEqual([12345 * 1024, 7 * 1024])
})

test('a process takes some megabytes, one that is gone none', async () => {
  const taken = await memoryInUse([process.pid])
  expect(taken).toBeGreaterThan(10_000_000)
  // Linux gives out no id above 2 ** 22, so the second adds nothing.
  expect(await memoryInUse([process.pid, 2 ** 22 + 1])).toBeLessThan(2 * taken)
})
