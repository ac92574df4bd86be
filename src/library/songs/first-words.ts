import { plainLetters } from '#model/basics/finder'
import type { SongLine } from './song-lines'

/** "Gloria, gloria...", "Gloria, gloria, etc." */
export const isCutShort = (text: string) => /$(?<=(?:\.\s?\.|…|\betc)[^\p{L}\d]*)/iu.test(text)

/** In plain letters, without signs. */
export const wordsIn = (text: string): readonly string[] => plainLetters(text).match(/[\p{L}\d]+/gu) ?? []
/** "(todos)" above the first line is no beginning. */
const isInBrackets = (text: string) => /^\s*\(.*\)\s*$/.test(text)
export const wordsOf = (lines: readonly SongLine[]) =>
  lines.flatMap(({ is, text }) => (is === 'words' && !isInBrackets(text) ? wordsIn(text) : []))

/** The words by which a section is asked for: a single line, cut short. */
export function firstWordsIn(lines: readonly SongLine[]): readonly string[] {
  const [line, ...others] = lines.filter(({ is }) => is === 'words')
  if (!line || others.length > 0 || !isCutShort(line.text)) return []
  return wordsIn(line.text.replace(/\betc\W*$/i, ''))
}

/** Whether one of the words ends after so many letters. */
export function endsAtWord(words: readonly string[], letters: number): boolean {
  let end = 0
  for (const word of words) {
    end += word.length
    if (end >= letters) break
  }
  return end === letters
}
