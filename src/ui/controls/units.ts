/** Values as people read them. */
const units = {
  none: String,
  /** A part of 1. */
  share: (value: number) => `${Math.round(value * 100)}%`,
  percent: (value: number) => `${value}%`,
  px: (value: number) => `${value}px`,
  degrees: (value: number) => `${value}°`,
  times: (value: number) => `${value.toFixed(2)}x`,
  /** The same, as long as it is. */
  factor: (value: number) => `${value}x`,
  ms: (value: number) => `${value}ms`,
  seconds: (value: number) => `${value}s`,
  perSecond: (value: number) => `${value}/s`,
  degreesPerSecond: (value: number) => `${value}°/s`,
}

export type Unit = keyof typeof units | ((value: number) => string)

export const inUnit = (unit: Unit, value: number): string => (typeof unit === 'function' ? unit : units[unit])(value)
