/*
 * Runs the actions for the text on air against the shared state and checks what comes of them in
 * three places: the state itself, the automation events gathered in `events`, and the messages
 * that another window has `heard`. Before each test the state is set anew and both lists are
 * emptied, so that places such as `events.slice(2)` count from the test's own first action.
 * Messages arrive with a delay, so `heardTypes()` is awaited before a test reads or empties
 * `heard`. To act as the second console, a test sets `IS_COMPANION_CONTROL_WIN`; to hear from the
 * other side, it posts through `otherWindow`.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { renderFrame } from '#live/frames/frame-loop'
import { noteOnItsWay } from '#live/media/on-its-way'
import { toggleBlackout } from '#live/switcher/master-toggles'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { joinLiveSync } from '#live/windows/control-windows'
import { textIsKnown } from '#live/windows/live-sync'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { noLogo } from '#model/scenes/logo-source'
import type { Slide, Song } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { onAutomationEvent } from '#state/automation'
import { openStore } from '#state/open-store'
import { pressedHere } from '#state/press'
import { save } from '#state/save'
import { state } from '#state/state'
import { asked, heard, heardTypes, otherWindow } from '#testing/other-window'
import { closeLiveWorshipSong } from './close'
import { deleteSong } from './delete-song'
import { editSong } from './edit-song'
import { goLiveWithSlideItem } from './go-live'
import { toggleHideMainLyrics } from './hide'
import { setPlaylistEntryLook } from './playlist-look'
import { previewWorshipSlideItem } from './preview'
import { jumpToWorshipSlide, stepWorshipSlide } from './slides'
import { stepSlideBars } from './step-bars'
import { preparedPicture, takeWorshipToProgram } from './take-prepared'
import { setSlideFade, setTargetStyle, showLook } from './target-look'
import { previewBibleVerse } from './verses'
import { offerWorshipActions } from './worship-actions'

const events: string[] = []
// Fields without a value are left out: a close reads `on_song_close Santo`, the end of the logo
// just `on_logo_off`. The listener stays for all tests, so the list is emptied between them and
// never replaced.
onAutomationEvent((event, { name, slide }) => events.push([event, name, slide].filter(Boolean).join(' ')))

const scene = (id: string) => ({ id, name: `Escena ${id}`, layers: [createBaseSolidLayer()] })
/**
 * One slide for each character, where a space makes a blank one: `' ab'` gives a blank slide, then
 * a, then b.
 */
const slidesOf = (texts: string): Slide[] =>
  [...texts].map((text) => ({ tag: 'VERSO', text: text.trim(), isBlank: text === ' ', metaTags: {} }))

/**
 * Santo begins with a blank slide and has no look of its own, while Digno brings a background and
 * a style. Tests choose between them for that difference.
 */
const santo: Song = { id: 'santo', title: 'Santo', author: 'Ana', slides: slidesOf(' ab') }
const digno: Song = { id: 'digno', title: 'Digno', bgPresetId: 'q', defaultThemeId: 't2', slides: slidesOf('cde') }

await joinLiveSync()

beforeEach(async () => {
  // Lets in what the test before has sent, so that it can't arrive once the lists are empty.
  await heardTypes()
  // A test may add an action, such as the mock for the metronome, which must not answer in the
  // next one.
  for (const name of Object.keys(actions)) delete actions[name as keyof typeof actions]
  offerSwitcherActions()
  offerWorshipActions()
  // What is set below wins over the fields of `nothingOnAir()`, since it comes after them.
  Object.assign(state, nothingOnAir(), {
    presets: [scene('p'), scene('q')],
    previewScene: scene('p'),
    selectedPreviewPresetId: 'p',
    programScene: scene('p'),
    liveProgramPresetId: 'p',
    songsDb: [santo, digno],
    freeTextsDb: [],
    worshipPlaylist: [{ id: 'wp_1', type: 'song', refId: 'santo', title: 'Santo' }],
    worshipThemes: [{ id: 't1', name: '' }],
    previewWorshipItem: null,
    editingWorshipItem: null,
    closeSongGoToLogo: false,
    IS_COMPANION_CONTROL_WIN: false,
  })
  // Awaited again before the lists are emptied, so that nothing the reset sends counts as the
  // test's own.
  await heardTypes()
  heard.length = 0
  events.length = 0
})

/**
 * Read from the state at each call, so that a test sees the record of that moment and not one from
 * before an action.
 */
const live = () => state.liveWorshipState

test('a song in preview shows its first words, opens in the editor and reaches no window', async () => {
  previewWorshipSlideItem(santo)
  // Slide 0 of Santo is blank, so its first words are at 1. The style stays empty here; going live
  // is what fills one in.
  expect(state.previewWorshipItem).toMatchObject({ title: 'Santo', slideIdx: 1, themeId: '', slideFadeMs: 380 })
  expect(state.editingWorshipItem).toEqual({ id: 'santo', catType: 'song' })
  expect(await heardTypes()).toEqual([])
})

test('going live takes the place of a song, with one event, one snapshot of both, and the background of its own', async () => {
  goLiveWithSlideItem(pressedHere(), santo, 'song', { slideIdx: 7 })
  // Santo has slides 0 to 2, so the 7 that was asked for becomes 2. The fade begins at 0.02, not
  // at 0.
  expect(live()).toMatchObject({ active: true, masterFadeAlpha: 0.02, slideIdx: 2, themeId: 'th_adoracion_ocean' })
  // The first song's message has to be in before the second goes live, so that `heard[1]` is
  // surely the one for Digno.
  await heardTypes()
  goLiveWithSlideItem(pressedHere(), digno)
  expect(await heardTypes()).toEqual(['STATE_UPDATE', 'STATE_UPDATE'])
  expect(heard[1]).toMatchObject({
    programScene: { id: 'q' },
    liveWorshipState: { title: 'Digno', slideIdx: 0, themeId: 't2', masterFadeAlpha: 0.02 },
  })
  // Santo has no background and takes no scene; Digno takes q. A song that is replaced raises no
  // close.
  expect(events).toEqual(['on_song_start Santo', 'on_song_start Digno', 'on_take_preset Escena q'])
})

test('a cut between slides stays for the songs that follow', () => {
  // Set with nothing on air or in preview, so the value has to be remembered apart from any song.
  setSlideFade(0)
  previewWorshipSlideItem(santo)
  expect(state.previewWorshipItem?.slideFadeMs).toBe(0)
  goLiveWithSlideItem(pressedHere(), santo)
  expect(live().slideFadeMs).toBe(0)
})

test('a song ends the film on air, also when its background is the scene below', () => {
  // Digno's background is q. From p the scene changes along with the song; with q on air already
  // there is no scene to change, and the film has to end all the same.
  for (const liveProgramPresetId of ['p', 'q']) {
    Object.assign(state, { liveProgramPresetId, isEventVideoOnAir: true, activePgmVideoItem: { name: 'Testimonio' } })
    goLiveWithSlideItem(pressedHere(), digno)
    expect(state.isEventVideoOnAir).toBe(false)
  }
})

test('a preview that is older than the last edit goes live with what the library has', () => {
  previewWorshipSlideItem(santo)
  const old = state.previewWorshipItem
  // The library gets a new record, while `old` keeps the former title.
  state.songsDb = [{ ...santo, title: 'Santo es el Señor' }]
  // Nothing is on air, so the jump puts the old preview there, at the slide asked for but with the
  // title from the library.
  jumpToWorshipSlide(pressedHere(), 1, old)
  expect(live()).toMatchObject({ title: 'Santo es el Señor', slideIdx: 1 })
})

// The first number in the text counts: `72-80` gives 72. It is passed on without limits, also 0
// and 300, and a text without digits gives undefined.
test.each([
  ['72 bpm', 72],
  ['72-80', 72],
  ['♩ = 72.5', 72.5],
  ['300', 300],
  ['0', 0],
  ['rápida', undefined],
  ['', undefined],
  [96, 96],
])('the tempo "%s" sets the metronome to %s', (bpm, tempo) => {
  const setWorshipAutoBpm = vi.fn()
  Object.assign(actions, { setWorshipAutoBpm })
  // No stored song has this id, so none can stand in for the tempo given here.
  goLiveWithSlideItem(pressedHere(), { ...santo, id: 'new', bpm })
  expect(setWorshipAutoBpm.mock.lastCall?.[0]).toBe(tempo)
})

test('steps crossfade up to the ends, with an event each; jumps raise none', async () => {
  goLiveWithSlideItem(pressedHere(), digno)
  // Digno starts at slide 0, so the step back changes nothing and raises no event. The next goes
  // two on, from c to e.
  stepWorshipSlide(-1)
  stepWorshipSlide(2)
  expect(live()).toMatchObject({ slideIdx: 2, slideFadeAlpha: 0.01, prevSlideObj: { text: 'c' } })
  // Both the step and the jump to 3 end at slide 2, which is on air already. No new crossfade
  // starts, so the slide before is still c and not e.
  stepWorshipSlide(1)
  jumpToWorshipSlide(pressedHere(), 3)
  expect(live().prevSlideObj).toMatchObject({ text: 'c' })
  state.isLogoMode = true
  // A jump to the slide on air still ends the logo.
  jumpToWorshipSlide(pressedHere(), 2)
  // It is there already.
  expect(live().prevSlideObj).toMatchObject({ text: 'c' })
  expect(state.isLogoMode).toBe(false)
  // The first two events are Digno's start and its background. Slides count from 1 in events, so
  // index 2 is told as 3.
  expect(events.slice(2)).toEqual(['on_song_slide Digno 3', 'on_logo_off'])
})

test('a close fades, tells the windows once and not at its end, and is one event however often it is asked for', async () => {
  goLiveWithSlideItem(pressedHere(), santo)
  await heardTypes()
  heard.length = 0
  closeLiveWorshipSong(pressedHere())
  // The text is closing already, so this adds neither a message nor an event.
  closeLiveWorshipSong(pressedHere())
  expect(live()).toMatchObject({ active: true, closing: true })
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  // Five frames of 100 ms each bring the fade to its end, and only then is the text no longer
  // active.
  for (let frame = 0; frame < 5; frame++) renderFrame(state.lastFrameTime + 100)
  expect(live().active).toBe(false)
  // The list was not emptied, so the one message is still that of the start of the close.
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  closeLiveWorshipSong(pressedHere())
  expect(events.slice(1)).toEqual(['on_song_close Santo'])
})

test.each([
  ['by hand', () => closeLiveWorshipSong(pressedHere()), true],
  ['by a blackout', toggleBlackout, true],
  ['by what takes its place', () => closeLiveWorshipSong(pressedHere(), { skipLogo: true }), false],
])('closed %s, the logo the operator has chosen to follow shows: %s', (_, close, isLogoMode) => {
  Object.assign(state, { closeSongGoToLogo: true, logoSource: { ...noLogo(), type: 'preset', scene: scene('logo') } })
  goLiveWithSlideItem(pressedHere(), santo)
  // Only the blackout uses this press; the other two cases make their own.
  close(pressedHere())
  expect(state.isLogoMode).toBe(isLogoMode)
  expect(events.filter((event) => event.startsWith('on_song_close'))).toHaveLength(1)
})

test('a film that is launched as the text closes comes, and no logo in its place', () => {
  Object.assign(state, { closeSongGoToLogo: true, logoSource: { ...noLogo(), type: 'preset', scene: scene('logo') } })
  goLiveWithSlideItem(pressedHere(), santo)
  // The promise never settles, so the film is still on its way when the text closes.
  noteOnItsWay(pressedHere(), { id: 'f', name: 'Film', url: 'f.webm', mediaType: 'video' }, new Promise(() => {}))
  closeLiveWorshipSong(pressedHere())
  expect(state.isLogoMode).toBe(false)
})

test('the words leave the main picture only while something is on air', () => {
  // With nothing on air the switch stays off, or the next text would begin without its words.
  toggleHideMainLyrics()
  expect(live().hideMainText).toBe(false)
  goLiveWithSlideItem(pressedHere(), santo)
  toggleHideMainLyrics()
  expect(live().hideMainText).toBe(true)
  goLiveWithSlideItem(pressedHere(), digno)
  // Hidden words belong to one text: the next one shows its own again.
  expect(live().hideMainText).toBe(false)
})

test('an edit reaches playlist, preview and air; the slide on air stays the one that is read', async () => {
  goLiveWithSlideItem(pressedHere(), santo, 'song', { themeId: 't9', slideIdx: 2 })
  previewWorshipSlideItem(santo, 'song', { themeId: 't8' })
  // A slide put in front moves all others by one. On air b goes from 2 to 3, in preview a goes
  // from 1 to 2, so both go on showing the same words.
  const slides = [...slidesOf('X'), ...santo.slides]
  expect(await editSong('song', 'santo', { title: 'Santo, santo', slides })).toBe(true)
  expect(state.worshipPlaylist).toMatchObject([{ title: 'Santo, santo' }])
  expect(state.previewWorshipItem).toMatchObject({ title: 'Santo, santo', slideIdx: 2, themeId: 't8' })
  expect(live()).toMatchObject({ title: 'Santo, santo', slideIdx: 3, themeId: 't9' })
  // The message with the edit may take more than one round to arrive, so the newest is looked at
  // until it has the new title.
  await vi.waitFor(async () => {
    await heardTypes()
    expect(heard.at(-1)).toMatchObject({ liveWorshipState: { title: 'Santo, santo' } })
  })
})

test('a song takes its new name and look along to where it was put for a meeting; looks of other meetings stay', async () => {
  const entry = (id: string, themeId = '') => ({ id, type: 'song', refId: 'santo', title: 'Santo', themeId }) as const
  const meeting = (id: string) => ({
    ...{ id, name: id, date: '', time: '' },
    items: [{ kind: 'song', refId: 'santo', name: '🎵 Santo' } as const],
    worshipPlaylist: [entry('wp_1')],
  })
  Object.assign(state, {
    events: [meeting('mañana'), meeting('noche')],
    activeEventId: 'noche',
    worshipPlaylist: [entry('wp_1'), entry('wp_2', 'own')],
  })
  // The entry without a style takes the song's new one, and `own` stays. Neither entry has a
  // background, so both take q.
  await editSong('song', 'santo', { title: 'Digno', defaultThemeId: 't2', bgPresetId: 'q' })
  expect(state.worshipPlaylist).toMatchObject([
    { title: 'Digno', themeId: 't2', bgPresetId: 'q' },
    { title: 'Digno', themeId: 'own', bgPresetId: 'q' },
  ])
  // Only the open meeting, `noche`, gets the new look. In the other one just the name changes, in
  // its items and in its playlist.
  const [morning, evening] = state.events
  expect(evening?.items).toMatchObject([{ name: '🎵 Digno', themeId: 't2' }])
  expect(morning?.items).toEqual([{ kind: 'song', refId: 'santo', name: '🎵 Digno' }])
  expect(morning?.worshipPlaylist).toEqual([{ ...entry('wp_1'), title: 'Digno' }])

  // The entry named here changes alone: the other one keeps t2, though it is of the same song.
  setPlaylistEntryLook(pressedHere(), 'wp_2', { themeId: 't3' })
  expect(state.worshipPlaylist).toMatchObject([{ themeId: 't2' }, { themeId: 't3' }])
})

test('a passage keeps its look in the lists of the meeting, however it was given', () => {
  const verseList = [{ book: 'Juan', ch: 3, v: 16, NTV: 'Porque de tal manera' }]
  const title = 'Juan 3:16 (NTV)'
  Object.assign(state, {
    events: [{ id: 'e', name: '', date: '', time: '', items: [{ kind: 'verse', verseList, name: `📖 ${title}` }] }],
    worshipPlaylist: [{ id: 'wp_1', type: 'verse', verseList, version: 'NTV', title }],
  })
  // The style is given by way of the preview and the background by way of the playlist entry. Both
  // have to reach the entry and the meeting's item, which have no `refId` to be found by.
  previewBibleVerse(verseList, 'NTV')
  setTargetStyle('t2')
  setPlaylistEntryLook(pressedHere(), 'wp_1', { bgPresetId: 'q' })
  const look = { themeId: 't2', bgPresetId: 'q' }
  expect([state.worshipPlaylist, state.events[0]?.items]).toMatchObject([[look], [look]])
})

test('a song that is filed among the texts, too, goes on air as it was changed there', () => {
  previewWorshipSlideItem(santo)
  // Not awaited: the edit is in the state before the call returns, so the take that follows finds
  // it. The preview was opened as a song and goes on air as a text.
  editSong('text', 'santo', { slides: slidesOf('X') })
  takeWorshipToProgram(pressedHere())
  expect(live()).toMatchObject({ itemType: 'text', slides: [{ text: 'X' }] })
})

test('a style or background chosen in the playlist is the song’s from now on, and changes what is on air', () => {
  goLiveWithSlideItem(pressedHere(), santo)
  setPlaylistEntryLook(pressedHere(), 'wp_1', { themeId: 't2' })
  setPlaylistEntryLook(pressedHere(), 'wp_1', { bgPresetId: 'q' })
  expect(state.worshipPlaylist).toMatchObject([{ themeId: 't2', bgPresetId: 'q' }])
  expect(state.songsDb[0]).toMatchObject({ defaultThemeId: 't2', bgPresetId: 'q' })
  expect(live().themeId).toBe('t2')
  expect(state.liveProgramPresetId).toBe('q')
  // An empty style takes nothing off the air: the text keeps the one it has.
  setPlaylistEntryLook(pressedHere(), 'wp_1', { themeId: '' })
  expect(live().themeId).toBe('t2')

  // With nothing on air any more, the next change has to show in the preview instead.
  closeLiveWorshipSong(pressedHere(), { immediate: true })
  previewWorshipSlideItem(state.songsDb[0])
  setPlaylistEntryLook(pressedHere(), 'wp_1', { themeId: 't3' })
  expect(state.previewWorshipItem).toMatchObject({ themeId: 't3', bgPresetId: 'q' })
})

test('the bars of a slide are its song’s, too, within 1 and 64', () => {
  goLiveWithSlideItem(pressedHere(), santo)
  stepSlideBars('program', 1, 1)
  // The slide had no bars stored, and one step gives 5, so counting starts from 4.
  expect(live().slides[1]?.bars).toBe(5)
  // The block for the editor is written along with the number, so that the two agree.
  expect(state.songsDb[0]?.slides[1]).toMatchObject({ bars: 5, editorRawBlock: '[VERSO | 5b]\na' })
  // 5 less 9 would be -4, which is held at 1.
  stepSlideBars('program', 1, -9)
  expect(state.songsDb[0]?.slides[1]?.bars).toBe(1)
})

test('GO takes the text, and the scene that waits, unless the text has a background of its own', () => {
  Object.assign(state, { previewScene: scene('q'), selectedPreviewPresetId: 'q' })
  previewWorshipSlideItem(santo)
  takeWorshipToProgram(pressedHere())
  // Santo has no background, so the waiting scene q comes with it.
  expect([state.liveProgramPresetId, live().title, live().slideIdx]).toEqual(['q', 'Santo', 1])

  Object.assign(state, {
    presets: [...state.presets, scene('r')],
    previewScene: scene('r'),
    selectedPreviewPresetId: 'r',
  })
  previewWorshipSlideItem(digno)
  takeWorshipToProgram(pressedHere())
  // Digno's own q wins over r, which was waiting.
  expect([state.liveProgramPresetId, live().title]).toEqual(['q', 'Digno'])
})

test('a text without a background stays over the scene on air, not over the one that a take has left in preview', () => {
  goLiveWithSlideItem(pressedHere(), digno)
  previewWorshipSlideItem(santo)
  // Digno's take put q on air and left p in preview. The prepared picture shows Santo over q, as
  // the take then does.
  expect([state.selectedPreviewPresetId, preparedPicture().selectedPreviewPresetId]).toEqual(['p', 'q'])
  takeWorshipToProgram(pressedHere())
  expect([state.liveProgramPresetId, live().title]).toEqual(['q', 'Santo'])
})

test('a text stays over the scene on air when an overlay was clicked before', () => {
  Object.assign(state, { previewScene: { ...scene('q'), isOverlay: true }, selectedPreviewPresetId: 'q' })
  previewWorshipSlideItem(santo)
  // The overlay q is selected, but it can't be the ground for a text, so the scene on air, p,
  // stays.
  expect(preparedPicture().selectedPreviewPresetId).toBe('p')
  takeWorshipToProgram(pressedHere())
  expect([state.liveProgramPresetId, live().title]).toEqual(['p', 'Santo'])
})

test('a deleted song is gone everywhere, at once', () => {
  goLiveWithSlideItem(pressedHere(), santo)
  previewWorshipSlideItem(santo)
  deleteSong(pressedHere(), 'song', 'santo')
  // Read straight after the call, without a frame or a wait: the text leaves the air without a
  // fade, yet its close is still told as an event.
  expect(state).toMatchObject({
    songsDb: [digno],
    worshipPlaylist: [],
    previewWorshipItem: null,
    editingWorshipItem: null,
    liveWorshipState: { active: false },
  })
  expect(events.at(-1)).toBe('on_song_close Santo')
})

test('a song stays in the playlist and on air when the copy among the texts is deleted', () => {
  goLiveWithSlideItem(pressedHere(), santo)
  // Files a copy with the same id among the texts, so that only the kind tells the two apart.
  editSong('text', 'santo', santo)
  deleteSong(pressedHere(), 'text', 'santo')
  expect(state).toMatchObject({
    songsDb: [santo, digno],
    freeTextsDb: [],
    worshipPlaylist: [{ id: 'wp_1' }],
    liveWorshipState: { active: true },
  })
})

test('the second console sends what it changes on air, and nothing that it only shows', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  goLiveWithSlideItem(pressedHere(), santo)
  expect(await heardTypes()).toEqual(['COMPANION_SYNC_WORSHIP'])
  // The message has the text alone, without the scene or anything else of this window's state.
  expect(Object.keys(heard[0] ?? {})).toEqual(['type', 'liveWorshipState'])
  closeLiveWorshipSong(pressedHere())
  expect(await heardTypes()).toEqual(['COMPANION_SYNC_WORSHIP', 'COMPANION_SYNC_WORSHIP'])
  // The text is closing already, so no third message goes out.
  closeLiveWorshipSong(pressedHere())
  expect(await heardTypes()).toHaveLength(2)
})

test('the second console tells a new fade alone: the main one may have gone on to the next slide', async () => {
  goLiveWithSlideItem(pressedHere(), santo)
  // Only the fade is sent. It is joined to the text on air, whose song and active state stay as
  // they were.
  otherWindow.postMessage({ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: { slideFadeMs: 800 } })
  await expect.poll(() => live()).toMatchObject({ slideFadeMs: 800, refId: 'santo', active: true })
  state.IS_COMPANION_CONTROL_WIN = true
  // Marks the text as it is now as known to the other side, so that only what changes from here on
  // is told.
  textIsKnown()
  await heardTypes()
  heard.length = 0
  setSlideFade(400)
  await heardTypes()
  expect(heard).toEqual([{ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: { slideFadeMs: 400 } }])
})

test('the second console tells only what it changed of a song: the main one may have gone on to the next slide', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  goLiveWithSlideItem(pressedHere(), santo)
  await heardTypes()
  heard.length = 0
  editSong('song', 'santo', { slides: santo.slides.toReversed() })
  await heardTypes()
  // The edit may send messages of other types as well, so the one about the text is picked out.
  const [told] = heard.filter((message) => message.type === 'COMPANION_SYNC_WORSHIP')
  expect(told?.liveWorshipState.slides?.[0]?.text).toBe(santo.slides.at(-1)?.text)
  expect(told?.liveWorshipState).not.toHaveProperty('active')
})

test('the second console tells nothing of a fade that both see', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  goLiveWithSlideItem(pressedHere(), santo)
  await heardTypes()
  heard.length = 0
  // The frame moves the fade of the text on air. As each console runs that fade by itself, the
  // message below must hold the style and no alpha.
  renderFrame(state.lastFrameTime + 50)
  expect(live().masterFadeAlpha).toBeGreaterThan(0.02)
  showLook({ themeId: 't3' })
  await heardTypes()
  expect(heard).toEqual([{ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: { themeId: 't3' } }])
})

test('when both consoles write in the song on air, the hall gets the words of both', async () => {
  state.songsDb = [santo, digno]
  // The store first gets the song as it was before either edit, cde, as the common ground for Cde
  // from here and cdE from there.
  expect(await save('songsDb')).toBe(true)
  goLiveWithSlideItem(pressedHere(), digno)
  const textsOf = (slides?: readonly Slide[]) => slides?.map(({ text }) => text)
  editSong('song', 'digno', { slides: slidesOf('Cde') })
  expect(await save('songsDb')).toBe(true)

  const otherConsole = await openStore('zolvavj_store')
  const slides = slidesOf('cdE')
  otherWindow.postMessage({ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: { slides } })
  // The slides from there replace the ones on air whole, so the C written here is gone for the
  // moment.
  await expect.poll(() => textsOf(live().slides)).toEqual(['c', 'd', 'E'])
  const joined = [santo, { ...digno, slides: slidesOf('CdE') }]
  await otherConsole.write({ zolvavj_songs_v55: joined })
  // The hall follows the joined library only after a pause of 1000 ms without news, so this needs
  // more time than a poll has by default.
  await expect.poll(() => textsOf(live().slides), { timeout: 5000 }).toEqual(['C', 'd', 'E'])
})

test('a song that the second console puts on air is on air here, over its own libraries', async () => {
  state.isEventImageOnAir = true
  // No library here has the id `new`, so the text must be shown from the message alone.
  const text = { ...live(), active: true, refId: 'new', title: 'Nuevo' }
  otherWindow.postMessage({ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: text })
  // The text itself comes first; this then clears the way for it, and the picture on air ends with
  // a message of its own.
  otherWindow.postMessage(asked('goesOnAir', 'text'))
  expect(await heardTypes()).toEqual(['STATE_UPDATE', 'IMAGE_SYNC'])
  expect(heard[0]).toMatchObject({ liveWorshipState: { title: 'Nuevo' } })
  expect(state.songsDb).toEqual([santo, digno])
})
