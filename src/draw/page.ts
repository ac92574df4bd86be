import { chance } from '#model/basics/chance'
import type { ShownState } from '#model/desk/shown-state'
import type { Ctx, LayerFrame } from './drawing'

/** A paint stroke of the scene editor; the position is a fraction of the frame, the radius counts in a frame 1280 wide. */
export interface BrushStroke {
  nx: number
  ny: number
  r: number
  usePal?: boolean
  color: string
  opacity?: number
  blend?: GlobalCompositeOperation
}

/** The loop of the media bank that a video layer names. */
interface LoopSource {
  url: string
  thumbDataUrl?: string
}

/** The little in which windows differ when they draw. Each window fills it once; what is not set does not exist there. */
export interface Page {
  /** Scale of the layer buffers: 1, 0.75 or 0.5. */
  renderScale: number
  /** Percent of the frame that texts keep free. */
  safeMargins: { x: number; y: number }
  /** Seconds passed on the one clock that all countdowns share. */
  countdownSeconds: () => number
  /** Where this window can load a stored media address from. */
  mediaAddress: (stored: string) => string
  loopSource?: (loopId: string) => LoopSource | undefined
  /** Whether small pictures are thumbnails here; an output may be small too. */
  hasThumbnails?: boolean
  /** The thumbnail under the pointer: the only one in which videos run. */
  hoveredCard?: HTMLCanvasElement
  /** Whether the scene being drawn is for the operator alone, who reads why a part of it is missing. */
  hasNotes?: boolean
  /** The canvas that the scene being drawn goes to. */
  sceneTarget?: HTMLCanvasElement
  brushStrokes: readonly BrushStroke[]
  /** The layer whose depth of field is being set, shown with its focus line. */
  focusShownOn?: string
  /** Whether the stream's text themes are known here. */
  hasStreamThemes?: boolean
  /** Draws a text plate as the stream shows it; without it the plate draws as it stands. */
  drawStreamPlate?: (frame: LayerFrame, mode: string) => void
  /** Draws the program in a console that plays nothing itself. */
  drawProgram?: (
    ctx: Ctx,
    w: number,
    h: number,
    live: Readonly<ShownState>,
    time: number,
    view: { tag?: string; isStream?: boolean; enabledLayers?: Readonly<Record<string, boolean>> },
  ) => void
}

const startedAt = chance.monotonic()

export const page: Page = {
  renderScale: 1,
  safeMargins: { x: 10, y: 10 },
  countdownSeconds: () => (chance.monotonic() - startedAt) / 1000,
  mediaAddress: (stored) => stored,
  brushStrokes: [],
}
