/*
 * Makes small PPTX files in memory, sends them through parsePptxFileToSlides and measures the
 * pictures that come back. Most cases pass slide markup through `read`, decode the slide's data
 * URL and look at single pixels, or at the bounds of the dark ones. `readAll` also keeps the list
 * of reduced slides, for the cases that ask what was left out. Positions in the markup can be
 * compared with pixels directly, because the made slide is 1600 units wide and so is its picture.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { loadTypeFamilies } from '#draw/type-families'
import { about } from '#testing/about'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import { pptxOf, shape } from '#testing/made-pptx'
import { pictureFile, pixelsOf } from '#testing/picture-pixels'
import { parsePptxFileToSlides } from './read-pptx'

// Several cases measure letters, so the fonts have to be there before the first slide is drawn.
await loadTypeFamilies()

const readAll = (...file: Parameters<typeof pptxOf>) =>
  parsePptxFileToSlides(new File([pptxOf(...file)], 'clase.pptx'), () => {})
const read = async (...file: Parameters<typeof pptxOf>) => (await readAll(...file)).slides

const fill = (colour: string) => `<a:solidFill><a:srgbClr val="${colour}"/></a:solidFill>`
const box = (x: number, y: number, w: number, h: number) =>
  `<a:xfrm><a:off x="${x}" y="${y}"/><a:ext cx="${w}" cy="${h}"/></a:xfrm>`
/**
 * The two runs of the first paragraph are joined before trimming, the empty paragraph drops out,
 * and the 7 must not appear because it stands in a slide number's shape.
 */
const notes = `<p:sp><p:txBody><a:p><a:r><a:t> Leer </a:t></a:r><a:r><a:t>despacio</a:t></a:r></a:p><a:p/>
  <a:p><a:r><a:t>Orar</a:t></a:r></a:p></p:txBody></p:sp>
  <p:sp><p:nvPr><p:ph type="sldNum"/></p:nvPr><p:txBody><a:p><a:fld><a:t>7</a:t></a:fld></a:p></p:txBody></p:sp>`

test('slides come in the order of their numbers, each with its own notes', async () => {
  // Sorted as text, slide 10 would come before slide 2. It also has to get index 3, its position,
  // and not the number in its name.
  const slides = await read({ 10: { notes }, 1: {}, 2: {} })
  expect(slides.map(({ index, label, notes }) => [index, label, notes])).toEqual([
    [1, 'Slide 1', ''],
    [2, 'Slide 2', ''],
    [3, 'Slide 3', 'Leer despacio\nOrar'],
  ])
})

// 1600 × 6858000 / 9144000 is 1200. A slide of 3000 by 1000 would be 533 high, but doesn't get
// flatter than 720. A width of 0 and a missing height fall back to 9144000 by 5143500, which gives
// 900.
test.each([
  ['cx="9144000" cy="6858000"', 1200],
  ['cx="3000" cy="1000"', 720],
  ['cx="0"', 900],
])('a slide of %s is %d pixels high', async (size, height) => {
  const [slide] = await read({ 1: {} }, size)
  expect(await pixelsOf(slide?.dataUrl ?? '')).toMatchObject({ width: 1600, height })
})

test('background, pictures and shapes lie one over the other, each in its place', async () => {
  const picture = new Uint8Array(await (await pictureFile('#00ff00', 8, 8)).arrayBuffer())
  const shapes = `
    <p:pic><p:blipFill><a:blip r:embed="rId9"/></p:blipFill><p:spPr>${box(800, 0, 800, 450)}</p:spPr></p:pic>
    ${shape('', '>', box(1200, 0, 400, 900) + fill('0000FF'))}`
  const background = `<p:bg><p:bgPr>${fill('FF0000')}</p:bgPr></p:bg>`
  const [slide] = await read({ 1: { picture, shapes, background } })
  const pixels = await pixelsOf(slide?.dataUrl ?? '')
  // The picture covers the upper right quarter and the blue shape the last 400 pixels of the
  // width. So x 1000 shows the picture above and the ground below, and at 1400, where both lie,
  // the later shape wins.
  expect(pixelAt(pixels, 400, 200)).toEqual(about(254, 0, 0, 255))
  expect(pixelAt(pixels, 1000, 200)).toEqual(about(0, 255, 1, 255))
  expect(pixelAt(pixels, 1000, 700)).toEqual(about(254, 0, 0, 255))
  expect(pixelAt(pixels, 1400, 200)).toEqual(about(0, 0, 254, 255))
})

test('text stands where its shape does, or where titles usually are', async () => {
  const bounds = async (...text: Parameters<typeof shape>) => {
    const [slide] = await read({ 1: { shapes: shape(...text) } })
    return paintedBounds(await pixelsOf(slide?.dataUrl ?? ''), (r) => r < 90)
  }
  const [left = 0, top = 0, , bottom = 0] = await bounds('HH', '>')
  // A precision of -1 allows a difference of less than 5 pixels.
  expect([left, top]).toEqual([expect.closeTo(142, -1), expect.closeTo(128, -1)])
  expect(bottom - top).toBeCloseTo(34, -1)
  // 5600 is 56 points, twice the 28 that a run without a size gets, so the letters are 68 pixels
  // high and not 34. They begin about 18 pixels inside the corner of their box.
  const [ownLeft = 0, ownTop = 0, , ownBottom = 0] = await bounds('HH', ' sz="5600">', box(800, 450, 800, 450))
  expect([ownLeft, ownTop]).toEqual([expect.closeTo(818, -1), expect.closeTo(468, -1)])
  expect(ownBottom - ownTop).toBeCloseTo(68, -1)
})

// The first text closes its run and opens another after the break, so it fits into the markup that
// `shape` puts around it.
test.each([
  ['a line that the speaker has broken is two lines', shape('HH</a:t></a:r><a:br/><a:r><a:t>HH', '>')],
  ['a text that only the layout places stands below its title', shape('HH', '>') + shape('HH', '>')],
])('%s', async (_, two) => {
  const heightOf = async (shapes: string) => {
    const [slide] = await read({ 1: { shapes } })
    const [, top = 0, , bottom = 0] = paintedBounds(await pixelsOf(slide?.dataUrl ?? ''), (r) => r < 90)
    return bottom - top
  }
  // Two lines drawn as one, or two texts drawn over each other, would be no higher than a single
  // one.
  expect(await heightOf(two)).toBeGreaterThan(1.5 * (await heightOf(shape('HH', '>'))))
})

/**
 * The placeholder is put in afterwards, and its type is what makes readSlide set isTitle.
 */
const title = (text: string, place: string) =>
  shape(text, ' sz="2800">', place).replace('<p:spPr>', '<p:nvPr><p:ph type="title"/></p:nvPr><p:spPr>')

// The four numbers are limits for the dark pixels: left, top, right, bottom. The long text has no
// size, so it may shrink into its box, which ends at 900 and 400. The title's box ends at 400, and
// the other text has to begin below that although the title shows no letters.
test.each([
  [
    'a text without a size keeps to its box',
    shape('HH '.repeat(150), '>', box(100, 100, 800, 300)),
    [108, 100, 900, 400],
  ],
  [
    'a text without a place keeps clear of the title',
    title(' ', box(100, 50, 1400, 350)) + shape('HH', '>'),
    [128, 400, 220, 460],
  ],
])('%s', async (_, shapes, [left = 0, top = 0, right = 0, bottom = 0]) => {
  const [slide] = await read({ 1: { shapes } })
  const seen = paintedBounds(await pixelsOf(slide?.dataUrl ?? ''), (r) => r < 90)
  expect(seen[0]).toBeGreaterThanOrEqual(left)
  expect(seen[1]).toBeGreaterThanOrEqual(top)
  expect(seen[2]).toBeLessThanOrEqual(right)
  expect(seen[3]).toBeLessThanOrEqual(bottom)
})

test('of a cropped picture only the part is drawn that shows', async () => {
  const { canvas, ctx } = createSurface(80, 40)
  for (const [index, colour] of ['#ff0000', '#00ff00'].entries()) {
    ctx.fillStyle = colour
    ctx.fillRect(40 * index, 0, 40, 40)
  }
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve))
  const picture = new Uint8Array((await file?.arrayBuffer()) ?? [])
  // 50000 of 100000 cuts off the left half, the red one. Without the crop, x 100 would be red.
  const shapes = `<p:pic><p:blipFill><a:blip r:embed="rId9"/><a:srcRect l="50000"/></p:blipFill><p:spPr>${box(0, 0, 1600, 900)}</p:spPr></p:pic>`
  const [slide] = await read({ 1: { picture, shapes } })
  expect(pixelAt(await pixelsOf(slide?.dataUrl ?? ''), 100, 450)).toEqual(about(0, 255, 1, 255))
})

test('slides that lack a table, a group or a picture are named', async () => {
  // Frames and groups are among the elements that are not drawn. The bare picture counts as well,
  // since it has no place of its own.
  const file = { 1: {}, 2: { shapes: '<p:graphicFrame/>' }, 3: { shapes: '<p:grpSp/>' }, 4: { shapes: '<p:pic/>' } }
  expect((await readAll(file)).reduced).toEqual([2, 3, 4])
})

/**
 * A scheme colour is not read as a colour of the slide, so only the theme can tell whether this
 * ground is white or dark.
 */
const ofTheme = '<p:cSld><p:bg><p:bgRef idx="1001"><a:schemeClr val="bg1"/></p:bgRef></p:bg></p:cSld>'
const decorated = '<p:cSld><p:spTree><p:pic/></p:spTree></p:cSld>'
const placed = shape('HH', '>', box(0, 0, 800, 450))

// The boolean says whether the slide is expected in `reduced`. A text without a place counts only
// if it shows something: 'HH' does, while an empty text without a fill does not.
test.each<[string, boolean, Parameters<typeof pptxOf>[0][number]]>([
  ['a white ground of the theme', false, { layout: '', master: { content: ofTheme, colour: 'FFFFFF' } }],
  ['a dark ground of the theme', true, { layout: '', master: { content: ofTheme, colour: '102030' } }],
  [
    'a ground of its own over it',
    false,
    { layout: '', master: { content: ofTheme, colour: '102030' }, background: `<p:bg>${fill('FF0000')}</p:bg>` },
  ],
  ['a coloured layout', true, { layout: `<p:cSld><p:bg>${fill('FF0000')}</p:bg></p:cSld>` }],
  ['a picture of the layout', true, { layout: decorated }],
  ['a picture of the master', true, { layout: '', master: { content: decorated, colour: 'FFFFFF' } }],
  ['a broken layout', true, { layout: '<p:cSld>' }],
  ['a text in its place', false, { shapes: placed }],
  ['a text that the layout places', true, { shapes: shape('HH', '>') }],
  ['an empty place of the layout', false, { shapes: shape('', '>') }],
])('a slide with %s is named as one that lacks something: %s', async (_, isNamed, slide) => {
  expect((await readAll({ 1: slide })).reduced).toEqual(isNamed ? [1] : [])
})

test.each(['sldNum', 'dt', 'ftr'])('of kind %s, only what the slide itself places is drawn', async (kind) => {
  const darkest = async (place: string) => {
    const text = shape('HHHH', '>', place).replace('<p:spPr>', `<p:nvPr><p:ph type="${kind}"/></p:nvPr><p:spPr>`)
    const { slides, reduced } = await readAll({ 1: { shapes: text } })
    expect(reduced).toEqual([])
    // The least of all bytes, alpha included: 255 means that the whole slide stayed white.
    return (await pixelsOf(slides[0]?.dataUrl ?? '')).data.reduce((least, value) => Math.min(least, value), 255)
  }
  expect(await darkest('')).toBe(255)
  expect(await darkest(box(100, 100, 800, 300))).toBeLessThan(90)
})

// White on white has a contrast of 1 and is replaced by the dark colour. 8899AA on white reaches
// about 2.9, above the limit of 2, and stays; its red is 136, within the pale range.
test.each([
  ['white text on a ground that the master slide would darken', 'FFFFFF', '', 'dark'],
  ['text without a colour on a dark shape', '', '101040', 'bright'],
  ['pale text that somebody chose', '8899AA', '', 'pale'],
])('%s can be read: it is %s', async (_, colour, ground, look) => {
  const filled = box(0, 0, 1600, 900) + (ground && fill(ground))
  const [slide] = await read({ 1: { shapes: shape('MMMM', ` sz="9600">${colour && fill(colour)}`, filled) } })
  const { data } = await pixelsOf(slide?.dataUrl ?? '')
  // Each pixel has four bytes, and the first is red.
  const reds = data.filter((_value, at) => at % 4 === 0)
  const share = (low: number, high: number) => reds.filter((red) => red >= low && red <= high).length / reds.length
  const seen = { dark: share(0, 40), bright: share(230, 255), pale: share(125, 147) }
  expect(seen[look as keyof typeof seen]).toBeGreaterThan(0.02)
  // On the dark shape the bright pixels are the letters; in the other two cases they are the
  // ground, which has to stay white.
  if (look !== 'bright') expect(seen.bright).toBeGreaterThan(0.5)
})

test('a file without slides says so', async () => {
  await expect(read({})).rejects.toThrow('No se encontraron diapositivas dentro del archivo PPTX.')
})

// Slide 1 is fine each time, yet the whole import fails. The 500 shapes with a paragraph each
// count as 1000, over the limit of 400 parts, though their 500 letters would pass.
test.each([
  ['that is cut off', `${shape('HH', '>')}<p:sp>`, 'está dañada'],
  ['of hundreds of megabytes', ' '.repeat(9_000_000), 'demasiado grande'],
  ['with more than anybody could read', shape('H', '>').repeat(500), 'más contenido'],
])('a slide %s is no success', async (_, shapes, reason) => {
  await expect(read({ 1: {}, 2: { shapes } })).rejects.toThrow(reason)
})

test('an import stops when the operator wants no more of it', async () => {
  const file = new File([pptxOf({ 1: {}, 2: {}, 3: {} })], 'clase.pptx')
  const stop = new AbortController()
  const told: string[] = []
  // The signal is looked at before each slide is announced. Aborted during the second message, the
  // import still finishes slide 2 and stops before a third message.
  const reading = parsePptxFileToSlides(file, (text) => void (told.push(text) === 2 && stop.abort()), stop.signal)
  await expect(reading).rejects.toThrow('abort')
  expect(told).toHaveLength(2)
})
