import { childrenOf, descendantsOf, textIn, type XmlElement } from '#model/basics/read-xml'
import { readSigns } from '#model/basics/signs'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { namesOfBooks } from './book-names'
import { placeNumber } from './place-number'

const isBook = ({ name }: XmlElement, parent: XmlElement) =>
  name === 'BIBLEBOOK' || name === 'book' || (name === 'b' && parent.name === 'bible')

const booksIn = (parent: XmlElement): XmlElement[] =>
  childrenOf(parent).flatMap((child) => [...(isBook(child, parent) ? [child] : []), ...booksIn(child)])

/** The parts of a book or chapter, also where something else stands around them. */
function partsOf(element: XmlElement, names: string[]): XmlElement[] {
  const isPart = ({ name }: XmlElement) => names.includes(name)
  const direct = childrenOf(element).filter(isPart)
  return direct.length > 0 ? direct : descendantsOf(element).filter(isPart)
}

/** What is read aloud: no footnotes. A line that ends within a verse parts its words. */
const wordsIn = ({ content }: XmlElement): string =>
  content
    .map((part) => {
      if (typeof part === 'string') return part
      if (/^(?:note|xref)$/i.test(part.name)) return ''
      return /^br$/i.test(part.name) ? ' ' : wordsIn(part)
    })
    .join('')

/** The verses of a file of Zefania, of OpenSong or of the online catalogue. */
export function versesInXml(root: XmlElement, version: string): BibleVerseRow[] {
  const books = booksIn({ name: '', attributes: {}, content: [root] })
  const names = namesOfBooks(
    books.map(({ attributes: { bnumber, number, bname, n, name } }) => ({
      number: bnumber || number,
      name: bname || n || name,
    })),
  )
  return books.flatMap((element, bookIndex) =>
    partsOf(element, ['CHAPTER', 'chapter', 'c']).flatMap((chapter, chapterIndex) => {
      const { cnumber, number, n } = chapter.attributes
      const ch = placeNumber(cnumber || number || n, chapterIndex + 1)
      return partsOf(chapter, ['VERS', 'verse', 'v']).flatMap((verse, verseIndex) => {
        const { vnumber, number, n } = verse.attributes
        // Some programs write "&amp;ntilde;".
        const text = readSigns(wordsIn(verse)).replace(/\s+/g, ' ').trim()
        const v = placeNumber(vnumber || number || n, verseIndex + 1)
        return text ? [{ book: names[bookIndex] ?? '', ch, v, [version]: text }] : []
      })
    }),
  )
}

/** What a file says of its version. */
export function titleInXml(root: XmlElement): string {
  const about = descendantsOf(root).find(({ name }) => name === 'INFORMATION')
  const parts = about ? descendantsOf(about) : []
  const textOf = (wanted: string) => parts.filter(({ name }) => name === wanted).map(textIn)[0]
  const { translation, biblename } = root.attributes
  return translation || biblename || textOf('identifier') || textOf('title') || ''
}
