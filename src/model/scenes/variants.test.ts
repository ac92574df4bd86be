/*
 * Follows one scene through its six variants. `variantsOf` sets the given layers on a base layer,
 * so the first of them has index 1, and the expected lists run in the order of the variants, from
 * the intro to the climax. The tables cover the fields of the scene and of a layer; the last two
 * tests cover opacity across layers and the untouched original.
 */
import { expect, test } from 'vitest'
import type { Layer } from './layer'
import { createBaseSolidLayer, createLayerObject } from './layer-factory'
import type { ScenePreset } from './scene'
import { buildVariantsForScene } from './variants'

const content = (fields: Partial<Layer> = {}): Layer => ({
  ...createLayerObject('generadores', 'gen_stars', 'Estrellas'),
  ...fields,
})

const variantsOf = (scene: Partial<ScenePreset>, ...layers: Layer[]) =>
  buildVariantsForScene({ id: 's', name: '', layers: [createBaseSolidLayer(), ...layers], ...scene })

// Each number is the scene's value times the factor of the variant, or 1 times it when absent,
// rounded and then bounded: 0.2 × 0.35 = 0.07 is raised to 0.1, and 190 + 22 = 212 is held at 200.
test.each<[string, Partial<ScenePreset>, keyof ScenePreset, number[]]>([
  ['speed', {}, 'speed', [0.35, 0.65, 1.05, 1.5, 0.48, 1.9]],
  ['a slow scene stays in motion', { speed: 0.2 }, 'speed', [0.1, 0.13, 0.21, 0.3, 0.1, 0.38]],
  ['a faint scene stays visible', { intensity: 0.3 }, 'intensity', [0.25, 0.26, 0.32, 0.38, 0.25, 0.41]],
  ['glow ends at 200', { masterGlow: 190 }, 'masterGlow', [190, 194, 200, 200, 198, 200]],
  ['and comes down to it', { masterGlow: 250 }, 'masterGlow', [200, 200, 200, 200, 200, 200]],
])('%s', (_, scene, field, expected) => {
  expect(variantsOf(scene).map((variant) => variant[field])).toEqual(expected)
})

// Blur 5 with -8 added would be -3 and ends at 0. A pulse of 0.2 outdoes 0.16 and gives way to
// 0.24, yet the rate changes wherever the variant pulses. A video at 3 × 1.5 = 4.5 stops at 3.5.
test.each<[string, Partial<Layer>, keyof Layer, unknown[]]>([
  ['size', { scale: 0.5 }, 'scale', [0.5, 0.55, 0.48, 0.5, 0.64, 0.53]],
  ['blur is never negative', { blur: 5 }, 'blur', [11, 6, 5, 0, 12, 0]],
  ['a pulse only grows', { pulseAmt: 0.2, pulseSpeed: 3 }, 'pulseAmt', [0.2, 0.2, 0.2, 0.2, 0.2, 0.24]],
  ['and takes the rate of the variant', { pulseAmt: 0.2, pulseSpeed: 3 }, 'pulseSpeed', [3, 3, 1.15, 1.4, 3, 1.75]],
  ['videos change their rate', { type: 'gen_videoloop', speed: 3 }, 'speed', [1.05, 1.95, 3.15, 3.5, 1.44, 3.5]],
  ['other layers keep their speed', { speed: 3 }, 'speed', [3, 3, 3, 3, 3, 3]],
  ['the loud ones show hidden layers', { visible: false }, 'visible', [false, false, false, true, false, true]],
])('%s', (_, layer, field, expected) => {
  expect(variantsOf({}, content(layer)).map((variant) => variant.layers[1]?.[field])).toEqual(expected)
})

test('the quiet one keeps only the lowest layer, the loud ones lift all', () => {
  const opacities = variantsOf({}, content({ opacity: 0.5 }), content({ opacity: 0.4 })).map((variant) =>
    variant.layers.map((layer) => layer.opacity),
  )
  // One row for each variant; the columns are the base, the lower and the upper layer. The base
  // keeps its 1 throughout.
  expect(opacities).toEqual([
    [1, 0.5, 0],
    [1, 0.5, 0.4],
    [1, 0.5, 0.4],
    [1, 0.95, 0.95],
    [1, 0.5, 0.4],
    [1, 0.95, 0.95],
  ])
})

test('the scene itself stays as it is', () => {
  // Without a base layer on purpose: the one that is added must go into the copy.
  const scene: ScenePreset = { id: 's', name: '', speed: 1, layers: [content()] }
  const before = structuredClone(scene)
  buildVariantsForScene(scene)
  expect(scene).toEqual(before)
})
