import { clamp } from '#model/basics/arithmetic'
import { type Bounds, withinBounds } from '#model/basics/bounds'
import { asText, isRecord } from '#model/basics/plain-data'
import {
  amount,
  colour,
  coloursIn,
  type Form,
  flag,
  formLike,
  inForm,
  listOf,
  type Reader,
  recordOf,
  text,
  word,
} from '#model/basics/sound'
import type { Layer, LayerCategory, LayerType, PlacaStreamOverride, StreamBadgeConfig } from './layer'
import { createBaseSolidLayer, ensureBaseLayer } from './layer-factory'
import { type LaterLayerParameters, layerParameters } from './layer-parameters'
import type { ScenePreset, SceneVignette } from './scene'
import type { PlacaTextItem } from './text-item'

/**
 * Far beyond what the editors offer, and still drawn in time by a machine without a graphics card. Drawings bound
 * their own counts; these numbers decide how large the parts are, and how often they cover the frame.
 */
const ranges: Record<string, readonly [low: number, high: number]> = {
  scale: [0.05, 6],
  posX: [-10_000, 10_000],
  posY: [-10_000, 10_000],
  x: [-10_000, 10_000],
  y: [-10_000, 10_000],
  lineWidth: [0, 400],
  strokeW: [0, 100],
  tracking: [0, 200],
  txtShadowBlur: [0, 100],
  txtShadowDist: [-100, 100],
  clockSec: [0, 1e6],
  id: [-Infinity, Infinity],
  savedAt: [0, Infinity],
  name: [-Infinity, Infinity],
}
const usualRange = [-1000, 1000] as const
const bounds: Bounds = {
  // Pictures are the text of their address. A wall repeats its text many times; a paragraph may be a whole psalm.
  text: (text, name) => (/url$/i.test(name) ? text : text.slice(0, name === 'paragraph' ? 20_000 : 5000)),
  number: (value, name) => clamp(value || 0, ...(ranges[name] ?? usualRange)),
}
const mostLayers = 200
const few = <E>(list: E[] = []): E[] => (list.length > mostLayers ? list.slice(0, mostLayers) : list)

const number = amount()

const textItem: Form<PlacaTextItem> = {
  id: asText,
  isClock: flag,
  text,
  clockSec: number,
  clockFormat: word,
  font: text,
  size: number,
  bold: flag,
  italic: flag,
  uppercase: flag,
  color: colour,
  align: word,
  lineHeight: number,
  letterSpacing: number,
  x: number,
  y: number,
  anim: word,
  streamSize: number,
  streamX: number,
  streamY: number,
  bgOpacity: number,
  bgColor: colour,
  bgPad: number,
  bgRadius: number,
  bgBorderW: number,
  bgBorderColor: colour,
  bgBorderOp: number,
  bgBorderGlow: number,
  fillEnabled: flag,
  strokeW: number,
  strokeColor: colour,
  shadowBlur: number,
  shadowDist: number,
  shadowColor: colour,
  glowBlur: number,
  glowColor: colour,
  extrudeDepth: number,
  extrudeColor: colour,
}
const readTextItems = listOf(recordOf(textItem))
/** A plate without its texts shows none: the usual ones would stand in the hall. */
const textItems = (items: unknown) => (items === undefined ? undefined : few(readTextItems(items)))

const laterParameters: Form<Partial<LaterLayerParameters>> = {
  loopUrl: text,
  thumbDataUrl: text,
  patRotX: number,
  patRotY: number,
  patRotZ: number,
  patPosZ: number,
  patVignette: number,
  roomShape: word,
  showGrid: flag,
  pngDataUrl: text,
  patternDataUrl: text,
  flagDataUrl: text,
  waveWarp: number,
  rollAngle: number,
  blockAnim: word,
  blockBoxColor2: colour,
  blockBoxGrad: flag,
  blockBoxGradAngle: number,
  blockBoxShadow: number,
  blockDecor: word,
  blockOffX: number,
  blockOffY: number,
  blockScale: number,
  imgRadius: number,
  imgScale: number,
  imgSide: word,
  imgWhiteFrame: flag,
  qrDataUrl: text,
}

const streamOverride: Form<PlacaStreamOverride> = {
  enabled: flag,
  posX: number,
  posY: number,
  scale: number,
  opacity: number,
  textItems,
  fullWidthBox: flag,
}

const streamBadge: Form<StreamBadgeConfig> = {
  corner: word,
  scale: number,
  offX: number,
  offY: number,
  titleSize: number,
  subSize: number,
  radius: number,
}

const layer: Form<Layer> = {
  ...(formLike(layerParameters) as Form<typeof layerParameters>),
  ...(formLike(createBaseSolidLayer()) as Form<Layer>),
  ...laterParameters,
  id: asText,
  name: asText,
  // What names no kind draws nothing, and what is not said to be visible is hidden.
  cat: word as Reader<LayerCategory>,
  type: word as Reader<LayerType>,
  visible: flag as Reader<boolean>,
  maskInvert: flag,
  maskEffectType: word,
  adjRot: number,
  adjScale: number,
  adjBlur: number,
  adjGlow: number,
  useCustomPalette: flag,
  layerColors: coloursIn,
  layerVignette: number,
  layerVignetteOval: number,
  textItems,
  streamOverride: recordOf(streamOverride),
  streamFormatMode: word,
  streamBadgeCfg: recordOf(streamBadge),
}
const readLayers = listOf(recordOf(layer))

const vignette: Form<SceneVignette> = {
  type: word,
  scale: number,
  x: number,
  y: number,
  blur: number,
  text,
  color: colour,
  feather: number,
  aspect: number,
  opacity: number,
  pictureUrl: text,
}

const sceneForm: Form<ScenePreset> = {
  id: asText,
  name: asText,
  folder: text,
  favorite: flag,
  isOverlay: flag,
  isPinnedEmpty: flag,
  variantName: text,
  isMediaLoopPreset: flag,
  linkedMediaLoopId: text,
  loopUrl: text,
  thumbDataUrl: text,
  palette: coloursIn,
  paletteCount: number,
  speed: number,
  intensity: number,
  masterGlow: number,
  masterBlur: number,
  masterBright: number,
  masterContrast: number,
  masterSat: number,
  darkVig: number,
  texType: word,
  texAmt: number,
  texScale: number,
  texAnim: flag,
  savedAt: number,
  vignette: recordOf(vignette),
  streamFormatMode: word,
  layers: (layers) => few(readLayers(layers)),
}

/**
 * A scene from the store, a file or another window as every window can draw it, or nothing when it is none.
 * A sound one stays the same record.
 */
export function readScene(foreign: unknown): ScenePreset | undefined {
  if (!isRecord(foreign)) return undefined
  const sound = inForm(withinBounds(foreign, bounds), sceneForm)
  const based = ensureBaseLayer({ ...sound, layers: [...sound.layers] })
  return based.layers.length === sound.layers.length ? sound : based
}
