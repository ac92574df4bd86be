/*
 * Takes Bible passages through going on air, preview, take, a change of version and a new slide
 * length, and checks the state they leave and the messages another window hears. The tests share
 * one state object, which beforeEach puts back to an empty programme with three verses in two
 * versions. Live sync is joined once, before the first test. Messages arrive later than the call
 * that sends them, so tests that look at them wait for heardTypes() first.
 */
import { beforeEach, expect, test } from 'vitest'
import { isQuickFavoriteItemOnAir, isSetlistItemCurrentlyOnAir } from '#live/running-order/on-air'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { joinLiveSync } from '#live/windows/control-windows'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { nothingOnAir } from '#model/media/program-media'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { heard, heardTypes, otherWindow } from '#testing/other-window'
import { closeLiveWorshipSong } from './close'
import { goLiveWithSlideItem } from './go-live'
import { jumpToWorshipSlide } from './slides'
import { takeWorshipToProgram } from './take-prepared'
import { setTargetEmphasis, useStyle } from './target-look'
import {
  goLiveWithBibleVerse,
  previewBibleVerse,
  rebuildLiveAndPreviewBibleSlidesOnCharLimitChange,
  switchLiveBibleVersion,
} from './verses'

const long = (word: string, count: number) => Array.from({ length: count }, () => word).join(' ')
const verse = (v: number, texts = {}): BibleVerseRow => ({ book: 'Juan', ch: 3, v, NTV: `ntv ${v}`, ...texts })
/**
 * At 100 characters a slide, verse 16 has 239 characters in NTV, which makes three parts, and 119
 * in RVR60, which makes two. Verse 18 has NTV alone.
 */
const rows = [verse(16, { NTV: long('ntv', 60), RVR60: long('rvr', 30) }), verse(17, { RVR60: 'rvr 17' }), verse(18)]
const [first, second, third] = rows as [BibleVerseRow, BibleVerseRow, BibleVerseRow]

await joinLiveSync()

beforeEach(async () => {
  await heardTypes()
  offerSwitcherActions()
  Object.assign(state, nothingOnAir(), {
    bibleDb: rows,
    BIBLE_VERSIONS_LIST: ['NTV', 'RVR60'],
    activeBibleVersion: 'NTV',
    verseMaxCharsPerSlide: 100,
    previewWorshipItem: null,
    IS_COMPANION_CONTROL_WIN: false,
  })
  await heardTypes()
  // Emptied after the wait, so that messages from the setup or an earlier test are not counted in
  // this one.
  heard.length = 0
})

/**
 * A function, because each change puts a new object into the state, and one read earlier would go
 * on showing the old passage.
 */
const live = () => state.liveWorshipState
/**
 * Line breaks become spaces, so that the expected texts do not depend on where a line wraps.
 */
const textsOf = ({ slides }: { slides: { text: string }[] }) => slides.map(({ text }) => text.replaceAll('\n', ' '))

// Neighbours join with a hyphen and gaps with a comma, in the order given. 3:18 is the last verse
// of its chapter here, so 3:17, 3:18 and 4:1 make one range, while 3:17 followed by 4:1 skips
// verse 18 and gets a comma.
test.each<[label: string, verses: BibleVerseRow[]]>([
  ['Juan 3:17 (NTV)', [second]],
  ['Juan 3:16-18 (NTV)', [first, second, third]],
  ['Juan 3:16,18 (NTV)', [first, third]],
  ['Juan 3:18,17 (NTV)', [third, second]],
  ['Juan 3:17-4:1 (NTV)', [second, third, { ...verse(1), ch: 4 }]],
  ['Juan 3:17,4:1-2 (NTV)', [second, { ...verse(1), ch: 4 }, { ...verse(2), ch: 4 }]],
])('%s names its verses', (label, verses) => {
  goLiveWithBibleVerse(pressedHere(), verses)
  expect(live()).toMatchObject({ refId: `verse_${label}`, title: label, authorOrRef: label, itemType: 'verse' })
})

test('one verse stands alone; several have their numbers, and parts tell which they are', () => {
  goLiveWithBibleVerse(pressedHere(), second)
  expect(live().slides).toEqual([
    { tag: 'NTV', verseRef: 'Juan 3:17 (NTV)', text: 'ntv 17', isBlank: false, metaTags: {} },
  ])
  goLiveWithBibleVerse(pressedHere(), [second, third])
  expect(textsOf(live())).toEqual(['(17) ntv 17 (18) ntv 18'])
  goLiveWithBibleVerse(pressedHere(), first)
  expect(live().slides[1]).toMatchObject({ tag: 'NTV · 2/3', verseRef: 'Juan 3:16 (NTV) (2/3)' })
  // An empty list gives no passage, and what was on air stays there.
  goLiveWithBibleVerse(pressedHere(), [])
  expect(live().title).toBe('Juan 3:16 (NTV)')
})

test('a verse kept in a playlist has the texts that were installed since', () => {
  // The row passed in below has no TLA text; it is found in the database row of the same verse.
  state.bibleDb = [{ ...second, TLA: 'tla 17' }]
  goLiveWithBibleVerse(pressedHere(), second, 'TLA')
  expect(textsOf(live())).toEqual(['tla 17'])
  // The other way round: verse 18 is not in this database, and the text its own row carries is
  // used.
  goLiveWithBibleVerse(pressedHere(), { ...third, KJV: 'kjv' }, 'KJV')
  expect(textsOf(live())).toEqual(['kjv'])
  goLiveWithBibleVerse(pressedHere(), third, 'TLA')
  expect(textsOf(live())).toEqual(['ntv 18'])
})

test('the reference names the version that is read: one for the whole passage where it can be, and no sample', () => {
  const sample = '(Muestra) De qué trata.'
  // Neither the sample nor the empty text counts as NTV, so verses 16 and 17 can be read in RVR60
  // alone, and verse 18 in NTV alone. No verse has the TLA that is asked for.
  state.bibleDb = [verse(16, { NTV: sample, RVR60: 'rvr 16' }), verse(17, { NTV: '', RVR60: 'rvr 17' }), verse(18)]
  state.BIBLE_VERSIONS_LIST = ['NTV', 'RVR60', 'TLA']
  const shown = (...verses: BibleVerseRow[]) => {
    goLiveWithBibleVerse(pressedHere(), verses, 'TLA')
    return [live().title, live().slides[0]?.tag, ...textsOf(live())]
  }
  const [one, two, three] = state.bibleDb as [BibleVerseRow, BibleVerseRow, BibleVerseRow]
  expect(shown(one)).toEqual(['Juan 3:16 (RVR60)', 'RVR60', 'rvr 16'])
  expect(shown(one, two)).toEqual(['Juan 3:16-17 (RVR60)', 'RVR60', '(16) rvr 16 (17) rvr 17'])
  // No version has both verses, so the reference names NTV and, beside it, the verse that RVR60
  // fills in.
  expect(shown(two, three)).toEqual(['Juan 3:17-18 (NTV, v. 17 RVR60)', 'NTV, v. 17 RVR60', '(17) rvr 17 (18) ntv 18'])
})

test('a version is read also where it lacks some verses, and names those that others fill in', () => {
  // Of these numbers 18 alone is divisible by 3, so it is the one verse without TLA.
  state.bibleDb = [16, 17, 18, 19, 20].map((v) => verse(v, v % 3 ? { TLA: `tla ${v}` } : {}))
  goLiveWithBibleVerse(pressedHere(), state.bibleDb)
  switchLiveBibleVersion('TLA')
  expect(live()).toMatchObject({ title: 'Juan 3:16-20 (TLA, v. 18 NTV)', bibleVersion: 'TLA' })
  expect(textsOf(live()).join(' ')).toBe('(16) tla 16 (17) tla 17 (18) ntv 18 (19) tla 19 (20) tla 20')
})

test('a version that lacks the passage on air changes nothing there', () => {
  goLiveWithBibleVerse(pressedHere(), second, 'RVR60')
  // A finished fade, so that a new one, which would begin at 0.02, could be told from it.
  state.liveWorshipState = { ...live(), slideFadeAlpha: 1 }
  switchLiveBibleVersion('TLA')
  expect(live()).toMatchObject({ title: 'Juan 3:17 (RVR60)', slideFadeAlpha: 1, prevSlideObj: null })
  // The choice of version still holds for what is opened next, though the passage on air keeps its
  // own.
  expect(state.activeBibleVersion).toBe('TLA')
})

// The version changes either while the passage is on air or while it waits in preview and is taken
// afterwards.
test.each([
  ['on air', () => undefined],
  ['in preview', () => takeWorshipToProgram(pressedHere())],
])('a passage that came to another version %s is still that of the setlist and the favourites', (place, take) => {
  const kept = { name: 'Juan 3:17 (NTV)', kind: 'verse', verseList: [second], version: 'NTV' } as const
  if (place === 'on air') goLiveWithBibleVerse(pressedHere(), second)
  else previewBibleVerse(second)
  switchLiveBibleVersion('RVR60')
  take()
  expect(live().title).toBe('Juan 3:17 (RVR60)')
  const areOnAir = (item: typeof kept | (Omit<typeof kept, 'version'> & { version: string })) => [
    isSetlistItemCurrentlyOnAir({ ...item, verseList: [...item.verseList] }),
    isQuickFavoriteItemOnAir({ ...item, verseList: [...item.verseList], uid: '' }),
  ]
  // The rebuilt passage has a new title but the refId it began with, and the entry counts as on
  // air under its first version and the one now read, not under a third.
  expect(areOnAir(kept)).toEqual([true, true])
  expect(areOnAir({ ...kept, version: 'RVR60' })).toEqual([true, true])
  expect(areOnAir({ ...kept, version: 'TLA' })).toEqual([false, false])
})

test('another version comes with a crossfade at the same part, and in preview, too', async () => {
  goLiveWithBibleVerse(pressedHere(), first)
  jumpToWorshipSlide(pressedHere(), 2)
  previewBibleVerse(first, 'NTV', { themeId: 't2' })
  await heardTypes()
  // Leaves out the messages of going on air, so that the check below sees those of the switch
  // alone.
  heard.length = 0
  switchLiveBibleVersion('RVR60')
  // Part 3 of NTV has no counterpart in the two parts of RVR60, so index 2 is held to 1, the last
  // one.
  expect(live()).toMatchObject({ title: 'Juan 3:16 (RVR60)', bibleVersion: 'RVR60', slideIdx: 1, slideFadeAlpha: 0.02 })
  expect(live().prevSlideObj?.tag).toBe('NTV · 3/3')
  expect(await heardTypes()).toEqual(['STATE_UPDATE'])
  expect(state.previewWorshipItem).toMatchObject({ title: 'Juan 3:16 (RVR60)', themeId: 't2' })
  takeWorshipToProgram(pressedHere())
  expect([textsOf(live())[0]?.slice(0, 3), live().bibleVersion, live().themeId]).toEqual(['rvr', 'RVR60', 't2'])
})

test('a prepared passage goes on air as it looks: in the style chosen since, with its emphasis and background', () => {
  state.presets = [{ id: 'q', name: '', layers: [] }]
  previewBibleVerse(first, 'NTV', { bgPresetId: 'q' })
  // Changes the style on air and the one in use, not the prepared item, which was opened without a
  // style of its own. The emphasis below goes to the prepared item.
  useStyle('t3')
  setTargetEmphasis('ALL_CAPS')
  jumpToWorshipSlide(pressedHere(), 1, state.previewWorshipItem)
  expect(live()).toMatchObject({ slideIdx: 1, themeId: 't3', autoStyleOverride: 'ALL_CAPS' })
  expect(state.liveProgramPresetId).toBe('q')
})

test('what is closing comes back when one of its slides is clicked', () => {
  goLiveWithBibleVerse(pressedHere(), first)
  previewBibleVerse(first, 'NTV')
  closeLiveWorshipSong(pressedHere())
  // The refId is the same as on air, so it is the closing state that makes this a new launch
  // instead of a mere change of slide.
  jumpToWorshipSlide(pressedHere(), 1, state.previewWorshipItem)
  expect(live()).toMatchObject({ active: true, closing: false, slideIdx: 1 })
})

test('another length cuts both passages anew at once, in their own versions', () => {
  goLiveWithBibleVerse(pressedHere(), first)
  jumpToWorshipSlide(pressedHere(), 2)
  state.liveWorshipState = { ...live(), slideFadeAlpha: 1 }
  previewBibleVerse(first, 'RVR60')
  state.verseMaxCharsPerSlide = 200
  rebuildLiveAndPreviewBibleSlidesOnCharLimitChange()
  // 239 characters need two slides of 200, and the words that began the third slide now stand in
  // the second. No crossfade is passed for a new length, so the alpha stays at 1.
  expect(live()).toMatchObject({ slides: { length: 2 }, slideIdx: 1, slideFadeAlpha: 1, bibleVersion: 'NTV' })
  expect(state.previewWorshipItem).toMatchObject({
    slides: { length: 1 },
    bibleVersion: 'RVR60',
    rawObj: { slides: { length: 1 } },
  })
})

test('while the length changes step by step, the hall goes on reading the same words', () => {
  // All words differ and are equally long, so finding one in a slide proves the place in the text.
  const words = Array.from({ length: 120 }, (_, index) => `w${100 + index}`)
  goLiveWithBibleVerse(pressedHere(), verse(19, { NTV: words.join(' ') }))
  jumpToWorshipSlide(pressedHere(), 3)
  const shown = () => textsOf(live())[live().slideIdx] ?? ''
  const [firstWord = ''] = shown().split(' ')
  // The lengths go up and down and end at 100, where they began, so index 3 has to come back. The
  // place is reckoned from the word first wanted, not from the start of the slide last landed on,
  // or each step would drift further towards the beginning.
  for (const length of [130, 160, 190, 140, 60, 50, 100]) {
    state.verseMaxCharsPerSlide = length
    rebuildLiveAndPreviewBibleSlidesOnCharLimitChange()
    expect(shown()).toContain(firstWord)
  }
  expect(live().slideIdx).toBe(3)
})

test('a song of the second console leaves nothing of the passage before it', async () => {
  goLiveWithBibleVerse(pressedHere(), first)
  const passage = live()
  // This window plays the second console to get a real message, then takes back its own role and
  // passage and receives that message as if from outside.
  state.IS_COMPANION_CONTROL_WIN = true
  goLiveWithSlideItem(pressedHere(), { id: 's', title: 'Santo', slides: [] })
  await heardTypes()
  const told = heard.at(-1)
  state.IS_COMPANION_CONTROL_WIN = false
  state.liveWorshipState = passage
  otherWindow.postMessage(told)
  await heardTypes()
  // A switch rebuilds whatever verses the state on air still holds. Had those of the passage
  // stayed behind, it would replace the song.
  switchLiveBibleVersion('RVR60')
  expect(live().title).toBe('Santo')
})
