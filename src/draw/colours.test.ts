/*
 * Pins down which colour a layer gets for a slot or a ramp position, and how colour texts of odd
 * shapes are read.
 */
import { expect, test } from 'vitest'
import type { Layer } from '#model/scenes/layer'
import { colorWithAlpha, getLayerColor, hexToRgbArr, sampleColorRamp, shadeHexColor, usedColours } from './colours'

const palette = ['#000000', '#646464', '#c8c8c8', '#ffffff']
const layer = (fields: Partial<Layer> = {}): Layer => ({
  id: 'l',
  cat: 'fondos',
  type: 'bg_gradient',
  name: '',
  visible: true,
  ...fields,
})

// Slots wrap by the number of colours: 3 % 3 is 0, 3 % 2 is 1. A layer's own list goes before its
// single colour, and that before the palette.
test.each([
  ['the palette', layer(), palette, 3, '#ffffff'],
  ['three colours: slot 3 is the first', layer(), usedColours(palette, 3), 3, '#000000'],
  ['two colours: slot 3 is the second', layer(), usedColours(palette, 2), 3, '#646464'],
  ['one colour for every slot', layer({ customColor: '#123456' }), palette, 2, '#123456'],
  [
    'own colours before all',
    layer({ useCustomPalette: true, layerColors: ['#111111', '#222222', '#333333'], customColor: '#123456' }),
    palette,
    3,
    '#111111',
  ],
])('%s', (_, of, colours, slot, expected) => {
  expect(getLayerColor(of, colours, slot)).toBe(expected)
})

// Four colours make three steps. 0.5 lies at step 1.5, halfway from 100 to 200; -0.25 wraps to
// 0.75, step 2.25, and 200 + 0.25 * 55 rounds to 214.
test.each([
  [1, 'rgb(0,0,0)'],
  [0.5, 'rgb(150,150,150)'],
  [-0.25, 'rgb(214,214,214)'],
])('the ramp at %s reads %s', (position, expected) => {
  expect(sampleColorRamp(layer(), palette, position)).toBe(expected)
})

// With nothing to mix, the text comes back before any conversion to rgb().
test('a ramp of one colour gives its own text', () => {
  expect(sampleColorRamp(layer({ useCustomPalette: true, layerColors: ['#ABC'] }), palette, 0.4)).toBe('#ABC')
})

test('texts that are no plain hex colour', () => {
  expect(hexToRgbArr('#abc')).toEqual([170, 187, 204])
  expect(hexToRgbArr('')).toEqual([255, 255, 255])
  expect(hexToRgbArr('zzz')).toEqual([0, 0, 0])
  // A colour that already has an alpha keeps it.
  expect(colorWithAlpha('rgba(1,2,3,0.4)', 0.9)).toBe('rgba(1,2,3,0.4)')
  expect(colorWithAlpha('rgb(1,2,3)', 0.9)).toBe('rgba(1,2,3,0.9)')
  expect(colorWithAlpha('', 0.5)).toBe('rgba(255,255,255,0.5)')
  // 128 * 2 is 256, which is capped at 255.
  expect(shadeHexColor('#808080', 2)).toBe('#ffffff')
  expect(shadeHexColor('#808080', 0.5)).toBe('#404040')
})
