/*
 * Checks how raised topics reach their listeners: after the current task, once each, in order of
 * registration and in rounds of steps. Listeners stay registered for the whole file, so each test
 * keeps to topics that no other one raises.
 */
import { expect, test, vi } from 'vitest'
import { on, raise } from './hub'

/**
 * Queued behind the delivery that `raise` has queued already, so it resolves when that has run.
 */
const delivered = () => new Promise<void>((done) => queueMicrotask(done))

test('a topic is delivered once, after the task that raised it', async () => {
  const [folders, both] = [vi.fn(), vi.fn()]
  on('folders', folders)
  on(['folders', 'presets'], both)

  raise('presets')
  raise('folders', 'presets')
  expect(both).not.toHaveBeenCalled()
  await delivered()
  expect([folders.mock.calls.length, both.mock.calls.length]).toEqual([1, 1])
})

test('listeners run in the order in which they came, whatever was raised first', async () => {
  const order: string[] = []
  on('variants', () => order.push('work out'))
  on(['preview', 'variants'], () => order.push('draw'))
  raise('preview', 'variants')
  await delivered()
  expect(order).toEqual(['work out', 'draw'])
})

test('all screens look at the page before the first one draws, and again after the last', async () => {
  const order: string[] = []
  const step = (name: string, next?: () => unknown) => () => {
    order.push(name)
    return next
  }
  on('stream', step('look', step('draw')))
  on('stream', step('hidden', step('wait', step('look again', step('draw late')))))
  raise('stream')
  await delivered()
  // Each round runs one step of every listener that still has one: look and hidden, then draw and
  // wait, then the two late steps alone.
  expect(order).toEqual(['look', 'hidden', 'draw', 'wait', 'look again', 'draw late'])
})

test('a screen that fails keeps no other from hearing; what it raises is delivered next', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const [decks, logo] = [vi.fn(), vi.fn()]
  on('decks', () => {
    raise('logo')
    throw new Error('broken screen')
  })
  on('decks', decks)
  on('logo', logo)
  raise('decks')
  await delivered()
  await delivered()
  // One error is logged: the broken listener's throw is caught on its own, and the topic it raised
  // before throwing still goes out.
  expect([decks.mock.calls.length, logo.mock.calls.length, error.mock.calls.length]).toEqual([1, 1, 1])
  error.mockRestore()
})
