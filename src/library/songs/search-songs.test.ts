/*
 * Covers the search from the list of songs down to the marked words, with small songs whose
 * accents, signs and double blanks differ from what is typed.
 */
import { expect, test } from 'vitest'
import type { Slide, Song } from '#model/songs/worship-records'
import { findSlide, foundLine, highlightLyricSearchMatch, searchSongs } from './search-songs'

/**
 * Each slide has a cue for the band, so that "luces" finding no song proves that cues are not
 * searched.
 */
const slide = (text: string): Slide => ({ tag: '', text, isBlank: !text, metaTags: { CUE: 'luces' } })

const songs: Song[] = [
  { id: 'niño', title: 'AL NIÑO JESÚS.', author: 'Pérez', slides: [slide(''), slide('Qué ancho\nes él')] },
  { id: 'santo', title: 'Santo', slides: [slide('Santo  es el  Señor'), slide('¡Oh, santo!')] },
]

test.each([
  ['', ['niño', 'santo']],
  [' nino  jesus ', ['niño']],
  ['Niño.', ['niño']],
  ['perez', ['niño']],
  ['ancho es', ['niño']],
  ['es el', ['niño', 'santo']],
  ['luces', []],
  ['oh santo', ['santo']],
  ['¡oh, santo!', ['santo']],
])('"%s" finds %j', (query, ids) => {
  expect(searchSongs(songs, query).map(({ id }) => id)).toEqual(ids)
})

test('titles come before songs that sing the same words, those that begin with them first', () => {
  const titled = (title: string, text = '') => ({ id: title, title, slides: [slide(text)] })
  // "Digno" stands first here but only sings the word, so it comes last; "Otra" has it nowhere and
  // is left out.
  const library = [titled('Digno', 'Santo eres'), titled('Eres santo'), titled('Otra'), titled('Santo')]
  expect(searchSongs(library, 'santo').map(({ title }) => title)).toEqual(['Santo', 'Eres santo', 'Digno'])
})

test('a song that was changed is found by its new words', () => {
  const [song] = songs as [Song]
  // It has to be a new object: the search keeps its key by the song object, and writing into the
  // old one would leave the old words to be found.
  const changed = { ...song, slides: [slide('Digno')] }
  expect(searchSongs([changed], 'digno')).toEqual([changed])
  expect(searchSongs([changed], 'ancho')).toEqual([])
})

// One letter is too short to find a slide, though "ancho" has a "c". "ancho es" runs over the
// line's end, so both lines come back.
test.each([
  ['c', -1, ''],
  ['ANCHO', 1, 'Qué ancho'],
  ['ancho es', 1, 'Qué ancho\nes él'],
])('"%s" is in slide %d, in the line "%s"', (query, index, line) => {
  const { slides } = songs[0] as Song
  expect(findSlide(slides, query)).toBe(index)
  if (index >= 0) expect(foundLine(slides[index] as Slide, query)).toBe(line)
})

// The parts are cut from the text as written: the note sign takes two places in the string, and an
// accent of its own stays with its letter. "sr dios" marks nothing because the dot is dropped from
// the query but still stands in the text.
test.each([
  ['Qué <b>ancho</b>', 'que', ['', 'Qué', ' <b>ancho</b>']],
  // The accent is a letter of its own here.
  ['Mi corazo\u0301n', 'CORAZÓN', ['Mi ', 'corazo\u0301n', '']],
  ['corazo\u0301 n', 'corazo', ['', 'corazo\u0301', ' n']],
  ['🎵 Niño', 'ni', ['🎵 ', 'Ni', 'ño']],
  ['¡Oh, santo, santo!', 'oh santo', ['¡', 'Oh, santo', ', santo!']],
  ['Santo', 's', undefined],
  ['Sr. Dios', 'sr dios', undefined],
])('in "%s", "%s" is marked as it stands', (text, query, parts) => {
  expect(highlightLyricSearchMatch(text, query)).toEqual(parts)
})
