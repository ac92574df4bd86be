/*
 * Draws whole slides on a 1280 by 720 surface and reads the pixels back, in looks for the hall and
 * for the stream. Text is blue, the box red and the reference green, so the edges of one part can
 * be measured by counting its colour alone. Edges come in the order left, top, right, bottom.
 * Layouts and pictures outlive a single drawing, so a test that watches the painting itself needs
 * a text or style that has not been drawn before.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { loadTypeFamilies } from '#draw/type-families'
import { nothingShown } from '#model/desk/shown-state'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import { about } from '#testing/about'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import type { SlideLook } from './slide-look'
import { drawSlideTextWithTheme } from './slide-text'

// Has to be done before the first drawing, since the edges and widths expected below depend on the
// fonts in which letters are measured and painted.
beforeAll(loadTypeFamilies)

/**
 * At a height of 720 the unit, h / 720, is 1, so a length of 40 in a theme is 40 pixels here.
 */
const [W, H] = [1280, 720]

/**
 * A new surface for each call starts out transparent, so whatever has an alpha above 0 was painted
 * by the slide.
 */
function draw(text: string, look: SlideLook): ImageData {
  const { ctx } = createSurface(W, H, { willReadFrequently: true })
  drawSlideTextWithTheme(ctx, W, H, { text, isBlank: false }, look)
  return ctx.getImageData(0, 0, W, H)
}

/**
 * Taken from paintedBounds itself, so that the tests of colour below follow its signature.
 */
type IsCounted = Parameters<typeof paintedBounds>[1]
/**
 * Strict limits leave out pixels where two parts blend: the edge of a blue letter on the red box,
 * about 128, 0, 127, counts neither as blue nor as red. The limit on alpha leaves out soft edges.
 */
const isBlue: IsCounted = (r, g, b, a) => b > 200 && r + g < 100 && a > 200
const isRed: IsCounted = (r, g, b, a) => r > 200 && g + b < 100 && a > 200
const isGreen: IsCounted = (r, g, b, a) => g > 200 && r + b < 100 && a > 200
/**
 * Counts even the faintest shadow, unlike the colours above.
 */
const isPainted: IsCounted = (_r, _g, _b, a) => a > 0
/**
 * The bounds of a picture in which no pixel counts: left and top at the far end, right and bottom
 * at 0.
 */
const nowhere = [W, H, 0, 0]

/** Blue text in a red box, with a green badge as its reference. */
const theme = {
  id: 'th',
  name: '',
  mainSize: 40,
  streamSize: 40,
  lineSpacing: 1.25,
  textColor: '#0000ff',
  shadowEnabled: false,
  boxColor: '#ff0000',
  boxAccentColor: '#ff0000',
  boxOp: 1,
  boxPad: 10,
  boxRadius: 0,
  refStyle: 'pill_badge',
  refColor: '#00ff00',
  refBgColor: '#00ff00',
} satisfies WorshipTheme

/**
 * Both blurs have to be given as 0, because subtitleOfStreamTheme puts 12 and 18 in place of
 * missing ones, and the soft edges would then widen what is measured.
 */
const streamTheme = {
  id: 'sth',
  name: '',
  size: 40,
  lineSpacing: 1.25,
  textColor: '#0000ff',
  shadowBlur: 0,
  boxStyle: 'lower_pill',
  boxColor: '#ff0000',
  boxOp: 1,
  boxShadowBlur: 0,
  accentColor: '#ff0000',
  refColor: '#00ff00',
  refBgColor: '#00ff00',
} satisfies Partial<StreamTextTheme>

/**
 * The settings of a test come last and win over the red box. Without a theme of its own, styleOf
 * looks for one only where page.hasStreamThemes is set, and otherwise goes by the settings.
 */
function onStream(settings: Partial<StreamOutputConfig> = {}, own?: Partial<StreamTextTheme>): SlideLook['stream'] {
  const live = nothingShown()
  const redBox = { subtitleBoxColor: '#ff0000', subtitleAccentColor: '#ff0000', subtitleBoxOp: 1, bugEnabled: false }
  live.streamOutputConfig = { ...live.streamOutputConfig, ...redBox, ...settings }
  return { live, theme: own as StreamTextTheme }
}
/**
 * With exactly false here, styleOf takes the hall's theme before it looks at a theme of the
 * stream, even one that is given.
 */
const byTheme = { subtitleOverrideEnabled: false }

// Most edges follow from percentages. Margins of 8 percent give 102 and 1178 across, 58 and 662
// down; a marginY of -10 lifts the box by 72, from 302 to 230. On the stream a width of 88 percent
// leaves 6 on either side, so 77 and 1203. The middle of a subtitle is at 85 percent of the
// height, 612, or at 84 in the hall's theme, 605.
test.each<[what: string, look: SlideLook, edges: number[]]>([
  ['a box around short lines', { theme }, [595, 302, 685, 418]],
  ['at the left, higher', { theme: { ...theme, align: 'left', marginY: -10 } }, [102, 230, 192, 346]],
  ['at the top', { theme: { ...theme, valign: 'top' } }, [595, 68, 685, 184]],
  ['at the bottom', { theme: { ...theme, valign: 'bottom' } }, [595, 536, 685, 652]],
  ['a capsule', { theme: { ...theme, boxStyle: 'lower_pill' } }, [102, 302, 1178, 418]],
  ['a bar', { theme: { ...theme, boxStyle: 'lower_full' } }, [0, 302, 1280, 418]],
  ['a box up to the margins', { theme: { ...theme, boxStyle: 'margin_box' } }, [102, 58, 1178, 662]],
  ['a gradient', { theme: { ...theme, boxStyle: 'lower_gradient' } }, [0, 501, 1280, 720]],
  ['a box for each line', { theme: { ...theme, boxStyle: 'lines_margin' } }, [102, 307, 1178, 413]],
  ['no box', { theme: { ...theme, boxStyle: 'none' } }, nowhere],
  ['on the stream by its settings', { theme, stream: onStream() }, [77, 586, 1203, 638]],
  ['with the box of the text theme', { theme, stream: onStream({ subtitleBoxStyle: 'theme' }) }, [595, 586, 685, 638]],
  ['by the text theme alone', { theme, stream: onStream(byTheme) }, [595, 548, 685, 662]],
  ['in a theme of the stream', { theme, stream: onStream({}, streamTheme) }, [77, 551, 1203, 673]],
  ['where that theme does not count', { theme, stream: onStream(byTheme, streamTheme) }, [595, 548, 685, 662]],
  [
    'beside a low logo',
    { theme, stream: onStream({ bugEnabled: true, bugX: 10, bugY: 90 }, streamTheme) },
    [219, 551, 1203, 673],
  ],
])('the box: %s', (_, look, edges) => {
  // The blue letters lie inside the box and so leave its outer edges as they are.
  expect(paintedBounds(draw('I\nI', look), isRed)).toEqual(about(...edges))
})

/** Two lines 50 apart, in the hall about the middle; the badge is 68 high, and clear of their letters. */
test.each<[position: string, isStream: boolean, edge: 'left' | 'middle' | 'right', x: number, y: number]>([
  ['bottom_center', false, 'middle', 640, 445],
  ['inline_end', false, 'left', 102, 445],
  ['top_center', false, 'middle', 640, 275],
  ['top_left', false, 'left', 102, 47],
  ['top_right', false, 'right', 1178, 47],
  ['bottom_left', false, 'left', 102, 673],
  ['bottom_right', false, 'right', 1178, 673],
  ['bottom_center', true, 'left', 105, 662],
  ['bottom_right', true, 'right', 1185, 662],
  ['box_top_left', true, 'left', 95, 533],
  ['box_top_right', true, 'right', 1185, 533],
])('the reference at %s, on the stream: %s', (refPos, isStream, edge, x, y) => {
  // Goes into both themes, since a theme of the stream brings its own place and size for the
  // reference and takes only the entrance and the margins from the hall's.
  const common = { refPos, refSize: 40, align: 'left' } as Partial<WorshipTheme> & Partial<StreamTextTheme>
  const look = { theme: { ...theme, ...common, boxStyle: 'none' as const }, reference: 'Juan 3:16' }
  const stream = isStream ? onStream({}, { ...streamTheme, ...common }) : undefined
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(draw('I\nI', { ...look, stream }), isGreen)
  // The width of the badge depends on its text, so across only the edge or middle named in the
  // table is compared; down, it is the middle and the height.
  expect([{ left, middle: (left + right) / 2, right }[edge], (top + bottom) / 2, bottom - top]).toEqual(about(x, y, 68))
})

// Three ways to end with an empty surface. Blanks are a text like another to the check in
// drawSlideTextWithTheme, so it is the layout that has to yield nothing, the reference included. A
// low alpha returns before the layout. A hollow text is laid out, but has neither fill, outline
// nor box to show.
test.each<[what: string, text: string, look: SlideLook]>([
  ['a text of blanks', ' \n ', { theme, reference: 'Juan 3:16' }],
  ['a slide that is hardly faded in', 'I', { theme, alpha: 0.005 }],
  ['a hollow text without an outline', 'I', { theme: { ...theme, boxStyle: 'none', fillMode: 'transparent' } }],
])('%s draws nothing', (_, text, look) => {
  expect(paintedBounds(draw(text, look), isPainted)).toEqual(nowhere)
})

// At progress 0 the whole way is still to go. Up, that is 0.22 * 720 = 158, so the top is at 302 +
// 158 = 460; left, it is 0.25 * 1280 = 320, so 595 becomes 275. The zoom starts at 0.88 about the
// middle of the frame: 595 * 0.88 + 76.8 = 600. From 0.999 on the slide stands in its place.
test('a slide fades and moves in as one', () => {
  const boxAt = (inOutAnim: WorshipTheme['inOutAnim'], look: SlideLook) =>
    paintedBounds(draw('I\nI', { theme: { ...theme, inOutAnim }, ...look }), (_r, _g, _b, a) => a > 100)
  expect(boxAt('push_up', { inOutProgress: 0 })).toEqual(about(595, 460, 685, 576))
  expect(boxAt('push_left', { inOutProgress: 0 })).toEqual(about(275, 302, 365, 418))
  expect(boxAt('zoom_soft', { inOutProgress: 0 })).toEqual(about(600, 309, 680, 411))
  expect(boxAt('push_up', { inOutProgress: 0.999 })).toEqual(about(595, 302, 685, 418))
  // This point is in the box but left of the letters, so it shows the red of the box at half
  // opacity: 128 of 255.
  expect(pixelAt(draw('I\nI', { theme, alpha: 0.5 }), 600, 360)).toEqual(about(255, 0, 0, 128))
})

// The key of a picture holds size, zone, text, reference and style, but neither alpha nor
// progress. If one of those got into it, each frame of a fade would be painted anew.
test('the same text again is copied, not painted', () => {
  const look = { theme: { ...theme, strokeW: 2 } }
  draw('Painted once', look)
  // Watched only from here on, so that the first painting does not count.
  const paint = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  draw('Painted once', { ...look, alpha: 0.3, inOutProgress: 0.5 })
  expect(paint).not.toHaveBeenCalled()
  // Another text has to be painted, which shows that the spy would have noticed a painting above.
  draw('Painted twice', look)
  expect(paint).toHaveBeenCalledOnce()
  paint.mockRestore()
})

// In the hall the lines stay 50 apart, so three of them span 2 * 50 and the height of a letter,
// although the middle one has shrunk to the width. On the stream the gaps shrink with the letters,
// which brings the same text below 95.
test('a wide line shrinks alone in the hall; on the stream all lines shrink to their band', () => {
  const wide = 'W'.repeat(33)
  const sizeOf = (look: SlideLook) => {
    const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(draw(`I\n${wide}\nI`, look), isBlue)
    return [right - left, bottom - top]
  }
  const inHall = sizeOf({ theme: { ...theme, boxStyle: 'none' } })
  expect(inHall[0]).toBeGreaterThan(0.76 * W)
  expect(inHall[0]).toBeLessThan(0.84 * W)
  expect(inHall[1]).toBeGreaterThan(100)
  expect(sizeOf({ theme, stream: onStream({}, streamTheme) })[1]).toBeLessThan(95)
})

test.each(['fit', 'lower_pill', 'lines_fit'] as const)(
  'a word without end takes several lines of its box: %s',
  (boxStyle) => {
    const image = draw('W'.repeat(200), { theme, stream: onStream({}, { ...streamTheme, boxStyle }) })
    const [left = 0, top = 0, right = W, bottom = H] = paintedBounds(image, isBlue)
    const [boxLeft = 0, , boxRight = W] = paintedBounds(image, isRed)
    expect(left).toBeGreaterThan(boxLeft)
    expect(right).toBeLessThan(boxRight)
    // A line of capitals of size 40 is less than 40 high, so more than 60 takes at least two.
    expect(bottom - top).toBeGreaterThan(60)
  },
)

/**
 * Without a box the heights below are those of the letters alone.
 */
const plain = { ...theme, boxStyle: 'none' } as const

/** How high the letters of each line are, from top to bottom. */
function heightsIn(text: string, look: SlideLook): number[] {
  const { data } = draw(text, look)
  // A row has 4 * W bytes, and the fourth of each pixel is its alpha. The index counts from the
  // start of the row, which is a multiple of 4, so the remainder holds.
  const isInked = (y: number) =>
    data.subarray(4 * W * y, 4 * W * (y + 1)).some((value, at) => at % 4 === 3 && value > 200)
  const heights: number[] = []
  for (let y = 1; y < H; y++) {
    // The first inked row after a blank one opens a line at 0, and each inked row adds 1: rows 10
    // to 12 give 3. An accent that stands clear of its letter would count as a line of its own,
    // hence texts of W alone.
    if (isInked(y) && !isInked(y - 1)) heights.push(0)
    if (isInked(y)) heights.push((heights.pop() ?? 0) + 1)
  }
  return heights
}

// Heights are percent of a W that stands alone. Three equal lines that are each broken in two make
// six of full size; twenty lines have no room at full size and shrink together to 60.
test.each([
  ['a line a little too wide shrinks alone', `W\n${'WWW '.repeat(5)}`, [100, 92]],
  ['one much too wide is broken', `W\n${'WWWWWW '.repeat(4)}`, [100, 100, 100]],
  ['so are equal lines', `${'WWWWWW '.repeat(4)}\n`.repeat(3), Array(6).fill(100)],
  ['a full slide shrinks as a whole', 'W\n'.repeat(20), Array(20).fill(60)],
])('%s', (_, text, expected) => {
  const [usual = 1] = heightsIn('W', { theme: plain })
  const percent = heightsIn(text, { theme: plain }).map((height) => (100 * height) / usual)
  expect(percent).toEqual(about(...expected))
})

// The two parts stand about the middle of the frame, so cutting the picture at H / 2 separates
// them. Of 13 words, 7 above and 6 below give about 0.86; filling the first line to the brim would
// leave a much shorter rest.
test('a broken line has parts of about the same width', () => {
  const { data } = draw('WW '.repeat(13), { theme: plain })
  const widthBetween = (top: number, bottom: number) => {
    const [left = 0, , right = 0] = paintedBounds(new ImageData(data.slice(4 * W * top, 4 * W * bottom), W))
    return right - left
  }
  expect(widthBetween(H / 2, H) / widthBetween(0, H / 2)).toBeGreaterThan(0.8)
})

test.each([
  ['short lines', plain, ''],
  ['lines in a box', theme, ''],
  ['lines with boxes of their own', { ...theme, boxStyle: 'lines_fit' as const }, ''],
  ['a passage', { ...plain, refStyle: 'clean_bold' as const, refSize: 12 }, 'Juan 3:16'],
])('a slide full of %s keeps the margins', (_, look, reference) => {
  const [, top = 0, , bottom = H] = paintedBounds(draw('Ñandú\n'.repeat(14), { theme: look, reference }), isPainted)
  expect(top).toBeGreaterThanOrEqual(0.08 * H - 1)
  expect(bottom).toBeLessThanOrEqual(0.92 * H + 1)
})

// Emphasised words are drawn larger, so a box measured by the plain text would be too narrow for
// them.
test.each(['fit', 'lines_fit'] as const)('a box "%s" holds key words as they are drawn', (boxStyle) => {
  const look = { theme: { ...theme, boxStyle }, styleOverride: 'SEMANTIC_ACCENT' }
  const image = draw('SEÑOR, SEÑOR, SEÑOR', look)
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(image, isRed)
  const [first = 0, upper = 0, last = 0, lower = 0] = paintedBounds(image, isBlue)
  expect(Math.min(first - left, right - last)).toBeGreaterThan(5)
  expect(Math.min(upper - top, bottom - lower)).toBeGreaterThan(0)
})

// The bounds of red span the boxes of both lines, so their lower edge is that of the last one.
test('the reference stands below the box of the last line', () => {
  const image = draw('Hoy\nven', { theme: { ...theme, boxStyle: 'lines_fit' }, reference: 'Juan 3:16' })
  const [, , , box = H] = paintedBounds(image, isRed)
  const [, badge = 0] = paintedBounds(image, isGreen)
  expect(badge).toBeGreaterThan(box)
})

test.each([
  ['box_top_left', 19],
  ['box_top_left', 34],
  ['box_top_right', 60],
  ['top_center', 60],
] as const)('on the stream a reference at %s of size %i covers no text without a box', (refPos, refSize) => {
  const own = { ...streamTheme, boxStyle: 'none' as const, refPos, refSize }
  const image = draw('Ángeles', { theme, reference: 'Juan 3:16', stream: onStream({}, own) })
  const [, , , badge = H] = paintedBounds(image, isGreen)
  // Drawn once more without the reference, since a badge on top of the accent would hide the very
  // pixels that are looked for.
  const [, accent = 0] = paintedBounds(draw('Ángeles', { theme, stream: onStream({}, own) }), isBlue)
  expect(badge).toBeLessThanOrEqual(accent + 1)
})

// At 50 apart, 24 lines would take 1200 of 720. The paragraph has to span more than three gaps of
// 50, so it may not be squeezed into a few small lines.
test('the hall reads all lines of a long slide, and a paragraph in letters as large as others', () => {
  const edges = (text: string) => paintedBounds(draw(text, { theme: plain }), isBlue)
  const [, top = 0, , bottom = 0] = edges('Ú\n'.repeat(24))
  expect(top).toBeGreaterThan(0)
  expect(bottom).toBeLessThan(H - 1)
  const [, first = 0, , last = 0] = edges('Cruzamos el río de noche, con las botas al hombro. '.repeat(3))
  expect(last - first).toBeGreaterThan(3 * 50)
})

// Joined into two lines, these five would have about 124 letters each and shrink to fit the width.
// Two lines of size 32 are 40 apart and stay below 80, so the height proves that there are more.
test('a whole verse on the stream takes more lines than two of letters that nobody can read', () => {
  const verse = 'Cruzamos el río de noche, con las botas al hombro\n'.repeat(5)
  const own = { ...streamTheme, size: 32, maxLines: 2, compactLines: true, boxStyle: 'none' as const }
  const [, top = 0, , bottom = 0] = paintedBounds(draw(verse, { theme, stream: onStream({}, own) }), isBlue)
  expect(bottom - top).toBeGreaterThan(80)
})

const prayer = 'Velamos de noche junto al fuego y esperamos la luz de la mañana. '.repeat(8).slice(0, 500)

test.each<[what: string, own: Partial<StreamTextTheme>]>([
  ['a capsule', {}],
  ['a bar of large letters', { boxStyle: 'lower_full_bar', size: 58 }],
  ['a box for each line', { boxStyle: 'lines_fit' }],
  ['no box, its lines joined', { boxStyle: 'none', compactLines: true }],
])('a long prayer on the stream keeps at least half the size of a short text, within its margins: %s', (_, own) => {
  // Each call leaves its context behind, whose font tells the size. A slide copied from an earlier
  // drawing would leave none and make the least size Infinity, so these texts and styles must be
  // new when they are drawn.
  const sizes = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  const paintedIn = (text: string) => {
    sizes.mockClear()
    const image = draw(text, { theme, stream: onStream({}, { ...streamTheme, ...own }) })
    return {
      image,
      size: Math.min(
        ...(sizes.mock.contexts as CanvasRenderingContext2D[]).map(({ font }) => Number(/([\d.]+)px/.exec(font)?.[1])),
      ),
    }
  }
  const [short, long] = [paintedIn('Amén'), paintedIn(prayer)]
  sizes.mockRestore()
  expect(long.size).toBeGreaterThanOrEqual(short.size / 2)
  // With both blurs at 0, what is painted ends where the box or the letters do, and no soft edge
  // counts against the margins.
  const [left = 0, top = 0, right = W, bottom = H] = paintedBounds(long.image, isPainted)
  expect(Math.min(left, W - right)).toBeGreaterThan(0.05 * W)
  expect(top).toBeGreaterThan(0.4 * H)
  expect(bottom).toBeLessThanOrEqual(0.96 * H)
})

test.each(['bottom_center', 'bottom_left'] as const)(
  'a long slide in the hall leaves its reference free: %s',
  (refPos) => {
    const image = draw(prayer, { theme: { ...plain, refPos }, reference: 'Juan 3:16' })
    const [, , , lastLine = H] = paintedBounds(image, isBlue)
    const [, badge = 0] = paintedBounds(image, isGreen)
    expect(badge - lastLine).toBeGreaterThan(3)
  },
)

// The second line is shorter and stays the same, so the width is that of the first, and the
// difference comes from the emphasis alone.
test('words of weight are larger in the hall alone', () => {
  const widthOf = (text: string, styleOverride: string, stream?: SlideLook['stream']) => {
    const look = { theme: { ...theme, boxStyle: 'none' as const }, styleOverride, stream }
    const [left = 0, , right = 0] = paintedBounds(draw(`${text}\ny fin`, look), isBlue)
    return right - left
  }
  /** How much wider a text becomes. */
  const gain = (text: string, stream?: SlideLook['stream']) =>
    widthOf(text, 'SEMANTIC_ACCENT', stream) - widthOf(text, 'ALL_CAPS', stream)
  expect(gain('a mi Dios')).toBeGreaterThan(10)
  // It has to be the hall's theme on the stream: that path is handed the styleOverride, whereas a
  // theme of the stream is not, and would give 0 in either case.
  expect(gain('a mi Dios', onStream(byTheme))).toBe(0)
})

// Values as a file may hold them, past what the types allow. A length that is not a number could
// leave the surface empty, and then left would be W and fail below.
test.each<[what: string, fields: Partial<WorshipTheme>]>([
  ['depths and blurs without end', { extrudeDepth: 1e9, glowBlur: 1e9, shadowBlur: 1e9, shadowEnabled: true }],
  [
    'colours that are none',
    { fillMode: 'gradient', textColor: 'blau', textColor2: 'none', boxGrad: true, boxColor2: '?' },
  ],
  ['numbers and names that are none', { font: 7 as never, fontWeight: 'heavy', mainSize: 'x' as never, boxRadius: -5 }],
])('a style from a file with %s still shows the text', (_, fields) => {
  // Only asks that something is painted around the middle of the frame, as the exact edges depend
  // on what replaces the bad values.
  const [left, top, right, bottom] = paintedBounds(draw('I\nI', { theme: { ...theme, boxStyle: 'none', ...fields } }))
  expect(left).toBeLessThan(W / 2)
  expect(right).toBeGreaterThan(W / 2)
  expect(top).toBeLessThan(H / 2)
  expect(bottom).toBeGreaterThan(H / 2)
})
