interface Tick {
  at: number
  /** Carries its number. */
  isMajor: boolean
}

/** Every so many pixels of the master picture, and three times in between. */
const ticks = (length: number, major: number): Tick[] =>
  Array.from({ length: Math.floor(length / (major / 4)) + 1 }, (_, index) => ({
    at: (index * major) / 4,
    isMajor: index % 4 === 0,
  }))

export const ticksAcross = (masterWidth: number): Tick[] => ticks(masterWidth, masterWidth >= 2560 ? 320 : 160)

export const ticksDown = (masterHeight: number): Tick[] => ticks(masterHeight, masterHeight >= 1440 ? 240 : 120)
