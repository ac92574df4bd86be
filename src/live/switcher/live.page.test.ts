/*
 * Runs the live desk in one page against a simulated other window: what `otherWindow` posts
 * arrives here, and what this page sends gathers in `heard`. IS_COMPANION_CONTROL_WIN decides
 * which console the page plays, and several tests switch it midway to replay to the main console
 * what they recorded as the second one. State, switcher, actions and `heard` are shared by the
 * tests, so beforeEach has to put them back. Sending is not immediate: a test awaits heardTypes or
 * polls before it looks.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { dragPreset } from '#live/editor/change-preset'
import { addFrameJob, addPainter, renderFrame } from '#live/frames/frame-loop'
import { triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { editStreamSettings } from '#live/stream/stream-settings'
import { askMainConsole } from '#live/windows/ask-main'
import { joinLiveSync } from '#live/windows/control-windows'
import { broadcastState, scheduleLightBroadcastState, snapshotOf } from '#live/windows/live-sync'
import { takeStep } from '#live/windows/tell-step'
import { stateFields } from '#model/desk/state-fields'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { getLiveCountdownElapsedSec, setLiveCountdownElapsedSec } from '#state/countdown'
import { openStore } from '#state/open-store'
import { pressedByNobody, pressedHere } from '#state/press'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import { asked, heard, heardTypes, otherWindow } from '#testing/other-window'
import { toggleBlackout, toggleLogo } from './master-toggles'
import { toggleOverlayLiveNow } from './overlays'
import { preparePresetInPreview } from './prepare-preset'
import { joinPresses } from './press-together'
import { switcher } from './switcher'
import { offerSwitcherActions } from './switcher-actions'
import { takePreviewToProgram } from './take'

/**
 * Each call builds a new object, so the checks below compare scenes by content and not by
 * identity.
 */
const scene = (id: string) => ({ id, name: `Escena ${id}`, layers: [createBaseSolidLayer()] })

// Joins once for the whole file. The messages of the start are collected here because beforeEach
// empties `heard` before the first test could look at them.
joinLiveSync()
const heardAtStart = await heardTypes()

beforeEach(async () => {
  // What the test before has posted is still on its way.
  await heardTypes()
  // Emptied in place, since an imported binding cannot be assigned and the collector goes on
  // filling this same array.
  heard.length = 0
  // Sets p in preview and q on air, with two overlays at hand. Fields that neither nothingOnAir
  // nor this list names keep what the test before left in them.
  Object.assign(state, nothingOnAir(), {
    presets: [scene('p'), scene('q'), { ...scene('ov1'), isOverlay: true }, { ...scene('ov2'), isOverlay: true }],
    previewScene: scene('p'),
    selectedPreviewPresetId: 'p',
    programScene: scene('q'),
    liveProgramPresetId: 'q',
    IS_COMPANION_CONTROL_WIN: false,
  })
  Object.assign(switcher, { type: 'fade', milliseconds: '800' })
  // The table starts empty, so a test puts in what it needs. Calls written with `?.` do nothing
  // while their action is absent.
  for (const name of Object.keys(actions)) delete actions[name as keyof typeof actions]
})

test('a console that starts tells the windows that outlived the one before', () => {
  expect(heardAtStart).toEqual([
    'STATE_UPDATE',
    'VIDEO_SYNC',
    'AUDIO_SYNC',
    'IMAGE_SYNC',
    'LIVE_FRAME_SYNC',
    'PRES_SYNC',
  ])
})

test('a take swaps preview and program and tells the windows once', async () => {
  takePreviewToProgram(pressedHere())
  // Preview and program trade both scene and id. A fade stands at 0.001 just after the take, while
  // a cut stands at 1 at once.
  expect(state).toMatchObject({
    programScene: scene('p'),
    liveProgramPresetId: 'p',
    previewScene: scene('q'),
    selectedPreviewPresetId: 'q',
    prevProgramScene: scene('q'),
    programTransition: 0.001,
  })
  // Several fields have changed, yet one snapshot carries them all.
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  expect(heard[0]).toMatchObject({ programScene: scene('p'), transitionType: 'fade', transitionDuration: 800 })
})

// Empty and "0" both fall back to 800, 20 is raised to 50 and 80000 is lowered to 5000. A cut
// takes 0 even with 3000 typed.
test.each([
  ['fade', '', 800],
  ['fade', '0', 800],
  ['push', '20', 50],
  ['swipe', '3000', 3000],
  ['fade', '80000', 5000],
  ['cut', '3000', 0],
] as const)('a %s of "%s" ms takes %d ms', (type, milliseconds, expected) => {
  Object.assign(switcher, { type, milliseconds })
  takePreviewToProgram(pressedHere())
  expect(state.transitionDuration).toBe(expected)
  expect(state.programTransition).toBe(type === 'cut' ? 1 : 0.001)
})

test('a take ends logo, blackout and the running video, and the windows have the new scene before', async () => {
  const closeLivePresentation = vi.fn()
  Object.assign(actions, { closeLivePresentation })
  Object.assign(state, { isBlackout: true, isLogoMode: true, isEventVideoOnAir: true })
  takePreviewToProgram(pressedHere())
  // The order counts: the first snapshot already brings scene p without blackout, so the windows
  // have something to show when VIDEO_SYNC ends the video.
  expect(await heardTypes()).toEqual(['STATE_UPDATE', 'VIDEO_SYNC', 'STATE_UPDATE'])
  expect(heard).toMatchObject([{ isBlackout: false, programScene: scene('p') }, {}, { isLogoMode: false }])
  // toEqual allows no further fields, so the message that ends a video carries nothing but its
  // type and the flag.
  expect(heard[1]).toEqual({ type: 'VIDEO_SYNC', active: false })
  expect(closeLivePresentation).toHaveBeenCalledOnce()
})

test('twenty changes in one display frame make one snapshot, built after the last', async () => {
  for (let hue = 1; hue <= 20; hue++) {
    state.outputColor = { ...state.outputColor, hue }
    scheduleLightBroadcastState()
  }
  // The snapshot waits for a display frame, so the check is repeated until it has come. A second
  // snapshot in the list would fail it.
  await vi.waitFor(async () => expect(await heardTypes()).toEqual(['STATE_UPDATE']))
  // A snapshot built at the first call would say 1; 20 shows that the state is read only when the
  // message is made.
  expect(heard[0]).toMatchObject({ outputColor: { hue: 20 } })
})

test('a covered console gets no display frames and tells of changes all the same', async () => {
  // The replaced function takes the callback and never runs it, as in a covered window. The
  // snapshot below must therefore come without a display frame.
  const frames = vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0)
  scheduleLightBroadcastState()
  await vi.waitFor(async () => expect(await heardTypes()).toEqual(['STATE_UPDATE']))
  frames.mockRestore()
})

test('the logo travels as addresses, the countdown as seconds', async () => {
  // An image element cannot be cloned into a message between windows, so the snapshot has to carry
  // the address in its place.
  state.logoSource = {
    ...noLogo(),
    type: 'image',
    url: 'data:image/png,',
    imageEl: new Image(),
    isTransparentBadge: true,
  }
  // Paused, the countdown stands at exactly 75, so the seconds in the snapshot can be compared
  // without tolerance.
  state.countdownState = { paused: true, pausedElapsedSec: 75 }
  broadcastState()
  await heardTypes()
  expect(heard[0]).toMatchObject({
    logoDataUrl: 'data:image/png,',
    logoVideoUrl: '',
    logoScene: null,
    logoIsBadge: true,
    countdownSync: { paused: true, elapsedSec: 75 },
  })
})

test('an overlay goes on air alone or stacked, and its linked background with it', async () => {
  toggleOverlayLiveNow(pressedHere(), 'ov1')
  toggleOverlayLiveNow(pressedHere(), 'ov2', { isStacked: true })
  expect(state.activeOverlayIds).toEqual(['ov1', 'ov2'])
  // Without isStacked, a press on ov2 while ov1 is also on leaves ov2 alone on air. The next press
  // finds only ov2 and takes it off.
  toggleOverlayLiveNow(pressedHere(), 'ov2')
  expect(state.activeOverlayIds).toEqual(['ov2'])
  toggleOverlayLiveNow(pressedHere(), 'ov2')
  expect(state.activeOverlayIds).toEqual([])
  // The four presses came without a wait between them, so they share one snapshot.
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])

  // From here on each overlay has p as its linked background. With keepsBackground q stays on air,
  // and so it does for the favourite; the plain press at the end brings p.
  actions.linkedBackgroundOf = () => 'p'
  toggleOverlayLiveNow(pressedHere(), 'ov1', { keepsBackground: true })
  expect(state.liveProgramPresetId).toBe('q')
  // The favourite finds the overlay function in the table, which beforeEach has emptied.
  actions.toggleOverlay = toggleOverlayLiveNow
  triggerQuickFavoriteItem(pressedHere(), { uid: '', name: '', kind: 'overlay', refId: 'ov2' })
  expect(state).toMatchObject({ activeOverlayIds: ['ov1', 'ov2'], liveProgramPresetId: 'q' })
  toggleOverlayLiveNow(pressedHere(), 'ov2')
  expect(state.liveProgramPresetId).toBe('p')
})

test('an overlay that both operators press at once is on air', async () => {
  offerSwitcherActions()
  // Two toggles of ov1 would cancel each other out. Joined, the press here and the one from the
  // other window count as one, and the overlay stays on.
  joinPresses()
  actions.toggleOverlay?.(pressedHere(), 'ov1')
  otherWindow.postMessage(asked('toggleOverlay', 'ov1', {}))
  await heardTypes()
  expect(state.activeOverlayIds).toEqual(['ov1'])
})

test('what the second console launched before the blackout leaves that on', async () => {
  offerSwitcherActions()
  // Built before the blackout and posted after it, so the launch arrives late. In a later test the
  // same request, made while the blackout is on, ends it.
  const launch = asked('goesOnAir', 'text')
  await heardTypes()
  actions.toggleBlackout?.(pressedHere())
  otherWindow.postMessage(launch)
  await heardTypes()
  expect(state.isBlackout).toBe(true)
})

test('going to a logo that is not there tells the operator where to choose one, and changes nothing', async () => {
  const showAlert = vi.fn()
  const showLogoBar = vi.fn()
  Object.assign(actions, { showAlert, showLogoBar })
  toggleLogo(pressedHere())
  expect(showAlert).toHaveBeenCalledOnce()
  expect(showLogoBar).toHaveBeenCalledOnce()
  expect(state.isLogoMode).toBe(false)
  // A toggle that fails leaves the other windows without any message, not just without a changed
  // state.
  expect(await heardTypes()).toEqual([])
})

test('the second console asks and never sends a snapshot', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  // Fills the emptied table with actions that post a request to the main console.
  askMainConsole()
  actions.takePreviewToProgram?.(pressedHere())
  triggerQuickFavoriteItem(pressedHere(), { uid: '', name: '', kind: 'overlay', refId: 'ov2' })
  expect(await heardTypes()).toEqual(['COMPANION_CMD', 'COMPANION_CMD'])
  // The take travels as takeScene with the id and the scene itself, so the main console need not
  // rely on its own preview. The favourite asks for a stacked overlay.
  expect(heard).toMatchObject([
    { action: 'takeScene', args: ['p', { id: 'p' }] },
    { action: 'toggleOverlay', args: ['ov2', { isStacked: true }] },
  ])
  // Preview and program have changed places at once.
  expect([state.liveProgramPresetId, state.selectedPreviewPresetId]).toEqual(['p', 'q'])
})

test('logo, blackout and panic of the second console are those of the main one', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  askMainConsole()
  actions.toggleBlackout?.(pressedHere())
  // Unlike a take, the blackout is not shown ahead here: the second console only asks, and its own
  // state stays as it was.
  expect(state.isBlackout).toBe(false)
  expect(await heardTypes()).toEqual(['COMPANION_CMD'])

  state.IS_COMPANION_CONTROL_WIN = false
  offerSwitcherActions()
  joinPresses()
  // `heard` only grows within a test, so its first entry is still the request recorded as second
  // console, now delivered to the page as main one.
  otherWindow.postMessage(heard[0])
  await heardTypes()
  expect(state.isBlackout).toBe(true)
  // Both pressed at once.
  otherWindow.postMessage(heard[0])
  await heardTypes()
  actions.toggleBlackout?.(pressedHere())
  expect(state.isBlackout).toBe(true)
  const logoSource = { ...noLogo(), type: 'preset' as const, scene: scene('logo') }
  // Made while the page still plays the main console. After the switch it arrives as a foreign
  // snapshot, from which the second console rebuilds the logo with its scene.
  const update = snapshotOf({ ...state, logoSource, isLogoMode: true })

  state.IS_COMPANION_CONTROL_WIN = true
  otherWindow.postMessage(update)
  await heardTypes()
  expect(state).toMatchObject({ isLogoMode: true, logoSource: { type: 'preset', scene: { id: 'logo' } } })
})

test('what the second console puts on air ends the logo and blackout of the main one', async () => {
  offerSwitcherActions()
  Object.assign(state, { isLogoMode: true, isBlackout: true })
  const events: string[] = []
  onAutomationEvent((event) => events.push(event))
  otherWindow.postMessage(asked('goesOnAir', 'text'))
  await heardTypes()
  expect(state).toMatchObject({ isLogoMode: false, isBlackout: false })
  // Sorted because either cover may end first. endLogo and endBlackout each emit their event only
  // if their cover was on.
  expect(events.sort()).toEqual(['on_blackout_off', 'on_logo_off'])
})

test('the countdown in the hall begins with a scene or overlay that has one, and runs on under all others', () => {
  const clock = { ...createBaseSolidLayer(), type: 'placa_text' as const, textItems: [{ id: 't', isClock: true }] }
  const secondsAfter = (act: () => void) => {
    // Starts from 170 seconds and rounds to tens: 17 means that the countdown ran on, 0 that it
    // began anew. A few seconds lost in a slow run change neither.
    setLiveCountdownElapsedSec(170)
    act()
    return Math.round(getLiveCountdownElapsedSec() / 10)
  }
  actions.toggleOverlay = toggleOverlayLiveNow
  // The order is part of the test: a take, the overlay on, the same overlay off, then on again as
  // a favourite.
  const actsOf = (id: string) => [
    secondsAfter(() => takePreviewToProgram(pressedHere())),
    secondsAfter(() => toggleOverlayLiveNow(pressedHere(), id)),
    secondsAfter(() => toggleOverlayLiveNow(pressedHere(), id)),
    secondsAfter(() => triggerQuickFavoriteItem(pressedHere(), { uid: '1', kind: 'overlay', name: '', refId: id })),
  ]
  expect(actsOf('ov1')).toEqual([17, 17, 17, 17])
  state.previewScene = { ...scene('p'), layers: [clock] }
  state.presets = [...state.presets, { ...scene('clock'), isOverlay: true, layers: [clock] }]
  // The scene in preview and the overlay now both hold a clock, so coming on air restarts the
  // countdown. The third act takes the overlay off, which leaves it at 17.
  expect(actsOf('clock')).toEqual([0, 0, 17, 0])
})

test('a countdown that the second console starts, moves and pauses does so in the hall', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  askMainConsole()
  actions.restartCountdown?.()
  actions.addToCountdown?.(-30)
  actions.pauseCountdown?.()
  await heardTypes()
  // Other kinds of message may lie between the requests, so only the requests are kept, in the
  // order of the presses.
  const [start, ...others] = heard.filter(({ type }) => type === 'COMPANION_CMD')

  state.IS_COMPANION_CONTROL_WIN = false
  offerSwitcherActions()
  // Far from the start, so that a result under 20 can only come from the restart that was asked
  // for.
  setLiveCountdownElapsedSec(170)
  otherWindow.postMessage(start)
  await heardTypes()
  expect(getLiveCountdownElapsedSec()).toBeLessThan(20)
  for (const command of others) otherWindow.postMessage(command)
  await heardTypes()
  expect(state.countdownState).toMatchObject({ paused: true })
  // Taking 30 from what remains adds 30 to what has elapsed: about 0 - (-30) = 30, and the pause
  // then holds it there.
  expect(getLiveCountdownElapsedSec()).toBeGreaterThanOrEqual(30)
})

test('test card and master size of the second console reach the hall', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  offerSwitcherActions()
  askMainConsole()
  actions.setMaster?.({ showTestCard: true, masterWidth: 3240 })
  // A slider that shows what the main console has would jump back under the hand.
  expect(state.masterWidth).toBe(3240)
  expect(await heardTypes()).toContain('COMPANION_CMD')

  // Puts back the old card and width, so that the values expected below can only come from the
  // request and not from what this page set as second console.
  Object.assign(state, { IS_COMPANION_CONTROL_WIN: false, showTestCard: false, masterWidth: 1920 })
  offerSwitcherActions()
  otherWindow.postMessage(heard.find(({ type }) => type === 'COMPANION_CMD'))
  await expect.poll(() => heard.at(-1)).toMatchObject({ showTestCard: true, masterWidth: 3240 })
})

test('the second console shows what is on air and keeps a scene that the main one does not know yet', async () => {
  const video = { ...scene('video'), isMediaLoopPreset: true, loopUrl: 'blob:1' }
  // Only programScene is exchanged in the snapshot, and the receiving console's
  // liveProgramPresetId has to follow it from q to p.
  const update = { ...snapshotOf(state), programScene: scene('p'), presets: [video, ...state.presets] }
  state.IS_COMPANION_CONTROL_WIN = true
  state.presets = [...state.presets, scene('new')]
  otherWindow.postMessage(update)
  await heardTypes()
  expect(state.liveProgramPresetId).toBe('p')
  // The main console's list comes first and in its own order; the scene known only here is kept at
  // the end.
  expect(state.presets.map(({ id }) => id)).toEqual(['video', 'p', 'q', 'ov1', 'ov2', 'new'])
})

test('the second console takes what it has in preview, and a scene that waits here still waits', async () => {
  preparePresetInPreview('p', true)
  // No preset r exists in this state, so the scene must be taken from the request itself, variant
  // name included.
  const variant = { ...scene('r'), variantName: 'Coro' }
  offerSwitcherActions()
  otherWindow.postMessage(asked('takeScene', 'r', variant))
  await expect.poll(() => state.programScene).toEqual(variant)
  // A take pressed here would have swapped the two; one from the second console leaves this
  // preview alone.
  expect(state).toMatchObject({ selectedPreviewPresetId: 'p', previewScene: { id: 'p' } })
})

test('the second console takes and flashes as it is set there, and this one stays as it is set here', async () => {
  const theirs = { type: 'push', milliseconds: '2000', flashStyle: 'warm', flashDecayMs: 900 } as const
  const ours = { ...switcher }
  Object.assign(switcher, theirs)
  // A request carries the switcher settings in force when it is built. That is why both are made
  // between setting theirs and putting ours back.
  const commands = [asked('takeScene', 'p'), asked('flash')]
  Object.assign(switcher, ours)
  offerSwitcherActions()
  for (const command of commands) otherWindow.postMessage(command)
  await heardTypes()
  expect(state).toMatchObject({
    transitionType: 'push',
    transitionDuration: 2000,
    flashStyle: 'warm',
    flashDecayMs: 900,
  })
  expect(switcher).toEqual(ours)
})

test('the preview of the second console goes along with the air until a scene is prepared there', async () => {
  const updateOf = (id: string) => ({ ...snapshotOf(state), programScene: scene(id) })
  Object.assign(state, { IS_COMPANION_CONTROL_WIN: true, variantsFollow: 'start' })
  preparePresetInPreview('q')
  otherWindow.postMessage(updateOf('p'))
  await expect.poll(() => state.previewScene.id).toBe('p')
  // The second argument marks the scene as prepared by hand. The call above goes without it, and
  // there the preview followed the air to p.
  preparePresetInPreview('q', true)
  otherWindow.postMessage(updateOf('ov1'))
  // Waits until the update has been taken in; checked earlier, the preview would still be q in
  // either case.
  await expect.poll(() => state.liveProgramPresetId).toBe('ov1')
  expect(state.selectedPreviewPresetId).toBe('q')
})

test('what another program asks for reaches the air with all that belongs to it, and nothing else does', async () => {
  const plate = { ...createBaseSolidLayer(), type: 'placa_text' as const }
  state.presets = [{ ...scene('ov'), streamFormatMode: 'corner_badge', layers: [plate] }]
  offerSwitcherActions()
  otherWindow.postMessage({ type: 'COMPANION_CMD', cmd: 'toggle_overlay', ovId: 'ov', activeOverlayIds: ['ov'] })
  // No preset has this id, so the request changes nothing: q stays on air and the one snapshot is
  // that of the overlay.
  otherWindow.postMessage({ type: 'COMPANION_CMD', cmd: 'take_preset', presetId: 'gone', goLive: true })
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  // The format set on the scene reaches the windows on its layer. Arrays must match in length
  // here, so there is exactly one preset with one layer.
  expect(heard[0]).toMatchObject({
    programScene: scene('q'),
    activeOverlayIds: ['ov'],
    presets: [{ layers: [{ streamFormatMode: 'corner_badge' }] }],
  })
})

test('a take of another program leaves the operator at her texts', async () => {
  offerSwitcherActions()
  Object.assign(state, { homeCenterSubTab: 'presets', homeRightCtxMode: 'worship' })
  otherWindow.postMessage({ type: 'COMPANION_CMD', cmd: 'take_preset', presetId: 'p', goLive: true })
  await heardTypes()
  // The scene has gone on air, but the operator's panel still shows what it did before the
  // request.
  expect([state.liveProgramPresetId, state.homeRightCtxMode]).toEqual(['p', 'worship'])
})

test('the main console alone answers a new window, with the state and what plays', async () => {
  const media = { emitLiveProgramVideoSync: vi.fn(), emitLivePresentationSync: vi.fn() }
  Object.assign(actions, media)
  // Only a video is on air, so the new window is told of that and hears nothing about a
  // presentation.
  state.isEventVideoOnAir = true
  otherWindow.postMessage({ type: 'REQUEST_FULL_SYNC' })
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  expect(media.emitLiveProgramVideoSync).toHaveBeenCalledOnce()
  expect(media.emitLivePresentationSync).not.toHaveBeenCalled()

  state.IS_COMPANION_CONTROL_WIN = true
  otherWindow.postMessage({ type: 'REQUEST_FULL_SYNC' })
  // The list covers the whole test, so this single entry is still the answer of the main console;
  // as second console the page has added none.
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
})

// A display can only draw on whole callbacks: 24 on 60 Hz becomes every third, 60 / 3 = 20, and 30
// on 144 Hz every fifth, 144 / 5 = 28.8. A choice of 60 is held to 30.
test.each([
  [30, 60, 30],
  [24, 60, 20],
  [60, 60, 30],
  [30, 144, 28.8],
])('%d chosen on a %d Hz display draws %d frames a second', (targetFPS, hertz, expected) => {
  const frames = vi.fn()
  addFrameJob(frames)
  Object.assign(state, { targetFPS, lastFrameTime: 0, simTime: 0 })
  // Plays five seconds of callbacks with times in milliseconds, 300 calls at 60 Hz. The clock in
  // simTime must reach 5 seconds however few of them draw.
  for (let callback = 1; callback <= hertz * 5; callback++) renderFrame((callback * 1000) / hertz)
  expect(frames.mock.calls.length / 5).toBeCloseTo(expected, 0)
  expect(state.simTime).toBeCloseTo(5, 1)
})

test('a hidden console keeps its fades in time, however few frames it gets', () => {
  const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  state.liveWorshipState = { ...state.liveWorshipState, active: true, masterFadeAlpha: 0.02, slideFadeMs: 380 }
  // One frame after 1000 ms has to finish a fade of 380 ms. If the step were cut to the length of
  // a usual frame, the alpha would stay short of 1.
  renderFrame(state.lastFrameTime + 1000)
  expect(state.liveWorshipState.masterFadeAlpha).toBe(1)
  hidden.mockRestore()
})

test('a failing monitor keeps nothing from the others', () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {})
  for (const id of ['broken', 'sound']) {
    const canvas = document.createElement('canvas')
    canvas.id = id
    document.body.append(canvas)
  }
  const sound = vi.fn()
  // The failing painter is registered first, so its error would stop the second one if it were not
  // caught. The third belongs to another view and must not run.
  addPainter(
    {
      view: 'home',
      canvas: 'broken',
      paint: () => {
        throw new Error('no picture')
      },
    },
    { view: 'home', canvas: 'sound', size: () => [64, 36], paint: sound },
    { view: 'setup', canvas: 'sound', paint: () => expect.unreachable() },
  )
  // 40 ms is longer than a frame at 30 a second, about 33 ms, so this call draws and is not passed
  // over.
  renderFrame(state.lastFrameTime + 40)
  expect(sound).toHaveBeenCalledWith(expect.anything(), 64, 36, state.simTime)
  expect(log).toHaveBeenCalled()
  log.mockRestore()
})

test('the logo takes the place of a camera, which fades in no window', async () => {
  const closeLiveWorshipSong = vi.fn()
  Object.assign(actions, { closeLiveWorshipSong })
  Object.assign(state, { isEventVideoOnAir: true, logoSource: { ...noLogo(), type: 'preset', scene: scene('logo') } })
  toggleLogo(pressedHere())
  expect(await heardTypes()).toEqual(['STATE_UPDATE', 'VIDEO_SYNC', 'LIVE_FRAME_SYNC'])
  expect(heard).toMatchObject([{ isLogoMode: true }, { active: false }, { active: false }])
  expect(closeLiveWorshipSong).toHaveBeenCalledWith(expect.anything(), { skipLogo: true })
  toggleLogo(pressedHere())
  // The list goes on from the three messages above, so taking the logo off adds just one.
  expect(await heardTypes()).toHaveLength(4)
})

test('a film that ends with a logo that nobody has chosen opens no dialog', () => {
  const showAlert = vi.fn()
  Object.assign(actions, { showAlert })
  // Same state, two kinds of press: with nobody at the button the notice goes to the status hint,
  // while a press by hand may open the dialog.
  toggleLogo(pressedByNobody())
  expect(showAlert).not.toHaveBeenCalled()
  expect(statusHint()).toContain('Logo')
  toggleLogo(pressedHere())
  expect(showAlert).toHaveBeenCalledOnce()
})

test('blackout closes what is under it with its own fade', () => {
  const closeLiveWorshipSong = vi.fn()
  Object.assign(actions, { closeLiveWorshipSong })
  toggleBlackout(pressedHere())
  toggleBlackout(pressedHere())
  // The second press lifts the blackout, and by then there is nothing more to close, so the count
  // stays at one.
  expect(closeLiveWorshipSong).toHaveBeenCalledOnce()
})

test('an overlay that the second console deletes leaves the air, a background stays', async () => {
  const stored = await openStore('zolvavj_store')
  state.activeOverlayIds = ['ov1', 'ov2']
  // The stored list lacks both ov1 and q. The overlay goes off air for that, but the scene on air
  // stays, as the next lines check.
  await stored.write({ [stateFields.presets.key]: JSON.stringify([scene('p'), { ...scene('ov2'), isOverlay: true }]) })
  await expect.poll(() => state.activeOverlayIds).toEqual(['ov2'])
  expect(state.programScene).toEqual(scene('q'))
  // Removed so that the stored list does not reach the tests that follow.
  await stored.remove(stateFields.presets.key)
})

test('a slider that moves in the second console moves the hall with each step, and never back by what is stored meanwhile', async () => {
  // Kept from before the edits, so that the page can later play a main console that has not seen
  // them.
  const { streamOutputConfig } = state
  state.IS_COMPANION_CONTROL_WIN = true
  askMainConsole()
  // Each edit passes through tellStep with the values before and after, so two edits give two
  // requests instead of one final state.
  editStreamSettings({ bugX: 20 })
  editStreamSettings({ bugX: 30 })
  await heardTypes()
  const steps = heard.filter(({ type }) => type === 'COMPANION_CMD')
  Object.assign(state, { IS_COMPANION_CONTROL_WIN: false, streamOutputConfig })

  actions.takeStep = takeStep
  for (const step of steps) otherWindow.postMessage(step)
  await expect.poll(() => heard.at(-1)).toMatchObject({ type: 'STATE_UPDATE', streamOutputConfig: { bugX: 30 } })
  const stored = await openStore('zolvavj_store')
  // Stored are an older bugX of 20 and a new bugY of 40. The slider's 30 must win over the first,
  // while the second is taken over.
  await stored.write({
    [stateFields.streamOutputConfig.key]: JSON.stringify({ ...streamOutputConfig, bugX: 20, bugY: 40 }),
  })
  await expect.poll(() => state.streamOutputConfig).toMatchObject({ bugX: 30, bugY: 40 })
  await stored.remove(stateFields.streamOutputConfig.key)
})

test('what is typed into an overlay stays while the second console stores another scene', async () => {
  dragPreset('ov1', (overlay) => ({ ...overlay, name: 'Bienv' }))
  const stored = await openStore('zolvavj_store')
  // Rebuilds the other presets as the second console knows them, so ov1 is stored under its old
  // name and would overwrite what was typed.
  const [, ...others] = state.presets.map(({ id }) => ({ ...scene(id), isOverlay: id.startsWith('ov') }))
  await stored.write({ [stateFields.presets.key]: JSON.stringify([{ ...scene('p'), speed: 2 }, ...others]) })
  // The new speed shows that the stored list has been read; only then does the name below prove
  // anything.
  await expect.poll(() => state.presets[0]).toMatchObject({ speed: 2 })
  expect(state.presets.find(({ id }) => id === 'ov1')?.name).toBe('Bienv')
  await stored.remove(stateFields.presets.key)
})
