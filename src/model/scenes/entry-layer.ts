/*
 * Turns a catalogue entry into a layer: the factory's first values, with those of the entry's
 * style laid over them.
 */
import type { Layer, LayerCategory } from './layer'
import type { LayerTypeEntry } from './layer-catalogue'
import { createLayerObject } from './layer-factory'

const presetStyles: Readonly<Record<string, Partial<Layer>>> = {
  stencil_wall: {
    font: 'Space Mono',
    wallRows: 28,
    stencilContrast: 0.88,
    tracking: 2,
    glow: 35,
    text: 'JESÚS',
    wallPhrase: 'PRINCE OF PEACE · LAMB OF GOD · WONDERFUL COUNSELOR · KING OF KINGS · REDEEMER · EL SHADDAI · ',
  },
  wall: { font: 'Montserrat', wallRows: 14, tracking: 6, glow: 25, text: 'SANTO' },
}

/** The new layer that a button of the catalogue makes. */
export function layerOfEntry(cat: LayerCategory, { type, label, presetStyle }: LayerTypeEntry): Layer {
  const layer = createLayerObject(cat, type, label)
  // Spreading a style that has no values above adds nothing, so 'hero' sets only `style`, while
  // 'wall' also changes the font and the text.
  return presetStyle ? { ...layer, style: presetStyle, ...presetStyles[presetStyle] } : layer
}
