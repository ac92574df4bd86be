/*
 * Guards the built-in catalogue: ids that do not clash, and copies whose scenes share no records.
 */
import { expect, test } from 'vitest'
import { DEFAULT_PRESETS } from './default-scenes'

test('built-in scenes are told apart by their ids, and their layers too', () => {
  const ids = DEFAULT_PRESETS.map((scene) => scene.id)
  expect(new Set(ids).size).toBe(ids.length)
  for (const { id, layers } of DEFAULT_PRESETS) {
    expect(new Set(layers.map((layer) => layer.id)).size, id).toBe(layers.length)
  }
})

test('editing one scene of a copied catalogue leaves the others alone', () => {
  // A structured clone keeps shared references shared, so a frame or base used by two scenes would
  // show up as a change in `others`.
  const [edited, ...others] = structuredClone([...DEFAULT_PRESETS])
  const before = JSON.stringify(others)
  Object.assign(edited?.vignette ?? {}, { type: 'vhs' })
  Object.assign(edited?.layers[0] ?? {}, { customColor: '#ffffff' })
  expect(JSON.stringify(others)).toBe(before)
})
