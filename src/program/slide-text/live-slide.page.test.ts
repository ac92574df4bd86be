/*
 * Renders a small worship slide onto an empty canvas and reads the pixels back, since what counts
 * is how much of a text is seen. Each test changes a few fields of the live state, draws, and
 * looks at the opacity of one point, at where paint lies or at the green of the badge.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import type { LiveWorshipState } from '#model/songs/worship-records'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import { renderLiveWorshipSlide } from './live-slide'

const [W, H] = [320, 180]
const slide = (text: string) => ({ tag: '', text, isBlank: text === '', metaTags: {} })
const slides = [slide('I'), slide('')]

/** A box in the middle, and a green badge as the reference. */
const theme = {
  id: 'th',
  name: '',
  shadowEnabled: false,
  boxOp: 1,
  refStyle: 'pill_badge',
  refBgColor: '#00ff00',
} as const

function draw(worship: Partial<LiveWorshipState>, isStream = false): ImageData {
  const live = nothingShown()
  Object.assign(live.liveWorshipState, { masterFadeAlpha: 1, slides, authorOrRef: 'Juan 3:16' }, worship)
  live.worshipThemes = [theme]
  live.streamOutputConfig = { ...live.streamOutputConfig, subtitleOverrideEnabled: false }
  const { ctx } = createSurface(W, H, { willReadFrequently: true })
  renderLiveWorshipSlide(ctx, W, H, live, isStream)
  return ctx.getImageData(0, 0, W, H)
}

test.each<[what: string, worship: Partial<LiveWorshipState>, opacity: number]>([
  ['a slide on air', {}, 255],
  ['a song that comes in', { masterFadeAlpha: 0.4 }, 102],
  ['a text that gives way to a blank slide', { slideIdx: 1, prevSlideObj: slides[0], slideFadeAlpha: 0.2 }, 204],
  ['a blank slide that gives way to a text', { prevSlideObj: slides[1], slideFadeAlpha: 0.2 }, 51],
  ['a slide beyond the last', { slideIdx: 7 }, 0],
  ['a hidden text', { hideMainText: true }, 0],
])('%s', (_, worship, opacity) => {
  // The box behind the text is opaque, so the alpha at this point is the slide's own opacity: 255
  // · (1 − 0.2) = 204 for the text that leaves. A precision of −1 allows a difference below 5.
  expect(pixelAt(draw(worship), W / 2, H / 2 - 9)[3]).toBeCloseTo(opacity, -1)
})

test('the stream shows a text that the hall does without', () => {
  expect(paintedBounds(draw({ hideMainText: true }, true))[1]).toBeGreaterThan(H / 2)
})

test.each([
  ['song', 'Juan 3:16', false],
  ['verse', 'Juan 3:16', true],
  ['text', 'Juan 3:16', true],
  ['text', '', false],
] as const)('a %s by "%s" shows its reference: %s', (itemType, authorOrRef, isShown) => {
  // The filter leaves only the green of the badge. Where an edge is missing it counts as 0, so
  // without any green nothing is shown.
  const [left = 0, , right = 0] = paintedBounds(draw({ itemType, authorOrRef }), (r, g) => g > 200 && r < 100)
  expect(right > left).toBe(isShown)
})
