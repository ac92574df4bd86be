export const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** A countdown as people read it: it shows 00:01 until nothing is left. */
export function formatClockSeconds(totalSec: number, format = 'MM:SS'): string {
  const seconds = Math.max(0, Math.ceil(totalSec))
  if (format === 'SS') return `${seconds}s`
  const minutesAndSeconds = `${twoDigits(Math.floor((seconds % 3600) / 60))}:${twoDigits(seconds % 60)}`
  return format === 'HH:MM:SS' ? `${twoDigits(Math.floor(seconds / 3600))}:${minutesAndSeconds}` : minutesAndSeconds
}

/** A position or length of a clip: 62:05, with tenths 02:05.6. What is not known reads 00:00. */
export function fmtMediaSec(seconds: number, hasTenths = false): string {
  const known = Number.isFinite(seconds) && seconds > 0 ? seconds : 0
  const text = `${twoDigits(Math.floor(known / 60))}:${twoDigits(Math.floor(known % 60))}`
  return hasTenths ? `${text}.${Math.floor(known * 10) % 10}` : text
}
