import { normalizeHolyricsSectionTag } from './import/section-tag'

const sectionLine =
  /^\s*\(?((?:estrofa|verso|verse|pre[ -]?(?:coro|chorus)|coro|chorus|puente|bridge|intro|interludio|instrumental|outro|final)(?:\s+\d+)?)\)?:?(?:\s*\(?(x\s?\d|\d\s?x|bis)\)?)?\)?\s*:?\s*$/i

/** Lyrics from a page or a chat name their sections "Coro:" or "(Coro x2)" on a line of its own, which the hall would read as lyrics. */
export function markPastedSections(text: string): string {
  const lines: string[] = []
  let isNamed = false
  for (const line of text.split(/\r\n?|\n/)) {
    const [, name, times = ''] = sectionLine.exec(line) ?? []
    if (name) {
      while (lines.at(-1)?.trim() === '') lines.pop()
      if (lines.length > 0) lines.push('')
      lines.push(`[${normalizeHolyricsSectionTag(`${name.replace(/^estrofa/i, 'verso')} ${times}`, '')}]`)
    } else if (line.trim() || !isNamed) {
      lines.push(line)
    }
    // No blank line parts a name from its words.
    isNamed = name !== undefined || (isNamed && !line.trim())
  }
  return lines.join('\n')
}
