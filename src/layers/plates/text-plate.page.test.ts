/*
 * Draws whole plates on a surface of their own and judges them by their pixels: edges, colours,
 * brightness and timing. The helper text() makes red letters of a known width, so that expected
 * sizes and edges can be worked out by hand. Field sets such as card, noCard and box switch off
 * what would blur an edge, and each test lays its own fields over them. The later tests run the
 * same drawing as a stream, where page.drawStreamPlate may take over.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import type { Drawing } from '#draw/drawing'
import { page } from '#draw/page'
import { loadTypeFamilies } from '#draw/type-families'
import { ministryOverlays } from '#model/ministry/ministry-overlays'
import { DEFAULT_MINISTRY_INFO } from '#model/ministry/ministry-records'
import { readMinistry } from '#model/ministry/read-ministry'
import type { Layer } from '#model/scenes/layer'
import type { PlacaTextItem } from '#model/scenes/text-item'
import { difference, drawAlone, paintedBounds, pixelAt } from '#testing/draw-alone'
import { textPlate } from './text-plate'

const frame = { w: 1280, h: 720 }
/**
 * Half covered pixels at the rim of a letter fall out here, so measured edges can differ by about
 * a pixel.
 */
const isRed = (r: number, g: number, _b: number, a: number) => a > 127 && r > 127 && g < 127
/** Every letter of this family is 0.612 of its size wide. */
const text = (letters: number, fields: Partial<PlacaTextItem> = {}): PlacaTextItem => ({
  id: 't',
  text: 'H'.repeat(letters),
  font: 'Space Mono',
  size: 50,
  color: '#ff0000',
  shadowBlur: 0,
  shadowDist: 0,
  ...fields,
})
/**
 * Opaque, without shadow or border, so that the painted bounds are the edges of the card itself.
 */
const card: Partial<Layer> = { blockBoxOp: 1, blockBoxShadow: 0, blockBorderW: 0 }
const noCard: Partial<Layer> = { blockBoxEnabled: false }
const box: Partial<PlacaTextItem> = { bgOpacity: 1, bgPad: 40, bgRadius: 0 }

// The widths below hold for the real letters of Space Mono; a fallback font would shift each
// expected edge.
beforeAll(loadTypeFamilies)
afterEach(() => {
  // A stream drawer left in place would take over plates that later tests expect to be drawn here.
  page.drawStreamPlate = undefined
})

// The safe width is 1024 pixels and 40 letters take 24.48 times their size, so 41 fits a line
// alone. A picture beside it takes 201.6 + 36 pixels: 786.4 / 24.48 = 32.1. A picture on top takes
// no width, hence 41 again.
test.each<[string, Partial<Layer>, Partial<PlacaTextItem>, number]>([
  ['alone', noCard, {}, 41],
  ['on a card', card, {}, 40],
  ['in a box of its own', noCard, box, 38],
  ['beside a picture', { ...noCard, showQr: true }, {}, 32],
  ['below a picture', { ...noCard, showQr: true, imgSide: 'top' }, {}, 41],
  ['with all of them', { ...card, showQr: true, imgSide: 'left' }, box, 27],
])('a line that is too wide shrinks into the room left for it: %s', (_, fields, item, size) => {
  const picture = drawAlone(textPlate, { ...fields, textItems: [text(40, { size: 60, ...item })] }, frame)
  const [left = 0, , right = 0] = paintedBounds(picture, isRed)
  expect(Math.abs(right - left - 40 * 0.612 * size)).toBeLessThan(10)
})

// Ten letters at size 50 are 306 pixels wide, and with 26 of padding on both sides the card
// reaches from 461 to 819. A picture at the side adds 22 + 201.6, which gives 349 to 931 on either
// side, because the text gives way by half of that. An empty plate paints nothing, so its bounds
// keep their inverted starting values.
test.each<[string, Partial<Layer>, number[]]>([
  ['card', card, [461, 314, 819, 406]],
  ['card across the safe width', { ...card, blockBoxMode: 'full_width' }, [128, 314, 1152, 406]],
  ['card, text in a box', { ...card, textItems: [text(10, box)] }, [421, 292, 859, 428]],
  ['card, picture on the right', { ...card, showQr: true }, [349, 240, 931, 480]],
  ['card, picture on the left', { ...card, showQr: true, imgSide: 'left' }, [349, 240, 931, 480]],
  ['card, picture on top', { ...card, showQr: true, imgSide: 'top' }, [461, 200, 819, 516]],
  ['card, picture alone', { ...card, showQr: true, textItems: [] }, [513, 240, 767, 480]],
  ['picture alone', { ...noCard, showQr: true, textItems: [] }, [531, 251, 749, 469]],
  ['nothing', { ...card, textItems: [] }, [1280, 720, 0, 0]],
])('takes its place: %s', (_, fields, expected) => {
  const bounds = paintedBounds(drawAlone(textPlate, { textItems: [text(10)], ...fields }, frame))
  // Edges within a pixel take the expected value, so that a failure shows just the edges that are
  // really off.
  const nearest = bounds.map((edge, i) => (Math.abs(edge - (expected[i] ?? 0)) <= 1 ? expected[i] : edge))
  expect(nearest).toEqual(expected)
})

test('an announcement with a code stands in the middle of the wall', () => {
  // The last layer of the overlay is the one measured here; if it is absent, an empty plate is
  // drawn and the sum of its edges fails the check.
  const offering = ministryOverlays(readMinistry(DEFAULT_MINISTRY_INFO), '').find(({ id }) => id === 'min_ov_offering')
  const [left = 0, , right = 0] = paintedBounds(drawAlone(textPlate, offering?.layers.at(-1) ?? {}, frame))
  expect(Math.abs(left + right - frame.w)).toBeLessThan(5)
})

test('the opacity of the plate reaches its texts, not its boxes', () => {
  const textItems = [text(10, { ...box, bgColor: '#000000', anim: 'shimmer' })]
  const picture = drawAlone(textPlate, { ...noCard, opacity: 0.5, textItems }, { ...frame, time: 0 })
  // This pixel lies in the padding of the box, left of the first letter near 487. It stays fully
  // opaque although the plate has an opacity of 0.5.
  expect(pixelAt(picture, 460, 330)).toEqual([0, 0, 0, 255])
  let brightest = 0
  for (let i = 0; i < picture.data.length; i += 4) brightest = Math.max(brightest, picture.data[i] ?? 0)
  // At time 0 the first item shimmers at 0.72, and the plate halves that: red reaches about 0.36
  // of full brightness over the black box.
  expect(brightest / 255).toBeCloseTo(0.5 * 0.72, 1)
})

test.each<[string, Partial<Layer>, Partial<PlacaTextItem>]>([
  ['without a fill', {}, { fillEnabled: false }],
  ['that shine through', { opacity: 0.5 }, {}],
])('the parts that a letter is built from stay unseen in letters %s', (_, fields, item) => {
  const letter = { text: 'E', font: 'Montserrat', size: 400, strokeW: 4, strokeColor: '#0000ff', ...item }
  const { data, width } = drawAlone(textPlate, { ...noCard, ...fields, textItems: [text(1, letter)] }, frame)
  // Blue comes from the outline alone, as the letters are red or unfilled.
  const isLine = (at: number) => (data[4 * at + 2] ?? 0) > 60
  const linesInRow = Array.from({ length: frame.h }, () => 0)
  for (let at = 1; at < width * frame.h; at++) {
    // Counts where a blue run begins, so a thick line counts once per row. An E has two outlines
    // in a row, left and right; inner edges of overlapping parts would add more.
    if (isLine(at) && !isLine(at - 1)) linesInRow[Math.floor(at / width)]++
  }
  expect(Math.max(...linesInRow)).toBe(2)
})

test('letters keep their distance when only their outline is drawn', () => {
  // The same word is drawn filled and hollow. Its edges must agree within 3 pixels, or the outline
  // has lost the 24 pixels between letters.
  const [filled, hollow] = [true, false].map((fillEnabled) => {
    const spaced = text(5, { letterSpacing: 24, strokeW: 2, strokeColor: '#ff0000', fillEnabled })
    return paintedBounds(drawAlone(textPlate, { ...noCard, textItems: [spaced] }, frame), isRed)
  })
  filled?.forEach((edge, i) => {
    expect(Math.abs(edge - (hollow?.[i] ?? 0))).toBeLessThan(3)
  })
})

test('no stored depth of the letters stops the window', () => {
  // A stored depth is taken as it comes, so drawing has to bound its work by itself; a step for
  // each unit of 1e9 would take far longer than this limit.
  const started = performance.now()
  drawAlone(textPlate, { textItems: [text(1, { extrudeDepth: 1e9 })] })
  expect(performance.now() - started).toBeLessThan(3000)
})

test.each<[string, Partial<Layer>, Partial<PlacaTextItem>]>([
  ['a card', { ...card, blockBoxShadow: 30, blockBorderGlow: 20, blockDecor: 'corner_brackets', blockScale: 0.87 }, {}],
  ['letters that reach far', noCard, { text: 'ÅÇj', font: 'Caveat', size: 200, lineHeight: 0.8, extrudeDepth: 16 }],
  ['a wide shadow', noCard, { shadowBlur: 40, shadowDist: 25, shadowColor: '#00ffff', strokeW: 16 }],
  ['a glowing box', noCard, { ...box, bgBorderGlow: 35, bgBorderW: 10, glowBlur: 42 }],
])('%s is copied without a difference', (_, fields, item) => {
  // A float has no offset at time 0, as sin 0 = 0. The moving plate thus stands exactly where the
  // still one does, and the two pictures can be compared.
  const draw = (blockAnim: string) =>
    drawAlone(textPlate, { ...fields, blockAnim, textItems: [text(10, item)] }, { ...frame, time: 0 })
  const painted = draw('none')
  // This first floating picture is dropped; the comparison is with the second, drawn when the same
  // parts have been seen before.
  draw('float')
  expect(difference(draw('float'), painted).most).toBeLessThanOrEqual(2)
})

test('a floating text glides', () => {
  const middleAt = (time: number): number => {
    const fields = { ...noCard, blockAnim: 'float', textItems: [text(4)] }
    const { data, width } = drawAlone(textPlate, fields, { ...frame, time })
    // The mean row, weighted by alpha, shows moves of less than a pixel, which the bounds would
    // hide.
    let [sum, moment] = [0, 0]
    for (let i = 0; i < data.length; i += 4) {
      sum += data[i + 3] ?? 0
      moment += (data[i + 3] ?? 0) * Math.floor(i / 4 / width)
    }
    return moment / sum
  }
  const start = middleAt(0)
  // The block floats by 10 * sin(1.7 * time), about 17 pixels a second at the start. At 0.02
  // seconds that is 0.34 pixels, so a text held to whole pixels would miss by more than 0.2.
  for (const time of [0.01, 0.02, 0.03]) expect(Math.abs(middleAt(time) - start - 17 * time)).toBeLessThan(0.2)
})

const onStream: Drawing = (all) => textPlate({ ...all, isStream: true })
/**
 * Twice as many letters as the plate's own ten, so the painted width tells which texts were used.
 */
const own = { enabled: true, textItems: [text(20)] }

test.each<[string, Partial<Layer>, number]>([
  ['nothing on the main screen alone', { streamFormatMode: 'main_only' }, 0],
  ['the same as in the hall', { streamFormatMode: 'full', streamOverride: own }, 10],
  ['the same without any setting', {}, 10],
  ['texts of its own', { streamFormatMode: 'custom_override', streamOverride: own }, 20],
  ['texts of its own where no other form exists', { streamOverride: own }, 20],
  [
    'the size set for the stream',
    { streamFormatMode: 'custom_override', textItems: [text(10, { streamSize: 25 })] },
    5,
  ],
])('the stream shows %s', (_, fields, letters) => {
  const [left = 0, , right = 0] = paintedBounds(
    drawAlone(onStream, { ...noCard, textItems: [text(10)], ...fields }, frame),
    isRed,
  )
  // A letter at size 50 is 30.6 pixels wide; ten at the stream's size of 25 are as wide as five.
  // Without red pixels right - left is negative, and the maximum makes it 0.
  expect(Math.abs(Math.max(0, right - left) - letters * 30.6)).toBeLessThan(10)
})

// Any name that begins with sth_ counts as a stream form, so the last case stands for a whole
// group.
test.each(['auto_zocalo', 'corner_badge', 'sth_1'])('hands the form %s to the stream', (mode) => {
  page.drawStreamPlate = vi.fn()
  drawAlone(onStream, { streamFormatMode: mode, textItems: [text(10)] })
  expect(page.drawStreamPlate).toHaveBeenCalledWith(expect.anything(), mode)
})
