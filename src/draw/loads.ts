let pictures = 0
let others = 0

/** Tells that a picture has arrived: finished drawings that show pictures are made again. */
export function countPicture(): void {
  pictures++
}

/** Tells that something has arrived on which any drawing may depend, such as a type family. */
export function countLoad(): void {
  others++
}

export const loadsForAll = (): number => others

/** Grows with all that arrives, so that whoever keeps finished drawings knows to draw again. */
export const loadsSoFar = (): number => pictures + others
