import { expect, test } from 'vitest'
import type { Song } from '#model/worship-records'
import type { ImportedSong } from './imported-song'
import { type DuplicateMode, findDuplicates, mergeSongs } from './merge-songs'

const song = (id: string, title: string, text = id, more: Partial<ImportedSong> = {}): ImportedSong => ({
  id,
  title,
  slides: [{ tag: '', text, isBlank: false, metaTags: {} }],
  ...more,
})

const library: Song[] = [song('a', 'Sublime Gracia', 'viejo', { bpm: 72, bgPresetId: 'mar' }), song('b', 'Paz')]

const merge = (mode: DuplicateMode, ...items: ImportedSong[]) => {
  const { songs, ...counts } = mergeSongs('song', library, items, mode)
  return [songs.map(({ title, slides }) => `${title}=${slides[0]?.text}`).join(), Object.values(counts).join()]
}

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
    'twice the same own title in one import',
    'overwrite',
    [song('1', 'A'), song('2', 'A')],
    'A=2,Sublime Gracia=viejo,Paz=b',
    '1,1,0',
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
  expect(merge(mode, ...items)).toEqual([songs, counts])
  const ids = mergeSongs('song', library, items, mode).songs.map(({ id }) => id)
  expect(new Set(ids).size).toBe(ids.length)
})

test('what a file does not know of a song stays', () => {
  const item = song('1', 'Sublime gracia', 'nuevo', { bpm: '', author: 'Ana' })
  expect(findDuplicates(library, [item, song('2', 'Nueva')])).toEqual([item])
  expect(mergeSongs('song', library, [item], 'overwrite').songs[0]).toEqual({
    ...item,
    id: 'a',
    bpm: 72,
    bgPresetId: 'mar',
  })
})
