/*
 * Checks the surprise for layers at both ends of its luck, where each range shows its bounds.
 * `drawn` fixes the luck, makes a fresh layer and randomises it; the table then compares a few
 * telling fields. The last test leaves luck free, because what a layer must keep may not depend on
 * any draw.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import type { Layer, LayerCategory, LayerType } from './layer'
import { createLayerObject } from './layer-factory'
import { randomizeLayerSurprise } from './randomise-layer'

// Without this the fixed luck of one test would leak into the next, and the last one would no
// longer draw freely.
afterEach(() => vi.restoreAllMocks())

const ends = { least: 0, most: 1 - Number.EPSILON }

const drawn = (end: keyof typeof ends, cat: LayerCategory, type: LayerType) => {
  vi.spyOn(chance, 'random').mockReturnValue(ends[end])
  return randomizeLayerSurprise(createLayerObject(cat, type, ''))
}

// Low luck makes each `luck(…)` come true and high luck makes it fail, so rotation is 0 at one end
// and 18 at the other. The `gen_jesus` rows show that a type's own parameters come last: position
// 0 and scale 1 replace the general draw.
test.each<[keyof typeof ends, LayerCategory, LayerType, Partial<Layer>]>([
  ['least', 'fondos', 'bg_gradient', { speed: 0.35, posX: -60, rotation: 0, blend: 'source-over', gradAngle: 0 }],
  ['most', 'fondos', 'bg_gradient', { speed: 2.1, posX: 60, rotation: 18, blend: 'lighter', gradAngle: 360 }],
  ['most', 'generadores', 'gen_dots', { opacity: 1, scale: 1.48, posX: 140, rotation: 28, blend: 'source-over' }],
  ['least', 'fondos', 'bg_torus_checker', { radialSegs: 12, useCustomPalette: true }],
  ['most', 'fondos', 'bg_torus_checker', { radialSegs: 56, useCustomPalette: false, blur: 10, pulseAmt: 0 }],
  ['least', 'fondos', 'bg_concentric_relief', { reliefStyle: 'stepped_arches', centerY: 0.65, grainAmt: 0 }],
  ['most', 'fondos', 'bg_concentric_relief', { reliefStyle: 'sonic_grain', centerY: 0.65, grainAmt: 0.8 }],
  ['least', 'generadores', 'gen_jesus', { style: 'stencil_wall', posX: 0, scale: 1, rotation: 0, wallRows: 18 }],
  ['most', 'generadores', 'gen_jesus', { style: 'outline', posX: 0, scale: 1, rotation: 10, txtStrokeW: 8 }],
])('the %s that a surprise brings to %s, %s', (end, cat, type, fields) => {
  expect(drawn(end, cat, type)).toMatchObject(fields)
})

// The lightness ranges 18–36, 48–64 and 78–94 don't overlap, so the order holds for other draws
// too.
test('own colours go from dark to light', () => {
  // 0°, 65 % and 18 %; 25°, 75 % and 48 %; 60°, 80 % and 78 %.
  expect(drawn('least', 'fondos', 'bg_clouds').layerColors).toEqual(['#4c1010', '#d66b1f', '#f4f49a'])
})

test('a video keeps its clip, a plate its texts, every layer its mask and crop', () => {
  // Each of these must come through the spread of the old layer, so a new random parameter with
  // one of these names would fail here.
  const kept = { loopId: 'a', trimIn: 0.2, text: 'Paz', wallPhrase: 'Luz', isMask: true, cropL: 0.1, tintBlend: 0.3 }
  for (const type of ['gen_videoloop', 'placa_text', 'mod_png'] as const) {
    const layer = { ...createLayerObject('video', type, 'Mía'), ...kept }
    const { id, name, textItems } = layer
    expect(randomizeLayerSurprise(layer)).toMatchObject({ ...kept, id, name, textItems })
  }
})
