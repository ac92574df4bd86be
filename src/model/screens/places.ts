import type { OutputScreen } from './output-records'

/** What the mapping canvas edits: which part of the master picture a screen gets, or where it stands in the hall. */
export type SetupView = 'output' | 'stage'

export interface Box {
  x: number
  y: number
  w: number
  h: number
}

/** Where a screen's box lies on the mapping canvas, in parts of its size. */
export function boxOf(screen: Readonly<OutputScreen>, view: SetupView): Box {
  const { x, y, w, h, stageX = x, stageY = y, stageScale = 1 } = screen
  return view === 'output' ? { x, y, w, h } : { x: stageX, y: stageY, w: w * stageScale, h: h * stageScale }
}

/** Clockwise, in degrees. */
export const turnOf = ({ outRot = 0, stageRot = 0 }: Readonly<OutputScreen>, view: SetupView): number =>
  view === 'output' ? outRot : stageRot

/** Each view has a lock of its own. */
export const lockOf = (view: SetupView) => (view === 'output' ? 'lockOutput' : 'lockStage')

export const isLocked = (screen: Readonly<OutputScreen>, view: SetupView): boolean => screen[lockOf(view)] ?? false
