import type { Layer } from './layer'

export type VignetteType =
  'none' | 'color_vignette' | 'png_frame' | 'rounded' | 'super8' | 'vhs' | 'polaroid' | 'cinema' | 'arch' | 'oval_lens'

/** The frame or vignette that a scene draws last. */
export interface SceneVignette {
  type?: VignetteType
  scale?: number
  x?: number
  y?: number
  blur?: number
  text?: string
  color?: string
  feather?: number
  aspect?: number
  opacity?: number
  /** The picture of `png_frame`, embedded in its address. */
  pictureUrl?: string
}

export type SceneTexture = 'none' | 'film_grain' | 'fine_noise' | 'scanlines' | 'halftone' | 'linen'

/** One scene: a stack of layers, bottom first, with its colours and its grade. Overlays and variants are scenes too. */
export interface ScenePreset {
  id: string
  name: string
  folder?: string
  favorite?: boolean
  isOverlay?: boolean
  isPinnedEmpty?: boolean
  variantName?: string
  isMediaLoopPreset?: boolean
  linkedMediaLoopId?: string
  loopUrl?: string
  thumbDataUrl?: string
  /** Four colours, dark to light. */
  palette?: string[]
  paletteCount?: number
  speed?: number
  intensity?: number
  masterGlow?: number
  masterBlur?: number
  masterBright?: number
  masterContrast?: number
  masterSat?: number
  darkVig?: number
  texType?: SceneTexture
  texAmt?: number
  texScale?: number
  texAnim?: boolean
  vignette?: SceneVignette
  streamFormatMode?: string
  /** When the scene editor last saved it: tells a new version from the one on air. */
  savedAt?: number
  layers: Layer[]
}

export const PINNED_EMPTY_ID = 'preset_fixed_empty'
