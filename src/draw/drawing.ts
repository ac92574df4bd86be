import type { Layer } from '#model/scenes/layer'

export type Ctx = CanvasRenderingContext2D

export interface Rect {
  x: number
  y: number
  w: number
  h: number
}

/**
 * What the drawing of one layer is given. The surface is clear and already moved, turned and scaled
 * with the layer, so a drawing works in its own frame of 0 to w and 0 to h. It keeps no state,
 * uses no random source and never writes the layer: the same time gives the same picture in every window.
 */
export interface LayerFrame {
  ctx: Ctx
  w: number
  h: number
  layer: Readonly<Layer>
  /** The scene's colours, dark to light, as many as the scene uses. */
  palette: readonly string[]
  /** Seconds, already at the speed of scene and layer. */
  time: number
  /** The scene's intensity. */
  intensity: number
  /** Larger than the frame, for what must cover it also when the layer is moved, turned or shrunk. */
  overscan: Rect
  isStream: boolean
  /** A drawing that leaves much of the frame empty may tell how far it reaches: a glow then costs half. */
  reaches?: (area: Rect) => void
  /** One of the layer's four colours, 0 the darkest. */
  colour: (slot: number) => string
  /** The layer's colours as one continuous ramp; the position wraps at 1. */
  ramp: (position: number) => string
}

export type Drawing = (frame: LayerFrame) => void
