/*
 * Draws words and paragraphs on a real canvas and checks the pixels. The helpers draw one layer
 * alone, cut out a part of the picture, count painted shapes and name colours. The tests use them
 * to compare styles, numbers of rows and columns, drift over time, shadows and the behaviour of
 * layers that are shrunk or turned.
 */
import { beforeAll, expect, test } from 'vitest'
import type { Drawing } from '#draw/drawing'
import { createSurface } from '#draw/surface'
import { loadTypeFamilies } from '#draw/type-families'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, paintedBounds, pixelAt } from '#testing/draw-alone'
import { kineticWord } from './kinetic-word'
import { paragraph } from './paragraph'

// Letters have to come from the loaded families, since the expected bounds depend on their shapes.
beforeAll(loadTypeFamilies)

const frame = { w: 640, h: 360, palette: ['#000000', '#0000ff', '#00ff00', '#ff0000'] }
/**
 * Random sizes and opacities are off unless a test asks for them, so that expected pixels can be
 * stated exactly.
 */
const draw = (drawing: Drawing, fields: Partial<Layer>, time = 0) =>
  drawAlone(drawing, { tracking: 0, wordOpacityRand: 0, wordScaleRand: 0, ...fields }, { ...frame, time })

function cut(picture: ImageData, x: number, y: number, w: number, h: number): ImageData {
  // Goes through a surface because ImageData has no way to crop itself.
  const { ctx } = createSurface(picture.width, picture.height)
  ctx.putImageData(picture, 0, 0)
  return ctx.getImageData(x, y, w, h)
}

/** How many separate shapes a line of sight meets that looks along the rows or columns of pixels. */
function countShapes(picture: ImageData, along: 'rows' | 'columns'): number {
  const { width, height } = picture
  const lines = Array.from({ length: along === 'rows' ? height : width }, () => false)
  for (let at = 0; at < width * height; at++) {
    // Every fourth byte is the alpha of a pixel. One pixel above 30 is enough to mark its whole
    // line as painted.
    if ((picture.data[4 * at + 3] ?? 0) > 30) lines[along === 'rows' ? Math.floor(at / width) : at % width] = true
  }
  // Counts the lines where a shape begins: painted, painted, clear, painted gives 2. Before the
  // first line there is undefined, so a shape at the very edge counts too.
  return lines.filter((isPainted, i) => isPainted && !lines[i - 1]).length
}

const colourAt = (picture: ImageData, x: number, y: number): string => {
  const [r = 0, g = 0, b = 0, a = 0] = pixelAt(picture, x, y)
  // A channel counts above 150. The candlelight colour #fde68a has 253, 230 and 138, which makes
  // it red and green.
  return a < 100 ? 'clear' : ['red', 'green', 'blue'].filter((_, i) => ([r, g, b][i] ?? 0) > 150).join(' and ')
}

// The unknown style 'another' expects the same as hero. Outlines are clear inside, and only the
// extruded word has something beside its corner.
test.each([
  ['hero', 'red', 'clear'],
  ['another', 'red', 'clear'],
  ['crt_glow', 'red', 'clear'],
  ['candlelight', 'red and green', 'clear'],
  ['chrome_extrude', 'red', 'blue'],
  ['outline', 'clear', 'clear'],
  ['neon_tube', 'clear', 'clear'],
])('a word as %s is %s, and %s beside its lower right corner', (style, inside, beside) => {
  // The letter I is a plain bar.
  const [, , right = 0, bottom = 0] = paintedBounds(draw(kineticWord, { style: 'hero', text: 'i' }))
  // The place beside the corner is measured from the hero style, so each style is probed at the
  // same two points.
  const picture = draw(kineticWord, { style, text: 'i' })
  expect([colourAt(picture, 320, 180), colourAt(picture, right + 3, bottom + 3)]).toEqual([inside, beside])
})

// Zero rows gives a style's own number; the other values show that it is held between a lower and
// an upper limit, such as 3 and 42 for the wall.
test.each([
  ['stencil_wall', 0, 18],
  ['twin_arches', 2, 4],
  ['three_pillars', 100, 42],
  ['frame_wall', 5, 5],
  ['wall', 0, 14],
  ['warp_pinch', 0, 7],
  ['backlit_3d_wall', 0, 5],
  ['wall', 2, 3],
  ['wall', 100, 42],
])('%s with wallRows %d has %d rows', (style, wallRows, rows) => {
  // Hyphens are thin bars with clear space above and below, so neighbouring rows can't run
  // together in the count.
  const picture = draw(kineticWord, { style, wallRows, text: '-'.repeat(11), wallPhrase: '-' })
  expect(countShapes(cut(picture, 0, 0, 80, 360), 'rows')).toBe(rows)
})

test('rows drift against each other', () => {
  const wall = { style: 'wall', text: 'Jesús', wallRows: 3 }
  const [before, after] = [draw(kineticWord, wall), draw(kineticWord, wall, 0.5)]
  const row = (picture: ImageData, index: number, x: number) => cut(picture, x, 120 * index, 500, 120)
  // Half a second at 36 pixels a second makes 18: the first row is found 18 pixels further right,
  // the second 18 further left.
  expect(difference(row(after, 0, 68), row(before, 0, 50)).most).toBe(0)
  expect(difference(row(after, 1, 32), row(before, 1, 50)).most).toBe(0)
})

const shrunk =
  (drawing: Drawing): Drawing =>
  (all) => {
    // Moving comes before scaling, so the 200 and 100 are full pixels of the picture.
    all.ctx.translate(200, 100)
    all.ctx.scale(0.3, 0.3)
    drawing(all)
  }

test('a wall also fills the frame when the layer is shrunk and moved', () => {
  // The shrunk frame covers only 200 to 392, so the rows have to reach well beyond it to touch
  // both edges.
  const [left, , right] = paintedBounds(draw(shrunk(kineticWord), { style: 'twin_arches' }))
  expect([left, right]).toEqual([0, 640])
})

test('a word has its shadow, its box and at least a quarter of its strength', () => {
  // Finds the edges by alpha unless another channel is given, and ignores pixels of half strength
  // or less.
  const bounds = (fields: Partial<Layer>, channel = 3) =>
    paintedBounds(
      draw(kineticWord, { style: 'hero', text: 'i', ...fields }),
      (...colour) => (colour[channel] ?? 0) > 127,
    )
  const [left = 0, top = 0, right = 0, bottom = 0] = bounds({})
  expect(bounds({ txtShadowDist: -3 })).toEqual([left - 3, top - 3, right, bottom])
  // The word is 101 pixels high, the box at most 0.92 of the frame wide, with margins of 0.24 and 0.16.
  expect(bounds({ text: 'Todopoderoso', txtBgOp: 1 })).toEqual([1, 113, 639, 247])
  // An opacity of 0.1 is raised to a quarter, and 0.25 of 255 rounds to 64.
  expect(pixelAt(draw(kineticWord, { style: 'hero', text: 'i', opacity: 0.1 }), 320, 180)[3]).toBe(64)
})

test('a shadow falls down to the right when the layer is turned, too', () => {
  const turned: Drawing = (all) => {
    all.ctx.translate(320, 180)
    all.ctx.rotate(Math.PI / 2)
    all.ctx.translate(-320, -180)
    kineticWord(all)
  }
  const bounds = (fields: Partial<Layer>) => paintedBounds(draw(turned, { style: 'hero', text: 'i', ...fields }))
  const [left = 0, top = 0, right = 0, bottom = 0] = bounds({})
  // A precision of -1 allows less than 5 pixels of difference, so a shadow of 9 pixels in a wrong
  // direction would still fail.
  expect(bounds({ txtShadowDist: 9 })).toEqual(
    [left, top, right + 9, bottom + 9].map((edge) => expect.closeTo(edge, -1)),
  )
})

// Zero falls back to two columns. Of twelve, the first has its middle at about -17 and the last at
// about 657 in a frame 640 wide.
test.each([
  [0, 2],
  [3, 3],
  // The outer two stand beyond the edges.
  [12, 10],
])('cols %d shows %d columns of words', (cols, columns) => {
  expect(countShapes(draw(paragraph, { paragraph: 'i', cols }), 'columns')).toBe(columns)
})

test('words roll upwards by 60 pixels a second, or stand', () => {
  const middle = (textMode: string, time: number, y: number) =>
    cut(draw(paragraph, { paragraph: 'uno dos', textMode }, time), 0, y, 640, 200)
  // In 0.2 seconds the words rise 12 pixels, so what was at 100 is found at 88.
  expect(difference(middle('roll', 0.2, 88), middle('roll', 0, 100)).most).toBe(0)
  expect(difference(middle('another', 0.2, 100), middle('another', 0, 100)).most).toBe(0)
})

const rings = { ringCount: 4, wordOpacityRand: 1, font: 'Inter' }

test.each(['concentric_circle', 'concentric_arch'])('letters on a %s turn their tops outwards', (textMode) => {
  const innermost = (letter: string) =>
    paintedBounds(
      draw(paragraph, { ...rings, textMode, paragraph: letter.repeat(40) }),
      (r, _g, _b, a) => r > 200 && a > 230,
    )
  const [tops, feet] = [innermost('"'), innermost('_')]
  // The quote mark sits at the top of a letter and the underscore at its foot. For the left and
  // top edges further out means a smaller number, hence the turned sign; all four edges must
  // differ by more than 15 pixels.
  expect(tops.map((edge, i) => (edge - (feet[i] ?? 0)) * (i < 2 ? -1 : 1) > 15)).toEqual([true, true, true, true])
})

test('an open arch has no bar at its foot', () => {
  const foot = (openArchBase: boolean) =>
    cut(
      draw(paragraph, { ...rings, textMode: 'concentric_arch', paragraph: 'H'.repeat(40), openArchBase }),
      290,
      225,
      60,
      30,
    )
  // The strip lies across the foot of an arch, where a closed one shows a single bar.
  expect(countShapes(foot(false), 'rows')).toBe(1)
  expect(countShapes(foot(true), 'rows')).toBe(0)
})

test('arches end with the frame of a shrunk layer', () => {
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(
    draw(shrunk(paragraph), { textMode: 'concentric_arch', paragraph: 'H'.repeat(40) }),
  )
  // The frame is there from 200, 100 to 392, 208, and letters are 4 pixels high.
  expect([left > 190, top > 90, right < 402, bottom < 218]).toEqual([true, true, true, true])
  // Without a least size, tiny arches in the middle of the frame would pass as well.
  expect([right - left > 180, bottom - top > 100]).toEqual([true, true])
})
