/*
 * Pins down what parseHolyricsUniversalImport makes of a file's text, by feeding it small strings
 * in each supported form and comparing the songs that come back. The first table covers JSON, XML
 * and plain text, flattened by read into short strings so that a row shows title, facts and slides
 * together. Further tests cover damaged files, comments within a paragraph, a full trip through
 * export and merge, and a studio file that holds songs and texts side by side. No test depends on
 * another, and ids are compared only where the input brings its own.
 */
import { expect, test } from 'vitest'
import type { Song } from '#model/songs/worship-records'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { exportedLibrary } from './export-songs'
import { mergeSongs, startImport } from './merge-songs'
import { parseHolyricsUniversalImport } from './read-song-file'

const json = JSON.stringify
/**
 * Serves as lyrics wherever a case needs a song with words: the importer drops songs without
 * slides, so an empty one would vanish from the result.
 */
const words = 'canta mi alma'

/** Each song as "title | author | key | bpm", and its slides as "TAG=text". */
const read = (text: string, name = 'Mi canto.v2.txt') =>
  parseHolyricsUniversalImport(text, name).map(({ title, author, key, bpm, slides }) => [
    [title, author, key, bpm].join('|'),
    ...slides.map((slide) => `${slide.tag}=${slide.text}`),
  ])

// Each row holds a label, the file's text, and one inner array per expected song, whose first
// string is the joined facts and the rest its slides. In the first row bpm "72.5" becomes 73, and
// order "1, 2,9,2" gives slides 1, 2 and 2 again, since there is no ninth paragraph.
test.each<[form: string, text: string, songs: string[][]]>([
  [
    'a song in paragraphs, sung in an order of its own',
    json({
      title: ' Gracia ',
      artist: 'Ana',
      tom: 'G',
      bpm: '72.5',
      order: '1, 2,9,2',
      lyrics: { paragraphs: [{ text: 'a' }, { text: 'b\r\n \r\nc', description: 'Chorus 2:' }] },
    }),
    [['Gracia|Ana|G|73', 'VERSO 1=a', 'CORO 2=b\nc', 'CORO 2=b\nc']],
  ],
  [
    'empty paragraphs, and an order in words',
    json({
      bpm: 20,
      order: 'v1 c',
      paragraphs: [{}, { text: 'a' }, { lines: 'b' }, { text: ' ' }, { description: '.' }],
    }),
    [['Canción Importada #1|||', 'INTRO=', 'VERSO 2=a', 'VERSO 3=b', 'INSTRUMENTAL=', 'FINAL=']],
  ],
  [
    'the welcome of the exporting program, which alone is a song',
    json([
      { title: 'Holyrics', artist: 'Software & App', text: 'x' },
      null,
      { nome: 'Paz', lyrics: `Coro:\n${words}` },
    ]),
    [['Paz|||', `CORO=${words}`]],
  ],
  [
    'the welcome alone',
    json([{ title: 'Holyrics', artist: 'Software & App', text: 'x' }]),
    [['Holyrics|Software & App||', 'SLIDE 1=x']],
  ],
  [
    'a library of this desk, with gaps and songs without slides',
    json({
      songs: [
        { title: 'A', slides: [null, 'uno', '', { tag: 'CORO', text: ' dos\n\n\ntres ' }, { isBlank: true }] },
        { title: 'B' },
      ],
    }),
    [['A|||', 'VERSO 2=uno', 'VERSO 3=', 'CORO=dos\ntres', 'VACIO=']],
  ],
  [
    'OpenLyrics with chords, an order and a verse without words',
    `<?xml version="1.0"?><song xmlns="x"><properties><titles><title>Fe &amp; paz</title><title>no</title></titles>
     <authors><author>Ana</author></authors><key>D</key><verseOrder>v1 C e x c</verseOrder></properties><lyrics>
     <verse name="v1"><lines>
       <comment>suave</comment>Canta <chord name="D"/>mi<br/>
       alma
     </lines><lines><line>hoy</line><line>aquí</line></lines></verse><verse name="c"><lines>Gloria</lines></verse><verse name="e"/></lyrics></song>`,
    [['Fe & paz|Ana|D|', 'V1=Canta mi\nalma\nhoy\naquí', 'C=Gloria', 'E=', 'C=Gloria']],
  ],
  [
    'OpenLyrics in two languages, and a bridge in a third',
    `<song><titles><title lang="de">Brot</title><title lang="en">Bread</title></titles><verseOrder>v1 b v2</verseOrder>
     <lyrics><verse name="v1" lang="en">warm</verse><verse name="v1" lang="de">heiß</verse>
     <verse name="v2" lang="en">bread</verse><verse name="b" lang="es">pan</verse></lyrics></song>`,
    [['Bread|||', 'V1=warm', 'B=pan', 'V2=bread']],
  ],
  [
    'chords, sections and signs among the words of slides',
    json([
      { title: 'Ma&ntilde;ana', paragraphs: [{ text: 'Re  La\nhoy' }, { text: 'Coro: ven' }], order: '2,1' },
      { title: 'B', slides: ['[G]hoy'] },
    ]),
    [
      ['Mañana|||', 'CORO=ven', 'VERSO 1=hoy'],
      ['B|||', 'VERSO 1=hoy'],
    ],
  ],
  [
    'a note alone in a slide, with chords in another one',
    json([
      { title: 'A', slides: ['SOL\nhoy', 'RE7  DO\nya'] },
      { title: 'B', slides: ['La\nnoche'] },
    ]),
    [
      ['A|||', 'VERSO 1=hoy', 'VERSO 2=ya'],
      ['B|||', 'VERSO 1=La\nnoche'],
    ],
  ],
  ['text for musicians', '{t: Pan}\n{artist: Ana}\n{tempo: 72}\n[G]hoy', [['Pan|Ana||72', 'SLIDE 1=hoy']]],
  ['XML without a title', '<lyrics><verse>a</verse></lyrics>', [['Mi canto.v2|||', 'V1=a']]],
  [
    'two songs in a text',
    'uno\r\n====  \r\n\r\n\r\ndos',
    [
      ['Mi canto.v2|||', 'SLIDE 1=uno'],
      ['Mi canto.v2|||', 'INTRO=', 'SLIDE 2=dos'],
    ],
  ],
  ['sections as people write them', 'Coro:\nuno', [['Mi canto.v2|||', 'CORO=uno']]],
  ['a text that begins like JSON', '[VERSO 1]\nuno', [['Mi canto.v2|||', 'VERSO 1=uno']]],
  ['nothing', ' \n', []],
  ['XML of another program', '<?xml version="1.0"?><song><title>Fe</title><lyrics>[V1]\n Fe</lyrics></song>', []],
])('%s', (_, text, songs) => {
  // An empty array means that nothing was left to sing. The XML with "[V1]" as bare text gives one
  // too: it has no verse elements, and text that begins as XML is not tried again as plain lyrics.
  expect(read(text)).toEqual(songs)
})

// The JSON rows open with a brace and a quoted key, so the parse error is passed on. "[VERSO 1]"
// in the table above fails as JSON as well, but lacks that beginning and is read as plain text.
test.each(['<song><lyrics>', '{"app": "Zolva VJ Studio", "songs": [{"title": "Gra', '[ {"title": "Gra'])(
  'half a file is no song: %s',
  (text) => {
    expect(() => read(text)).toThrow()
  },
)

// In the first row the commented lyrics are longer than "santo" and contain "//", so they replace
// it. In the second they are just "santo", so the plain text stays; "Coro" becomes the tag, "//."
// is dropped, and "Puente 2" ends up as a cue because the section is already named.
test.each<[text: string, commented: string, slide: string, cue?: string]>([
  ['santo', '//santo,\nsanto es él//', 'VERSO 1=//santo,\nsanto es él//'],
  ['santo', '//Coro\n//entra el bajo:\n//.\n//Puente 2\nsanto', 'CORO=santo', 'suave · entra el bajo · Puente 2'],
  ['santo', '//Último Coro\n//Armonía\nsanto//', 'ÚLTIMO CORO=santo//', 'suave · Armonía'],
  ['santo', '//Title: x\n///santo///', 'VERSO 1=///santo///'],
])('the comments of %s in %j', (text, text_with_comment, slide, cue = 'suave') => {
  // A single paragraph without a description, so the tag comes from the comments or, failing that,
  // from its position as VERSO 1.
  const [song] = parseHolyricsUniversalImport(
    json({ paragraphs: [{ text, text_with_comment, chords: 'G', note: 'suave' }] }),
  )
  // If no song came back, this leaves the slide undefined, and the comparisons below fail with a
  // readable difference instead of a TypeError here.
  const [first] = song?.slides ?? []
  expect(`${first?.tag}=${first?.text}`).toBe(slide)
  // Compares the whole object, so an unexpected extra tag fails as well. The note stands first in
  // CUE, before the cues in the order of their lines.
  expect(first?.metaTags).toEqual({ ACORDES: 'G', CUE: cue })
})

test('the desk’s own export brings a library back as it was: setlists find their songs, and these their looks', async () => {
  // The look is spread after the defaults and can replace them, as the second song does with its
  // bpm. The slides carry a bar count, a chord line and an indented line, details that a careless
  // trip through the file would lose.
  const song = (id: string, look: Partial<Song> = {}): Song => ({
    ...{ id, title: id, author: 'Ana', key: 'G', bpm: 72, defaultThemeId: 't', ...look },
    slides: parseEditorTextToSlides('[CORO | 2b]\n//#ACORDES G  D\ncanta\n\n  mi alma'),
  })
  // Holds values that are easily lost or converted: a fade of 0, which is falsy, and a bpm that is
  // the string "64" in one song and a number in the other.
  const library = [
    song('song_1', { bgPresetId: 'aurora', defaultStreamThemeId: 's', autoStyleOverride: 'off', slideFadeMs: 0 }),
    song('song_2', { bpm: '64', note: 'Sin batería', midi: { code: 3, velocity: 90 } }),
  ]
  const songs = parseHolyricsUniversalImport(await exportedLibrary('song', library).text())
  // The run is started against an empty library and then handed to mergeSongs with the same songs,
  // so the result consists of imported songs alone.
  const run = startImport('song', [], songs, 'overwrite')
  // Equality covers ids, order and value types, not just titles and words.
  expect(mergeSongs([], songs, run)).toEqual(library)
})

test('a file of the whole studio brings the library that is open', () => {
  const song = (id: string) => ({ id, title: id, slides: parseEditorTextToSlides(words) })
  // Both lists stand in one file; the type passed to the importer decides which of them is read,
  // so a text never turns up among the songs.
  const studio = json({ type: 'ZOLVAVJ_FULL_STUDIO_DB_V50', songsDb: [song('a'), song('b')], freeTextsDb: [song('c')] })
  const ids = (type: 'song' | 'text') => parseHolyricsUniversalImport(studio, 'x.json', type).map(({ id }) => id)
  // The order is part of the expectation: the songs come back as b, a although songsDb lists a
  // first.
  expect([ids('song'), ids('text')]).toEqual([['b', 'a'], ['c']])
})
