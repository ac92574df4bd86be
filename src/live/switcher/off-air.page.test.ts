/*
 * Checks the table behind goesOnAir: everything is put on air, one thing comes, and what left is
 * returned as a list of words. Stubbed actions log their calls in the order goesOnAir makes them;
 * the rest is read off the state afterwards in a fixed order, so a list does not show the whole
 * order of leaving. State is set anew for each run, but the presses that goesOnAir remembers carry
 * over from test to test.
 */
import { expect, test, vi } from 'vitest'
import { nothingOnAir } from '#model/media/program-media'
import { noLogo } from '#model/scenes/logo-source'
import { actions } from '#state/actions'
import { type Press, pressedByNobody, pressedHere, pressedInSecond } from '#state/press'
import { state } from '#state/state'
import { toggleLogo } from './master-toggles'
import { goesOnAir } from './off-air'

type What = Parameters<typeof goesOnAir>[1]

/** Puts everything on air, then this, and tells what went and how. */
function wentFor(what: What, changed: Partial<typeof state> = {}, press: () => Press = pressedHere): string[] {
  const programVideoEl = document.createElement('video')
  programVideoEl.srcObject = new MediaStream()
  const pause = vi.spyOn(programVideoEl, 'pause')
  const start = nothingOnAir()
  Object.assign(state, start, {
    isBlackout: true,
    isLogoMode: true,
    logoSource: { ...noLogo(), type: 'preset' },
    isEventVideoOnAir: true,
    activePgmVideoItem: { name: 'Video' },
    programVideoEl,
    isEventImageOnAir: true,
    activePgmImageItem: { name: 'Foto' },
    folderSlideshowState: { ...start.folderSlideshowState, active: true },
    ...changed,
  })

  const went: string[] = []
  Object.assign(actions, {
    // Only the way 'by hand' omits skipLogo, so 'to logo' marks the text that a blackout closes.
    closeLiveWorshipSong: (_press: unknown, { immediate = false, skipLogo = false } = {}) =>
      went.push(`text ${immediate ? 'at once' : 'fades'}${skipLogo ? '' : ' to logo'}`),
    closeLivePresentation: (immediate = false) => went.push(`deck ${immediate ? 'at once' : 'fades'}`),
    stopLiveProgramVideo: () => went.push('video fades'),
    stopLiveProgramAudio: () => went.push('audio'),
    stopFolderSlideshow: () => went.push('carousel'),
    endCarousel: () => went.push('next announcement'),
    toggleLogo,
  } satisfies Partial<typeof actions>)
  goesOnAir(press(), what)

  // Cutting a video pauses it too, so a pause counts only while the video is still on air.
  if (!state.isEventVideoOnAir) went.push('video')
  else if (pause.mock.calls.length > 0) went.push('video pauses')
  if (!programVideoEl.srcObject) went.push('camera')
  if (state.activePgmVideoItem?.audioEnabled === false) went.push('sound')
  if (!state.isEventImageOnAir) went.push('image')
  if (!state.isBlackout) went.push('blackout')
  if (!state.isLogoMode) went.push('logo')
  return went
}

// Panic lists no logo because it is on already, and 'video fades' brings no 'video' since the stub
// leaves the state alone.
test.each<[What, string[]]>([
  ['take', ['deck fades', 'carousel', 'video', 'image', 'blackout', 'logo']],
  ['text', ['deck fades', 'carousel', 'image', 'blackout', 'logo']],
  ['chosenSlide', ['blackout', 'logo']],
  ['deck', ['text fades', 'carousel', 'video', 'image']],
  ['image', ['text fades', 'deck fades', 'next announcement', 'video', 'blackout', 'logo']],
  ['pinnedImage', []],
  ['video', ['text fades', 'deck fades', 'next announcement', 'image', 'blackout', 'logo']],
  ['soundOfVideo', ['audio', 'next announcement']],
  ['audio', ['sound']],
  ['carousel', ['blackout', 'logo']],
  ['endOfCarousel', []],
  ['lastOfCarousel', ['video pauses']],
  ['logo', ['text fades', 'deck fades', 'carousel', 'video', 'camera', 'image']],
  ['blackout', ['text fades to logo', 'deck fades']],
  ['endOfMedia', ['video fades', 'audio', 'carousel', 'image']],
  ['panic', ['text at once', 'deck at once', 'audio', 'carousel', 'video', 'camera', 'image']],
])('when %s goes on air, these go: %j', (what, went) => {
  expect(wentFor(what)).toEqual(went)
})

// The row says 'its own', which goes by isAnnouncement and clears the image without asking whether
// it is pinned; the plain items of the table above stay.
test('a carousel takes along what it shows, also a pinned picture', () => {
  const announced = { isAnnouncement: true, pinAsOverlay: true }
  expect(wentFor('endOfCarousel', { activePgmImageItem: announced, activePgmVideoItem: announced })).toEqual([
    'video',
    'image',
  ])
})

test('a pinned picture outlives all but the panic and the end of all media', () => {
  const all: What[] = ['take', 'text', 'deck', 'video', 'logo', 'endOfCarousel', 'endOfMedia', 'panic']
  const pinned = { activePgmImageItem: { pinAsOverlay: true } }
  expect(all.filter((what) => wentFor(what, pinned).includes('image'))).toEqual(['endOfMedia', 'panic'])
})

// toggleLogo is the real one here: panic calls it only when the logo is off and its type is not
// 'none'.
test.each(['none', 'preset'] as const)('after the panic the logo shows, if there is one: %s', (type) => {
  wentFor('panic', { isLogoMode: false, logoSource: { ...noLogo(), type } })
  expect(state.isLogoMode).toBe(type === 'preset')
})

test('what follows by itself leaves a blackout on, and so does what was pressed before it', () => {
  expect(wentFor('video', {}, pressedByNobody)).not.toContain('blackout')
  state.isBlackout = false
  const before = pressedHere()
  goesOnAir(pressedHere(), 'blackout')
  // The blackout was brought by a later press than this one, so staysFor keeps it; the fresh press
  // below is later still and ends it.
  expect(wentFor('image', {}, () => before)).not.toContain('blackout')
  expect(wentFor('video')).toContain('blackout')
})

test('what the second console pressed first and is heard of last gives way itself', () => {
  const before = pressedInSecond(() => {}, { at: pressedHere().at - 100 })
  goesOnAir(pressedHere(), 'video')
  // The text row merely replaces text, so 'text fades' has to come from the end of goesOnAir,
  // where the later video's row is applied to the newcomer.
  expect(wentFor('text', {}, () => before)).toContain('text fades')
})
