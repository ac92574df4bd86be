/*
 * Checks how imported songs meet a library: which count as already there, what each duplicate mode
 * does with them, and in what order the library ends up. The merge helper runs each case twice,
 * song by song and all at once, since portions must not change the outcome. Later tests import a
 * file again after its songs were edited.
 */
import { expect, test } from 'vitest'
import type { Song } from '#model/songs/worship-records'
import type { ImportedSong } from './imported-song'
import { type DuplicateMode, findDuplicates, mergeSongs, startImport } from './merge-songs'

/**
 * The words default to the id, so a result such as "A=2" tells which item ended up under that
 * title.
 */
const song = (id: string, title: string, text = id, more: Partial<ImportedSong> = {}): ImportedSong => ({
  id,
  title,
  slides: [{ tag: '', text, isBlank: false, metaTags: {} }],
  ...more,
})

const library: Song[] = [song('a', 'Sublime Gracia', 'viejo', { bpm: 72, bgPresetId: 'mar' }), song('b', 'Paz')]

/** They come in one by one, as large imports do in portions. */
function merge(mode: DuplicateMode, items: readonly ImportedSong[], before = library) {
  // One run serves all the calls: mergeSongs shelves the library anew each time, and only
  // run.written still knows which songs this import brought.
  const run = startImport('song', before, items, mode)
  const songs = items.reduce((merged, item) => mergeSongs(merged, [item], run), before)
  expect(new Set(songs.map(({ id }) => id)).size).toBe(songs.length)
  // Needs a run of its own, as merging changes the run. Titles alone are compared, because songs
  // whose ids clash get new ones each time.
  expect(mergeSongs(before, items, startImport('song', before, items, mode)).map(({ title }) => title)).toEqual(
    songs.map(({ title }) => title),
  )
  return { songs, counts: [run.added, run.updated, run.skipped].join() }
}

const shown = (songs: readonly Song[]) => songs.map(({ title, slides }) => `${title}=${slides[0]?.text}`).join()

// With A=1 and A=2 just written, the third A has the words of the first and updates it; the second
// had neither its id nor its words and was added. A title made from the file's name finds Paz only
// when a single song bears it, and then the library's spelling stays.
test.each<[what: string, mode: DuplicateMode, items: ImportedSong[], songs: string, counts: string]>([
  ['new ones come to the top', 'skip', [song('1', 'A'), song('2', 'B')], 'B=2,A=1,Sublime Gracia=viejo,Paz=b', '2,0,0'],
  [
    'a title without accents or capitals is the same',
    'overwrite',
    [song('1', 'PÁZ')],
    'Sublime Gracia=viejo,PÁZ=1',
    '0,1,0',
  ],
  ['the same id', 'skip', [song('b', 'Otra')], 'Sublime Gracia=viejo,Paz=b', '0,0,1'],
  [
    'copies get titles of their own',
    'rename',
    [song('1', 'Paz'), song('2', 'Paz')],
    'Paz (Copia 2)=2,Paz (Copia)=1,Sublime Gracia=viejo,Paz=b',
    '2,0,0',
  ],
  [
    'two songs of one title, of which one comes twice',
    'overwrite',
    [song('1', 'A'), song('2', 'A'), song('3', 'A', '1')],
    'A=2,A=1,Sublime Gracia=viejo,Paz=b',
    '2,1,0',
  ],
  [
    'ids that two files made alike',
    'overwrite',
    [song('1', 'A'), song('1', 'B'), song('b', 'Paz'), song('b', 'C')],
    'C=b,B=1,A=1,Sublime Gracia=viejo,Paz=b',
    '3,1,0',
  ],
  [
    'all songs of a file named after it',
    'overwrite',
    [song('1', 'Paz', '1', { isNamedHere: true }), song('2', 'Paz', '2', { isNamedHere: true })],
    'Paz=2,Paz=1,Sublime Gracia=viejo,Paz=b',
    '2,0,0',
  ],
  [
    'the one song of a file',
    'overwrite',
    [song('1', 'paz', '1', { isNamedHere: true })],
    'Sublime Gracia=viejo,Paz=1',
    '0,1,0',
  ],
])('%s (%s)', (_, mode, items, songs, counts) => {
  const merged = merge(mode, items)
  expect([shown(merged.songs), merged.counts]).toEqual([songs, counts])
})

test('a file with several songs finds them again, also those that got titles meanwhile', () => {
  const file = ['canta mi alma', 'gloria a ti'].map((text, index) =>
    song(`${index}`, 'Coros', text, { isNamedHere: true }),
  )
  const [second, first, ...others] = merge('overwrite', file).songs as [Song, Song]
  // One song is renamed and the other cut into new lines. Both are still found, since words are
  // compared without white space, and the new ids below rule out a match by id.
  const kept = [{ ...second, title: 'Gloria' }, { ...first, slides: song('', '', 'canta\nmi alma').slides }, ...others]
  const again = file.map((item) => ({ ...item, id: `again ${item.id}` }))
  expect(findDuplicates(kept, again)).toEqual(again)
  const merged = merge('overwrite', again, kept)
  expect([shown(merged.songs), merged.counts]).toEqual([
    'Gloria=gloria a ti,Coros=canta mi alma,Sublime Gracia=viejo,Paz=b',
    '0,2,0',
  ])
})

test('songs of one title come back from a backup each in its place', () => {
  const kept = [song('a', 'Santo', 'mil generaciones'), song('b', 'Santo', 'digno'), song('c', 'Santo', 'aleluya')]
  // All words differ from the backup and the title is shared, so only the ids can tell which song
  // belongs where.
  const edited = kept.map((each) => song(each.id, 'Santo', `otra ${each.id}`))
  expect(shown(merge('overwrite', kept.toReversed(), []).songs)).toBe(shown(kept))
  expect(merge('overwrite', kept.toReversed(), edited)).toEqual({ songs: kept, counts: '0,3,0' })
})

test('what a file does not know of a song stays', () => {
  const item = song('1', 'Sublime gracia', 'nuevo', { bpm: '', author: 'Ana' })
  expect(findDuplicates(library, [item, song('2', 'Nueva')])).toEqual([item])
  // The empty bpm counts as unknown and leaves 72 in place. The id stays that of the library's
  // song, while the title takes the file's spelling.
  expect(merge('overwrite', [item]).songs[0]).toEqual({
    ...item,
    id: 'a',
    bpm: 72,
    bgPresetId: 'mar',
  })
})
