/*
 * Checks how songs, playlist, slide tags and text styles are read from a store, above all from
 * records in older or broken forms. Each test loads a store that holds just the keys it needs.
 * Beyond the values, two rules matter for saving: an unchanged record stays the same object, and
 * repaired ids come out the same at every load.
 */
import { expect, test } from 'vitest'
import { liveWorshipAtStart, type Song } from '#model/songs/worship-records'
import { DEFAULT_CUSTOM_SLIDE_TAGS } from '#model/stage/slide-tags'
import { storing } from '#testing/storing'
import { type Change, changeOf, join, type Value } from './changes'
import { loadWorship } from './load-worship'

const load = (stored: Record<string, unknown>) => loadWorship(storing(stored))

const song = (slides: unknown[]) => ({ id: 's1', title: 'Santo', slides })

// Chords and cue move into the meta tags, but a meta tag that is already there wins: "C" stays
// although the chords say "G D". Numbers become text.
test.each<[stored: unknown, slide: object]>([
  [' Santo\nDigno ', { tag: 'VERSO 2', text: 'Santo\nDigno', isBlank: false, metaTags: {} }],
  ['  ', { tag: 'VERSO 2', text: '', isBlank: true, metaTags: {} }],
  [null, { tag: 'VERSO 2', text: '', isBlank: true, metaTags: {} }],
  [
    { tag: 'CORO', lines: 'Santo', chords: 'G D', cue: 'Suave' },
    { text: 'Santo', metaTags: { ACORDES: 'G D', CUE: 'Suave' } },
  ],
  [
    { tag: 'CORO', text: 'Santo', chords: 'G D', metaTags: { ACORDES: 'C', CUE: 5 } },
    { text: 'Santo', metaTags: { ACORDES: 'C', CUE: '5' } },
  ],
  [
    { tag: 3, text: 5, interleavedLines: 'x', metaTags: 'x' },
    { tag: '3', text: '5', metaTags: {} },
  ],
])('the stored slide %j is read as %j', (stored, slide) => {
  // The slide stands second, behind an empty one, which is where the 2 in "VERSO 2" comes from.
  // The null after the song must not stop the song from loading.
  const [read] = load({ zolvavj_songs_v55: [song([{}, stored]), null] }).songsDb
  expect(read?.slides[1]).toMatchObject(slide)
})

test('a song in today’s form stays the same record, so that the next save has nothing to write', () => {
  const songs = [
    song([
      {
        tag: 'CORO',
        text: 'Santo',
        isBlank: false,
        metaTags: {},
        interleavedLines: [{ kind: 'lyric', text: 'Santo' }],
      },
    ]),
  ]
  // Compares identity, not content: a single needless copy while reading would fail here.
  expect(load({ zolvavj_songs_v55: songs }).songsDb[0]).toBe(songs[0])
})

test('songs of one id, or of none, are apart after a start; the first one keeps its id', () => {
  const songs = ['a', 'a', 'a_2', '', '', undefined].map((id, index) => ({ ...song([]), id, note: `${index}` }))
  const stored = { zolvavj_songs_v55: songs }
  // The second "a" can't become "a_2", as the third song already has that id, so it gets "a_3".
  // Songs without an id are named after their title and then numbered.
  expect(load(stored).songsDb.map(({ id, note }) => `${note} ${id}`)).toEqual([
    '0 a',
    '1 a_3',
    '2 a_2',
    '3 Santo',
    '4 Santo_2',
    '5 Santo_3',
  ])
  // Ids that changed from load to load would make two consoles speak of different songs.
  expect(load(stored)).toEqual(load(stored))
})

test('what two consoles change of songs that had one id goes together', () => {
  const stored = ['uno', 'dos'].map((title) => ({ ...song([]), title }))
  const read = load({ zolvavj_songs_v55: stored }).songsDb
  // Both changes start from the same loaded list, each with one song edited, and are measured
  // against the stored list, where both songs still have the id "s1".
  const [first, second] = [0, 1].map((at) =>
    changeOf('songs', stored, read.with(at, { ...(read[at] as Song), author: `Ana ${at}` })),
  )
  // Joined one after the other onto the stored list, the second change has to find "dos" by its
  // repaired id and leave "uno" alone.
  const both = [first, second].reduce<Value>((list, change) => join(list, change as Change), stored)
  expect(both).toMatchObject([
    { id: 's1', title: 'uno', author: 'Ana 0' },
    { id: 's1_2', title: 'dos', author: 'Ana 1' },
  ])
})

test('the example playlist of earlier versions is empty; in another order it is the operator’s', () => {
  const entries = [1, 2, 3, 4].map((number) => ({ id: `wp_${number}` }))
  expect(load({ zolvavj_wplaylist_v42: entries }).worshipPlaylist).toEqual([])
  // The example is recognised by its four ids in exact order, so the same entries reversed all
  // stay.
  expect(load({ zolvavj_wplaylist_v42: entries.toReversed() }).worshipPlaylist).toHaveLength(4)
})

test('texts without a style of their own have the one that was chosen before the restart', () => {
  expect(load({ zolvavj_active_style: 'th_serif' }).liveWorshipState).toMatchObject({ themeId: 'th_serif' })
  expect(load({}).liveWorshipState).toEqual(liveWorshipAtStart())
})

test('tags without a font and a size get those that suit them', () => {
  const stored = [{ code: 'TAB' }, { code: 'LUCES' }, { code: 'CUE', font: 'Anton', scalePct: 90 }]
  // A font or size is filled in only where it is missing; the last tag keeps both of its own.
  expect(load({ zolvavj_slide_tags_v42: stored }).customSlideTags).toMatchObject([
    { font: 'Space Mono', scalePct: 60 },
    { font: '', scalePct: 54 },
    { font: 'Anton', scalePct: 90 },
  ])
  expect(load({}).customSlideTags).toHaveLength(DEFAULT_CUSTOM_SLIDE_TAGS.length)
})

// Upper or lower case and the spaces around the dot don't matter, but a space must follow "Tema",
// so "Temas" stays untouched.
test.each([
  ['Tema 3 · Serif', 'Estilo 3 · Serif'],
  ['tema  12·Noche', 'Estilo 12 · Noche'],
  ['Temas 3 · Serif', 'Temas 3 · Serif'],
])('the text style %j of an earlier version is called %j', (stored, name) => {
  expect(load({ zolvavj_themes_v40: [{ id: 't', name: stored }] }).worshipThemes[0]?.name).toBe(name)
})
