import { guarded } from '#draw/faults'
import { addFrameJob } from '#live/frames/frame-loop'
import { MOST_WAITING } from '#model/desk/bridge'

/** Milliseconds of each frame for what others ask: a sender that went wrong asks without end. */
const SHARE = 4
/** While so many wait that others are dropped, each turn is followed by a rest of so many milliseconds: screens draw anew after each. */
const FLOOD = 0.95 * MOST_WAITING
const REST = 1000

const waiting: (() => void)[] = []
let hasRun = false
let ranAt = 0

function runWaiting(): void {
  const now = performance.now()
  if (waiting.length > FLOOD && now < ranAt + REST) return
  while (waiting.length > 0 && performance.now() < now + SHARE) {
    hasRun = true
    ranAt = now
    guarded('A command', waiting.shift() as () => void)
  }
}

addFrameJob(() => {
  hasRun = false
  runWaiting()
})

/** Runs a command from outside at once, and those that follow it within one frame after that. Answers when it has run or is dropped. */
export function inTurn(command: () => void): Promise<void> {
  if (waiting.length >= MOST_WAITING) return Promise.resolve()
  return new Promise((done) => {
    waiting.push(() => {
      done()
      command()
    })
    if (!hasRun) runWaiting()
  })
}
