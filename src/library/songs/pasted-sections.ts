import { normalizeHolyricsSectionTag } from './import/section-tag'

const sectionLine =
  /^\s*((?:estrofa|verso|verse|pre[ -]?(?:coro|chorus)|coro|chorus|puente|bridge|intro|interludio|instrumental|outro|final)(?:\s+\d+)?)\s*:?\s*$/i

/** Lyrics from a page or a chat name their sections "Coro:" on a line of its own, which the hall would read as lyrics. */
export function markPastedSections(text: string): string {
  const lines: string[] = []
  let isNamed = false
  for (const line of text.split(/\r\n?|\n/)) {
    const [, name] = sectionLine.exec(line) ?? []
    if (name) {
      while (lines.at(-1)?.trim() === '') lines.pop()
      if (lines.length > 0) lines.push('')
      lines.push(`[${normalizeHolyricsSectionTag(name.replace(/^estrofa/i, 'verso'), '')}]`)
    } else if (line.trim() || !isNamed) {
      lines.push(line)
    }
    // No blank line parts a name from its words.
    isNamed = name !== undefined || (isNamed && !line.trim())
  }
  return lines.join('\n')
}
