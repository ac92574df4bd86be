/*
 * Reads a store with two incomplete profiles and one entry that is no record, and checks what is
 * filled in, limited or dropped.
 */
import { expect, test } from 'vitest'
import { readSecondaryOutputs } from './secondary-outputs'

test('a profile is completed, and what no display could draw is left out', () => {
  const stored = {
    old: { id: 'stage_pastor', name: 'Púlpito', clockSize: 0, nextScale: 0, clockBarPos: 'bottom' },
    odd: { name: null, enabledTags: null, mainSize: 1e9, scale: 'grande', bgColor: 7 },
    none: 'text',
  }
  const { old, odd, ...others } = readSecondaryOutputs(stored) ?? {}
  // A clockSize of 0 gives way to 26, yet a nextScale of 0 stays, as only null and undefined are
  // replaced there.
  expect(old).toMatchObject({ clockSize: 26, nextScale: 0, clockBarPos: 'bottom', mediaScalePct: 72 })
  expect(odd).toMatchObject({ name: 'Salida Secundaria', mainSize: 200, mediaScalePct: 60 })
  for (const field of ['enabledTags', 'scale', 'bgColor']) expect(odd).not.toHaveProperty(field)
  expect(others).toEqual({})
  expect(readSecondaryOutputs({})).toBeUndefined()
})
