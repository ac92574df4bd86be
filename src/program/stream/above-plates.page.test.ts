/*
 * Checks that a song on the stream moves up for a plate that would cover its words, and stays
 * where it is for plates that take no room from it. The main measure is the lowest row of bright
 * pixels in a rendered slide, compared with the same song beside an invisible plate. The last test
 * reads the computed places directly, halfway through a fade.
 */
import { expect, test } from 'vitest'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { paintedBounds } from '#testing/draw-alone'
import { renderLiveWorshipSlide } from '../slide-text/live-slide'
import { placesAbovePlates } from './above-plates'

const [W, H] = [640, 360]
const pair = ['Bienvenidos', 'Domingo'].map((text) => ({ id: text, text }))

/** A song on the stream, with a plate that is so far faded in. */
function songWithPlate(plate: Partial<Layer>, alpha = 1) {
  const live = nothingShown()
  const slide = { tag: '', text: 'SANTO\nDIGNO', isBlank: false, metaTags: {} }
  Object.assign(live.liveWorshipState, { active: true, masterFadeAlpha: 1, slideFadeAlpha: 1, slides: [slide] })
  live.streamTextThemes = [...DEFAULT_STREAM_TEXT_THEMES]
  const layer = {
    id: 'plate',
    type: 'placa_text',
    visible: true,
    textItems: [{ id: 'a', text: 'Bienvenidos' }],
    ...plate,
  }
  live.presets = [{ id: 'ov', name: '', isOverlay: true, layers: [layer as Layer] }]
  live.overlayAlphas = new Map([['ov', alpha]])
  return live
}

/** The lower edge of the song's words. */
function endOfSong(live: ReturnType<typeof songWithPlate>): number {
  // Set before rendering on the shared page object, and left set afterwards.
  page.hasStreamThemes = true
  const { ctx } = createSurface(W, H, { willReadFrequently: true })
  renderLiveWorshipSlide(ctx, W, H, live, true)
  // Counts only bright, nearly opaque pixels, so dark outlines, shadows and faint edges do not
  // lower the measured row.
  const isLetter = (r: number, _g: number, _b: number, a: number) => r > 200 && a > 200
  return paintedBounds(ctx.getImageData(0, 0, W, H), isLetter)[3] ?? 0
}

const usual = () => endOfSong(songWithPlate({ visible: false }))

test.each<[what: string, plate: Partial<Layer>, top: number]>([
  ['a bar', { streamFormatMode: 'auto_zocalo' }, 305],
  ['a bar with a code', { streamFormatMode: 'auto_zocalo', showQr: true }, 294],
  ['a badge', { streamFormatMode: 'corner_badge', textItems: pair }, 308],
  ['a subtitle', { streamFormatMode: 'sth_verse_lt' }, 300],
])('the words of a song stand above %s', (_, plate, top) => {
  // Without a plate the words reach below this height, which shows that they really have to move.
  // For a bar they end below row 305 of 360 at first, and above it once the bar is there.
  expect(usual()).toBeGreaterThan(top)
  expect(endOfSong(songWithPlate(plate))).toBeLessThan(top)
})

test.each<[what: string, plate: Partial<Layer>]>([
  ['as large as in the hall', { streamFormatMode: 'full' }],
  ['for the hall alone', { streamFormatMode: 'main_only' }],
  ['that says nothing', { streamFormatMode: 'auto_zocalo', textItems: [] }],
  ['that was moved up', { streamFormatMode: 'auto_zocalo', streamBadgeCfg: { offY: -45 } }],
])('they keep their place beside a plate %s', (_, plate) => {
  // The plate must not shift the words by even one pixel row.
  expect(endOfSong(songWithPlate(plate))).toBe(usual())
})

test('they go over to it as the plate comes in', () => {
  const places = placesAbovePlates(W, H, songWithPlate({ streamFormatMode: 'auto_zocalo' }, 0.5))
  // At an alpha of 0.5 the song is split evenly between two places. The last one has nothing taken
  // from it, so it is the usual place that the song is leaving.
  expect(places.map(({ share }) => share)).toEqual([0.5, 0.5])
  expect(places.at(-1)?.taken).toBe(0)
})
