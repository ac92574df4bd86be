/*
 * Runs the media actions against real players in a browser page, from launch to end, and checks
 * the shared state, the messages the windows hear, the alerts and the automation events. The test
 * clip lasts 3 s and its marks are fractions of that, so an In mark of 0.2 stands at 0.6 s. Before
 * each test the state, the switcher and the records of what was heard are set back, and after it
 * whatever plays is stopped. Much happens in real time, which is why the tests wait for a state
 * instead of expecting it at once.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { addFrameJob, startMainLoop } from '#live/frames/frame-loop'
import { toggleBlackout } from '#live/switcher/master-toggles'
import { goesOnAir } from '#live/switcher/off-air'
import { programTitle } from '#live/switcher/program-title'
import { switcher } from '#live/switcher/switcher'
import { takePreviewToProgram } from '#live/switcher/take'
import { chance } from '#model/basics/chance'
import type { VideoOnAir, VideoSync } from '#model/desk/messages'
import type { EndAction, MediaFileEntry } from '#model/media/media-records'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { pressedHere, pressedInSecond } from '#state/press'
import { state } from '#state/state'
import { statusHint } from '#state/status-hint'
import clipUrl from '#testing/clip.webm?url'
import { heard, heardTypes } from '#testing/other-window'
import { recordTestClip } from '#testing/test-clip'
import { chooseEndAction } from './end-action'
import { bringBackMedia } from './kept-media'
import { offerMediaActions } from './start-media'
import { stepProgramMedia } from './step-media'
import { scrub, switchSound, videoFileOnAir } from './transport'
import { loadVideoAhead } from './video-ahead'

const pictureUrl = '/src/testing/picture.svg'

/**
 * A fresh entry for each call, so that no test changes that of another. The changes come last and
 * win over the defaults.
 */
const clip = (changes: Partial<MediaFileEntry> = {}): MediaFileEntry => ({
  id: 'clip',
  name: 'Clip',
  url: clipUrl,
  mediaType: 'video',
  ...changes,
})
const picture = clip({ id: 'picture', name: 'Foto', url: pictureUrl, mediaType: 'image' })
/**
 * It plays the same file as the clip: the media type alone decides that it is launched as a track.
 */
const track = clip({ id: 'track', name: 'Tema', mediaType: 'audio' })

const showAlert = vi.fn()
const events: string[] = []
// Registered once for all the tests. The array is therefore emptied before each of them, never
// replaced, or the listener would go on filling the old one.
onAutomationEvent((event) => events.push(event))
startMainLoop()
addFrameJob(stepProgramMedia)

/**
 * Each call is a press of its own, as if the operator had clicked again. Without `force` an item
 * that is on air may go off by it.
 */
const launch = (item: MediaFileEntry | string, force = false) =>
  actions.launchMediaObjectToLive?.(pressedHere(), item, force)

/** What the windows were told of the program video, without what runs by itself. */
async function toldOfVideo(): Promise<VideoSync[]> {
  await heardTypes()
  return heard.filter((message) => message.type === 'VIDEO_SYNC')
}
const lastTold = async () => (await toldOfVideo()).at(-1) as VideoOnAir

beforeEach(async () => {
  const scene = { id: 'p', name: 'Escena', layers: [createBaseSolidLayer()] }
  Object.assign(state, nothingOnAir(), { presets: [scene], previewScene: scene, eventVideosPlaylist: [] })
  Object.assign(switcher, { type: 'fade', milliseconds: '80' })
  // The clip stands on its last picture unless a test chooses otherwise, so no end action
  // interferes.
  chooseEndAction({ choice: 'hold_last', presetId: '' })
  offerMediaActions()
  Object.assign(actions, { showAlert, toggleBlackout })
  showAlert.mockClear()
  events.length = 0
  // Messages still under way from the test before are let in first and then thrown away with the
  // rest.
  await heardTypes()
  heard.length = 0
})

afterEach(() => {
  // The spies go first, so that the stops below run on the real methods. The `false` spares the
  // next test a fade that still runs.
  vi.restoreAllMocks()
  actions.stopLiveProgramVideo?.(pressedHere(), false)
  actions.stopLiveProgramAudio?.(false)
})

/** Answers the player that has loaded the clip from its middle on. */
async function loadedAhead(url: string): Promise<HTMLVideoElement> {
  // Loading ahead hands out no player. The spy catches it as the `this` of a call that the player
  // gets while loading, and the wait ends once it has jumped to 1.5 s, the middle of the 3 s.
  const made = vi.spyOn(HTMLVideoElement.prototype, 'requestVideoFrameCallback')
  loadVideoAhead(clip({ url, trimIn: 0.5 }))
  const player = await vi.waitUntil(() =>
    (made.mock.contexts as HTMLVideoElement[]).find((each) => each.currentTime > 0 && !each.seeking),
  )
  made.mockRestore()
  // A player says that it has arrived a moment before it tells.
  await new Promise((resolve) => setTimeout(resolve, 100))
  return player
}

test('a clip whose file was replaced since it was loaded ahead is loaded anew, here and in the windows', async () => {
  const fileIs = (etag: string) =>
    vi.spyOn(window, 'fetch').mockResolvedValue(new Response(null, { headers: { etag } }))
  // The etag is what tells the two files apart: the address stays the same, and only the answer
  // changes between loading ahead and launching.
  fileIs('first')
  const player = await loadedAhead(clipUrl)
  fileIs('second')
  // Listens before the launch, because the player may be emptied while the launch still runs.
  const isLetGo = new Promise((resolve) => player.addEventListener('emptied', () => resolve(true), { once: true }))
  expect(await launch(clip())).toBe(true)
  expect(await isLetGo).toBe(true)
  await heardTypes()
  expect(heard).toContainEqual({ type: 'VIDEO_AHEAD', url: '', trimIn: 0 })
})

test('a clip that was loaded ahead starts with its latest settings, also when its file is gone by then', async () => {
  const url = URL.createObjectURL(await (await fetch(clipUrl)).blob())
  Object.assign(state, { videoLoopsBank: [clip({ url })] })
  const player = await loadedAhead(url)
  // From here on the address leads nowhere. Only the player that has the clip already can still
  // play it, so a launch that loaded anew would fail.
  URL.revokeObjectURL(url)
  expect(await launch(clip({ url, trimIn: 0.2, volume: 0.5 }))).toBe(true)
  expect(state.programVideoEl).toBe(player)
  expect(player.volume).toBe(0.5)
  // It was loaded ahead for 1.5 s, but the launch asks for an In mark of 0.2: 0.2 × 3 s = 0.6 s.
  // The first active message must already carry the new place.
  expect((await toldOfVideo()).find(({ active }) => active)).toMatchObject({ currentTime: expect.closeTo(0.6, 1) })
})

test('a clip that is launched while it still loads ahead leaves no second player behind', async () => {
  // The check of the file hangs until the test calls `answer`, which keeps the loading ahead half
  // done during the launch.
  let answer = (_: Response) => {}
  vi.spyOn(window, 'fetch').mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const loads = vi.spyOn(HTMLMediaElement.prototype, 'src', 'set')
  loadVideoAhead(clip())
  await vi.waitUntil(() => vi.mocked(window.fetch).mock.calls.length)
  expect(await launch(clip())).toBe(true)
  // Only now does the loading ahead go on, with the clip on air already. Two players have been
  // given an address by then, and just the one on program may keep it.
  answer(new Response())
  const players = await vi.waitUntil(
    () => loads.mock.contexts.length === 2 && (loads.mock.contexts as HTMLVideoElement[]),
  )
  await vi.waitFor(() => expect(players.filter((each) => each.hasAttribute('src'))).toEqual([state.programVideoEl]))
  expect(state.isEventVideoOnAir).toBe(true)
})

test('films and tracks launched one after the other share a few players', async () => {
  // Each setting of an address is noted with the player it was set on: 8 films and 8 tracks make
  // 16 loads, and the set counts how many players shared them.
  const loads = vi.spyOn(HTMLMediaElement.prototype, 'src', 'set')
  for (let count = 0; count < 8; count++) {
    // The number in the address makes each a file of its own. With equal addresses the second
    // launch would find the item on air and take it off.
    expect(await launch(clip({ url: `${clipUrl}?${count}` }))).toBe(true)
    expect(await launch(clip({ ...track, url: `${clipUrl}?track${count}` }))).toBe(true)
  }
  expect(loads).toHaveBeenCalledTimes(16)
  expect(new Set(loads.mock.contexts).size).toBeLessThanOrEqual(5)
})

test('a clip plays from its In mark, pauses, jumps and starts again, and the windows hear each of it', async () => {
  // One press puts the carousel on air and then launches the announcement, so the announcement
  // must not be taken for something that was called off.
  const press = pressedHere()
  state.folderSlideshowState = { ...state.folderSlideshowState, active: true }
  goesOnAir(press, 'carousel')
  const announcement = { ...clip({ trimIn: 0.2, trimOut: 0.6 }), isAnnouncement: true }
  expect(await actions.launchMediaObjectToLive?.(press, announcement)).toBe(true)
  expect(await lastTold()).toMatchObject({
    active: true,
    name: 'Clip',
    url: clipUrl,
    paused: false,
    isAnnouncement: true,
  })
  // The first message counts here, since later ones have moved on from 0.2 × 3 s = 0.6 s.
  const first = (await toldOfVideo()).find(({ active }) => active)
  expect(first).toMatchObject({ currentTime: expect.closeTo(0.6, 1) })

  actions.playOrPauseProgramVideo?.()
  await vi.waitFor(async () => expect(await lastTold()).toMatchObject({ paused: true }))
  // The percentage runs between the marks, not over the whole file: from 0.6 s to 1.8 s, the half
  // lies at 1.2 s.
  scrub(videoFileOnAir() as NonNullable<ReturnType<typeof videoFileOnAir>>, 50)
  await vi.waitFor(async () => expect((await lastTold()).progressPct).toBeCloseTo(50, 0))
  expect((await lastTold()).currentTime).toBeCloseTo(1.2, 1)
  actions.restartProgramVideo?.()
  await vi.waitFor(async () => expect(await lastTold()).toMatchObject({ paused: false }))
  expect((await lastTold()).progressPct).toBeLessThan(50)
})

test('a clip fades out in its time, while it still runs', async () => {
  await launch(clip())
  // Set after the launch, so that the long time holds for the fade-out only.
  switcher.milliseconds = '800'
  // What the test before has told may come late.
  await vi.waitFor(async () => expect(await lastTold()).toMatchObject({ active: true }))
  heard.length = 0
  actions.stopLiveProgramVideo?.(pressedHere())
  await vi.waitFor(() => expect(state.isEventVideoFadingOut).toBe(false))
  // One goodbye, told with its length at the start: the windows are not told a second time when
  // the fade is over.
  expect((await toldOfVideo()).filter(({ active }) => !active)).toEqual([
    { type: 'VIDEO_SYNC', active: false, fadeOutMs: 800 },
  ])
})

// The clock stood at 1 s and was read 2.5 s ago, which makes 3.5 s at normal speed. A loop of 3 s
// goes on at 0.5 s, within the bounds checked below; without a loop the clip is over and has to
// report its end.
test.each([
  [true, ['a loop goes on']],
  [false, ['on_video_end']],
])('a clip of 3 s that would have come to 3.5 s during a crash: loop %s', async (loopItem, expected) => {
  Object.assign(state, {
    programVideoEl: undefined,
    isEventVideoOnAir: true,
    activePgmVideoItem: clip({ loopItem }),
    programClocks: { video: { currentTime: 1, toldAt: chance.monotonic() - 2500, paused: false, speed: 1 } },
  })
  void bringBackMedia(Promise.resolve())
  const player = await vi.waitUntil(() => state.programVideoEl)
  if (player.currentTime > 0.3 && player.currentTime < 2) events.push('a loop goes on')
  await vi.waitFor(() => expect(events).toEqual(expected))
})

// The surface starts out transparent, so an alpha of 255 proves that the player had a picture to
// draw. Without one the pixel would stay at 0. Ten rounds are there because a missing first
// picture may show only now and then.
test('a clip that goes on air can be drawn at once', async () => {
  const seen: number[] = []
  for (let time = 0; time < 10; time++) {
    await launch(clip())
    const { ctx } = createSurface(1, 1)
    ctx.drawImage(state.programVideoEl as HTMLVideoElement, 0, 0, 1, 1)
    seen.push(ctx.getImageData(0, 0, 1, 1).data[3] ?? 0)
  }
  expect(seen).toEqual(Array(10).fill(255))
})

// A cut is a fade of 0 ms, whatever time is set in the switcher. Two launches and a stop follow
// each other closely, yet the windows may hear only one goodbye, and the player must be gone from
// the state when the fade is over.
test.each([
  ['fade', 80],
  ['cut', 0],
] as const)(
  'launched again it goes off with a %s, and a hand that goes on clicking changes nothing',
  async (type, ms) => {
    switcher.type = type
    await launch(clip())
    await launch(clip())
    actions.stopLiveProgramVideo?.(pressedHere())
    expect(state.isEventVideoOnAir).toBe(false)
    const goodbyes = (await toldOfVideo()).filter((message) => 'fadeOutMs' in message)
    expect(goodbyes).toEqual([{ type: 'VIDEO_SYNC', active: false, fadeOutMs: ms }])
    await vi.waitFor(() => expect(state.programVideoEl).toBeNull())
    expect(state.isEventVideoFadingOut).toBe(false)
  },
)

// An Out mark of 0.2 ends the clip at 0.6 s, an In mark of 0.9 leaves it the last 0.3 s. A preset
// that no longer exists changes no scene, but the video goes off all the same.
test.each<[string, Partial<MediaFileEntry>, EndAction, Partial<typeof state>, string[]]>([
  ['at its Out mark', { trimOut: 0.2 }, 'back_to_preset', { isEventVideoOnAir: false }, ['on_video_end']],
  ['at its end', { trimIn: 0.9 }, 'hold_last', { isEventVideoOnAir: true }, ['on_video_end']],
  ['at its Out mark', { trimOut: 0.2 }, 'go_black', { isEventVideoOnAir: false, isBlackout: true }, ['on_video_end']],
  ['with its preset gone', { trimOut: 0.2 }, 'go_specific_preset', { isEventVideoOnAir: false }, ['on_video_end']],
])('a clip ends %s once: %j, then %s', async (_, marks, choice, after, told) => {
  chooseEndAction({ choice, presetId: 'gone' })
  const { programScene } = state
  await launch(clip(marks))
  await vi.waitFor(() => expect(events).toContain('on_video_end'))
  // Leaves time for a second end to be reported by mistake, as the frames go on while the clip
  // stands at its mark.
  await new Promise((resolve) => setTimeout(resolve, 200))
  expect(events.filter((event) => event === 'on_video_end')).toEqual(told)
  expect(state).toMatchObject(after)
  expect(state.programScene).toBe(programScene)
})

// Between 0.1 and 0.3 the clip stops at 0.9 s and begins anew at 0.3 s; from 0.8 on it stops at 3
// s and begins anew at 2.4 s. Simply playing on would run past the Out mark.
test.each([
  ['its Out mark', { trimIn: 0.1, trimOut: 0.3 }],
  ['its end', { trimIn: 0.8 }],
])('a clip that stands at %s begins anew from its In mark', async (_, marks) => {
  await launch(clip(marks))
  const player = state.programVideoEl as HTMLVideoElement
  await vi.waitFor(() => expect(player.paused).toBe(true), 3000)
  const { currentTime } = player
  actions.playOrPauseProgramVideo?.()
  expect(player.currentTime).toBeCloseTo(marks.trimIn * player.duration, 1)
  await vi.waitFor(() => expect(player.paused).toBe(false))
  expect(player.currentTime).toBeLessThan(currentTime)
})

// It runs from 2.4 s to 3 s and back. Seen first beyond 2.8 s and then below 2.7 s, it must have
// jumped, and above 2.3 s it can't have begun at the start of the file.
test('a looping clip goes on from its In mark and ends nothing', async () => {
  await launch(clip({ trimIn: 0.8, loopItem: true }))
  const player = state.programVideoEl as HTMLVideoElement
  await vi.waitFor(() => expect(player.currentTime).toBeGreaterThan(2.8))
  await vi.waitFor(() => expect(player.currentTime).toBeLessThan(2.7))
  expect(player.currentTime).toBeGreaterThan(2.3)
  expect(events).not.toContain('on_video_end')
})

// The entry marked offline can't be chosen, so the second one follows. Only the end action
// `go_black` touches the blackout; a clip that follows by itself leaves it as the operator set it.
test('the next clip of the playlist that is there follows by itself and leaves a blackout on', async () => {
  chooseEndAction({ choice: 'next_video' })
  const next = clip({ id: 'next', name: 'Segundo', url: `${clipUrl}#2` })
  state.eventVideosPlaylist = [clip({ id: 'gone', _markedOffline: true }), next]
  await launch(clip({ trimOut: 0.3 }))
  toggleBlackout(pressedHere())
  await vi.waitFor(() => expect(state.activePgmVideoItem?.name).toBe('Segundo'))
  expect(state).toMatchObject({ isBlackout: true, isEventVideoOnAir: true })
})

// Nothing marks this file as broken beforehand. The launch has to fail first, and then the search
// goes on behind its place. The operator reads of it in the status line.
test('a broken file in the playlist gives way to the clip after it', async () => {
  chooseEndAction({ choice: 'next_video' })
  const broken = clip({ id: 'broken', name: 'Roto', url: '/nothing.webm' })
  state.eventVideosPlaylist = [broken, clip({ id: 'next', name: 'Segundo', url: `${clipUrl}#2` })]
  await launch(clip({ trimOut: 0.3 }))
  await vi.waitFor(() => expect(state.activePgmVideoItem?.name).toBe('Segundo'))
  expect(statusHint()).toContain('"Roto"')
})

// The track brings no picture, so the clip has to be stopped separately once the track is on air.
// It would otherwise stand on its last picture.
test('a track that follows a clip by itself sounds over the scene, not over the last picture', async () => {
  chooseEndAction({ choice: 'next_video' })
  state.eventVideosPlaylist = [track]
  await launch(clip({ trimOut: 0.3 }))
  await vi.waitFor(() => expect(state).toMatchObject({ isEventVideoOnAir: false, isProgramAudioOnAir: true }), 3000)
})

test('what follows a clip of the playlist is the entry after it, whatever is open in preview', async () => {
  chooseEndAction({ choice: 'next_video' })
  const [first, second, third] = ['1', '2', '3'].map((id) =>
    clip({ id, name: id, url: `${clipUrl}#${id}`, trimOut: 0.3 }),
  )
  state.eventVideosPlaylist = [first, second, third] as MediaFileEntry[]
  await launch('1')
  await heardTypes()
  expect(heard).toContainEqual({ type: 'VIDEO_AHEAD', url: second?.url, trimIn: 0 })
  // The operator opens the second entry. Counted from there the third would follow, but the count
  // starts at the clip on air, which is found by its id.
  state.activeEventVideoIdx = 1
  await vi.waitFor(() => expect(state.activePgmVideoItem?.name).not.toBe('1'))
  expect(state.activePgmVideoItem?.name).toBe('2')
})

// The first launch shows that a late file does arrive. The second has another address, so that it
// loads anew, and a take comes before it is there: the launch answers false, and that is no
// failure to alert the operator to.
test.each([
  ['a clip', clip()],
  ['a picture', clip({ mediaType: 'image', url: pictureUrl })],
])('%s that loads late goes on air, but never once the operator has moved on', async (_, item) => {
  const late = { ...item, url: `/slow${item.url}` }
  expect(await launch(late)).toBe(true)
  actions.stopLiveProgramVideo?.(pressedHere(), false)
  actions.clearLiveImage?.()
  const isOnAir = launch({ ...late, url: `${late.url}?again` })
  takePreviewToProgram(pressedHere())
  expect(await isOnAir).toBe(false)
  expect(state).toMatchObject({ isEventVideoOnAir: false, isEventImageOnAir: false })
  expect(showAlert).not.toHaveBeenCalled()
})

// Black lies over the program without replacing anything in it, so unlike a take it calls off
// nothing that still loads.
test.each([
  ['a clip', clip()],
  ['a picture', picture],
])('%s that still loads when the hall goes black is there when the black ends', async (_, item) => {
  const isOnAir = launch({ ...item, url: `/slow${item.url}?black` })
  toggleBlackout(pressedHere())
  expect(await isOnAir).toBe(true)
  expect(state).toMatchObject({
    isBlackout: true,
    isEventVideoOnAir: item !== picture,
    isEventImageOnAir: item === picture,
  })
})

// The press on what is on air means that it should stay: it calls off the one that loads. With
// nothing on its way any more, the next press on it takes it off as usual.
test.each([
  ['clip', clip(), clip({ id: 'c', url: `/slow${clipUrl}?off` })],
  ['track', track, { ...track, id: 'c', url: `/slow${clipUrl}?off` }],
])('the %s on air, pressed while another one loads, stays in its place', async (_, onAir, coming) => {
  await launch(onAir)
  const isOnAir = launch(coming)
  await launch(onAir)
  expect(await isOnAir).toBe(false)
  expect(onAir === track ? state.activePgmAudioItem : state.activePgmVideoItem).toMatchObject({ id: onAir.id })
  expect(onAir === track ? state.isProgramAudioOnAir : state.isEventVideoOnAir).toBe(true)
  await launch(onAir)
  await vi.waitFor(() => expect(state).toMatchObject({ isEventVideoOnAir: false, isProgramAudioOnAir: false }))
})

// The first clip is over after 0.3 s, while the other still loads. Its end action must wait for
// the outcome: a clip that arrives makes the black needless, and one that fails lets it happen
// after all.
test.each([
  ['what was pressed meanwhile', `/slow${clipUrl}`, { isEventVideoOnAir: true, isBlackout: false }],
  ['its end action, when that has no file', '/slow/gone.mp4', { isEventVideoOnAir: false, isBlackout: true }],
])('a clip that ends while the next one loads is followed by %s', async (_, url, after) => {
  chooseEndAction({ choice: 'go_black' })
  await launch(clip({ trimOut: 0.1 }))
  const isOnAir = await launch(clip({ url }))
  expect(isOnAir).toBe(after.isEventVideoOnAir)
  expect(state).toMatchObject(after)
})

// Whatever the reason for the failure, the state is written only after loading, so the very same
// player stays on program. The alert must come once, not once for each step that failed.
test.each([
  ['a missing clip', clip({ url: '/gone.mp4' })],
  ['a broken clip', clip({ url: 'data:video/mp4,broken' })],
  ['a missing picture', clip({ url: '/gone.png', mediaType: 'image' })],
  ['a missing track', clip({ url: '/gone.mp3', mediaType: 'audio' })],
  ['an entry without a file', clip({ url: '' })],
])('%s leaves on air what is there, and the operator hears of it', async (_, gone) => {
  await launch(clip())
  const { programVideoEl } = state
  expect(await launch(gone)).toBe(false)
  expect(state).toMatchObject({ isEventVideoOnAir: true, programVideoEl, isEventImageOnAir: false })
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('"Clip" está fuera de línea'))
})

// The mark in the bank decides on the wording, as the launch by itself fails just like that of a
// missing file.
test('nobody is told to import a damaged file again', async () => {
  const broken = clip({ url: 'data:video/mp4,broken' })
  state.videoLoopsBank = [{ ...broken, isUnreadable: true }]
  await launch(broken)
  expect(showAlert).toHaveBeenCalledExactlyOnceWith(expect.stringContaining('"Clip" no se puede abrir'))
})

// The launch fails at the old address and is tried again with the file found in the bank. The
// other clip there must not be taken for it, and the entry itself gets the new address, so that
// the next launch finds it at once.
test('a clip of the running order whose file has moved is played from where the bank has it now', async () => {
  const entry = clip({ id: 'entry', url: '/old/Clip.webm' })
  state.videoLoopsBank = [clip({ id: 'other', name: 'Otro', url: '/other.webm' }), clip()]
  state.eventVideosPlaylist = [entry]
  expect(await launch(entry)).toBe(true)
  expect(state.activePgmVideoItem?.url).toBe(clipUrl)
  expect(state.eventVideosPlaylist).toMatchObject([{ id: 'entry', url: clipUrl }])
  expect(showAlert).not.toHaveBeenCalled()
  state.videoLoopsBank = []
})

test('a picture takes the place of a clip, and a clip that of a picture unless it is pinned', async () => {
  await launch(clip())
  await launch(picture)
  expect(state).toMatchObject({ isEventVideoOnAir: false, isEventImageOnAir: true })
  await launch(clip())
  expect(state).toMatchObject({ isEventVideoOnAir: true, isEventImageOnAir: false })
  await launch({ ...picture, pinAsOverlay: true })
  // Forced, because the clip is still on air under the pinned picture and a plain launch could
  // take it off.
  await launch(clip(), true)
  expect(state).toMatchObject({ isEventVideoOnAir: true, isEventImageOnAir: true })
  expect(programTitle()).toMatch(/^📌 .+ · En Vivo \(Video\)/)
})

// Two clips are without sound here: one has it switched off, the other is recorded for the test.
// Neither may stop the track; only the last clip, which does sound, takes over from it.
test('a track mutes the clip under it; a clip with sound fades it out, one without leaves it', async () => {
  await launch(clip())
  await launch(track)
  expect(state).toMatchObject({ isEventVideoOnAir: true, isProgramAudioOnAir: true })
  expect(state.programVideoEl?.muted).toBe(true)
  await launch(clip({ audioEnabled: false }), true)
  expect(state.isProgramAudioOnAir).toBe(true)
  const stops = vi.spyOn(actions, 'stopLiveProgramAudio')
  await launch(clip({ url: await recordTestClip() }), true)
  // Waits for the whole clip, since a stop of the track could come at any time while it plays.
  await vi.waitUntil(() => state.programVideoEl?.ended)
  expect(stops).not.toHaveBeenCalled()
  await launch(clip(), true)
  await vi.waitFor(() => expect(state.isProgramAudioOnAir).toBe(false))
  expect(state.programVideoEl?.muted).toBe(false)
})

// The track has muted the clip, and a change of scale must not undo that. The bank's clip loops
// while the launched one doesn't: switching the sound is kept in the bank, but the missing loop
// must not be carried over with it.
test('what is changed of a clip on air leaves alone how it plays there, and how it is kept', async () => {
  state.videoLoopsBank = [clip({ loopItem: true })]
  await launch(clip())
  await launch(track)
  actions.editMediaOnAir?.(clipUrl, { scale: 0.5 })
  expect([state.activePgmVideoItem?.scale, state.programVideoEl?.muted]).toEqual([0.5, true])
  switchSound(videoFileOnAir() as NonNullable<ReturnType<typeof videoFileOnAir>>)
  expect(state.programVideoEl?.muted).toBe(false)
  expect(state.videoLoopsBank).toMatchObject([{ audioEnabled: true, loopItem: true }])
  state.videoLoopsBank = []
})

// The clip is launched without its picture, which must not keep its sound from being measured.
test('the sound is measured, and a muted clip has none', async () => {
  await launch(clip({ visualEnabled: false }))
  await vi.waitFor(() => expect(state.liveProgramVuPct).toBeGreaterThan(20))
  if (state.programVideoEl) state.programVideoEl.muted = true
  await vi.waitFor(() => expect(state.liveProgramVuPct).toBe(0))
})

// Two presses on the same picture at the same moment mean the same wish, so the second must not
// take it off again. After 600 ms a press counts as a new one and does, from whichever console it
// comes.
test('a picture that both operators launch at once stays on air until one of them takes it off', async () => {
  await Promise.all([launch(picture), actions.launchMediaObjectToLive?.(pressedInSecond(showAlert), picture)])
  expect(state.isEventImageOnAir).toBe(true)
  await new Promise((resolve) => setTimeout(resolve, 600))
  await actions.launchMediaObjectToLive?.(pressedInSecond(showAlert), picture)
  expect(state.isEventImageOnAir).toBe(false)
})
