import { beforeEach } from 'vitest'
import { QUICK } from '#ui/controls/double-click'

let lastClick = Number.NEGATIVE_INFINITY
document.addEventListener(
  'click',
  ({ timeStamp }) => {
    lastClick = timeStamp
  },
  true,
)

/** The first click of a test is no second half of the last one before it. */
beforeEach(() => new Promise<void>((resolve) => setTimeout(resolve, lastClick + QUICK - performance.now())))
