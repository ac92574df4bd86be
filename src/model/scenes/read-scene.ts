import { clamp } from '#model/basics/arithmetic'
import { type Bounds, withinBounds } from '#model/basics/bounds'
import { asText, isRecord, mapChanged, records, withFields } from '#model/basics/plain-data'
import type { Layer, PlacaStreamOverride } from './layer'
import { ensureBaseLayer } from './layer-factory'
import type { ScenePreset } from './scene'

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

/** Drawings trust the lists of a plate: one damaged text would cost the whole picture. */
function soundPlate<T extends Layer | PlacaStreamOverride>(plate: T): T {
  if (plate.textItems === undefined) return plate
  const textItems = records<object>(plate.textItems).slice(0, mostLayers)
  return textItems.length === plate.textItems?.length ? plate : { ...plate, textItems }
}

const soundLayer = (layer: Layer): Layer =>
  soundPlate(
    isRecord(layer.streamOverride) ? withFields(layer, { streamOverride: soundPlate(layer.streamOverride) }) : layer,
  )

function soundLayers(stored: unknown): Layer[] {
  const layers = records<Layer>(stored).slice(0, mostLayers)
  const isWhole = Array.isArray(stored) && stored.length === layers.length
  return mapChanged(isWhole ? (stored as Layer[]) : layers, soundLayer)
}

/**
 * A scene from the store, a file or another window as every window can draw it, or nothing when it is none.
 * A sound one stays the same record.
 */
export function readScene(foreign: unknown): ScenePreset | undefined {
  if (!isRecord(foreign)) return undefined
  const scene = withinBounds(foreign, bounds) as unknown as ScenePreset
  const sound = withFields(scene, {
    id: asText(scene.id),
    name: asText(scene.name),
    palette: Array.isArray(scene.palette) ? scene.palette : undefined,
    vignette: isRecord(scene.vignette) ? scene.vignette : undefined,
    layers: soundLayers(scene.layers),
  })
  const based = ensureBaseLayer({ ...sound, layers: [...sound.layers] })
  return based.layers.length === sound.layers.length ? sound : based
}
