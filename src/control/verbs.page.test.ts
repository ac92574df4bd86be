/*
 * Sends verbs through executeExternalTrigger and checks what they set off. Taking, preparing and
 * overlays run the real switcher functions and are judged by the state; the other actions are
 * replaced by notes that write their name and arguments into one shared list. Automation events
 * land in the same list, so a row can check both, and their order. State, actions and list are set
 * anew before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { toggleOverlayLiveNow } from '#live/switcher/overlays'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { takePreviewToProgram, takeScene } from '#live/switcher/take'
import { livePresentationAtStart } from '#model/media/media-records'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { executeExternalTrigger } from './verbs'

const scene = (id: string, isOverlay = false) => ({ id, name: id, isOverlay, layers: [] })

/** What was pressed, and which events went out. */
const done: string[] = []
/**
 * Objects among the arguments are dropped, so the press doesn't show: a step of the deck with a
 * press and 1 is noted as "deck 1".
 */
const note =
  (name: string) =>
  (...args: unknown[]) =>
    void done.push([name, ...args.filter((arg) => !(arg instanceof Object)).map(String)].join(' '))

// Registered once for the whole file; inside beforeEach each further test would add a listener and
// events would be listed several times.
onAutomationEvent((event) => done.push(event))

beforeEach(() => {
  // Emptied in place, because the listener and the notes hold on to this very array.
  done.length = 0
  Object.assign(actions, {
    takePreviewToProgram,
    takeScene,
    preparePresetInPreview,
    setMasterOverlays: note('overlays'),
    toggleLogo: note('logo'),
    toggleBlackout: note('blackout'),
    flash: note('flash'),
    toggleOverlay: toggleOverlayLiveNow,
    stepWorshipSlide: note('text'),
    stepPresentationSlide: note('deck'),
    closeLiveWorshipSong: note('close text'),
    closeLivePresentation: note('close deck'),
  })
  // Overlays and scenes alternate, so that a number can only fit if it counts within its own kind:
  // overlay 1 is ov_b and preset 1 is noche, though they stand at 2 and 3 in the list.
  Object.assign(state, {
    presets: [scene('ov-a', true), scene('alba'), scene('ov_b', true), scene('noche')],
    liveProgramPresetId: 'alba',
    selectedPreviewPresetId: 'alba',
    activeOverlayIds: [],
    extPresetAutoTake: false,
    masterOverlaysEnabled: true,
    activeView: 'worship',
    homeCenterSubTab: 'presentations',
    liveWorshipState: { ...liveWorshipAtStart(), active: true },
    livePresentationState: livePresentationAtStart(),
    SCREEN_TAGS: ['LED', 'LATERALES'],
    busRouting: { program: {}, overlays: {}, media: {} },
    screens: ['LED', 'LATERALES'].map((tag) => ({ ...state.screens[0], id: tag, tag })),
  })
})

// The last three rows must pass without effect: a cue without an id, a name that every plain
// object inherits, and a verb that neither the table nor a family knows.
test.each([
  ['take', '', ['close deck', 'on_take_preset']],
  ['take_vivo', '', ['close deck', 'on_take_preset']],
  ['overlays', '', ['overlays false']],
  ['toggle_logo', '', ['logo']],
  ['blackout', '', ['blackout']],
  ['flash_blinder', '', ['flash']],
  ['slide_next', '', ['text 1']],
  ['slide_prev', '', ['text -1']],
  ['slide_clear', '', ['close text']],
  ['cue', '', []],
  ['constructor', '', []],
  ['browser_out_subscriber', 'main', []],
])('%s "%s" does %j', (verb, arg, expected) => {
  executeExternalTrigger(pressedHere(), verb, arg)
  expect(done).toEqual(expected)
})

// "overlay_1" counts from 0 and finds ov_b. "none" is neither an id nor a number and falls back to
// the first overlay, while 7 is a number beyond the end and finds nothing.
test.each([
  ['overlay_1', '', ['ov_b']],
  ['overlay', 'ov_b', ['ov_b']],
  ['overlay', 'none', ['ov-a']],
  ['overlay', '7', []],
])('%s "%s" lets %j join those on air, and the second time leave', (verb, arg, expected) => {
  executeExternalTrigger(pressedHere(), verb, arg)
  expect(state.activeOverlayIds).toEqual(expected)
  executeExternalTrigger(pressedHere(), verb, arg)
  expect(state.activeOverlayIds).toEqual([])
  expect(done).toEqual(expected.length > 0 ? ['on_overlay_on', 'on_overlay_off'] : [])
})

test('a preset waits in preview, and with the box ticked goes on air', () => {
  executeExternalTrigger(pressedHere(), 'preset_1')
  expect([state.selectedPreviewPresetId, state.liveProgramPresetId]).toEqual(['noche', 'alba'])
  state.extPresetAutoTake = true
  executeExternalTrigger(pressedHere(), 'preset', 'noche')
  expect(state.liveProgramPresetId).toBe('noche')
  expect(done).toContain('on_take_preset')
})

test('a bus is muted by its exact name, and comes back', () => {
  // Tags are compared letter by letter, so "led" is not "LED" and nothing is written.
  executeExternalTrigger(pressedHere(), 'bus_led')
  expect(state.busRouting.program).toEqual({})
  // A bus without an entry counts as on, so the first press writes false and the second one true.
  executeExternalTrigger(pressedHere(), 'bus_LED')
  expect(state.busRouting.program.LED).toBe(false)
  executeExternalTrigger(pressedHere(), 'bus_LED')
  expect(state.busRouting.program.LED).toBe(true)
})

test('slides step the presentations while these are on show', () => {
  // Song text is still on air here, yet the deck moves: home with the presentations tab open goes
  // before the text.
  state.activeView = 'home'
  executeExternalTrigger(pressedHere(), 'slide_next')
  expect(done).toEqual(['deck 1'])
})
