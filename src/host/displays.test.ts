import { expect, test } from 'vitest'
import { followDisplays, freeDisplay } from './displays'

/** Displays named by letters, side by side. */
const displays = (ids: string) =>
  [...ids].map((id) => ({ id, left: id.charCodeAt(0) * 1920, top: 0, width: 1920, height: 1080 }))

test.each([
  ['AB', 'A', undefined, 'B'],
  ['ABC', 'A', 'C', 'C'],
  ['ABC', 'AC', 'C', 'B'],
  ['AB', 'AB', 'B', undefined],
])('of the displays %s, with %s in use, one that last filled %s gets %s', (all, used, lastFilled, chosen) => {
  expect(freeDisplay(displays(all), [...used], lastFilled)?.id).toBe(chosen)
})

// The operator works on display A. An output is written as the display under it, or ? when it isn't on any, and the one that it filled last.
test.each([
  ['a projector is unplugged', 'AB', 'A', ['BB'], ['aside']],
  ['and plugged in again', 'A', 'AB', ['BB'], ['B']],
  ['it comes back at another port', 'A', 'AC', ['BB'], ['C']],
  ['at another port at once', 'AB', 'AC', ['BB'], ['C']],
  ['a window on the console gets the first projector', 'A', 'AB', ['A?'], ['B']],
  ['each gets its own back', 'A', 'ABC', ['CC', 'BB'], ['C', 'B']],
  ['even if another one waits longer', 'A', 'AC', ['BB', 'CC'], ['aside', 'C']],
  ['a free display is left to the operator', 'ABC', 'AC', ['BB'], ['aside']],
  ['what stands on a display stays there', 'AB', 'ABC', ['BC'], [undefined]],
])('%s', (_, before, now, outputs, moves) => {
  const onDisplays = outputs.map(([display, lastFilled], index) => ({
    name: String(index),
    display,
    lastFilled,
    isFullScreen: display !== 'A',
  }))
  const found = followDisplays(displays(before), displays(now), onDisplays, 'A')
  expect(found).toEqual(
    new Map(
      moves.flatMap((move, index) => (move ? [[String(index), displays(now).find(({ id }) => id === move)]] : [])),
    ),
  )
})
