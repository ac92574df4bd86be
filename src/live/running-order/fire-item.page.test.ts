/*
 * Fires items of the running order and favourites through the real lookup and switching code, then
 * checks the shared state. Launching media, running carousels and showing alerts are replaced by
 * small fakes that write a line into asked, so a test can compare what was requested and in which
 * order. Scenes, decks, songs and verses run their real functions. Since the tests share one state
 * object, beforeEach sets its main fields back, and checks poll where a result may come later than
 * the press.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { savePresentationDeckToIdb } from '#library/decks/deck-store'
import { addMasterEventItem, getActiveEvent } from '#library/setlists/setlists'
import { loadSlideAhead } from '#live/decks/tell'
import { loadVideoAhead } from '#live/media/video-ahead'
import { toggleOverlayLiveNow } from '#live/switcher/overlays'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { takePreviewToProgram, takeScene } from '#live/switcher/take'
import type { PresentationDeck } from '#model/media/media-records'
import type { QuickFavoriteItem, SetlistItem } from '#model/setlists/running-order-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { heard, heardTypes } from '#testing/other-window'
import { closeLivePresentation } from '../decks/close'
import { goLiveWithPresentation } from '../decks/go-live'
import { closeLiveWorshipSong } from '../worship/close'
import { addOrToggleQuickFavoriteItem, triggerQuickFavoriteItem } from './favourites'
import { triggerMasterEventItem } from './fire-item'
import { isQuickFavoriteItemOnAir, isSetlistItemCurrentlyOnAir } from './on-air'

const song = { id: 'himno', title: 'Himno', slides: [{ tag: '', text: 'Santo', isBlank: false, metaTags: {} }] }
const deck: PresentationDeck = {
  id: 'deck',
  title: 'Clase',
  kindBadge: 'PDF',
  createdAt: 1,
  slideCount: 1,
  slides: [{ index: 1, label: '', dataUrl: 'data:image/png;base64,' }],
}
/**
 * Two of these fill the catalogue: 'first' starts on air, so taking 'aurora' is a visible change.
 */
const scene = (id: string) => ({ id, name: id, layers: [] })
const clip = { id: 'entry', name: 'Clip', url: 'clip.mp4', mediaType: 'video' } as const
const verseList = [{ book: 'Juan', ch: 3, v: 16, NTV: 'Porque de tal manera' }]

/** What was asked of those that play media and carousels. */
const asked: string[] = []
// The code under test calls actions through ?. and would silently do nothing if they were not
// registered here. Fields that are not reset below, such as activeOverlayIds, videoLoopsBank and
// quickFavoritesDock, are set by the tests that need them.
beforeEach(() => {
  asked.length = 0
  Object.assign(actions, {
    closeLiveWorshipSong,
    loadVideoAhead,
    loadSlideAhead,
    preparePresetInPreview,
    goLiveWithPresentation,
    takePreviewToProgram,
    takeScene,
    toggleOverlay: toggleOverlayLiveNow,
    closeLivePresentation,
    // Refusals arrive here as alerts, so their texts stand in asked next to the launches.
    showAlert: (text: string) => void asked.push(text),
    // Writes the fields that the on-air check reads, since no film is played here. It puts clip on
    // air whatever item it was given; only the name in the log comes from the item.
    launchMediaObjectToLive: async (_press: unknown, { name }: typeof clip, force: boolean) => {
      asked.push(`${name} ${force ? 'on' : 'off'}`)
      state.isEventVideoOnAir = force
      state.activePgmVideoItem = clip
      return force
    },
    startSavedCarouselLive: (_press: unknown, id: string) => {
      asked.push(`${id} starts`)
      state.folderSlideshowState = { ...state.folderSlideshowState, active: true, carouselId: id }
    },
    // Clears only active; the carouselId of the last run stays in the state.
    stopFolderSlideshow: () => {
      asked.push('stops')
      state.folderSlideshowState = { ...state.folderSlideshowState, active: false }
    },
  })
  // The empty events and activeEventId matter to the tests that add items: the first one added
  // there has to make its own setlist.
  Object.assign(state, {
    presets: [scene('first'), scene('aurora')],
    liveProgramPresetId: 'first',
    songsDb: [song],
    presentationsDb: [deck],
    savedCarousels: [{ id: 'car', name: 'Anuncios' }],
    eventVideosPlaylist: [],
    isEventVideoOnAir: false,
    livePresentationState: { ...state.livePresentationState, active: false },
    events: [],
    activeEventId: '',
  })
})

// Each row holds the item, the lines expected in asked after two presses, and whether it is on air
// at the end. The list is empty for scenes, texts and decks, because their real functions log
// nothing unless a press is refused. In the last row the id 'gone' matches no deck, and the deck
// titled Clase is found by name despite the icon and the slide count around it.
test.each<[string, SetlistItem, string[], boolean]>([
  ['a scene stays on air', { kind: 'preset', presetId: 'aurora', name: 'Aurora' }, [], true],
  ['a song closes', { kind: 'song', refId: 'himno', name: '🎵 Himno' }, [], false],
  [
    'a passage closes',
    { kind: 'verse', verseList, version: 'NTV', name: '📖 Juan 3:16 (NTV)' } as SetlistItem,
    [],
    false,
  ],
  ['a clip goes off', { kind: 'video', videoData: clip, name: 'Clip' }, ['Clip on', 'Clip off'], false],
  ['a carousel ends', { kind: 'carousel', carouselId: 'car', name: 'Anuncios' }, ['car starts', 'stops'], false],
  ['a deck closes', { kind: 'presentation', presId: 'deck', name: 'Clase' }, [], false],
  [
    'a deck closes that came in for a deleted one',
    { kind: 'presentation', presId: 'gone', name: '📊 Clase (2 slides)' },
    [],
    false,
  ],
])('fired again, %s', async (_, item, expected, staysOn) => {
  triggerMasterEventItem(pressedHere(), item, { goLive: true, stay: true })
  // The second press must wait for this: whether an item is on air is read at the moment of
  // firing, so a press that came too early would start it again.
  await expect.poll(() => isSetlistItemCurrentlyOnAir(item)).toBe(true)
  triggerMasterEventItem(pressedHere(), item, { goLive: true, stay: true })
  // State and log are polled as one pair, so both have to be right at the same moment.
  await expect.poll(() => [isSetlistItemCurrentlyOnAir(item), asked]).toEqual([staysOn, expected])
})

// What ends a carousel is that this very one is on air. If any running carousel counted, the last
// press would log 'stops' in place of 'other starts'.
test('two clicks on another carousel start it while one runs', () => {
  state.savedCarousels = [...state.savedCarousels, { id: 'other', name: 'Cierre' }]
  triggerMasterEventItem(pressedHere(), { kind: 'carousel', carouselId: 'car', name: '' }, { goLive: true, stay: true })
  const other: SetlistItem = { kind: 'carousel', carouselId: 'other', name: '' }
  // Without goLive this only prepares the carousel and logs nothing.
  triggerMasterEventItem(pressedHere(), other, { stay: true })
  triggerMasterEventItem(pressedHere(), other, { goLive: true, stay: true })
  expect(asked).toEqual(['car starts', 'other starts'])
})

test.each<[string, SetlistItem, string[]]>([
  ['scene', { kind: 'preset', presetId: 'gone', name: '' }, ['Ese Loop / Fondo ya no está cargado.']],
  ['song', { kind: 'song', refId: 'gone', name: 'Alba' }, ['⚠️ "Alba" ya no está en la biblioteca.']],
  ['deck', { kind: 'presentation', presId: 'gone', name: '' }, ['Esa Presentación no se encuentra cargada.']],
])('a %s that is gone puts nothing else on air', async (_, item, expected) => {
  // Puts another scene in the preview as bait: a press that fails must not send it to the program.
  preparePresetInPreview('aurora', true)
  // Taken after the preview is filled and before the press, so the comparison at the end covers
  // the press alone.
  const before = [state.liveProgramPresetId, state.liveWorshipState, state.livePresentationState.active]
  triggerMasterEventItem(pressedHere(), item, { goLive: true, stay: true })
  // Comparing the whole log also shows that the refusal comes once and that nothing was launched
  // beside it.
  await expect.poll(() => asked).toEqual(expected)
  expect([state.liveProgramPresetId, state.liveWorshipState, state.livePresentationState.active]).toEqual(before)
})

test('a deck that the other console has brought in goes on air from the running order', async () => {
  // The deck goes into the database only, not into state.presentationsDb, so firing has to load it
  // from there. It shares the title Clase with the deck in memory, which must not be taken in its
  // place.
  await savePresentationDeckToIdb({ ...deck, id: 'theirs' })
  const item: SetlistItem = { kind: 'presentation', presId: 'theirs', name: 'Clase' }
  triggerMasterEventItem(pressedHere(), item, { stay: true })
  // Follows at once, without waiting for what the first press began.
  triggerMasterEventItem(pressedHere(), item, { goLive: true, stay: true })
  await expect.poll(() => isSetlistItemCurrentlyOnAir(item)).toBe(true)
  // The loaded deck stands first, and only once, although it was asked for twice.
  expect(state.presentationsDb.map(({ id }) => id)).toEqual(['theirs', 'deck'])
})

test('a favourite overlay joins those on air and leaves them, a scene and a clip stay', () => {
  // One overlay is on air beforehand, which shows that a favourite joins the list and does not
  // replace it.
  state.activeOverlayIds = ['first']
  const fire = (item: Partial<QuickFavoriteItem>) =>
    triggerQuickFavoriteItem(pressedHere(), { uid: '', name: 'x', kind: 'overlay', ...item })
  fire({ refId: 'aurora' })
  expect(state.activeOverlayIds).toEqual(['first', 'aurora'])
  fire({ refId: 'aurora' })
  expect(state.activeOverlayIds).toEqual(['first'])
  // The clip has another id in the bank than in the favourite, so it can be found by its name but
  // not by refId.
  state.videoLoopsBank = [{ ...clip, id: 'new id' }]
  fire({ kind: 'media', refId: 'old id', mediaName: 'Clip' })
  fire({ kind: 'media', refId: 'old id', mediaName: 'Clip' })
  // Neither the id nor a mediaName leads to a file here, so the press is refused with the
  // favourite's own name, x.
  fire({ kind: 'media', refId: 'gone' })
  expect(asked).toEqual(['Clip on', 'Clip on', 'El archivo "x" no está cargado en Media en esta sesión.'])
})

test('a prepared favourite stands in the preview, whichever tab is open: VIVO takes what is seen there', () => {
  // Sets the open tab, prepares the favourite and answers the tab and the right-hand context that
  // result.
  const opens = (item: Partial<QuickFavoriteItem>, tab: typeof state.homeCenterSubTab) => {
    state.homeCenterSubTab = tab
    triggerQuickFavoriteItem(pressedHere(), { uid: '', name: 'x', kind: 'preset', ...item }, true)
    return [state.homeCenterSubTab, state.homeRightCtxMode]
  }
  expect(opens({ kind: 'song', refId: 'himno' }, 'presentations')).toEqual(['presets', 'worship'])
  // A scene leaves the media tab open and changes the context alone, while the song above and the
  // deck below also move to another tab.
  expect(opens({ refId: 'aurora' }, 'media')).toEqual(['media', 'presets'])
  expect(opens({ kind: 'presentation', refId: 'deck' }, 'presets')).toEqual(['presentations', 'presets'])
})

test('a track and a film of one name are two favourites, also after a restart', () => {
  state.quickFavoritesDock = []
  const pin = (mediaType: 'video' | 'audio') =>
    addOrToggleQuickFavoriteItem({
      kind: 'media',
      refId: `old ${mediaType}`,
      name: 'Clip',
      mediaName: 'Clip',
      mediaType,
    })
  // The second 'audio' repeats a favourite that is already there and must be dropped, which leaves
  // two.
  for (const type of ['video', 'audio', 'audio'] as const) pin(type)
  // Fresh ids, as after a restart: neither 'old video' nor 'old audio' is in the bank.
  state.videoLoopsBank = [clip, { ...clip, id: 'track', url: 'clip.mp3', mediaType: 'audio' }]
  const launched = vi.spyOn(actions, 'launchMediaObjectToLive')
  for (const item of state.quickFavoritesDock) triggerQuickFavoriteItem(pressedHere(), item)
  // Equal to the bank, in its order: the film's favourite found the film and the track's found the
  // track, though both are called Clip.
  expect(launched.mock.calls.map(([, item]) => item)).toEqual(state.videoLoopsBank)
  // The fake launch leaves the film on air even after the track was fired, so only the first
  // favourite may say that it is on.
  expect(state.quickFavoritesDock.map(isQuickFavoriteItemOnAir)).toEqual([true, false])
})

test('a favourite shows the picture that was pinned, or says that it is gone, and never another one of its name', () => {
  const picture = (folder: string) =>
    ({ id: `new ${folder}`, name: '1', url: `file:///${folder}/1.png`, mediaType: 'image' }) as const
  // Both pictures are named 1 and differ only in id and folder, and the wrong one stands first in
  // the bank.
  const [other, pinned] = [picture('Boda'), picture('Anuncios')]
  const favourite = { uid: '', kind: 'media', refId: 'old', name: '1', mediaName: '1', mediaType: 'image' } as const
  const launched = vi.spyOn(actions, 'launchMediaObjectToLive')
  const fire = (item: QuickFavoriteItem) => triggerQuickFavoriteItem(pressedHere(), item)
  state.videoLoopsBank = [other, pinned]
  fire({ ...favourite, mediaUrl: pinned.url })
  // Without a mediaUrl there is only the name to go by, and the first picture of that name is
  // taken.
  fire(favourite)
  state.videoLoopsBank = [other]
  // The pinned address is known but its picture is gone. The one from Boda must not step in, so
  // the list of launches stays at two.
  fire({ ...favourite, mediaUrl: pinned.url })
  expect(launched.mock.calls.map(([, item]) => item)).toEqual([pinned, other])
  expect(asked.at(-1)).toContain('no está cargado')
})

test('a favourite whose folder lies elsewhere by now shows that it is on air', () => {
  const image = { name: '1', mediaType: 'image' } as const
  // The drive has changed from D: to E:, while the folder Boda and the file name are the same.
  const moved = { ...image, id: 'new', url: 'file:///E:/Boda/1.png' }
  state.videoLoopsBank = [moved]
  Object.assign(state, { isEventImageOnAir: true, activePgmImageItem: moved })
  const favourite = { uid: '', kind: 'media', refId: 'old', mediaName: '1', ...image } as const
  const isShown = (mediaUrl: string) => isQuickFavoriteItemOnAir({ ...favourite, mediaUrl })
  // Boda/1.png is recognised on the other drive; Anuncios/1.png has the same file name but another
  // folder, and is not.
  expect([isShown('file:///D:/Boda/1.png'), isShown('file:///D:/Anuncios/1.png')]).toEqual([true, false])
})

test('a favourite of a deleted carousel says so', () => {
  triggerQuickFavoriteItem(pressedHere(), { uid: '', kind: 'carousel', refId: 'gone', name: 'Anuncios' })
  expect(asked).toEqual(['Ese Carrusel ya no está guardado.'])
})

test('the first item makes a setlist for today', () => {
  // With no fake timers switched on this mocks only Date, so real timers go on running. The clock
  // is given back before the check.
  vi.setSystemTime(new Date('2026-05-03T09:05:00'))
  addMasterEventItem({ kind: 'preset', presetId: 'aurora', name: '🌌 Aurora' })
  addMasterEventItem({ kind: 'song', refId: 'himno', name: '🎵 Himno' })
  vi.useRealTimers()
  // The name has the day before the month, 3/5/2026, and the date field is in ISO order. Both
  // items are in one setlist, so the second did not make another.
  expect(getActiveEvent()).toMatchObject({
    name: 'Setlist 3/5/2026',
    date: '2026-05-03',
    time: '09:05',
    items: [{ name: '🌌 Aurora' }, { name: '🎵 Himno' }],
  })
})

test('windows load what comes next, but for a film that one on its way would be put off by', async () => {
  const film = (url: string): SetlistItem => ({ kind: 'video', videoData: { ...clip, url }, name: url })
  const hymn: SetlistItem = { kind: 'song', refId: 'himno', name: 'Himno' }
  const lesson: SetlistItem = { kind: 'presentation', presId: 'deck', name: 'Clase' }
  // The items are read back from the setlist because what follows is found by id, and the same
  // hymn is in the list twice.
  for (const item of [hymn, film('one.mp4'), film('two.mp4'), hymn, lesson]) addMasterEventItem(item)
  const items = getActiveEvent()?.items ?? []
  // Place 0 is followed by one.mp4, which is announced. Place 1 is itself a film, so two.mp4 is
  // not. Place 3 is followed by the deck, which gives the single PRES_AHEAD.
  for (const place of [0, 1, 3]) triggerMasterEventItem(pressedHere(), items[place] as SetlistItem, { goLive: true })
  await heardTypes()
  expect(heard.flatMap((message) => (message.type === 'VIDEO_AHEAD' ? message.url : []))).toEqual(['one.mp4'])
  expect(heard.filter(({ type }) => type === 'PRES_AHEAD')).toHaveLength(1)
})
