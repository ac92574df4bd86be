/*
 * Checks how readPack parts records that share an id.
 */
import { expect, test } from 'vitest'
import { readPack } from './pack'

test('records of one id come in as two; scenes and overlays share a library', () => {
  const named = (name: string) => ({ id: 'a', name, layers: [] })
  const { presets, overlays, textThemes } = readPack({
    presets: [named('Mar')],
    overlays: [named('Placa')],
    textThemes: [named('Uno'), named('Dos')],
  })
  // Presets are counted before overlays, so the overlay gets the ending _2; text themes count
  // apart and start again at a.
  expect([presets, overlays, textThemes].map((list) => list.map(({ id, name }) => `${id} ${name}`))).toEqual([
    ['a Mar'],
    ['a_2 Placa'],
    ['a Uno', 'a_2 Dos'],
  ])
})
