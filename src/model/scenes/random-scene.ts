/*
 * Builds a complete scene by chance, weighted by a taste model. A hue and a scheme give the
 * palette, whose darkest colour also paints the base layer and the frame. Background, generator,
 * texture and frame are each drawn by `pickWeightedChoice`, under keys spelt as `learnTaste`
 * stores them, so that what was learned from one scene steers the next. The layers then get their
 * looks from `randomizeLayerSurprise`, and some of its results are overruled here to keep the
 * whole calm.
 */
import { uniqueStamp } from '#model/basics/chance'
import { hexOfHsl } from '#model/basics/hex-of-hsl'
import { between, luck, oneOf, whole } from '#model/basics/luck'
import type { Layer } from './layer'
import { LAYER_CATEGORIES, type LayerTypeEntry } from './layer-catalogue'
import { createBaseSolidLayer, createLayerObject } from './layer-factory'
import { randomizeLayerSurprise } from './randomise-layer'
import type { ScenePreset } from './scene'
import { type AdminTasteModel, pickWeightedChoice } from './taste'

type Colour = readonly [hue: number, saturation: number, lightness: number]

/** Four colours about a hue, from the darkest. */
const schemes: readonly [Scheme, ...Scheme[]] = [
  // Complementary
  (hue) => {
    // May pass 360, as do the sums in the other schemes; `harmonicPalette` wraps them.
    const other = hue + whole(145, 195)
    return [
      [hue, 68, 5],
      [hue, 78, 22],
      [other, 86, 54],
      [other, 94, 89],
    ]
  },
  // Analogous
  (hue) => [
    [hue, 65, 5],
    [hue + 18, 78, 22],
    [hue + 38, 88, 54],
    [hue + 55, 95, 88],
  ],
  // Triadic
  (hue) => [
    [hue, 70, 5],
    [hue + 120, 72, 24],
    [hue + 240, 86, 56],
    [hue + 120, 92, 88],
  ],
  // Split
  (hue) => [
    [hue, 72, 6],
    [hue + 150, 75, 25],
    [hue + 210, 88, 55],
    [hue, 90, 90],
  ],
  // One colour
  (hue) => {
    // Kept low, since the steps below add up to 18: the strongest colour has at most 60 %.
    const saturation = whole(8, 42)
    return [
      [hue, saturation, 4],
      [hue, saturation + 10, 20],
      [hue, saturation + 18, 58],
      [hue, saturation + 10, 92],
    ]
  },
]
type Scheme = (hue: number) => readonly Colour[]

function harmonicPalette(): string[] {
  const hue = whole(0, 360)
  // The remainder brings a hue back onto the wheel: 300 + 240 = 540 becomes 180.
  return oneOf(...schemes)(hue).map(([each, saturation, lightness]) => hexOfHsl(each % 360, saturation, lightness))
}

/**
 * `pickWeightedChoice` falls back on the first choice and so demands at least one. The casts to
 * this type promise it for the catalogue lists; the compiler doesn't check that they are filled.
 */
type Entries = readonly [LayerTypeEntry, ...LayerTypeEntry[]]

/** A background fills the frame, whatever the randomiser thinks. */
function background(taste: AdminTasteModel): Layer {
  const entry = pickWeightedChoice(taste, LAYER_CATEGORIES.fondos as Entries, ({ type }) => `type:${type}`)
  const layer = createLayerObject('fondos', entry.type, entry.label)
  // The order matters: what follows the spread replaces the randomiser's blend, opacity and
  // position, while its scale and rotation stay.
  return { ...randomizeLayerSurprise(layer), blend: 'source-over', opacity: between(0.85, 1), posX: 0, posY: 0 }
}

/**
 * A generator with a preset style is judged by that style alone, so a liking for its type doesn't
 * sway the choice. The spelling must match the keys in the taste, or the weight counts as 0.
 */
const keyOfGenerator = ({ type, presetStyle }: LayerTypeEntry) =>
  presetStyle ? `style:${type}:${presetStyle}` : `type:${type}`

function generator(taste: AdminTasteModel): Layer {
  const entry = pickWeightedChoice(taste, LAYER_CATEGORIES.generadores as Entries, keyOfGenerator)
  const layer = createLayerObject('generadores', entry.type, entry.label)
  return {
    ...randomizeLayerSurprise(entry.presetStyle ? { ...layer, style: entry.presetStyle } : layer),
    blend: pickWeightedChoice(taste, ['screen', 'lighter'], (blend) => `blend:${blend}`),
    opacity: between(0.75, 0.95),
    glow: 0,
    blur: 0,
  }
}

/** A scene of colours, layers and a finish that go together, and that this taste likes. */
export function randomScene(taste: AdminTasteModel): ScenePreset {
  const palette = harmonicPalette()
  const [darkest] = palette
  // Bottom first: the base, the background and, in 55 % of scenes, one generator on top.
  const layers = [createBaseSolidLayer(darkest), background(taste), ...(luck(0.55) ? [generator(taste)] : [])]
  // Learning skips `none`, so it keeps its score of 1 while liked textures rise to 5. With the
  // other three at 5 it comes once in 16 draws.
  const texType = pickWeightedChoice(taste, ['none', 'scanlines', 'halftone', 'linen'], (each) => `tex:${each}`)
  // Drawn ahead of the record because both the type and the opacity of the vignette depend on it.
  const frame = pickWeightedChoice(taste, ['none', 'color_vignette', 'rounded', 'cinema'], (each) => `vig:${each}`)
  return {
    id: `rand_${uniqueStamp()}`,
    name: `Escena Random #${whole(100, 999)}`,
    folder: 'Atmósferas',
    favorite: false,
    palette,
    paletteCount: 3,
    speed: between(0.6, 1.25),
    intensity: 1,
    masterGlow: 0,
    masterBlur: 0,
    masterBright: 100,
    masterContrast: 105,
    masterSat: 105,
    darkVig: 0.2,
    texType,
    texAmt: texType === 'none' ? 0 : between(0.12, 0.3),
    texScale: 1,
    texAnim: false,
    vignette: {
      type: frame,
      scale: between(0.95, 1.08),
      x: 0,
      y: 0,
      blur: 0,
      text: 'ADORACIÓN EN VIVO',
      color: darkest,
      feather: 0.6,
      aspect: 1,
      opacity: frame === 'none' ? 0 : between(0.35, 0.65),
    },
    layers,
  }
}
