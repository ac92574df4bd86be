import type { BibleVerseRow } from '#model/bible-records'
import { childrenOf, descendantsOf, textIn, type XmlElement } from '../read-xml'
import { resolveCanonicalBookName } from './book-names'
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

/** The verses of a file of Zefania, of OpenSong or of the online catalogue. */
export const versesInXml = (root: XmlElement, version: string): BibleVerseRow[] =>
  booksIn({ name: '', attributes: {}, content: [root] }).flatMap((element, bookIndex) => {
    const { bnumber, number, bname, n, name } = element.attributes
    const book = resolveCanonicalBookName(bnumber || number || bookIndex + 1, bname || n || name)
    return partsOf(element, ['CHAPTER', 'chapter', 'c']).flatMap((chapter, chapterIndex) => {
      const { cnumber, number, n } = chapter.attributes
      const ch = placeNumber(cnumber || number || n, chapterIndex + 1)
      return partsOf(chapter, ['VERS', 'verse', 'v']).flatMap((verse, verseIndex) => {
        const { vnumber, number, n } = verse.attributes
        const text = textIn(verse).replace(/\s+/g, ' ').trim()
        return text ? [{ book, ch, v: placeNumber(vnumber || number || n, verseIndex + 1), [version]: text }] : []
      })
    })
  })

/** What a file says of its version. */
export function titleInXml(root: XmlElement): string {
  const about = descendantsOf(root).find(({ name }) => name === 'INFORMATION')
  const parts = about ? descendantsOf(about) : []
  const textOf = (wanted: string) => parts.filter(({ name }) => name === wanted).map(textIn)[0]
  const { translation, biblename } = root.attributes
  return translation || biblename || textOf('identifier') || textOf('title') || ''
}
