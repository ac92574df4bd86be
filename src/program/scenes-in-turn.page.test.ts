/*
 * Checks which of a transition's two pictures is drawn anew in each frame. The painters put the
 * number of their calls into the brightness of their colour, 10 for the first and 20 for the
 * second, so one pixel tells both the scene and how often it was drawn.
 */
import { expect, test } from 'vitest'
import { nothingShown } from '#model/shown-state'
import type { PaintAt } from './moves'
import { nextTurn, scenesInTurn } from './scenes-in-turn'

const size = [4, 4] as const

/** Paints one colour, lighter with each time. */
function scene(channel: number): PaintAt {
  let times = 0
  return (ctx, w, h) => {
    times++
    ctx.fillStyle = `rgb(${[0, 1, 2].map((each) => (each === channel ? times * 10 : 0))})`
    ctx.fillRect(0, 0, w, h)
  }
}

const colourOf = (canvas: HTMLCanvasElement) => [
  ...(canvas.getContext('2d')?.getImageData(0, 0, 1, 1).data.slice(0, 3) ?? []),
]

test('the scenes of a transition are drawn in turn, the new one from the second frame on', () => {
  const live = nothingShown()
  const scenes = { before: scene(0), after: scene(2) }
  const seen = [0.03, 0.1, 0.15, 0.2].map((programTransition) => {
    nextTurn()
    live.programTransition = programTransition
    const shown = scenesInTurn('hall', size, live, scenes)
    // Another monitor of the same size asks for them in the same frame.
    expect(scenesInTurn('hall', size, live, scenes)).toEqual(shown)
    return shown.map(colourOf)
  })
  // At 0.03 the new scene can't be seen yet, so the old picture stands in for both. At 0.1 the new
  // one gets its first turn, at 0.15 the old one is redrawn, and at 0.2 the new one again.
  expect(seen).toEqual([
    [
      [10, 0, 0],
      [10, 0, 0],
    ],
    [
      [10, 0, 0],
      [0, 0, 10],
    ],
    [
      [20, 0, 0],
      [0, 0, 10],
    ],
    [
      [20, 0, 0],
      [0, 0, 20],
    ],
  ])
})

test.each([
  ['another take in the middle of it', 0.05],
  ['a window that opens in the middle of it', 0.5],
])('%s shows no scene of the transition before', (_, programTransition) => {
  const live = nothingShown()
  for (const progress of [0.03, 0.4]) {
    nextTurn()
    live.programTransition = progress
    scenesInTurn('hall', size, live, { before: scene(0), after: scene(0) })
  }
  nextTurn()
  // A new window brings a state object of its own; another take keeps the object, but its progress
  // falls from 0.4 to 0.05. Either one drops the running transition.
  const then = programTransition === 0.5 ? nothingShown() : live
  then.programTransition = programTransition
  const shown = scenesInTurn('hall', size, then, { before: scene(1), after: scene(2) })
  expect(shown.map(colourOf)).toEqual([[0, 10, 0], programTransition === 0.5 ? [0, 0, 10] : [0, 10, 0]])
})
