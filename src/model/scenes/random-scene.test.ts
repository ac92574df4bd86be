/*
 * Pins the luck that scene making draws on, so that weighted choice and whole random scenes have
 * exact outcomes. Replacing `chance.random` steers `pickWeightedChoice` directly and the layer
 * draws behind `randomScene` as well. The last test needs no luck: it feeds one scene to
 * `learnTaste` again and again and follows the weights.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { createBaseSolidLayer, createLayerObject } from './layer-factory'
import { randomScene } from './random-scene'
import type { ScenePreset } from './scene'
import { type AdminTasteModel, learnTaste, pickWeightedChoice } from './taste'

afterEach(() => vi.restoreAllMocks())

const taste = (weights: Record<string, number> = {}): AdminTasteModel => ({ likes: 0, dislikes: 0, weights })
const fix = (value: number) => vi.spyOn(chance, 'random').mockReturnValue(value)
/**
 * The highest draw there can be, as a random number stays below 1.
 */
const most = 1 - Number.EPSILON

// A weight of 12 scores 1 + 0.45 × 12 = 6.4, capped at 5, so `a` owns 5/6 of the line and the
// border lies at 0.833. At -12 the floor of 0.05 out of 1.05 puts it near 0.0476.
test.each([
  // Equal chances, then five to one, one to one and a twentieth to one.
  [0.49, {}, 'a'],
  [0.51, {}, 'b'],
  [0.83, { a: 12 }, 'a'],
  [0.84, { a: 12 }, 'b'],
  [0.047, { a: -12 }, 'a'],
  [0.048, { a: -12 }, 'b'],
  [most, { b: -12 }, 'b'],
])('at %d a taste of %o chooses %s', (luck, weights, chosen) => {
  fix(luck)
  expect(pickWeightedChoice(taste(weights), ['a', 'b'], (each) => each)).toBe(chosen)
})

test.each([
  [0, ['bg_solid', 'bg_ocean_mesh', 'bg_flag_mesh'], { texType: 'none', texAmt: 0 }, { type: 'none', opacity: 0 }],
  [most, ['bg_solid', 'bg_curtains'], { texType: 'linen', texAmt: 0.3 }, { type: 'cinema', opacity: 0.65 }],
])('a random scene at luck %d', (luck, types, finish, vignette) => {
  fix(luck)
  const scene = randomScene(taste())
  expect(scene.layers.map(({ type }) => type)).toEqual(types)
  expect(scene).toMatchObject({ ...finish, vignette, paletteCount: 3 })
  // At luck 0 the randomiser alone would place this layer at -60, so this shows that the
  // background's own position wins.
  expect(scene.layers[1]).toMatchObject({ posX: 0, posY: 0, blend: 'source-over' })
  expect(scene.layers[0]?.customColor).toBe(scene.palette?.[0])
})

test('a scene teaches its features, each within its bounds', () => {
  const scene: ScenePreset = {
    id: '',
    name: '',
    texType: 'none',
    vignette: { type: 'cinema' },
    layers: [createBaseSolidLayer(), createLayerObject('fondos', 'bg_aurora', '')],
  }
  const liked = learnTaste(taste(), scene, true)
  // Neither the base layer nor the texture `none` gives a key.
  const keys = ['type:bg_aurora', 'style:bg_aurora:hero', 'blend:source-over', 'vig:cinema']
  expect(liked).toEqual({ likes: 1, dislikes: 0, weights: Object.fromEntries(keys.map((key) => [key, 1.4])) })
  // 1.4 from the like less 2.2 for the dislike.
  expect(learnTaste(liked, scene, false).weights['vig:cinema']).toBe(-0.8)
  let disliked = taste()
  // Five dislikes reach -11 and the sixth would pass -12, so the rest prove the lower bound.
  for (let times = 0; times < 10; times++) disliked = learnTaste(disliked, scene, false)
  expect(disliked).toMatchObject({ dislikes: 10, weights: { 'vig:cinema': -12 } })
})
