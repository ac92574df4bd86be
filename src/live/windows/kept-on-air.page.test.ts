/*
 * Takes what is on air through a mocked host and back into the state, then checks that a second
 * telling holds only the changes. Both tests work on the one shared state, so each sets up or
 * flips what it later compares.
 */
import { expect, test, vi } from 'vitest'
import type { MorvaneDesktop, OnAirRecord } from '#model/desk/bridge'
import { nothingOnAir } from '#model/media/program-media'
import { noticeOperations } from '#model/notices/notice-operations'
import { countdownSeconds, setCountdown } from '#model/scenes/countdown'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { state } from '#state/state'
import { bringBackOnAir, keepOnAir } from './kept-on-air'

/** What the host keeps reaches it as text, as from any window. */
const keptByHost = () => {
  // The round trip through JSON loses what text cannot hold: an image element comes out as an
  // empty object.
  const host = { keepOnAir: vi.fn((changed: OnAirRecord) => JSON.parse(JSON.stringify(changed))) }
  window.morvaneDesktop = host as Partial<MorvaneDesktop> as MorvaneDesktop
  keepOnAir()
  // The host is there for this one call only, so nothing else in the tests finds it.
  delete window.morvaneDesktop
  return host.keepOnAir.mock.results[0]?.value
}

test('what was on air comes back as it was, fully faded in', () => {
  const scene = { id: 'p', name: 'Escena', speed: 1.7, layers: [createBaseSolidLayer('#ff0000')] }
  const overlay = { ...scene, id: 'ov', isOverlay: true }
  const url = 'data:image/gif;base64,R0lGODlhAQABAAAAACw='
  Object.assign(state, nothingOnAir(), {
    presets: [overlay],
    programScene: scene,
    liveProgramPresetId: 'p',
    activeOverlayIds: ['ov'],
    isBlackout: true,
    isLogoMode: true,
    logoSource: { ...noLogo(), type: 'image', url, imageEl: new Image() },
    liveWorshipState: { ...liveWorshipAtStart(), active: true, title: 'Sublime gracia', masterFadeAlpha: 0.02 },
    videoEnd: { choice: 'loop_one', presetId: '' },
    mainNoticesState: noticeOperations.toggleNotice(state.mainNoticesState, 'kids', true),
  })
  setCountdown(state, 75, false)
  const kept = keptByHost()

  // Each value set here differs from the kept one, such as back_to_preset against loop_one, so a
  // match further down can only come from the record.
  Object.assign(state, nothingOnAir(), {
    presets: [overlay],
    liveProgramPresetId: '',
    videoEnd: { choice: 'back_to_preset', presetId: '' },
    mainNoticesState: noticeOperations.hideNotices(state.mainNoticesState),
  })
  bringBackOnAir(kept)
  expect(state).toMatchObject({
    programScene: scene,
    liveProgramPresetId: 'p',
    overlayAlphas: new Map([['ov', 1]]),
    blackoutAlpha: 1,
    logoModeAlpha: 1,
    liveWorshipState: { title: 'Sublime gracia', masterFadeAlpha: 1 },
    videoEnd: { choice: 'loop_one' },
    mainNoticesState: { kids: { visible: true } },
  })
  // The element itself did not survive as text, so this one was made anew from the address.
  expect(state.logoSource.imageEl?.src).toBe(url)
  // With 0 digits the result may be off by less than half a second, which allows for the time the
  // test takes.
  expect(countdownSeconds(state)).toBeCloseTo(75, 0)
})

test('only what has changed is told again: a scene may hold pictures of many megabytes', () => {
  // Its result is not needed: the call makes the present state the one that the next call is
  // compared with.
  keptByHost()
  state.isBlackout = !state.isBlackout
  state.liveWorshipState = { ...state.liveWorshipState, closing: true }
  // An unchanged field such as programScene would fail here, as toEqual allows no further keys
  // with a value. The countdown is expected although nothing has set it in between.
  expect(keptByHost()).toEqual({
    isBlackout: state.isBlackout,
    liveWorshipState: state.liveWorshipState,
    countdown: expect.anything(),
  })
})
