/*
 * Floods inTurn with twice as many commands as may wait, and checks the order, the small share of
 * each frame and the dropping.
 */
import { expect, test } from 'vitest'
import { renderFrame } from '#live/frames/frame-loop'
import { MOST_WAITING } from '#model/desk/bridge'
import { inTurn } from './in-turn'

const done: number[] = []

/** As one that puts a scene on air. */
function work(number: number): void {
  // Blocks for 2 ms, so a few commands use up the 4 ms of a frame.
  const end = performance.now() + 2
  while (performance.now() < end);
  done.push(number)
}

test('the first command runs at once, a few in each frame after it, and what is too much never', async () => {
  const answers = Array.from({ length: 2 * MOST_WAITING }, (_, number) => inTurn(() => work(number)))
  expect(done).toEqual([0])
  renderFrame(1000)
  expect(done.length).toBeLessThan(5)
  for (let frame = 2; done.length <= MOST_WAITING && frame < 3000; frame++) {
    renderFrame(frame * 1000)
    // Real time must pass here, because the rest during a flood is measured with
    // performance.now().
    await new Promise((resolve) => setTimeout(resolve))
  }
  await Promise.all(answers)
  expect(done).toEqual(Array.from({ length: MOST_WAITING + 1 }, (_, number) => number))
})
