let loads = 0

export function countLoad(): void {
  loads++
}

/** Grows with every picture and type family that arrives, so that whoever keeps finished drawings knows to draw again. */
export const loadsSoFar = (): number => loads
