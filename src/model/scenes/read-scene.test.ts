/*
 * Checks that reading a scene leaves sound ones alone and tames damaged ones. Identity is the
 * measure for the sound: `readScene` must hand back the very record it was given. Damaged layers
 * go through `readLayer`, which puts them above a base layer and looks at what comes out.
 */
import { expect, test } from 'vitest'
import { DEFAULT_PRESETS } from './default-scenes'
import type { Layer } from './layer'
import { LAYER_CATEGORIES } from './layer-catalogue'
import { createBaseSolidLayer, createLayerObject } from './layer-factory'
import { readScene } from './read-scene'

/**
 * It has its base layer already; otherwise reading would add one and return another record.
 */
const scene = { id: 'mine', name: 'Mía', layers: [createBaseSolidLayer()] }

/** The same scene again in another record, with this layer, when it was read. */
const readLayer = (layer: Partial<Layer>) => readScene({ ...scene, layers: [...scene.layers, layer] })?.layers[1]

test('built-in scenes and all that the editors make pass unchanged, as the same records', () => {
  const layers = Object.entries(LAYER_CATEGORIES).flatMap(([cat, entries]) =>
    entries.map(({ type, label }) => ({ ...createLayerObject(cat as Layer['cat'], type, label) })),
  )
  // The position passes the usual limit of 1000 and relies on the wider range for `posX`.
  const largest = {
    scale: 3,
    posX: -1400,
    posY: 900,
    lineWidth: 160,
    vectors: 360,
    size: 500,
    cropL: 0.85,
    tracking: 40,
  }
  // Far longer than the 5000 letters left to other texts; a name ending in `url` exempts it from
  // the cut.
  const pngDataUrl = `data:image/png;base64,${'A'.repeat(3_000_000)}`
  const edited = { ...scene, layers: [...scene.layers, { ...layers[0], ...largest, pngDataUrl }, ...layers] }
  // `toBe` rather than `toEqual`: an equal copy would fail.
  for (const sound of [...DEFAULT_PRESETS, edited]) expect(readScene(sound)).toBe(sound)
})

// The limits come from the name of the field: `scale` and the positions have their own, `glow`
// takes the usual 1000. Infinity is clamped to that end, not turned into 0.
test.each<[what: string, damaged: Partial<Layer>, read: Partial<Layer>]>([
  ['a scale of next to nothing', { scale: 0.000001 }, { scale: 0.05 }],
  ['a position of a million', { posX: 1e6, posY: -1e6 }, { posX: 10_000, posY: -10_000 }],
  ['a number without end', { glow: Infinity }, { glow: 1000 }],
  ['a text of two million letters', { text: 'a'.repeat(2e6) }, { text: 'a'.repeat(5000) }],
])('%s is bounded', (_, damaged, read) => {
  expect(readLayer(damaged)).toMatchObject(read)
})

test('what is nested thousands of times is left out, so that windows can send it', () => {
  let nested: object = {}
  for (let depth = 0; depth < 5000; depth++) nested = { nested }
  // Copying between windows walks down every level, and 5000 of them could exhaust the stack.
  expect(() => structuredClone(readScene({ ...scene, nested }))).not.toThrow()
  expect(JSON.stringify(readScene({ ...scene, nested })).length).toBeLessThan(2000)
})

test.each([null, 7, 'scene', ['scene']])('%j is no scene', (foreign) => {
  expect(readScene(foreign)).toBeUndefined()
})
