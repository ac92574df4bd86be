/** The elements below one with this name, `a:off`, or with any other prefix where there is none. */
export function all(inside: Document | Element | undefined, name: string): Element[] {
  const found = inside?.getElementsByTagName(name) ?? []
  return [...(found.length > 0 ? found : (inside?.getElementsByTagNameNS('*', name.replace(/.*:/, '')) ?? []))]
}

export const first = (inside: Document | Element | undefined, name: string): Element | undefined => all(inside, name)[0]

/** A text that is no XML has no elements. */
export const parseXml = (text = ''): Document => new DOMParser().parseFromString(text, 'application/xml')

export const textOf = (elements: readonly (Element | undefined)[]): string =>
  elements.map((element) => element?.textContent ?? '').join('')

/** The colour that stands in there as such, and not as one of the theme. */
export function colourIn(inside?: Element): string | undefined {
  const value = first(inside, 'a:srgbClr')?.getAttribute('val')
  return value ? `#${value}` : undefined
}
