import { beforeEach } from 'vitest'
import { QUICK } from '#ui/controls/double-click'

/** Some tests have a clock of their own by then. */
const wait = window.setTimeout
const now = performance.now.bind(performance)

let lastClick = Number.NEGATIVE_INFINITY
document.addEventListener(
  'click',
  ({ timeStamp }) => {
    lastClick = timeStamp
  },
  true,
)

/** The first click of a test is no second half of the last one before it. */
beforeEach(() => new Promise<void>((resolve) => wait(resolve, lastClick + QUICK - now())))
