/*
 * Checks what the reader makes of a file's text: its verses, its version, or an error. Broken
 * files must throw, while text of another kind yields an empty list. Most cases only read, as the
 * reader needs neither state nor storage.
 */
import { expect, test } from 'vitest'
import { readBibleFile } from './read-bible-file'

/**
 * With NTV as file name and no code given, texts without a version of their own land under NTV.
 * Only NTV and RVR60 count as installed, which is why a TLA text beside them is dropped.
 */
const read = (text: string, name = 'NTV', code = '') => readBibleFile(text, name, code, ['NTV', 'RVR60'])

/** Each verse as "Juan 3:16 NTV=…". */
const versesIn = (text: string) =>
  read(text).verses.map(({ book, ch, v, ...texts }) =>
    [`${book} ${ch}:${v}`, ...Object.entries(texts).map((each) => each.join('='))].join(' '),
  )

const json = JSON.stringify

// Positions count from 1 and include empty entries. In the case of books by position, null takes
// chapter 1, so the verses are in chapter 2; the empty string takes verse 1, so "a" is 2:2, while
// the last entry names verse 9 itself. A verse without a text stays in a list as long as another
// one has some, but a list without any text gives nothing. With exactly 66 books the order
// decides: the entry at index 31 is Jonás, whatever "jn" means elsewhere.
test.each<[form: string, text: string, verses: string[]]>([
  [
    'a list by names',
    json([
      { book: 'juan', ch: 3, v: 16, text: ' a ' },
      { libro: '1 Sam.', capitulo: '2', versiculo: '3', texto: 'b' },
      { book: '2Samuel', text: 'c' },
      { book: 'Cantar de los Cantares', text: 'd' },
    ]),
    ['Juan 3:16 NTV=a', '1 Samuel 2:3 NTV=b', '2 Samuel 1:1 NTV=c', 'Cantares 1:1 NTV=d'],
  ],
  [
    'a list by numbers, also where the name belongs',
    json({
      verses: [
        { bnumber: 43, book: 'Genesis', chapter: 1, verse: 2, text: 'a' },
        { book: 1, book_name: 'Genesis', text: 'b' },
      ],
    }),
    ['Juan 1:2 NTV=a', 'Génesis 1:1 NTV=b'],
  ],
  [
    'texts in several versions, gaps in the list and verses without a text',
    json({ data: [null, { book: 'Rut', text: 'no', NTV: 'a', RVR60: 'b', TLA: 'c' }, '', { book: 'Rut', v: 2 }] }),
    ['Rut 1:1 NTV=a RVR60=b', 'Rut 1:2'],
  ],
  ['a list in which nobody has a text', json([{ book: 'Rut' }, { book: 'Rut', text: ' ' }]), []],
  [
    'books by position, past empty entries',
    json({ books: [{ name: 'Genesi', chapters: [null, { verses: ['', 'a', null, { verse: 9, text: 'b' }] }] }] }),
    ['Génesis 2:2 NTV=a', 'Génesis 2:9 NTV=b'],
  ],
  [
    'a New Testament without numbers, beside a foreign name',
    json({
      books: ['San Mateo', 'Exodus', 'Hechos de los Apóstoles'].map((name) => ({
        name,
        chapters: [{ verses: ['a'] }],
      })),
    }),
    ['Mateo 1:1 NTV=a', 'Éxodo 1:1 NTV=a', 'Hechos 1:1 NTV=a'],
  ],
  [
    'a list of books, whose short names mean others elsewhere',
    json(Array.from({ length: 66 }, (_, at) => ({ abbrev: 'jn', chapters: at === 31 ? [[], ['a', 'b']] : [] }))),
    ['Jonás 2:1 NTV=a', 'Jonás 2:2 NTV=b'],
  ],
  ['books without anything', json({ books: [null, {}, { chapters: [{}, { verses: null }] }] }), []],
  [
    'Zefania',
    `<?xml version="1.0"?><!-- a > b --><!DOCTYPE XMLBIBLE [<!ENTITY x "y">]>
    <XMLBIBLE biblename='a > b'><INFORMATION/><BIBLEBOOK bnumber="19" bname="Psalms"><CHAPTER cnumber="23">
      <VERS vnumber="1">El Señor &amp;\n   es <STYLE>mi<BR/>&#112;&#x61;stor</STYLE><NOTE>O: guía</NOTE></VERS><VERS vnumber="2"> </VERS>
    </CHAPTER></BIBLEBOOK></XMLBIBLE>`,
    ['Salmos 23:1 NTV=El Señor & es mi pastor'],
  ],
  [
    'the repository',
    `<bible><testament><book number="66"><chapter number="1"><verse number="8"><![CDATA[a<b]]></verse></chapter></book>
      <book number="67"><chapter number="1"><verse number="1">b</verse></chapter></book></testament></bible>`,
    ['Apocalipsis 1:8 NTV=a<b', 'Libro 67 1:1 NTV=b'],
  ],
  [
    'OpenSong',
    '<bible><b n="Genesis"><c n="1"><v n="1">En <b>el</b></v><v>principio</v></c></b><b n="Exodus"><c><v>a</v></c></b></bible>',
    ['Génesis 1:1 NTV=En el', 'Génesis 1:2 NTV=principio', 'Éxodo 1:1 NTV=a'],
  ],
  ['another text', 'Juan 3:16', []],
  ['nothing', ' ', []],
])('%s', (_form, text, verses) => {
  expect(versesIn(text)).toEqual(verses)
})

// A file cut short must not bring in the verses before the cut, or part of a Bible would pass for
// a whole one. The error is what lets an import list the file as failed.
test.each([
  ['half an XML file', '<bible><book number="1"><chapter number="1"><verse number="1">a</verse>'],
  ['XML that ends within a tag', '<bible><book number="1"></book'],
  ['a page about an error', '<!DOCTYPE html><html><body><br>404</body></html>'],
  ['half a list', '[{"book": "Juan", "text": "a"}'],
])('%s brings nothing at all', (_, text) => {
  expect(() => read(text)).toThrow()
})

const zefania = (about: string) => `<XMLBIBLE>${about}</XMLBIBLE>`

// A given code comes first, then a version recognised in the file's name or title, then a code
// made of the title, then one made of the name. That last step turns "fi_pr" into FIPR, and a name
// without Latin letters falls back to BIBLIA. Made codes lose only the accent, so "Pyhä" gives
// PYHA, whereas a given code loses the whole accented letter: "versión" becomes VERSIN.
test.each([
  ['SpanishBLPHBible.xml', '', '<a/>', 'BLPH'],
  ['mi biblia blp.json', '', '[]', 'BLP'],
  ['SpanishXYZ1Bible.xml', '', '<a/>', 'XYZ1'],
  ['Reina 1960.xml', '', '<a/>', 'RVR60'],
  ['RV1909.xml', '', '<a/>', 'RVR09'],
  ['x.xml', '', '<bible translation="Spanish TLA 2004"/>', 'TLA'],
  ['x.xml', '', zefania('<INFORMATION><title>Reina</title></INFORMATION>'), 'RVR60'],
  ['x.xml', '', zefania('<INFORMATION><title>KJV</title><identifier>DHH</identifier></INFORMATION>'), 'DHH'],
  ['fi_pr.xml', '', '<a/>', 'FIPR'],
  ['x.xml', '', '<bible translation="Pyhä Raamattu"/>', 'PYHARAAMATTU'],
  ['Библия.xml', '', '<a/>', 'BIBLIA'],
  ['NTV.xml', ' mi versión! ', '<a/>', 'MIVERSIN'],
])('%s with the code "%s" is %4$s', (name, code, text, version) => {
  expect(read(text, name, code).version).toBe(version)
})
