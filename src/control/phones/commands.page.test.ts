/*
 * Sends phone commands to the real desk actions and reads the outcome from the state and from the
 * snapshot that phones get. Before each test the actions are offered, the state is filled with
 * small libraries, and a scene is put on air. Most cases are rows of a command, its arguments and
 * what should be on air afterwards, and many of them check that a stale or malformed tap changes
 * nothing. The later tests follow taps that have to wait for a file to load.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { offerDeckActions } from '#live/decks/start-decks'
import { offerMediaActions } from '#live/media/start-media'
import { offerNoticeActions } from '#live/notices/start-notices'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { offerWorshipActions } from '#live/worship/worship-actions'
import type { PresentationDeck } from '#model/media/media-records'
import { livePresentationAtStart } from '#model/media/media-records'
import { liveWorshipAtStart } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import clipUrl from '#testing/clip.webm?url'
import { executeRemoteMobileCommand as tap } from './commands'
import { buildRemoteMobileSnapshot as snapshot } from './snapshot'

/**
 * No field but the text matters to these tests; the others are there to complete the record.
 */
const slide = (text: string) => ({ tag: '', text, isBlank: false, metaTags: {} })
const song = (id: string, ...words: string[]) => ({ id, title: `Canto ${id}`, slides: words.map(slide) })
const scene = (id: string) => ({ id, name: id, layers: [] })
const deck = (id: string, count: number): PresentationDeck => ({
  id,
  title: `Clase ${id}`,
  kindBadge: 'PDF',
  createdAt: 1,
  slideCount: count,
  slides: Array.from({ length: count }, (_, index) => ({ index, label: '', dataUrl: '', notes: `Nota ${index + 1}` })),
})
const verse = (book: string, ch: number, v: number, NTV: string) => ({ book, ch, v, NTV })

beforeEach(() => {
  // Commands call actions with ?., so an action that was not offered would be skipped without an
  // error. The offers therefore come before the take at the end of this setup.
  offerSwitcherActions()
  offerWorshipActions()
  offerDeckActions()
  offerNoticeActions()
  Object.assign(actions, { preparePresetInPreview, showAlert: vi.fn() })
  Object.assign(state, {
    presets: [scene('first'), scene('aurora'), { ...scene('zócalo'), isOverlay: true }],
    activeOverlayIds: [],
    songsDb: [song('a', 'uno', 'dos', 'tres'), song('b', 'otro')],
    freeTextsDb: [song('t', 'lectura')],
    presentationsDb: [deck('p', 3), deck('q', 4)],
    selectedPresentationId: 'q',
    pvwPresentationSlideIdx: 2,
    liveWorshipState: liveWorshipAtStart(),
    livePresentationState: livePresentationAtStart(),
    isLogoMode: false,
    isBlackout: false,
    activeBibleVersion: 'NTV',
    bibleDb: [
      ...[1, 2, 3, 4, 5].map((v) => verse('Salmos', 23, v, `Renglón ${v}`)),
      verse('Salmos', 24, 1, 'Otro canto'),
      verse('Juan', 3, 16, 'Luz para la aldea'),
    ],
    events: [
      {
        id: 'ev',
        name: 'Domingo',
        items: [
          { id: 'i1', kind: 'song', refId: 'a', name: 'Canto a' },
          { id: 'i2', kind: 'song', refId: 'b', name: 'Canto b' },
        ],
      },
    ],
    activeEventId: 'ev',
  })
  // Each test begins with 'first' on air, so a command that wrongly changes the scene can be
  // noticed.
  preparePresetInPreview('first')
  actions.takePreviewToProgram?.(pressedHere())
})

/**
 * Gives the title and the slide on air. With no text on air the title is empty, so ' 0' in the
 * rows below means that nothing was put there.
 */
const text = () => `${state.liveWorshipState.title} ${state.liveWorshipState.slideIdx}`
const slides = () => `${state.livePresentationState.presId} ${state.livePresentationState.slideIdx}`

// An id outranks the place: idx 1 with the id 'i1' gives Canto a, and an id that is gone gives
// nothing instead of the item at that place. Without goLive a passage goes to the preview, so the
// text on air stays empty.
test.each([
  ['an item by its place', 'setlist_trigger', { idx: 1 }, 'Canto b 0'],
  ['one that was sorted elsewhere meanwhile', 'setlist_trigger', { idx: 1, id: 'i1' }, 'Canto a 0'],
  ['one that is gone', 'setlist_trigger', { idx: 1, id: 'i9' }, ' 0'],
  ['no place at all', 'setlist_trigger', {}, ' 0'],
  ['a song', 'song_go_live', { id: 'b', type: 'song' }, 'Canto b 0'],
  ['a free text', 'song_go_live', { id: 't', type: 'text' }, 'Canto t 0'],
  ['a passage', 'bible_query_go', { query: ' salmos 23:2-4 ', goLive: true }, 'Salmos 23:2-4 (NTV) 0'],
  [
    'a passage of two chapters',
    'bible_query_go',
    { query: 'Salmos 23:4-24:1', goLive: true },
    'Salmos 23:4-24:1 (NTV) 0',
  ],
  ['verses apart', 'bible_query_go', { query: 'Salmos 23:1,3–5', goLive: true }, 'Salmos 23:1,3-5 (NTV) 0'],
  ['a chapter', 'bible_query_go', { query: 'Salm 23', goLive: true }, 'Salmos 23:1 (NTV) 0'],
  ['words of a verse', 'bible_query_go', { query: 'para la aldea', goLive: true }, 'Juan 3:16 (NTV) 0'],
  ['a passage for the preview', 'bible_query_go', { query: 'Juan 3 16' }, ' 0'],
  ['signs without words', 'bible_query_go', { query: '?', goLive: true }, ' 0'],
])('%s: %s %j puts on air "%s"', (_what, cmd, args, expected) => {
  tap(cmd, args)
  expect(text()).toBe(expected)
})

// The song has three slides, so 2 is its last. The text '2' is no integer and is refused, which
// leaves slide 0.
test.each([
  [{ idx: 2 }, 'Canto a 2'],
  [{ idx: '2' }, 'Canto a 0'],
  [{ idx: 2, refId: 'a' }, 'Canto a 2'],
  // The phone still shows the slides of the song before.
  [{ idx: 2, refId: 'b' }, 'Canto a 0'],
])('with a song on air the tap on a slide %j leads to "%s"', (args, expected) => {
  tap('song_go_live', { id: 'a' })
  tap('slide_jump', args)
  expect(text()).toBe(expected)
})

// With no deck on air and none named, the first of the library is taken: 5 is beyond its three
// slides, so the last one, 2, is shown. Deck 'q' has four, so 3 is valid there. A deck that is
// named but gone is not replaced by another.
test.each([
  ['pres_start', { presId: 'q' }, 'q 0'],
  ['pres_start', { presId: 'gone' }, ' 0'],
  ['pres_goto', { slideIdx: 5 }, 'p 2'],
  ['pres_goto', { slideIdx: 3, presId: 'q' }, 'q 3'],
  ['pres_goto', { slideIdx: 1, presId: 'gone' }, ' 0'],
])('%s %j shows the slide "%s"', (cmd, args, expected) => {
  tap(cmd, args)
  expect(slides()).toBe(expected)
})

test('a scene that is gone leaves on air what is there', () => {
  // With 'aurora' waiting in the preview, a command that took the preview instead of the scene it
  // names would show up here.
  preparePresetInPreview('aurora')
  tap('preset_live', { id: 'gone' })
  expect(state.liveProgramPresetId).toBe('first')
  tap('preset_live', { id: 'aurora' })
  expect(state.liveProgramPresetId).toBe('aurora')
})

test.each([
  ['black', 'blackout', {}, () => state.isBlackout],
  ['no words', 'slide_hide_f9', {}, () => state.liveWorshipState.hideMainText],
  ['an overlay', 'overlay_toggle', { id: 'zócalo' }, () => state.activeOverlayIds.length === 1],
  ['a song of the setlist', 'setlist_trigger', { idx: 1, id: 'i2' }, () => snapshot().liveWorship.active],
])('two people who want %s get it', (_name, cmd, args, isOn) => {
  // Hiding the words is tried with a song on air, so that there are words to hide.
  if (cmd === 'slide_hide_f9') tap('song_go_live', { id: 'a' })
  tap(cmd, { ...args, seen: false })
  // The first tap has already switched it on, so this one still says false while the desk says
  // true, and it is dropped. Without that check it would switch it off again.
  tap(cmd, { ...args, seen: false })
  expect(isOn()).toBe(true)
  tap(cmd, { ...args, seen: true })
  expect(isOn()).toBe(false)
})

test('the ticker keeps its words when a tap brings none', () => {
  tap('notice_toggle', { kind: 'ticker', value: 'Cerramos a las doce', visible: true })
  // An empty value skips the edit and changes only the visibility.
  tap('notice_toggle', { kind: 'ticker', value: '', visible: false })
  expect(state.mainNoticesState.ticker).toMatchObject({ text: 'Cerramos a las doce', visible: false })
})

test('a tap is answered once it is done, and one for a file once that is there or has failed', async () => {
  // Holds the resolve function of the launch in progress, so the test decides when the file is
  // there. Each launch puts a new one here.
  let load = (_isOnAir: boolean) => {}
  actions.launchMediaObjectToLive = () => new Promise((resolve) => (load = resolve))
  const film = { id: 'film', name: 'film', url: 'film.mp4', mediaType: 'video' } as const
  state.videoLoopsBank = [{ ...film, folder: '' }]
  state.events = [
    {
      ...state.events[0],
      id: 'ev',
      name: '',
      date: '',
      time: '',
      items: [{ id: 'v', kind: 'video', name: 'film', videoData: film }],
    },
  ]
  // The same film is launched once from the media bank and once as an item of the setlist; both
  // ways must hand the promise of the launch back to the command.
  for (const [cmd, args] of [
    ['media_trigger', { id: 'film' }],
    ['setlist_trigger', { idx: 0 }],
  ] as const) {
    tap(cmd, { ...args, tap: cmd })
    // This tap comes second but loads nothing, so it is answered first and does not wait for the
    // film.
    tap('blackout', { tap: `${cmd} and black` })
    expect(snapshot().answeredTaps?.at(-1)).toBe(`${cmd} and black`)
    expect(snapshot().answeredTaps).not.toContain(cmd)
    load(false)
    // The answer is noted 500 milliseconds after the promise has settled, so it has to be polled
    // for.
    await expect.poll(() => snapshot().answeredTaps).toContain(cmd)
  }
})

// Object literals inherit 'constructor', but it is not a key of the table itself, so it is ignored
// like any unknown name.
test('names of the language are no commands', () => {
  expect(() => tap('constructor')).not.toThrow()
})

test('phones see the slide in preview while no deck is on air, and the slides of a text that is leaving', () => {
  // No deck is on air, so the snapshot describes the selected deck 'q' at its preview slide. Index
  // 2 is the third slide, hence 'Nota 3'.
  expect(snapshot().livePresentation).toMatchObject({
    active: false,
    presId: 'q',
    slideIdx: 2,
    totalSlides: 4,
    currentNote: 'Nota 3',
  })
  tap('song_go_live', { id: 'a' })
  expect(snapshot().setlist.map(({ onAir }) => onAir)).toEqual([true, false])
  // Closing makes the text inactive at once, yet its three slides stay in the snapshot.
  tap('slide_close')
  expect(snapshot().liveWorship).toMatchObject({ active: false, slides: [{ text: 'uno' }, {}, {}] })
})

test('songs come before free texts, 250 in all', () => {
  // 249 songs and two free texts make 251, one too many: 't1' takes the last place and 't2' is
  // left out.
  state.songsDb = Array.from({ length: 249 }, (_, number) => song(`s${number}`))
  state.freeTextsDb = [song('t1'), song('t2')]
  const { songs } = snapshot()
  expect([songs.length, songs.at(-1)]).toEqual([250, { id: 't1', title: 'Canto t1', author: '', type: 'text' }])
})

test('who stops a film that was launched and has not come yet means that one', async () => {
  offerMediaActions()
  state.videoLoopsBank = [{ id: 'film', name: 'film', url: `/slow${clipUrl}`, mediaType: 'video', folder: '' }]
  // This launch is not awaited, so the film is still loading when the next tap comes.
  tap('media_trigger', { id: 'film', seen: false })
  // Without seen the tap is meant for the film on its way. It waits for the load and then pauses,
  // so the film ends up on air but not playing.
  tap('pgm_vid_playpause', { tap: 'stop' })
  await expect.poll(() => snapshot().answeredTaps).toContain('stop')
  expect(snapshot().media.at(-1)).toMatchObject({ id: 'film', onAir: true })
  expect(snapshot().master.isVideoPlaying).toBe(false)
})
