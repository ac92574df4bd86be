/*
 * Runs a saved carousel under fake timers and checks what it shows, when it moves on and what is
 * left on air at its end. Launching is replaced by a stub that notes the name and sets the on-air
 * state at once, so order and timing can be read from two lists. The folder holds the pictures a,
 * b and c, each due for five seconds unless a test says otherwise; x lies in another folder and
 * must not turn up. Loads that take time are promises which a test resolves by hand.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { goesOnAir } from '#live/switcher/off-air'
import { keptFields } from '#model/desk/state-fields'
import type { CarouselProfile, MediaBankItem, MediaFileEntry } from '#model/media/media-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { type Press, pressedHere } from '#state/press'
import { state } from '#state/state'
import { stopLiveImage } from '../media/image'
import { kindOf, noteOnItsWay } from '../media/on-its-way'
import { stopLiveProgramVideo } from '../media/video'
import { videoHasEnded } from '../media/video-end'
import { clipOfEnd } from './end-action'
import {
  bringBackCarousel,
  carouselPlace,
  endCarousel,
  startSavedCarouselLive,
  stepCarousel,
  stopFolderSlideshow,
} from './run'
import { carouselTimeLeft } from './total-time'

/**
 * Id, name and address are the same text, so a carousel's stored addresses can be compared
 * directly with the names in the list of what was shown.
 */
const item = (name: string, mediaType: 'image' | 'video' = 'image'): MediaBankItem => ({
  id: name,
  name,
  url: name,
  mediaType,
  folder: 'Anuncios',
})

/**
 * Does what a finished launch does: the state is set first, then the switcher is told. The press
 * is passed on, so a launch by the carousel keeps the carousel's press, while a call without one
 * counts as a new press.
 */
function putOnAir(item: MediaBankItem, press = pressedHere()): void {
  const isVideo = item.mediaType === 'video'
  state.isEventVideoOnAir = isVideo
  state.isEventImageOnAir = !isVideo
  state[isVideo ? 'activePgmVideoItem' : 'activePgmImageItem'] = item
  raise('playlist')
  goesOnAir(press, kindOf(item))
}

/**
 * The first list takes launched names and also alert texts; the second takes the logo and films
 * that were stopped through the actions.
 */
const shown: string[] = []
const ended: string[] = []
beforeEach(() => {
  vi.useFakeTimers()
  shown.length = 0
  ended.length = 0
  Object.assign(actions, {
    showAlert: (text: string) => void shown.push(text),
    launchMediaObjectToLive: async (press: Press, item: MediaBankItem) => {
      shown.push(item.name)
      putOnAir(item, press)
      return true
    },
    endCarousel,
    toggleLogo: () => void ended.push('logo'),
    stopLiveProgramVideo: () => void ended.push('film'),
  })
  Object.assign(state, { videoLoopsBank: [item('a'), item('b'), item('c'), { ...item('x'), folder: 'Otra' }] })
})
// The carousel is stopped while the fake timers are still in place, so none of its timers reaches
// the next test.
afterEach(() => {
  stopFolderSlideshow(pressedHere())
  vi.useRealTimers()
})

/**
 * Replaces all saved carousels with this one. What a test leaves out comes from the defaults, so
 * it loops in sequence and ends by going back to the scene.
 */
const start = (settings: Partial<CarouselProfile>) => {
  state.savedCarousels = [{ id: 'car', name: '📢 Previa', folder: 'Anuncios', imgDurationSec: 5, ...settings }]
  startSavedCarouselLive(pressedHere(), 'car')
}
/**
 * The async form also lets promises settle between timers, which launching and loading depend on.
 */
const wait = (seconds: number) => vi.advanceTimersByTimeAsync(1000 * seconds)

test('three pictures follow one another, begin anew, and leave what the operator did alone', async () => {
  start({})
  expect(carouselPlace()).toBe('1/3 · a')
  // Pictures come at 0, 5, 10 and 15 seconds, so four have been shown at 16.
  await wait(16)
  expect(shown).toEqual(['a', 'b', 'c', 'a'])
  stepCarousel(pressedHere(), 1)
  // The step at 16 seconds gives b five seconds of its own, until 21. Had the old timer gone on, c
  // would have come at 20.
  await wait(4)
  expect(shown.slice(4)).toEqual(['b'])
  stopFolderSlideshow(pressedHere())
  await wait(20)
  expect(shown).toHaveLength(5)
  expect(state.isEventImageOnAir).toBe(false)
})

test('what the operator puts in their place ends the announcements and stays', async () => {
  putOnAir(item('before', 'video'))
  start({})
  // A pinned overlay does not count as a replacement: b still comes at 5 seconds. The film that
  // follows does, and c stays away.
  putOnAir({ ...item('pinned'), pinAsOverlay: true } as MediaBankItem)
  await wait(6)
  putOnAir(item('misiones', 'video'))
  await wait(20)
  expect(shown).toEqual(['a', 'b'])
  expect([state.folderSlideshowState.active, state.isEventVideoOnAir]).toEqual([false, true])
})

test.each(['image', 'video'] as const)('an announcement that is taken off by hand ends them: %s', async (mediaType) => {
  state.videoLoopsBank = [item('a', mediaType), item('b')]
  start({})
  await wait(1)
  if (mediaType === 'image') stopLiveImage(pressedHere())
  else stopLiveProgramVideo(pressedHere())
  // Four turns of a picture: b would have come if the carousel had gone on.
  await wait(20)
  expect([shown, state.folderSlideshowState.active]).toEqual([['a'], false])
})

test('what the operator launches comes, also when the next announcement is due while it loads', async () => {
  start({})
  await wait(4)
  let load = () => {}
  const loading = new Promise<boolean>((resolve) => {
    load = () => resolve(true)
  })
  noteOnItsWay(pressedHere(), { name: '', url: 'misiones' } as MediaFileEntry, loading)
  // The next picture is due at 5 seconds, but the load is still pending at 10, so it has to wait.
  // Once the load is through, b follows within a second.
  await wait(6)
  expect(shown).toEqual(['a'])
  load()
  await wait(1)
  expect(shown).toEqual(['a', 'b'])
})

test.each([
  ['go_logo', false, ['logo']],
  ['hold_last', true, []],
] as const)('without a loop it ends with %s', async (endAction, staysOnAir, expected) => {
  start({ loop: false, endAction })
  // Three pictures of five seconds end at 15; the rest is margin. With "hold_last" the picture
  // stays on air, with "go_logo" it is taken off after the logo.
  await wait(15.1)
  // The stream has another place for it than for other pictures.
  expect(state.activePgmImageItem).toMatchObject({ name: 'c', isAnnouncement: true })
  expect([state.folderSlideshowState.active, state.isEventImageOnAir, ended]).toEqual([false, staysOnAir, expected])
})

test('the last picture or film stays until a logo or blackout lies over it', async () => {
  const seen: boolean[] = []
  // Notes whether something is on air at the moment of the blackout, which shows that the end
  // action runs before the last item is taken off. The stub leaves the blackout state alone, so
  // the second round calls it again.
  actions.toggleBlackout = () => void seen.push(state.isEventImageOnAir || state.isEventVideoOnAir)
  start({ loop: false, endAction: 'go_black' })
  await wait(15.1)
  state.videoLoopsBank = [item('film', 'video')]
  state.programVideoEl = document.createElement('video')
  start({ loop: false, endAction: 'go_black' })
  videoHasEnded()
  expect([seen, ended]).toEqual([[true, true], []])
  expect(state).toMatchObject({ isEventImageOnAir: false, isEventVideoOnAir: false })
})

test.each([
  ['film', true],
  ['broken', false],
])('the last picture stays until the clip that follows has loaded: %s', async (endPresetId, isPlayable) => {
  // The other folder keeps this clip out of the carousel itself; it is found only as the one that
  // follows.
  state.videoLoopsBank = [...state.videoLoopsBank, { ...item(endPresetId, 'video'), folder: 'Otra' }]
  start({ loop: false, endAction: 'go_video', endPresetId })
  await wait(14)
  let load = () => {}
  // Replaced only at 14 seconds, after a, b and c have been launched in the usual way. This
  // launch, due at 15, stays pending until the test resolves it.
  actions.launchMediaObjectToLive = async (press, clip) => {
    const loading = new Promise<boolean>((resolve) => {
      load = () => resolve(isPlayable)
    })
    noteOnItsWay(press, { name: '', url: endPresetId } as MediaFileEntry, loading)
    await loading
    if (isPlayable) putOnAir(clip as MediaBankItem, press)
    return isPlayable
  }
  await wait(2)
  expect([state.folderSlideshowState.active, state.isEventImageOnAir]).toEqual([false, true])
  load()
  await wait(0)
  // Either way the picture goes: the clip takes its place, or, when the load answers false, the
  // carousel's end takes it off and the scene returns.
  expect([state.isEventVideoOnAir, state.isEventImageOnAir]).toEqual([isPlayable, false])
})

/**
 * Three clips share one name and differ in type or address, so each case below shows which of
 * these decides.
 */
const uno = [
  { ...item('id 1', 'video'), name: 'Uno', url: 'file:///a/Uno.mp4', folder: 'Otra' },
  { ...item('id 2'), name: 'Uno', url: 'file:///a/Uno.png', folder: 'Otra' },
  { ...item('id 3'), name: 'Uno', url: 'file:///b/Uno.png', folder: 'Otra' },
]
test.each<[string, Partial<CarouselProfile>, string | undefined]>([
  ['by its address', { endTargetUrl: 'file:///b/Uno.png', endTargetType: 'image' }, 'id 3'],
  ['by name and type where it was picked', { endTargetUrl: 'blob:old', endTargetType: 'image' }, 'id 2'],
  ['by the name alone that was stored formerly', {}, 'id 1'],
  ['never as another file', { endTargetUrl: 'file:///c/Uno.png', endTargetType: 'image' }, undefined],
])('the clip that follows is found %s', (_, stored, expected) => {
  state.videoLoopsBank = uno
  // The stored id matches no clip, so the others must decide. An old blob address gives way to
  // name and type, and the first image wins. A file address that is not in the bank finds nothing,
  // although the name fits.
  expect(clipOfEnd({ endPresetId: 'old id', endTargetName: 'Uno', ...stored })?.id).toBe(expected)
})

test('a film has its own time, and one press ahead is one step', async () => {
  state.videoLoopsBank = [item('film', 'video'), item('second', 'video'), item('b')]
  Object.assign(state, { activePgmVideoItem: item('film', 'video'), programVideoEl: document.createElement('video') })
  start({})
  // Twelve turns of a picture, yet the film stays: it gives way only to a step or to its own end.
  await wait(60)
  stepCarousel(pressedHere(), 1)
  await wait(1)
  videoHasEnded()
  expect(shown).toEqual(['film', 'second', 'b'])
})

test('between two films the scene does not flash up; after the last one it returns', async () => {
  state.videoLoopsBank = [item('film', 'video'), item('second', 'video')]
  state.programVideoEl = document.createElement('video')
  start({ loop: false })
  videoHasEnded()
  // Checked without any waiting: the second film is launched in the same call that ends the first,
  // and nothing is stopped in between.
  expect([shown, ended]).toEqual([['film', 'second'], []])
  videoHasEnded()
  expect([state.isEventVideoOnAir, ended]).toEqual([false, ['film']])
})

test('after an announcement comes the next one, and nothing of the playlist', () => {
  state.videoLoopsBank = [{ ...item('film', 'video'), isAnnouncement: true } as MediaBankItem, item('b')]
  state.programVideoEl = document.createElement('video')
  state.eventVideosPlaylist = [{ ...item('prédica', 'video'), id: 'entry' }]
  // This setting would start the next film of the playlist, but b must come instead.
  state.videoEnd = { choice: 'next_video', presetId: '' }
  start({})
  videoHasEnded()
  // Put back by hand, since the setup before each test does not reset it.
  state.videoEnd = { choice: 'back_to_preset', presetId: '' }
  expect(shown).toEqual(['film', 'b'])
})

test('its time counts down on the stage and then ends it, with the overlay that came along', async () => {
  const overlay = { id: 'cuenta', name: 'Cuenta', isOverlay: true, layers: [] }
  state.presets = [...state.presets, overlay]
  start({ useStageTimer: true, totalMins: 0, totalSecs: 30, linkedOverlayId: 'cuenta', endAction: 'go_logo' })
  expect(state.stageControlState.timer).toMatchObject({ active: true, label: 'PREVIA', durationSec: 30 })
  expect(state.activeOverlayIds).toContain('cuenta')
  await wait(10)
  expect(carouselTimeLeft()).toBe('00:20')
  // 30.3 seconds in all. The pictures would loop on, so it is the time that ends the carousel
  // here, and timer and overlay go with it.
  await wait(20.3)
  expect(state.folderSlideshowState.active).toBe(false)
  expect([state.stageControlState.timer.active, state.activeOverlayIds.includes('cuenta'), ended]).toEqual([
    false,
    false,
    ['logo'],
  ])
})

test.each([
  ['comes in place of the end action', true, []],
  ['gives way to it when it is broken', false, ['logo']],
])('a film that loads while the time runs out %s', async (_, isPlayable, expected) => {
  // The time is up at 3 seconds, while the load that began at 2 is still pending. At 4 the
  // carousel therefore still runs and no end action has come.
  start({ useStageTimer: true, totalMins: 0, totalSecs: 3, endAction: 'go_logo' })
  await wait(2)
  const press = pressedHere()
  let load = () => {}
  const loading = new Promise<boolean>((resolve) => {
    load = () => resolve(isPlayable)
  })
  noteOnItsWay(press, { name: '', url: 'misiones' } as MediaFileEntry, loading)
  await wait(2)
  expect([state.folderSlideshowState.active, ended]).toEqual([true, []])
  // A film that works goes on air with the press it was announced with, before its load is
  // resolved.
  if (isPlayable) putOnAir(item('misiones', 'video'), press)
  load()
  await wait(1)
  expect([state.folderSlideshowState.active, state.isEventVideoOnAir, ended]).toEqual([false, isPlayable, expected])
})

test('an empty folder starts nothing; a stored copy runs with its own settings', async () => {
  start({ folder: 'Vacía' })
  // The alert lands in the same list as launched names, so this also shows that nothing was
  // launched.
  expect([state.folderSlideshowState.active, shown]).toEqual([
    false,
    ['La carpeta "Vacía" de este carrusel no tiene imágenes ni videos cargados.'],
  ])
  // No saved carousel has this id, so the copy given as third argument is what runs, with two
  // seconds for a picture.
  startSavedCarouselLive(pressedHere(), 'deleted', { id: 'deleted', name: 'Viejo', folder: 'Otra', imgDurationSec: 2 })
  expect(state.folderSlideshowState).toMatchObject({ active: true, carouselId: 'deleted', imgDurationSec: 2 })
})

/** A new console finds what the host has kept as text. */
function breakDown(): void {
  // Copied before the stop, which changes these very fields. The way through text also drops
  // object identity, so nothing can be found again by comparing objects.
  const kept = JSON.stringify(Object.fromEntries(keptFields.map((field) => [field, state[field]])))
  stopFolderSlideshow(pressedHere())
  Object.assign(state, JSON.parse(kept))
  shown.length = 0
  ended.length = 0
}

test('after a crash it goes on in its order, for the time that was left', async () => {
  start({ orderMode: 'shuffle', useStageTimer: true, totalMins: 0, totalSecs: 30, endAction: 'go_logo' })
  // The shuffled order is read from the run itself, as it differs from one test run to the next.
  const [, second = '', third] = state.carouselRun.addresses
  await wait(7)
  expect(carouselPlace()).toBe(`2/3 · ${second}`)
  breakDown()
  // The bank has new ids after the restart, so the place in the order must be found by address.
  state.videoLoopsBank = state.videoLoopsBank.map((each) => ({ ...each, id: `new ${each.id}` }))
  bringBackCarousel()
  // Seven of 30 seconds are gone, which leaves 23. The list stays empty because the picture on air
  // is not launched again.
  expect([carouselPlace(), carouselTimeLeft(), shown]).toEqual([`2/3 · ${second}`, '00:23', []])
  await wait(6)
  expect(shown).toEqual([third])
  await wait(17.3)
  expect([state.folderSlideshowState.active, state.stageControlState.timer.active, ended]).toEqual([
    false,
    false,
    ['logo'],
  ])
})

test('after a crash without its file the next one comes, and without its folder none', async () => {
  start({})
  await wait(6)
  breakDown()
  state.videoLoopsBank = state.videoLoopsBank.filter(({ name }) => name !== 'b')
  bringBackCarousel()
  // Picture b was on air when the console broke down. Without its file the order shrinks to a and
  // c, and c is launched at once as the second of two.
  expect([carouselPlace(), shown]).toEqual(['2/2 · c', ['c']])
  breakDown()
  state.videoLoopsBank = []
  bringBackCarousel()
  await wait(20)
  expect([state.folderSlideshowState.active, state.isEventImageOnAir, shown]).toEqual([false, false, []])
})
