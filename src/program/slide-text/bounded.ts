import { clamp } from '#model/basics/arithmetic'
import { asText } from '#model/basics/plain-data'

/**
 * A number of a style from 0 up. Styles come from files, too: what is no number counts as absent, and none is so large
 * that drawing it would stop the window.
 */
export const amount = (value: number | undefined, fallback: number, most = 1000): number =>
  Math.max(0, distance(value, fallback, most))

/** The same for numbers that may be negative. */
export function distance(value: number | undefined, fallback: number, most = 1000): number {
  const number = Number(value ?? fallback)
  return clamp(Number.isNaN(number) ? fallback : number, -most, most)
}

/** The name of a type family, or the fallback where there is none. */
export const nameOr = (value: string | undefined, fallback: string): string => asText(value).trim() || fallback
