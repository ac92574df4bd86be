/*
 * Checks the arithmetic behind a layer's handles with plain numbers, without a pointer or a
 * drawing. `layer` builds a whole layer from a few fields, and the tables then compare the box
 * around it, the changes that a drag yields and the turn towards a knob.
 */
import { expect, test } from 'vitest'
import type { Layer } from './layer'
import { createLayerObject } from './layer-factory'
import { cropLayerBy, layerBox, moveLayerBy, scaleLayerBy, turnLayerTowards } from './layer-handles'

/**
 * The fields come last, so one given as undefined really replaces the factory's value.
 */
const layer = (fields: Partial<Layer> = {}): Layer => ({
  ...createLayerObject('fondos', 'bg_gradient', '+ Rampa'),
  ...fields,
})

// At scale 0.2 each side stands 0.4 inside the frame; crops of 0.45 and 0.5 leave 5 percent of
// width, which the box raises to 6. A crop of 0.004 moves the edge, yet a sum up to 0.005 does not
// count as cropped.
test.each<[Partial<Layer>, [left: number, top: number, width: number, height: number], isCropped: boolean]>([
  [{}, [0, 0, 100, 100], false],
  [{ scale: undefined, posX: undefined, cropL: undefined }, [0, 0, 100, 100], false],
  [{ posX: 640 }, [50, 0, 100, 100], false],
  [{ scale: 0.5, posY: -180 }, [25, 0, 50, 50], false],
  [{ cropL: 0.25, cropB: 0.5 }, [25, 0, 75, 50], true],
  [{ cropL: 0.004 }, [0.4, 0, 99.6, 100], false],
  [{ scale: 0.01 }, [42.5, 42.5, 15, 15], false],
  [{ scale: 0.2, cropL: 0.3, cropR: 0.45 }, [40, 40, 15, 20], true],
  [{ scale: 0.2, cropL: 0.45, cropR: 0.5 }, [45, 40, 6, 20], true],
])('the box of %j', (fields, [left, top, width, height], isCropped) => {
  const box = layerBox(layer(fields))
  expect(box.isCropped).toBe(isCropped)
  for (const [side, value] of Object.entries({ left, top, width, height })) {
    expect(box[side as 'left'], side).toBeCloseTo(value)
  }
})

test.each<[what: string, Partial<Layer>, Partial<Layer>]>([
  ['a move by the whole width', moveLayerBy(layer({ posX: -100 }), 1, -0.5), { posX: 1180, posY: -360 }],
  ['the right lower corner drawn out', scaleLayerBy(layer(), 'se', 0.1, 0.1), { scale: 1.28 }],
  ['the left upper one drawn in', scaleLayerBy(layer(), 'nw', 0.1, 0.1), { scale: 0.72 }],
  ['a corner drawn too far out', scaleLayerBy(layer({ scale: 2.9 }), 'ne', 0.5, -0.5), { scale: 3 }],
  ['a corner drawn too far in', scaleLayerBy(layer(), 'sw', 0.9, -0.9), { scale: 0.15 }],
  ['the left edge of a layer of half the size', cropLayerBy(layer({ scale: 0.5 }), 'w', 0.1, 0.9), { cropL: 0.35 }],
  ['the same drawn back', cropLayerBy(layer({ scale: 0.5, cropL: 0.35 }), 'w', -0.1, 0), { cropL: 0 }],
  ['the left edge up to the right crop', cropLayerBy(layer({ cropR: 0.3 }), 'w', 0.9, 0), { cropL: 0.55 }],
  ['a corner crops both of its sides', cropLayerBy(layer(), 'se', -0.1, -0.2), { cropR: 0.1, cropB: 0.2 }],
  ['an edge drawn out', cropLayerBy(layer({ cropT: 0.1 }), 'n', 0, -0.5), { cropT: 0 }],
])('%s', (_, changes, expected) => {
  expect(changes).toEqual(expected)
})

// Only turns above 180 become negative: 225 is given as -135, while 180 stays.
test.each([
  [0, -9, 0],
  [9, 0, 90],
  [0, 9, 180],
  [-9, 0, -90],
  [-9, 9, -135],
])('a knob drawn to %d, %d turns the layer by %d degrees', (dx, dy, rotation) => {
  expect(turnLayerTowards(dx, dy, false)).toEqual({ rotation })
})

// The pointer stands at about 48 degrees, and the nearest step is 45.
test('with Shift it turns in steps of 15 degrees', () => {
  expect(turnLayerTowards(10, -9, true)).toEqual({ rotation: 45 })
})
