/*
 * Draws the deck layer alone into a small surface and reads single pixels from its middle row, to
 * check slide changes, side bars, loading and the stream. Two plain slides are loaded before the
 * tests begin, because the layer treats a picture that is still loading as none.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { livePresentationAtStart } from '#model/media/media-records'
import { nothingOnAir } from '#model/media/program-media'
import { about } from '#testing/about'
import { pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { renderLivePresentationLayer } from './draw-deck'
import { getCachedPresImage } from './slide-pictures'

const [red, blue] = [pictureAddress('#ff0000', 160, 90), pictureAddress('#0000ff', 160, 90)]
// The first ask starts the loading and later ones find the same picture, so repeating the question
// is enough to wait for it.
await vi.waitFor(() => expect([red, blue].map(getCachedPresImage)).not.toContain(undefined))

const colours = { red: about(255, 0, 0, 255), blue: about(0, 0, 255, 255), black: about(0, 0, 0, 255) }
const clear = [0, 0, 0, 0]

/** The pixels at these places in a frame 160 wide. */
function drawn(changes: Partial<ReturnType<typeof livePresentationAtStart>>, places = [80], isStream = false) {
  const live = nothingOnAir()
  live.streamModeTransitions.pres = { fromMode: 'main_only', toMode: 'main_only', durMs: 0, progress: 1 }
  live.livePresentationState = { ...livePresentationAtStart(), active: true, alpha: 1, curSlideUrl: red, ...changes }
  const { ctx } = createSurface(160, 90)
  renderLivePresentationLayer(ctx, 160, 90, live, isStream)
  const picture = ctx.getImageData(0, 0, 160, 90)
  return places.map((x) => pixelAt(picture, x, 45))
}

const half = { prevSlideUrl: blue, slideFadeAlpha: 0.5 }

// Progress is eased before it becomes a place. At 0.5 it stays 0.5, so a push has its seam at
// pixel 80. At 0.25 it becomes 0.156, so a swipe has uncovered 25 of 160 pixels: 20 is red
// already, 30 still blue.
test.each([
  ['push', half, [40, 120], [colours.blue, colours.red]],
  ['swipe', { ...half, slideFadeAlpha: 0.25 }, [20, 30], [colours.red, colours.blue]],
  ['fade', half, [80], [about(128, 0, 128, 255)]],
] as const)('slides change by %s', (transType, changes, places, seen) => {
  expect(drawn({ ...changes, transType }, [...places])).toEqual(seen)
})

test('a narrow slide stands between black bars', () => {
  const narrow = pictureAddress('#ff0000', 90)
  getCachedPresImage(narrow)
  return vi.waitFor(() => expect(drawn({ curSlideUrl: narrow }, [10, 80])).toEqual([colours.black, colours.red]))
})

test('until a slide has loaded, the one before it stays', () => {
  const notThere = 'data:image/png,'
  expect(drawn({ curSlideUrl: notThere, prevSlideUrl: blue })).toEqual([colours.blue])
  // With no slide before it either, nothing is painted, not even a black ground.
  expect(drawn({ curSlideUrl: notThere })).toEqual([clear])
})

test('a deck that is not for the stream does not show there', () => {
  expect(drawn({}, [80], true)).toEqual([clear])
})
