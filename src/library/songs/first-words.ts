import { plainLetters } from '#model/basics/finder'
import type { SongLine } from './song-lines'

/** "Gloria, gloria...", "Gloria, gloria, etc." Read from the end, since a line may hold 100,000 dots. */
export const isCutShort = (text: string) => /$(?<=(?:\.\s?\.|…|\betc)[^\p{L}\d]*)/iu.test(text)

/** In plain letters, without signs. */
export const wordsIn = (text: string): readonly string[] => plainLetters(text).match(/[\p{L}\d]+/gu) ?? []
/** "(todos)" above the first line is no beginning. */
const isSung = ({ is, text }: SongLine) => is === 'words' && !/^\s*\(.*\)\s*$/.test(text)
export const wordsOf = (lines: readonly SongLine[]) => lines.filter(isSung).flatMap(({ text }) => wordsIn(text))
export const firstLineOf = (lines: readonly SongLine[]) => wordsOf(lines.filter(isSung).slice(0, 1)).join('')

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
