import { chance } from '#model/basics/chance'
import { twoDigits } from '#model/scenes/clock-text'

/** "19:30:05", by the clock on the wall here. */
export function wallTime(): string {
  const now = new Date(chance.wallClock())
  return [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join(':')
}
