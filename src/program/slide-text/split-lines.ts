import { SEMANTIC_KEY_WORDS } from '#model/songs/key-words'

export const wordsOf = (text: string): string[] => text.split(/\s+/).filter(Boolean)

const clean = (word: string): string => word.toUpperCase().replace(/[^A-ZÁÉÍÓÚÑ]/g, '')

export const isKeyWord = (word: string): boolean => SEMANTIC_KEY_WORDS.has(clean(word))

export const lettersIn = (word: string): number => clean(word).length

/** Words that open a new thought. */
const openings = new Set(['PORQUE', 'PUES', 'SOBRE', 'PARA', 'DONDE', 'CUANDO', 'AUNQUE', 'SINO'])

/** Cuts each long line in two, where a new thought or a key word begins, else in its middle. */
export function smartSemanticLineSplit(lines: string[], styleMode: string): string[] {
  if (styleMode !== 'SEMANTIC_LINEBREAK') return lines
  return lines.flatMap((line) => {
    const words = wordsOf(line)
    if (words.length < 6) return [line]
    const found = words.findIndex(
      (word, index) => index >= 2 && index <= words.length - 2 && (openings.has(clean(word)) || isKeyWord(word)),
    )
    const cut = found < 0 ? Math.ceil(words.length / 2) : found
    return [words.slice(0, cut).join(' '), words.slice(cut).join(' ')]
  })
}

/** Cuts a text into so many lines of about the same number of words. */
function cutEvenly(text: string, count: number): string[] {
  const words = wordsOf(text)
  const cutAt = (line: number) => Math.ceil((line * words.length) / count)
  return Array.from({ length: count }, (_, line) => words.slice(cutAt(line), cutAt(line + 1)).join(' '))
}

/** Joins the lines into one to three of about the same number of words. */
export function reflowLinesToSubtitle(lines: readonly string[], maxLines = 2): string[] {
  const words = wordsOf(lines.join(' '))
  const text = words.join(' ')
  if (!text) return []
  if (maxLines <= 1 || (words.length <= 8 && text.length <= 46)) return [text]
  return cutEvenly(text, maxLines >= 3 && text.length > 96 && words.length >= 14 ? 3 : 2)
}

/** Fills line after line up to this width. Words stay whole. */
export function wrapTextToMaxWidth(text: string, widthOf: (text: string) => number, maxWidth: number): string[] {
  const [first, ...others] = wordsOf(text)
  if (first === undefined || others.length === 0) return [text]
  const lines: string[] = []
  let line = first
  for (const word of others) {
    const longer = `${line} ${word}`
    if (widthOf(longer) <= maxWidth) {
      line = longer
    } else {
      lines.push(line)
      line = word
    }
  }
  return [...lines, line]
}

/** Cuts words that have no room even alone, such as long addresses. Short ones always have it. */
export const cutEndlessWords = (line: string, widthOf: (text: string) => number, room: number): string =>
  line.replace(/\S{16,}/g, (word) => {
    const letters = [...word]
    const count = Math.ceil(widthOf(word) / room)
    const cutAt = (part: number) => Math.ceil((part * letters.length) / count)
    return Array.from({ length: count }, (_, part) => letters.slice(cutAt(part), cutAt(part + 1)).join('')).join(' ')
  })
