/*
 * Polls a room whose answers the test hands out itself, under fake timers, to check that late
 * answers are dropped and open questions stay limited.
 */
import { expect, test, vi } from 'vitest'
import { keepAsking } from './keep-asking'

/** Questions that are answered by hand. */
function slowRoom() {
  const waiting: ((answer: string | Error) => void)[] = []
  const ask = () =>
    new Promise<string>((resolve, reject) => {
      waiting.push((answer) => (typeof answer === 'string' ? resolve(answer) : reject(answer)))
    })
  return { waiting, ask }
}

test('a late answer brings back no older state, and a silent server is not asked without end', async () => {
  vi.useFakeTimers()
  const { waiting, ask } = slowRoom()
  const taken: (string | undefined)[] = []
  void keepAsking({ period: 100, ask, take: (answer) => taken.push(answer) })
  await vi.advanceTimersByTimeAsync(1000)
  // Asked at 0, 100 and 200 ms; with three open, the later ticks up to 1000 ms ask nothing.
  expect(waiting).toHaveLength(3)
  waiting[1]?.('second')
  waiting[0]?.('first')
  waiting[2]?.(new Error('gone'))
  await vi.advanceTimersByTimeAsync(100)
  expect(taken).toEqual(['second', undefined])
  expect(waiting.length).toBeGreaterThan(3)
  vi.useRealTimers()
})
