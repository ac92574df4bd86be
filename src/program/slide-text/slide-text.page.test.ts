import { beforeAll, expect, test, vi } from 'vitest'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import { loadTypeFamilies } from '#draw/type-families'
import { nothingShown } from '#model/desk/shown-state'
import { KEY_WORDS_OF_OUTPUTS } from '#model/songs/key-words'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import { about } from '#testing/about'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import type { SlideLook } from './slide-look'
import { drawSlideTextWithTheme } from './slide-text'

beforeAll(loadTypeFamilies)

const [W, H] = [1280, 720]

function draw(text: string, look: SlideLook): ImageData {
  const { ctx } = createSurface(W, H, { willReadFrequently: true })
  drawSlideTextWithTheme(ctx, W, H, { text, isBlank: false }, look)
  return ctx.getImageData(0, 0, W, H)
}

type IsCounted = Parameters<typeof paintedBounds>[1]
const isBlue: IsCounted = (r, g, b, a) => b > 200 && r + g < 100 && a > 200
const isRed: IsCounted = (r, g, b, a) => r > 200 && g + b < 100 && a > 200
const isGreen: IsCounted = (r, g, b, a) => g > 200 && r + b < 100 && a > 200
const isPainted: IsCounted = (_r, _g, _b, a) => a > 0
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

function onStream(settings: Partial<StreamOutputConfig> = {}, own?: Partial<StreamTextTheme>): SlideLook['stream'] {
  const live = nothingShown()
  const redBox = { subtitleBoxColor: '#ff0000', subtitleAccentColor: '#ff0000', subtitleBoxOp: 1, bugEnabled: false }
  live.streamOutputConfig = { ...live.streamOutputConfig, ...redBox, ...settings }
  return { live, theme: own as StreamTextTheme }
}
const byTheme = { subtitleOverrideEnabled: false }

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
  expect(paintedBounds(draw('I\nI', look), isRed)).toEqual(about(...edges))
})

/** Two lines 50 apart, in the hall about the middle; the badge is 68 high, and clear of their letters. */
test.each<[position: string, isStream: boolean, edge: 'left' | 'middle' | 'right', x: number, y: number]>([
  ['bottom_center', false, 'middle', 640, 439],
  ['inline_end', false, 'left', 102, 439],
  ['top_center', false, 'middle', 640, 281],
  ['top_left', false, 'left', 102, 47],
  ['top_right', false, 'right', 1178, 47],
  ['bottom_left', false, 'left', 102, 673],
  ['bottom_right', false, 'right', 1178, 673],
  ['bottom_center', true, 'left', 105, 676],
  ['bottom_right', true, 'right', 1185, 686],
  ['box_top_left', true, 'left', 95, 533],
  ['box_top_right', true, 'right', 1185, 533],
])('the reference at %s, on the stream: %s', (refPos, isStream, edge, x, y) => {
  const common = { refPos, refSize: 40, align: 'left' } as Partial<WorshipTheme> & Partial<StreamTextTheme>
  const look = { theme: { ...theme, ...common, boxStyle: 'none' as const }, reference: 'Juan 3:16' }
  const stream = isStream ? onStream({}, { ...streamTheme, ...common }) : undefined
  const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(draw('I\nI', { ...look, stream }), isGreen)
  expect([{ left, middle: (left + right) / 2, right }[edge], (top + bottom) / 2, bottom - top]).toEqual(about(x, y, 68))
})

test.each<[what: string, text: string, look: SlideLook]>([
  ['a text of blanks', ' \n ', { theme, reference: 'Juan 3:16' }],
  ['a slide that is hardly faded in', 'I', { theme, alpha: 0.005 }],
  ['a hollow text without an outline', 'I', { theme: { ...theme, boxStyle: 'none', fillMode: 'transparent' } }],
])('%s draws nothing', (_, text, look) => {
  expect(paintedBounds(draw(text, look), isPainted)).toEqual(nowhere)
})

test('a slide fades and moves in as one', () => {
  const boxAt = (inOutAnim: WorshipTheme['inOutAnim'], look: SlideLook) =>
    paintedBounds(draw('I\nI', { theme: { ...theme, inOutAnim }, ...look }), (_r, _g, _b, a) => a > 100)
  expect(boxAt('push_up', { inOutProgress: 0 })).toEqual(about(595, 460, 685, 576))
  expect(boxAt('push_left', { inOutProgress: 0 })).toEqual(about(275, 302, 365, 418))
  expect(boxAt('zoom_soft', { inOutProgress: 0 })).toEqual(about(600, 309, 680, 411))
  expect(boxAt('push_up', { inOutProgress: 0.999 })).toEqual(about(595, 302, 685, 418))
  expect(pixelAt(draw('I\nI', { theme, alpha: 0.5 }), 600, 360)).toEqual(about(255, 0, 0, 128))
})

test('the same text again is copied, not painted', () => {
  const look = { theme: { ...theme, strokeW: 2 } }
  draw('Painted once', look)
  const paint = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  draw('Painted once', { ...look, alpha: 0.3, inOutProgress: 0.5 })
  expect(paint).not.toHaveBeenCalled()
  draw('Painted twice', look)
  expect(paint).toHaveBeenCalledOnce()
  paint.mockRestore()
})

test('a wide line shrinks alone in the hall; on the stream all lines shrink to their band', () => {
  const wide = 'W'.repeat(60)
  const sizeOf = (look: SlideLook) => {
    const [left = 0, top = 0, right = 0, bottom = 0] = paintedBounds(draw(`I\n${wide}\nI`, look), isBlue)
    return [right - left, bottom - top]
  }
  const inHall = sizeOf({ theme: { ...theme, boxStyle: 'none' } })
  expect(inHall[0]).toBeGreaterThan(0.76 * W)
  expect(inHall[0]).toBeLessThan(0.84 * W)
  expect(inHall[1]).toBeGreaterThan(100)
  expect(sizeOf({ theme, stream: onStream({}, streamTheme) })[1]).toBeLessThan(60)
})

test.each([
  ['a little too wide shrinks alone', 'W', 'WWW '.repeat(5), 2],
  ['much too wide is broken, so that no line is below 0.7 of the largest', 'W', 'WWWWWW '.repeat(5), 4],
])('a line %s', (_, first, second, count) => {
  const { data } = draw(`${first}\n${second}`, { theme: { ...theme, boxStyle: 'none' } })
  const isInked = (y: number) =>
    data.subarray(4 * W * y, 4 * W * (y + 1)).some((value, at) => at % 4 === 3 && value > 200)
  const heights: number[] = []
  for (let y = 1; y < H; y++) {
    if (isInked(y) && !isInked(y - 1)) heights.push(0)
    if (isInked(y)) heights.push((heights.pop() ?? 0) + 1)
  }
  expect(heights).toHaveLength(count)
  expect(Math.min(...heights)).toBeGreaterThanOrEqual(0.68 * Math.max(...heights))
})

test('the hall reads all lines of a long slide, and a paragraph in letters as large as others', () => {
  const plain = { theme: { ...theme, boxStyle: 'none' as const } }
  const edges = (text: string) => paintedBounds(draw(text, plain), isBlue)
  const [, top = 0, , bottom = 0] = edges('Ú\n'.repeat(24))
  expect(top).toBeGreaterThan(0)
  expect(bottom).toBeLessThan(H - 1)
  const [, first = 0, , last = 0] = edges('Cruzamos el río de noche, con las botas al hombro. '.repeat(3))
  expect(last - first).toBeGreaterThan(3 * 50)
})

test('a whole verse on the stream takes more lines than two of letters that nobody can read', () => {
  const verse = 'Cruzamos el río de noche, con las botas al hombro\n'.repeat(5)
  const own = { ...streamTheme, size: 32, maxLines: 2, compactLines: true, boxStyle: 'none' as const }
  const [, top = 0, , bottom = 0] = paintedBounds(draw(verse, { theme, stream: onStream({}, own) }), isBlue)
  expect(bottom - top).toBeGreaterThan(80)
})

test('words of weight are larger in the hall alone, and only those that the window knows', () => {
  const widthOf = (text: string, styleOverride: string, stream?: SlideLook['stream']) => {
    const look = { theme: { ...theme, boxStyle: 'none' as const }, styleOverride, stream }
    const [left = 0, , right = 0] = paintedBounds(draw(`${text}\ny fin`, look), isBlue)
    return right - left
  }
  /** How much wider a text becomes. */
  const gain = (text: string, stream?: SlideLook['stream']) =>
    widthOf(text, 'SEMANTIC_ACCENT', stream) - widthOf(text, 'ALL_CAPS', stream)
  expect(gain('a mi Dios')).toBeGreaterThan(10)
  expect(gain('a mi Dios', onStream(byTheme))).toBe(0)
  const { keyWords } = page
  page.keyWords = KEY_WORDS_OF_OUTPUTS
  expect(gain('a mi Rey')).toBeGreaterThan(10)
  expect(gain('a mi Padre')).toBe(0)
  page.keyWords = keyWords
})

test.each<[what: string, fields: Partial<WorshipTheme>]>([
  ['depths and blurs without end', { extrudeDepth: 1e9, glowBlur: 1e9, shadowBlur: 1e9, shadowEnabled: true }],
  [
    'colours that are none',
    { fillMode: 'gradient', textColor: 'blau', textColor2: 'none', boxGrad: true, boxColor2: '?' },
  ],
  ['numbers and names that are none', { font: 7 as never, fontWeight: 'heavy', mainSize: 'x' as never, boxRadius: -5 }],
])('a style from a file with %s still shows the text', (_, fields) => {
  const [left, top, right, bottom] = paintedBounds(draw('I\nI', { theme: { ...theme, boxStyle: 'none', ...fields } }))
  expect(left).toBeLessThan(W / 2)
  expect(right).toBeGreaterThan(W / 2)
  expect(top).toBeLessThan(H / 2)
  expect(bottom).toBeGreaterThan(H / 2)
})
