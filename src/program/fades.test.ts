/*
 * Steps the console's fades over prepared states, with no drawing and no real clock, and compares
 * the state and the names of ended fades that come out. Time is passed in as frame lengths, so the
 * expected values follow from the number of frames and the share that each one adds. The cases
 * cover durations, cuts, the order of covers and overlays, closing, resting records and failing
 * steps.
 */
import { expect, test } from 'vitest'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import { stepProgramFades } from './media-fades'

const scene = (id: string) => ({ id, name: id, layers: [] })

const shown = (changes: Partial<ProgramState>): ProgramState => ({ ...nothingOnAir(), ...changes })

/** Steps through a time in frames of this length. */
const run = (live: ProgramState, milliseconds: number, frame: number) => {
  const ended = []
  // Frames such as 1000 / 60 add up with rounding errors. Without the small allowance, a sum that
  // falls just short of the time would run one frame too many.
  for (let passed = 0; passed < milliseconds - 0.001; passed += frame) ended.push(...stepProgramFades(live, frame))
  return ended
}

test.each([1000 / 60, 1000 / 30, 50])('a fade lasts its time in frames of %d ms', (frame) => {
  // The start just above 0 makes up for rounding in the added shares, so that the fade reaches 1
  // within its 800 ms and not a frame later.
  const live = shown({ programTransition: 0.001, prevProgramScene: scene('old'), transitionDuration: 800 })
  run(live, 400, frame)
  expect(live.programTransition).toBeCloseTo(0.5, 1)
  expect(run(live, 400, frame)).toEqual(['program'])
  expect(live.prevProgramScene).toBeNull()
})

test('a stall moves a fade by a tenth of a second only', () => {
  const live = shown({ isBlackout: true, transitionDuration: 1000 })
  // Of the 2000 ms only 100 count, and 100 / 1000 gives 0.1.
  stepProgramFades(live, 2000)
  expect(live.blackoutAlpha).toBeCloseTo(0.1)
})

test('a cut switches blackout, logo and overlays in one frame', () => {
  const live = shown({
    transitionType: 'cut',
    transitionDuration: 0,
    isBlackout: true,
    presets: [scene('on'), scene('off')],
    activeOverlayIds: ['on'],
    overlayAlphas: new Map([['off', 1]]),
  })
  // The overlay that is no longer active falls to 0 in this step and leaves the map; the active
  // one enters it at 1.
  stepProgramFades(live, 33)
  expect(live.blackoutAlpha).toBe(1)
  expect([...live.overlayAlphas]).toEqual([['on', 1]])
})

test('a logo that comes with the blackout comes beneath it, and leaves so when something else follows', () => {
  const live = shown({ isBlackout: true, isLogoMode: true, transitionDuration: 800 })
  // After 35 frames of 0.025 the blackout stands at 0.875, so the logo still waits at 0. It jumps
  // to 1 in the frame in which the black is full.
  run(live, 700, 20)
  expect(live.logoModeAlpha).toBe(0)
  run(live, 200, 20)
  expect([live.blackoutAlpha, live.logoModeAlpha]).toEqual([1, 1])
  Object.assign(live, { isBlackout: false, isLogoMode: false })
  // This frame began in full black, so the logo may go at once, although the blackout itself has
  // only come down to 0.975.
  run(live, 20, 20)
  expect(live.blackoutAlpha).toBeGreaterThan(0.9)
  expect(live.logoModeAlpha).toBe(0)
})

test('a text and a deck without a fade change in one frame', () => {
  const live = shown({})
  Object.assign(live.liveWorshipState, { active: true, masterFadeAlpha: 0.02, slideFadeAlpha: 0.01, slideFadeMs: 0 })
  Object.assign(live.livePresentationState, { active: true, slideFadeAlpha: 0.02, transMs: 0 })
  // A duration of 0 makes the share of one frame 1, whatever the alphas were before.
  stepProgramFades(live, 16)
  expect(live.liveWorshipState).toMatchObject({ masterFadeAlpha: 1, slideFadeAlpha: 1 })
  expect(live.livePresentationState.slideFadeAlpha).toBe(1)
  live.liveWorshipState.closing = true
  expect(stepProgramFades(live, 16)).toEqual(['worship'])
})

test('overlays keep the order in which they began, and a deleted one leaves at once', () => {
  const live = shown({ presets: [scene('a'), scene('b')], activeOverlayIds: ['b'] })
  stepProgramFades(live, 33)
  // The map keeps the order in which ids were added, so 'a' comes behind 'b' although it is listed
  // first. An id without a preset is also struck from the active list.
  live.activeOverlayIds = ['a', 'b', 'gone']
  stepProgramFades(live, 33)
  expect([...live.overlayAlphas.keys()]).toEqual(['b', 'a'])
  expect(live.activeOverlayIds).toEqual(['a', 'b'])

  live.presets = [scene('a')]
  stepProgramFades(live, 33)
  expect([...live.overlayAlphas.keys()]).toEqual(['a'])
  expect(live.activeOverlayIds).toEqual(['a'])
})

test('text and slides on air fade in, and leave when their closing has run out', () => {
  const live = shown({})
  Object.assign(live.liveWorshipState, { active: true, masterFadeAlpha: 0.02, slideFadeMs: 380 })
  Object.assign(live.livePresentationState, { active: true, alpha: 1, prevSlideUrl: 'old', slideFadeAlpha: 0.9 })
  run(live, 400, 40)
  expect(live.liveWorshipState.masterFadeAlpha).toBe(1)
  // The slide before stays recorded even after the change is complete, unlike the text's previous
  // slide, which is dropped.
  expect(live.livePresentationState).toMatchObject({ slideFadeAlpha: 1, prevSlideUrl: 'old' })

  live.liveWorshipState.closing = true
  live.livePresentationState.closing = true
  // The text closes by its own 380 ms, the deck by the switcher's duration. Each end is reported
  // once, since a record that is no longer active is passed over.
  expect(run(live, 900, 40)).toEqual(['worship', 'presentation'])
  expect(live.liveWorshipState).toMatchObject({ active: false, closing: false, masterFadeAlpha: 0 })
  expect(live.livePresentationState).toMatchObject({ active: false, closing: false, alpha: 0 })
})

test('a fade leaves the records as they were, and one that rests makes no new ones', () => {
  const live = shown({})
  const text = { ...live.liveWorshipState, active: true, masterFadeAlpha: 0.5 }
  const deck = { ...live.livePresentationState, active: true, alpha: 0.5 }
  const move = { ...live.carouselTransitionState, active: true, progress: 0.5 }
  // Writing into a frozen record throws, so these values can reach 1 only if each step puts a
  // changed copy in its place.
  Object.assign(live, {
    liveWorshipState: Object.freeze(text),
    livePresentationState: Object.freeze(deck),
    carouselTransitionState: Object.freeze(move),
  })
  run(live, 1000, 40)
  const { liveWorshipState, livePresentationState, carouselTransitionState } = live
  expect([liveWorshipState.masterFadeAlpha, livePresentationState.alpha, carouselTransitionState.progress]).toEqual([
    1, 1, 1,
  ])
  // Windows may compare records by identity, so two more frames at rest must leave the very same
  // objects.
  run(live, 80, 40)
  expect(live.liveWorshipState).toBe(liveWorshipState)
  expect(live.livePresentationState).toBe(livePresentationState)
  expect(live.carouselTransitionState).toBe(carouselTransitionState)
})

test('a stopped video ends once it is faded out', () => {
  const live = shown({ eventVideoAlpha: 1, isEventVideoFadingOut: true, transitionDuration: 200 })
  // Four frames of 0.2 leave about 0.2 to go. The fifth ends the fade, and the sixth reports
  // nothing more.
  expect(run(live, 160, 40)).toEqual([])
  expect(run(live, 80, 40)).toEqual(['media'])
  expect(live).toMatchObject({ eventVideoAlpha: 0, isEventVideoFadingOut: false })
})

test('one fade that fails stops neither the others nor the next frame', () => {
  const live = shown({ isBlackout: true, activeOverlayIds: ['damaged'], presets: [scene('damaged')] })
  Object.assign(live, { mainNoticesState: null, streamOutputConfig: null })
  Object.assign(live.liveWorshipState, { active: true })
  // Each of these steps runs behind its own guard, so the blackout, the overlay and the text must
  // reach 1 despite the records set to null.
  run(live, 800, 40)
  expect([live.blackoutAlpha, live.overlayAlphas.get('damaged'), live.liveWorshipState.masterFadeAlpha]).toEqual([
    1, 1, 1,
  ])
})
