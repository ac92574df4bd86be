import { readSigns } from './signs'

export interface XmlElement {
  name: string
  attributes: Record<string, string>
  content: (XmlElement | string)[]
}

const attribute = /([^\s=]+)\s*=\s*(?:"([^"]*)"|'([^']*)')/g
const token = new RegExp(
  [
    /<!--.*?-->|<\?.*?\?>|<!DOCTYPE[^[>]*(?:\[.*?\]\s*)?>/,
    /<!\[CDATA\[(?<raw>.*?)\]\]>/,
    /<\/(?<closed>[^\s>]+)\s*>/,
    /<(?<opened>[^\s/>!?]+)(?<attributes>(?:\s+[^\s=>]+\s*=\s*(?:"[^"]*"|'[^']*'))*)\s*(?<isEmpty>\/?)>/,
    /(?<text>[^<]+)/,
  ]
    .map(({ source }) => source)
    .join('|'),
  'gys',
)

const readAttributes = (text = ''): Record<string, string> =>
  Object.fromEntries([...text.matchAll(attribute)].map(([, name, a, b]) => [name, readSigns(a ?? b ?? '')]))

/** No file of the kinds that the desk reads is nested deeper. */
const DEEPEST = 200

/** The root of an XML text. It fails where an element is not closed, as at the end of half a file. Workers have no parser of their own. */
export function readXml(text: string): XmlElement {
  const top: XmlElement = { name: '', attributes: {}, content: [] }
  const open = [top]
  let end = 0
  for (const { 0: whole, index, groups = {} } of text.matchAll(token)) {
    const { raw, closed, opened, attributes, isEmpty, text: written } = groups
    const parent = open.at(-1) ?? top
    end = index + whole.length
    if (opened) {
      const element = { name: opened, attributes: readAttributes(attributes), content: [] }
      parent.content.push(element)
      if (!isEmpty) open.push(element)
      if (open.length > DEEPEST) throw new Error('Está anidado demasiado profundo.')
    } else if (closed) {
      if (parent.name !== closed) throw new Error(`Está dañado: <${parent.name}> termina con </${closed}>.`)
      open.pop()
    } else if (raw || written) {
      parent.content.push(raw ?? readSigns(written ?? ''))
    }
  }
  const root = top.content.find((part) => typeof part === 'object')
  if (end < text.length || open.length > 1 || !root)
    throw new Error(`Está dañado o incompleto después de ${end} caracteres.`)
  return root
}

export const childrenOf = (element: XmlElement): XmlElement[] =>
  element.content.filter((part) => typeof part === 'object')

/** All elements below one, in the order of the text. */
export const descendantsOf = (element: XmlElement): XmlElement[] =>
  childrenOf(element).flatMap((child) => [child, ...descendantsOf(child)])

export const textIn = (element: XmlElement): string =>
  element.content.map((part) => (typeof part === 'string' ? part : textIn(part))).join('')
