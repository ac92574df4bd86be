import { asText } from '#model/basics/plain-data'

/** The number of a chapter or verse as a file gives it, else the one that its position has. */
export function placeNumber(value: unknown, position: number): number {
  const number = Number.parseInt(asText(value), 10)
  return number > 0 ? number : position
}
