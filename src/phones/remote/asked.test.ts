/*
 * Tests how a phone's own taps and the desk's reports together settle what a button shows. A stub
 * records the arguments of each tap in place of sending it, and fake timers stand in for waiting.
 * What the desk last told is kept in told and read on each look, while tell changes it and marks
 * the first so many taps as answered.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { rememberAsked } from './asked'

/** The taps that went out, and whether the next ones do. */
let sent: { seen?: boolean; tap?: string }[] = []
let isSent = true
let told = false
let asked: ReturnType<typeof rememberAsked>

const isOn = () => asked.now('blackout', told)
const tap = () => asked.turn('blackout', { seen: isOn() }, !isOn())
const tell = (isBlack: boolean, taps: number) => {
  told = isBlack
  asked.hear({ answeredTaps: sent.slice(0, taps).map((each) => each.tap) } as unknown as RemoteSnapshot)
}

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  isSent = true
  told = false
  const send = async (_cmd: string, args: object) => {
    sent.push(args)
    return isSent
  }
  asked = rememberAsked({ tap: send, patience: 5000 }, () => {})
  return () => vi.useRealTimers()
})

test('three taps ask for on, off and on, and what the desk tells in between turns nothing back', async () => {
  const shown: boolean[] = []
  for (let taps = 0; taps < 3; taps++) {
    await tap()
    // The desk lags one tap behind: after the second tap it has answered only the first and says
    // on, yet the button shows off, because the newest tap still waits.
    tell(taps === 1, taps)
    shown.push(isOn())
  }
  expect(shown).toEqual([true, false, true])
  expect(sent.map(({ seen }) => seen)).toEqual([false, true, false])
})

test.each<[what: string, happens: () => unknown]>([
  ['the desk has refused', () => tell(false, 1)],
  ['somebody else has turned it off since', () => [true, false].map((isBlack) => tell(isBlack, 1))],
  ['nobody answers', () => vi.advanceTimersByTime(6000)],
])('%s: the button turns back', async (_what, happens) => {
  await tap()
  expect(isOn()).toBe(true)
  happens()
  expect(isOn()).toBe(false)
})

test('a tap without a network turns the button back, but not what was tapped since', async () => {
  isSent = false
  const first = tap()
  expect(isOn()).toBe(true)
  await first
  expect(isOn()).toBe(false)
  const second = tap()
  // The stub read isSent when it was called, so the second tap is already bound to fail. Two more
  // taps, off and on, replace its entry before the failure arrives, and turn then leaves the newer
  // entry alone.
  isSent = true
  await Promise.all([second, tap(), tap()])
  expect(isOn()).toBe(true)
})

test("after a take of its own the next one is not somebody else's", async () => {
  const take = () => asked.turn('take', { seen: asked.now('take', 7) })
  await take()
  await take()
  // A take has no expected value, so while the first one waits, now gives undefined and no longer
  // the 7.
  expect(sent.map(({ seen }) => seen)).toEqual([7, undefined])
})

test('whether a film plays is not known from its launch until the desk has answered or will not', async () => {
  const launch = () => asked.turn('media_trigger', { id: 'film', seen: false }, true, 'film')
  await launch()
  expect(asked.isMediaChanging()).toBe(true)
  tell(false, 1)
  expect(asked.isMediaChanging()).toBe(false)
  await launch()
  vi.advanceTimersByTime(6000)
  expect(asked.isMediaChanging()).toBe(false)
})
