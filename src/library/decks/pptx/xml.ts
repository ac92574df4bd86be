import { textIn, type XmlElement } from '#model/basics/read-xml'

interface Found {
  element: XmlElement
  /** The element before it on the same level. */
  before?: XmlElement
}

function* below(inside: XmlElement): Generator<Found> {
  let before: XmlElement | undefined
  for (const element of inside.content) {
    if (typeof element === 'string') continue
    yield { element, before }
    yield* below(element)
    before = element
  }
}

export const localName = ({ name }: XmlElement): string => name.replace(/.*:/, '')

/** The elements below one with this name, without the prefix that a file may choose, in the order of the text. */
export const allFound = (inside: XmlElement | undefined, name: string): Found[] =>
  inside ? [...below(inside)].filter(({ element }) => localName(element) === name) : []

export const all = (inside: XmlElement | undefined, name: string): XmlElement[] =>
  allFound(inside, name).map(({ element }) => element)

export function first(inside: XmlElement | undefined, name: string): XmlElement | undefined {
  if (inside) for (const { element } of below(inside)) if (localName(element) === name) return element
  return undefined
}

export const textOf = (elements: readonly (XmlElement | undefined)[]): string =>
  elements.map((element) => (element ? textIn(element) : '')).join('')

/** The colour that stands in there as such, and not as one of the theme. */
export function colourIn(inside?: XmlElement): string | undefined {
  const value = first(inside, 'srgbClr')?.attributes.val
  return value ? `#${value}` : undefined
}
