const twoDigits = (value: number): string => String(value).padStart(2, '0')

/** A countdown as people read it: it shows 00:01 until nothing is left. */
export function formatClockSeconds(totalSec: number, format = 'MM:SS'): string {
  const seconds = Math.max(0, Math.ceil(totalSec))
  if (format === 'SS') return `${seconds}s`
  const minutesAndSeconds = `${twoDigits(Math.floor((seconds % 3600) / 60))}:${twoDigits(seconds % 60)}`
  return format === 'HH:MM:SS' ? `${twoDigits(Math.floor(seconds / 3600))}:${minutesAndSeconds}` : minutesAndSeconds
}
