/*
 * Checks what the studio preview puts on its canvas for different backdrops, samples and things on
 * air. Each case builds a program state, renders one frame of 320 by 180, and reads back one pixel
 * of the ground as well as the recorded calls that drew texts or the test card.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { beginFrame } from './frame-pictures'
import { drawSlideTextWithTheme } from './slide-text/slide-text'
import { drawPipBroadcastTestCard } from './stream/pip-test-card'
import { renderStreamStudioPreviewCanvas } from './stream-preview'

const preset = {
  id: 'sth_1',
  name: 'x',
  bgMaskMode: 'bar_bottom',
  bgMaskOnlyWhenText: true,
  bgMaskHeightPct: 50,
} as const
const song = { active: true, masterFadeAlpha: 1, slides: [{ tag: '', text: 'SOL', isBlank: false, metaTags: {} }] }
const deck = { active: true, alpha: 1 }

// The calls are counted per case, so those of an earlier case must not remain.
afterEach(() => vi.clearAllMocks())

/** Red is the program's background. */
function look(config: Partial<StreamOutputConfig>, onAir: { text?: object; deck?: object } = {}) {
  const live: ProgramState = nothingOnAir()
  const programScene = { id: 'p', name: 'p', layers: [createBaseSolidLayer('#ff0000')] }
  // The stream's own theme differs from the preset only in having no mask. Red in the corner
  // therefore tells that the preset's lower bar was used.
  Object.assign(live, { programScene, streamTextThemes: [{ ...preset, bgMaskMode: 'none_transparent' }] })
  Object.assign(live.liveWorshipState, onAir.text)
  Object.assign(live.livePresentationState, onAir.deck)
  Object.assign(live.streamOutputConfig, { bugEnabled: false, showSafeGuides: false, showThirdsGrid: false }, config)
  const { ctx } = createSurface(320, 180)
  beginFrame()
  renderStreamStudioPreviewCanvas(ctx, 320, 180, live, 0, preset)
  // This pixel lies near the lower left corner, inside a bar that covers the lower half and away
  // from centred words.
  const [red = 0, green = 0] = ctx.getImageData(4, 176, 1, 1).data
  // Both drawing functions have to be mocks by now, since vi.mocked changes only their type. The
  // first line is enough to tell the sample from the song.
  const texts = vi.mocked(drawSlideTextWithTheme).mock.calls.map(([, , , slide]) => slide?.text.split('\n')[0])
  return {
    ground: red > 200 ? (green > 200 ? 'white' : 'program') : 'dark',
    texts,
    hasCard: vi.mocked(drawPipBroadcastTestCard).mock.calls.length > 0,
  }
}

test.each<[string, Partial<StreamOutputConfig>, Parameters<typeof look>[1], object]>([
  [
    'with nothing on air: the sample, with the ground that comes with texts',
    { studioPreviewSampleMode: 'song' },
    {},
    { ground: 'program', texts: ['TODA LA CIUDAD'], hasCard: false },
  ],
  [
    'with a song on air: the song as the stream has it',
    { studioPreviewSampleMode: 'song' },
    { text: song },
    { ground: 'dark', texts: ['SOL'], hasCard: false },
  ],
  [
    'alone over white: the sample, whatever is on air',
    { studioBackdropMode: 'white', studioPreviewSampleMode: 'song' },
    { text: song },
    { ground: 'program', texts: ['TODA LA CIUDAD'], hasCard: false },
  ],
  [
    'the test card alone over white',
    { studioBackdropMode: 'white', studioPreviewSampleMode: 'pip' },
    {},
    { ground: 'white', texts: [], hasCard: true },
  ],
  [
    'no card where a deck stands',
    { studioPreviewSampleMode: 'pip', presStreamMode: 'pip' },
    { deck },
    { texts: [], hasCard: false },
  ],
])('%s', (_, config, onAir, seen) => {
  // Compares only the keys a case names, so the deck case leaves its ground open.
  expect(look(config, onAir)).toMatchObject(seen)
})
