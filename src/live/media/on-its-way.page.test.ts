/*
 * Plays rows of presses against the real actions and checks what is on air in the end, above all
 * when a file comes late or not at all. A row is split at its commas: a word that presses knows
 * runs that action, and any other is launched as a file made from its name. The presses follow
 * each other faster than a slow file loads, so later ones meet it while it is still on its way.
 * All cases share one state and one frame loop, so each must first be cleared of the one before.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { addFrameJob, startMainLoop } from '#live/frames/frame-loop'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import type { MediaFileEntry, MediaPlaylistEntry } from '#model/media/media-records'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import clipUrl from '#testing/clip.webm?url'
import { offerRunningOrderActions } from '../running-order/running-order-actions'
import { goLiveWithSlideItem } from '../worship/go-live'
import { jumpToWorshipSlide } from '../worship/slides'
import { offerWorshipActions } from '../worship/worship-actions'
import { chooseEndAction } from './end-action'
import { offerMediaActions } from './start-media'
import { stepProgramMedia } from './step-media'

// The presses call most actions with "?.", so one that was not offered here would be skipped
// without an error.
offerSwitcherActions()
offerRunningOrderActions()
offerWorshipActions()
offerMediaActions()
actions.showAlert = () => {}
startMainLoop()
// Without this job nothing would end the short film at its Out mark.
addFrameJob(stepProgramMedia)

const pictureUrl = '/src/testing/picture.svg'
/**
 * Stands at the end of each file's address, so that no case meets a file that an earlier one has
 * loaded: "slow film" ends in "?slow-film1" in the first case and in "?slow-film2" in the second.
 */
let course = 0

/** Names say of what kind a file is and how it comes: a slow one half a second late. */
function file(name: string): MediaFileEntry {
  const isPicture = /photo|pinned/.test(name)
  // Broken is asked before the kind, so "slow broken film" becomes "/slow/none.webm" whatever else
  // its name says.
  const url = `${name.includes('slow') ? '/slow' : ''}${name.includes('broken') ? '/none.webm' : isPicture ? pictureUrl : clipUrl}`
  return {
    id: name,
    name,
    url: `${url}?${name}${course}`.replaceAll(' ', '-'),
    mediaType: isPicture ? 'image' : name.includes('track') ? 'audio' : 'video',
    pinAsOverlay: name.includes('pinned'),
    trimOut: name.includes('short') ? 0.25 : 1,
    loopItem: !name.includes('short'),
  }
}

const song = {
  id: 'song',
  title: 'song',
  slides: [{ text: 'uno' }, { text: 'dos' }],
} as unknown as Parameters<typeof goLiveWithSlideItem>[1]

const presses: Record<string, () => unknown> = {
  song: () => goLiveWithSlideItem(pressedHere(), song, 'text'),
  slide: () => jumpToWorshipSlide(pressedHere(), 1),
  blackout: () => actions.toggleBlackout?.(pressedHere()),
  take: () => actions.takePreviewToProgram?.(pressedHere()),
  'stop film': () => actions.stopLiveProgramVideo?.(pressedHere()),
  carousel: () => actions.startSavedCarouselLive?.(pressedHere(), 'car'),
}

const launch = (name: string) => actions.launchMediaObjectToLive?.(pressedHere(), file(name) as MediaPlaylistEntry)

/** What is seen and heard in the end. */
function hall(): string[] {
  // The order of this list is fixed and has nothing to do with the order of the presses, so the
  // expected lists must keep to it. What is not on air gives false and is filtered out. A song
  // that is closing counts as gone.
  const { activePgmVideoItem, activePgmImageItem, activePgmAudioItem, programVideoEl } = state
  return [
    state.isEventVideoOnAir && `${activePgmVideoItem?.name}${programVideoEl?.muted ? ' muted' : ''}`,
    state.isEventImageOnAir && activePgmImageItem?.name,
    state.isProgramAudioOnAir && activePgmAudioItem?.name,
    state.liveWorshipState.active && !state.liveWorshipState.closing && 'song',
    state.folderSlideshowState.active && 'carousel',
    state.isBlackout && 'blackout',
  ].filter((each) => typeof each === 'string')
}

const pause = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds))

beforeEach(async () => {
  actions.panicCleanAllAndGoToLogo?.(pressedHere())
  // The sound may outlast the panic press, and the next case would otherwise find it still
  // playing.
  await vi.waitFor(() => expect(state.isProgramAudioOnAir).toBe(false))
  // Must come before the state is filled, as the picture in the bank takes its address from this
  // number too.
  course++
  const scene = { id: 'p', name: 'Escena', layers: [createBaseSolidLayer()] }
  Object.assign(state, nothingOnAir(), {
    presets: [scene],
    previewScene: scene,
    isBlackout: false,
    videoLoopsBank: [{ ...file('slow photo'), folder: 'Anuncios' }],
    savedCarousels: [{ id: 'car', name: 'Previa', folder: 'Anuncios', imgDurationSec: 2 }],
  })
  chooseEndAction({ choice: 'back_to_preset', presetId: '' })
})

// A slow film pressed at 0 ms comes at about 500, and a photo pressed at 120 must keep it away. A
// broken successor fails, so the film that waited for it comes after all. The short film reaches
// its Out mark at 0.25 seconds, while the slow one pressed at 120 ms still loads. In the last row
// blackout goes on at 0 ms, off at 240 and on again at 360: the film lifts only a blackout that
// was there before its own press.
test.each<[pressed: string, inTheEnd: string[]]>([
  ['slow film, pinned', ['slow film', 'pinned']],
  ['slow film, photo', ['photo']],
  ['slow film, take', []],
  ['slow film, stop film', []],
  ['song, slow film, slide', ['slow film']],
  ['slow film, song', ['slow film', 'song']],
  ['slow film, track', ['slow film muted', 'track']],
  ['slow track, film', ['film']],
  ['film, slow track', ['film muted', 'slow track']],
  ['slow film, slow track', ['slow film muted', 'slow track']],
  ['film, carousel, film', ['film']],
  ['film, slow film, film', ['film']],
  ['slow film, slow broken film', ['slow film']],
  ['slow film, carousel', ['slow photo', 'carousel']],
  ['carousel, slow film', ['slow film']],
  ['carousel, slow film, song', ['slow film', 'song']],
  ['short film, slow film, track', ['slow film muted', 'track']],
  ['blackout, slow film', ['slow film']],
  ['blackout, slow film, blackout, blackout', ['slow film', 'blackout']],
])('%s: in the end there is %j', async (pressed, inTheEnd) => {
  const launches: unknown[] = []
  for (const name of pressed.split(', ')) {
    launches.push((presses[name] ?? (() => launch(name)))())
    await pause(120)
  }
  // A launch that rejects fails the case, so even the broken film has to settle without an error.
  await Promise.all(launches)
  // Longer than the one second to the Out mark of the looping clips: they must come round and
  // stay.
  await pause(1300)
  expect(hall()).toEqual(inTheEnd)
})
