import { chance } from '#model/basics/chance'

export interface Timed {
  visible: boolean
  autoHide: boolean
  autoHideSec: number
  shownAt: number
}

/** Whole seconds until a notice leaves by itself, or nothing when it stays. */
export function secondsToHide({ visible, autoHide, autoHideSec, shownAt }: Readonly<Timed>): number | undefined {
  if (!visible || !autoHide || !shownAt) return undefined
  return Math.ceil((autoHideSec || 15) - (chance.monotonic() - shownAt) / 1000)
}

export const isTimeOver = (notice: Readonly<Timed>): boolean => (secondsToHide(notice) ?? 1) <= 0
