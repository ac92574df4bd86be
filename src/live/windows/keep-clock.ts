import { clockAhead } from '#model/basics/chance'

/** Milliseconds. */
const PERIOD = 1000
const LEAST_CHANGE = 1000

/** Tells the host when somebody has set the time of day, for windows and consoles that start later. */
export function keepClock(): void {
  let told = clockAhead()
  setInterval(() => {
    const ahead = clockAhead()
    if (Math.abs(ahead - told) < LEAST_CHANGE) return
    told = ahead
    window.morvaneDesktop?.keepClock(ahead)
  }, PERIOD)
}
