/*
 * Pins down the arithmetic of the mapping canvas: snapping, dragging, scaling, turning, laying
 * out, blending and ruler marks. The cases call plain functions with boxes in fractions of the
 * master and compare what comes back, so no case depends on another. Many expected values sit
 * right at a limit, so a changed constant or comparison shows up here first.
 */
import { expect, test } from 'vitest'
import { arrangeScreens } from './arrange'
import { dragHandle, type Handle, moveBox, scaleOnStage, turnTowards } from './drag'
import type { OutputScreen } from './output-records'
import { blendOfOverlaps } from './overlap'
import { ticksAcross, ticksDown } from './rulers'
import { snapCoordWithLine, snapLines } from './snap'

/**
 * Optional fields stay absent unless given in the rest, so the defaults of the functions under
 * test apply, such as a stage scale of 1.
 */
const screen = (x: number, y: number, w: number, h: number, rest: Partial<OutputScreen> = {}): OutputScreen => ({
  id: '',
  name: '',
  x,
  y,
  w,
  h,
  ...rest,
})

// The reach is exclusive: a distance of 0.024 leaves the box alone, 0.0239 pulls it to 0. A box of
// 0.2 at 0.39 has its middle at 0.49, so it moves to 0.4. At full width, start, middle and end all
// lead to 0 from the same distance, and the first line, 0, is kept.
test.each([
  ['exactly as far as it reaches', 0.024, 0.3, { pos: 0.024 }],
  ['just nearer', 0.0239, 0.3, { pos: 0, snappedLine: 0 }],
  ['with its middle', 0.39, 0.2, { pos: 0.4, snappedLine: 0.5 }],
  ['with its end', 0.69, 0.3, { pos: 0.7, snappedLine: 1 }],
  ['as wide as the canvas, with its start', 0.01, 1, { pos: 0, snappedLine: 0 }],
])('a box snaps to the canvas %s', (_, value, size, snapped) => {
  expect(snapCoordWithLine(value, size, [0, 0.5, 1])).toEqual(snapped)
})

test('edges and middle come before guides, and these before other screens', () => {
  const guides = [
    { id: 'a', axis: 'v' as const, pos: 0.3 },
    { id: 'b', axis: 'h' as const, pos: 0.7 },
  ]
  // On the output its lines are 0.1, 0.3 and 0.5. On the stage the width shrinks to 0.4 × 0.5 =
  // 0.2, which gives 0.5, 0.6 and 0.7.
  const other = screen(0.1, 0.2, 0.4, 0.2, { stageX: 0.5, stageScale: 0.5 })
  expect(snapLines('x', 'output', guides, [other])).toEqual([0, 0.5, 1, 0.3, 0.1, 0.30000000000000004, 0.5])
  expect(snapLines('x', 'stage', guides, [other])).toEqual([0, 0.5, 1, 0.3, 0.5, 0.6, 0.7])
  expect(snapLines('y', 'output', guides, [])).toEqual([0, 0.5, 1, 0.7])
})

// On the output 0.9 is first held to 1.04 - 0.4 = 0.64 and, after snapping, to 0.6.
test('a slice stays on the master, a screen in the hall may stand beside it', () => {
  const noLines = { x: [], y: [] }
  const to = { x: 0.9, y: -0.3 }
  const box = screen(0, 0, 0.4, 0.4, { stageScale: 0.5 })
  expect(moveBox(box, 'output', to, noLines).changes).toEqual({ x: 0.6, y: 0 })
  expect(moveBox(box, 'stage', to, noLines).changes).toEqual({ stageX: 0.9, stageY: -0.3 })
})

// The slice is twice as wide as high. Pulling "ne" by 0.9 stops the width at 0.8, the room to the
// right; the height follows to 0.4, and since the lower side stays at 0.4, y becomes 0.
test.each<[string, Handle, [number, number], boolean, [number, number, number, number]]>([
  ['an edge moves alone', 'e', [0.1, 0.3], false, [0.2, 0.2, 0.5, 0.2]],
  ['a corner keeps the shape', 'se', [0.2, 0], false, [0.2, 0.2, 0.6, 0.3]],
  ['and leaves the corner across in its place', 'nw', [-0.2, 0], false, [0, 0.1, 0.6, 0.3]],
  ['unless a key sets it free', 'se', [0.2, 0.3], true, [0.2, 0.2, 0.6, 0.5]],
  ['nothing leaves the master', 'w', [-0.9, 0], false, [0, 0.2, 0.6, 0.2]],
  ['nor does a corner', 'ne', [0.9, 0], false, [0.2, 0, 0.8, 0.4]],
  ['nothing vanishes', 'n', [0, 0.9], false, [0.2, 0.35, 0.4, 0.05]],
])('%s', (_, handle, [dx, dy], isFree, [x, y, w, h]) => {
  expect(dragHandle(screen(0.2, 0.2, 0.4, 0.2), handle, dx, dy, isFree)).toEqual({ x, y, w, h })
})

// A drag counts 1.6 times: 1 + 1.6 × 0.1 = 1.16. The last two rows run into the limits 0.15 and
// 2.5.
test.each<[Handle, number, number, number]>([
  ['se', 0.1, 0, 1.16],
  ['nw', -0.1, 0, 1.16],
  ['w', 0.1, 0, 1],
  ['s', -2, -2, 0.15],
  ['e', 2, 0, 2.5],
])('in the hall the handle %s scales by %d and %d to %d', (handle, dx, dy, stageScale) => {
  expect(scaleOnStage(screen(0, 0, 1, 1), handle, dx, dy)).toEqual({ stageScale })
})

// Results run from -90 to 270, not from 0 to 360, which is why a pointer just above the left gives
// -84. In steps, about 95.7 degrees goes to the nearest multiple of 15, 90.
test.each([
  ['above', 0, -1, false, 0],
  ['right', 1, 0, false, 90],
  ['left', -1, 0, false, 270],
  ['above left', -1, -0.1, false, -84],
  ['in steps', 1, 0.1, true, 90],
])('the knob %s', (_, dx, dy, inSteps, degrees) => {
  expect(turnTowards(dx, dy, inSteps)).toBe(degrees)
})

const placesOf = (screens: OutputScreen[]) => screens.map(({ x, y, w, h }) => [x, y, w, h])

// The same object is passed several times yet must come back at different places, so each result
// needs to be an object of its own. Results are compared in the order of the input.
test('screens are laid in rows, smaller where they would not fit, around what is locked', () => {
  const half = screen(0.3, 0.3, 0.5, 0.5)
  const size = 0.4796
  expect(placesOf(arrangeScreens([half, half, half, half]))).toEqual([
    [0, 0, size, size],
    [size, 0, size, size],
    [0, size, size, size],
    [size, size, size, size],
  ])
  const fifth = arrangeScreens(Array(5).fill(screen(0, 0, 0.45, 0.45)))[4]
  expect(fifth).toMatchObject({ x: 0, y: 0.571, w: 0.429 })
  expect(placesOf(arrangeScreens([{ ...half, lockOutput: true }, half]))).toEqual([
    [0.3, 0.3, 0.5, 0.5],
    [0, 0, 0.5, 0.5],
  ])
})

// The shared stretch from 0.425 to 0.575 is 0.15 of the master but 0.15 / 0.575 = 26.09 percent of
// the slice. Pictures that only touch, coincide or enclose the slice give no blend.
test('overlapping pictures are blended over all that they share, and no others', () => {
  const [left, right, below] = [screen(0, 0, 0.575, 0.5), screen(0.425, 0, 0.575, 0.5), screen(0, 0.4, 1, 0.6)]
  const none = { blendLeft: 0, blendRight: 0, blendTop: 0, blendBottom: 0 }
  expect(blendOfOverlaps(left, [right])).toEqual({ ...none, blendRight: 26.09 })
  expect(blendOfOverlaps(right, [left, below])).toEqual({ ...none, blendLeft: 26.09, blendBottom: 20 })
  expect(blendOfOverlaps(left, [screen(0.575, 0, 0.425, 1), left, screen(0, 0, 1, 1)])).toEqual(none)
})

// Index 1 is the first number after the one at 0. Down 1080 pixels a mark stands every 30, so the
// last is number 36, a multiple of 4, and carries its number.
test.each([
  [2559, 160],
  [2560, 320],
])('a master %d wide is numbered every %d pixels', (width, major) => {
  const numbered = ticksAcross(width).filter(({ isMajor }) => isMajor)
  expect(numbered[1]?.at).toBe(major)
  expect(ticksDown(1080).at(-1)).toEqual({ at: 1080, isMajor: true })
})
