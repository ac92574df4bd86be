/*
 * Sends plates of different widths to the same far-left place and checks where placeBlock lets
 * them stop, once in each of two frame sizes. The expected offset is the same for both, since
 * offsets count in a frame of 1280 x 720 whatever the surface measures.
 */
import { expect, test } from 'vitest'
import { createLayerObject } from '#model/scenes/layer-factory'
import { placeBlock } from './place-block'

const plate = (text: string, blockScale = 1) => ({
  ...createLayerObject('placas', 'placa_text', ''),
  blockBoxPad: 20,
  blockScale,
  textItems: [{ id: 'a', text, font: 'monospace', size: 40 }],
})

test.each([
  ['a short text goes all the way', plate('Hola'), -310],
  ['a wide one stops where its card meets the margin', plate('BIENVENIDOS A CASA'), -295],
  ['one as wide as the frame hardly moves', plate('BIENVENIDOS '.repeat(9)), -24],
  ['a larger one stops earlier', plate('BIENVENIDOS', 2), -247],
  ['an empty one goes where it is sent', plate(''), -310],
])('%s', (_, layer, across) => {
  for (const [w, h] of [
    [1280, 720],
    [1920, 1080],
  ] as const) {
    const { blockOffX = 0 } = placeBlock(layer, w, h)([-310, 205])
    expect(Math.abs(blockOffX - across)).toBeLessThan(12)
  }
})
