/** The longest side that a browser can draw. */
const LONGEST = 16_384

/** A side of the master picture as typed or read from a file; what no picture can have gives nothing. */
export function masterSide(value: unknown): number | undefined {
  const side = Number.parseInt(String(value), 10)
  return side >= 1 && side <= LONGEST ? side : undefined
}
