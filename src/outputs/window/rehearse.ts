import { borrowSurface, drawNow, giveBack } from '#draw/surface'
import type { ShownState } from '#model/desk/shown-state'
import { type LivePresentationState, livePresentationAtStart } from '#model/media/media-records'
import { noticeKeys, noticesAtStart, noticesOutside } from '#model/notices/notice-records'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { sampleSong } from '#outputs/stage/sample-song'
import { beginFrame } from '#program/frame-pictures'
import type { OnAir } from './follow-console'
import { nothingPlays } from './media-on-air'
import type { DrawOutput } from './run-window'

/** One of so many frames has time for a rehearsal, so that nobody sees it. */
const REST = 5

/** Without what lies over the picture of a scene or text. */
const uncovered = {
  blackoutAlpha: 0,
  logoModeAlpha: 0,
  showTestCard: false,
  prevProgramScene: null,
  programTransition: 1,
}

interface Step {
  size: number
  shown: Partial<ShownState>
  deck?: LivePresentationState
}

const programScene = { id: '', name: '', layers: [] }

function allNotices(): Partial<ShownState> {
  const notices = noticesAtStart()
  const noticeMotions = noticesOutside()
  for (const key of noticeKeys) {
    notices[key].visible = true
    noticeMotions[key].progress = 1
  }
  return { mainNoticesState: { ...notices, mirrorToPrompter: false }, noticeMotions }
}

/** Texts in their size, since letters and the memory for them are kept by it, and tiny scenes. */
function* program(): Generator<Step> {
  const { slides } = sampleSong([])
  for (const slideIdx of slides.keys()) {
    const liveWorshipState = { ...liveWorshipAtStart(), active: true, masterFadeAlpha: 1, slides, slideIdx }
    yield { size: 1, shown: { liveWorshipState, programScene } }
  }
  const deck = { ...livePresentationAtStart(), active: true, title: 'Ensayo', notes: 'Ensayo', totalSlides: 2 }
  // The notes of the last slide have more room.
  for (const slideIdx of [0, 1]) yield { size: 1, shown: { programScene }, deck: { ...deck, slideIdx } }
  yield { size: 1, shown: { programScene, ...allNotices() } }
  for (const programScene of DEFAULT_PRESETS) {
    const hasText = !programScene.isOverlay && programScene.layers.some(({ type }) => type === 'placa_text')
    yield { size: hasText ? 1 : 0.1, shown: { programScene } }
  }
}

/**
 * Draws each kind of picture once, out of sight, soon after a window has opened. The browser learns how to draw them
 * while it does so: on air, the first one would take up to three times as long as the next ones.
 */
export function createRehearsal(draw: DrawOutput, { live }: Readonly<OnAir>) {
  const steps = program()
  const media = nothingPlays()
  let frames = 0
  /** To be called with every frame that has time for it. */
  return (w: number, h: number, time: number): void => {
    if (++frames % REST > 0) return
    const { value } = steps.next()
    if (!value) return
    const { size, shown, deck } = value
    const reduced = (length: number) => Math.round(size * length)
    const [masterWidth, masterHeight] = [reduced(live.masterWidth), reduced(live.masterHeight)]
    const surface = borrowSurface(reduced(w), reduced(h))
    const { canvas, ctx } = surface
    const onAir = {
      live: { ...live, ...uncovered, ...shown, masterWidth, masterHeight },
      media: { ...media, ...(deck && { deck }) },
      isTold: true,
    }
    // Single screens would copy the picture that this frame has shown already.
    beginFrame()
    draw(ctx, canvas.width, canvas.height, onAir, time)
    drawNow(surface)
    giveBack(surface)
  }
}
