import { wrap } from '#model/basics/arithmetic'
import { twoDigits } from '#model/scenes/clock-text'

const DAY = 86_400

function parts(seconds: number): [hours: string, minutes: string, seconds: string] {
  const whole = Math.floor(Math.abs(seconds))
  return [twoDigits(Math.floor(whole / 3600)), twoDigits(Math.floor((whole % 3600) / 60)), twoDigits(whole % 60)]
}

/** A length of time. Past its end it gets a "+" where that is asked for. */
export const formatHMS = (seconds: number, marksOvertime = false): string =>
  (marksOvertime && seconds < 0 ? '+' : '') + parts(seconds).join(':')

export function formatHMSLabeled(seconds: number): string {
  const [hours, minutes, rest] = parts(seconds)
  return `${hours}hs ${minutes}mm ${rest}ss`
}

/** The time of day so many seconds after midnight, also of the day before or after. */
export const secondsToTimeStr = (seconds: number): string => parts(wrap(Math.floor(seconds), DAY)).join(':')

export function parseTimeToSeconds(time: string): number {
  const [hours = 0, minutes = 0, seconds = 0] = time.split(':').map((part) => Number.parseInt(part, 10) || 0)
  return hours * 3600 + minutes * 60 + seconds
}

/** Time fields leave out seconds that are 0. */
export const withSeconds = (time: string): string => (time.length === 5 ? `${time}:00` : time)
