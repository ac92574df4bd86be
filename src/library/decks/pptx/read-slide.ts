import { childrenOf, readXml, type XmlElement } from '#model/basics/read-xml'
import type { Archive } from './archive'
import { showsLayout } from './layout'
import { readNotes } from './notes'
import { readRelations } from './relations'
import { all, allFound, colourIn, first, localName, textOf } from './xml'

/** In the units of the file. */
export interface Size {
  w: number
  h: number
}

/** In parts of the slide. Each one is missing that only the slide's layout knows. */
interface Place {
  x?: number
  y?: number
  w?: number
  h?: number
}

export interface Paragraph {
  text: string
  points: number
  isBold: boolean
  colour?: string
  align?: string
}

/** How much of a picture is cut off at each side, in parts of it. */
export interface Crop {
  left: number
  top: number
  right: number
  bottom: number
}

export type SlidePart =
  | { kind: 'picture'; place: Place; picture?: Blob; crop: Crop }
  | {
      kind: 'shape'
      place: Place
      fill?: string
      text: Paragraph[]
      isTitle: boolean
      /** Whether a text that is too long for its box gets smaller. */
      shrinks: boolean
    }

/** What stands in a slide itself, from below. */
export interface SlideContent {
  ground?: string
  picture?: Blob
  parts: SlidePart[]
  /** Whether it has tables, charts or groups, which are not drawn, or looks as its layout wants it. */
  isReduced: boolean
  notes: string
}

/** No text of a file holds it. */
export const BREAK = '\v'

/** Nobody could read more in the hall, and to draw it would hold up the console. */
const MOST_PARTS = 400
const MOST_LETTERS = 20_000

/** A paragraph has one look: the last size and colour that stand in it, and bold as soon as a part is. */
function readParagraph(paragraph: XmlElement): Paragraph {
  const runs = allFound(paragraph, 'r')
  const looks = runs.flatMap(({ element }) => first(element, 'rPr') ?? [])
  const written = runs
    .map(({ element, before }) => {
      // Without its breaks, the words at the ends of two lines would be one.
      const isAfterBreak = before && localName(before) === 'br'
      return (isAfterBreak ? BREAK : '') + textOf([first(element, 't')])
    })
    .join('')
  return {
    // A slide number, say, stands in no run.
    text: written.trim() ? written : textOf(all(paragraph, 't')),
    points: (looks.map(({ attributes }) => Number(attributes.sz)).findLast((size) => size > 0) ?? 2800) / 100,
    isBold: looks.some(({ attributes }) => ['1', 'true'].includes(attributes.b ?? '')),
    colour: looks.map(colourIn).findLast(Boolean),
    align: first(paragraph, 'pPr')?.attributes.algn,
  }
}

function placeOf(element: XmlElement, size: Size): Place {
  const frame = first(element, 'xfrm')
  const [offset, extent] = [first(frame, 'off'), first(frame, 'ext')]
  const partOf = (from: XmlElement, name: string, whole: number) =>
    (Number.parseInt(from.attributes[name] ?? '', 10) || 0) / whole
  return {
    ...(offset && { x: partOf(offset, 'x', size.w), y: partOf(offset, 'y', size.h) }),
    ...(extent && { w: partOf(extent, 'cx', size.w), h: partOf(extent, 'cy', size.h) }),
  }
}

function cropOf(element: XmlElement): Crop {
  const { l, t, r, b } = first(element, 'srcRect')?.attributes ?? {}
  const part = (value = '0') => (Number.parseInt(value, 10) || 0) / 100_000
  return { left: part(l), top: part(t), right: part(r), bottom: part(b) }
}

/** A text without a size of its own has the one of its layout, which nobody reads here. */
const shrinks = (element: XmlElement) =>
  first(element, 'normAutofit') !== undefined ||
  allFound(element, 'r').some(({ element }) => !first(element, 'rPr')?.attributes.sz)

const notDrawn = ['graphicFrame', 'grpSp', 'AlternateContent', 'contentPart']

/** A slide number, date or footer that the slide gives no place stands where the layout wants it. */
const isFurniture = (element: XmlElement, { y }: Place) =>
  y === undefined && ['sldNum', 'dt', 'ftr'].includes(first(element, 'ph')?.attributes.type ?? '')

/** Whether it shows, and only the layout knows where. */
const lacksPlace = (part: SlidePart) =>
  (part.place.y === undefined || part.place.h === undefined) &&
  (part.kind === 'picture' || part.fill !== undefined || part.text.some(({ text }) => text.trim()))

/** Fails for a slide that is cut off, or holds more than any hall could read. */
export function readSlide(archive: Archive, name: string, index: number, size: Size): SlideContent {
  const slide = readXml(archive.text(name) ?? '')
  const relations = readRelations(archive, name)
  const read = new Map<string, Blob | undefined>()
  /** The picture that an element names, unless it is missing or damaged. */
  const pictureIn = (inside: XmlElement | undefined): Blob | undefined => {
    const { 'r:embed': inFile, embed } = first(inside, 'blip')?.attributes ?? {}
    const target = relations.get(inFile ?? embed ?? '')
    if (!target) return undefined
    if (!read.has(target)) {
      try {
        const bytes = archive.bytes(target)
        read.set(target, bytes && new Blob([bytes]))
      } catch {
        read.set(target, undefined)
      }
    }
    return read.get(target)
  }

  const tree = first(slide, 'spTree')
  const elements = tree ? childrenOf(tree) : []
  const parts = elements.flatMap((element): SlidePart[] => {
    const place = placeOf(element, size)
    if (element.name.endsWith('pic'))
      return [{ kind: 'picture', place, picture: pictureIn(element), crop: cropOf(element) }]
    if (!element.name.endsWith('sp') || isFurniture(element, place)) return []
    const look = first(element, 'spPr')
    const fill = colourIn(look && childrenOf(look).find((child) => child.name.endsWith('solidFill')))
    const text = all(first(element, 'txBody'), 'p').map(readParagraph)
    const isTitle = /^(?:ctrT|t)itle$/.test(first(element, 'ph')?.attributes.type ?? '')
    return [{ kind: 'shape', place, fill, text, isTitle, shrinks: shrinks(element) }]
  })
  const paragraphs = parts.flatMap((part) => (part.kind === 'shape' ? part.text : []))
  const letters = paragraphs.reduce((sum, { text }) => sum + text.length, 0)
  if (parts.length + paragraphs.length > MOST_PARTS || letters > MOST_LETTERS) {
    throw new Error('tiene más contenido del que se puede mostrar')
  }
  const background = first(slide, 'bg')
  return {
    ground: colourIn(background),
    picture: pictureIn(background),
    parts,
    isReduced:
      elements.some((element) => notDrawn.includes(localName(element))) ||
      parts.some(lacksPlace) ||
      showsLayout(archive, { root: slide, relations }),
    notes: readNotes(archive, relations, index),
  }
}
