import { normalizeHolyricsSectionTag } from './import/section-tag'

const names =
  'estrofa|verso|verse|pre[ -]?(?:coro|chorus)|coro|chorus|puente|bridge|intro|interludio|instrumental|outro|final'
const sectionLine = new RegExp(`(^|\\s*\\n)\\s*((?:${names})(?:[ \\t]+\\d+)?)[ \\t]*:?[ \\t]*(?:\\n\\s*|$)`, 'gi')

/** Lyrics from a page or a chat name their sections "Coro:" on a line of its own, which the hall would read as lyrics. */
export const markPastedSections = (text: string): string =>
  text.replace(/\r\n?/g, '\n').replace(sectionLine, (_, before: string, name: string) => {
    const tag = normalizeHolyricsSectionTag(name.replace(/^estrofa/i, 'verso'), '')
    return `${before && '\n\n'}[${tag}]\n`
  })
