import type { AddedLayerType } from './layer-catalogue'
import type { LaterLayerParameters, LayerParameters } from './layer-parameters'
import type { PlacaTextItem } from './text-item'

export type LayerCategory = 'fondos' | 'generadores' | 'video' | 'modificadores' | 'placas'

/** The kinds of layer that can be drawn: the colour below all others, and those that the operator can add. */
export type LayerType = 'bg_solid' | AddedLayerType

/** What the stream output draws in place of the layer's own settings. */
export interface PlacaStreamOverride {
  enabled?: boolean
  posX?: number
  posY?: number
  scale?: number
  opacity?: number
  textItems?: PlacaTextItem[]
  fullWidthBox?: boolean
}

/** How a plate stands on the stream as a badge or a bar. */
export interface StreamBadgeConfig {
  corner?: 'top_left' | 'top_right' | 'bottom_left' | 'bottom_right'
  scale?: number
  /** Percent of the frame. */
  offX?: number
  offY?: number
  /** Pixels of a frame 720 high. */
  titleSize?: number
  subSize?: number
  radius?: number
}

/** What every layer has, whatever its type. Stored layers are sparse: readers have a value for each absent field. */
interface CommonLayerFields {
  isBase: boolean
  solo: boolean
  isMask: boolean
  maskInvert: boolean
  maskEffectType: string
  adjRot: number
  adjScale: number
  adjBlur: number
  adjGlow: number
  opacity: number
  speed: number
  scale: number
  /** Offset in a frame of 1280 x 720. */
  posX: number
  posY: number
  rotation: number
  blur: number
  glow: number
  blend: GlobalCompositeOperation
  useCustomPalette: boolean
  layerColors: string[]
  customColor: string
  layerVignette: number
  layerVignetteOval: number
  cropL: number
  cropR: number
  cropT: number
  cropB: number
  cropFeather: number
  pulseAmt: number
  pulseSpeed: number
  transformOpen: boolean
  effectsOpen: boolean
  cropOpen: boolean
  streamOverride: PlacaStreamOverride
  streamFormatMode: string
  streamBadgeCfg: StreamBadgeConfig
}

export interface Layer extends Partial<CommonLayerFields>, Partial<LayerParameters>, Partial<LaterLayerParameters> {
  id: string
  cat: LayerCategory
  type: LayerType
  name: string
  visible: boolean
}
