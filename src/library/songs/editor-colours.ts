import type { CustomSlideTag } from '#model/songs/worship-records'
import { getSectionTagColor } from '#model/stage/slide-tags'
import { chordLinesIn } from './chord-line'
import { readHeader, tagCodeAt } from './editor-lines'

/** One line of the editor's text. A tag's colour may come from a file: set it as a colour, never as part of a style. */
interface ColouredLine {
  text: string
  colour?: string
}

/** The lines of the song editor's text with their colours, letter for letter. */
export function highlightSongEditorMarkup(rawText: string, tags: readonly CustomSlideTag[]): ColouredLine[] {
  const lines = rawText.split('\n')
  const isChords = chordLinesIn(lines)
  return lines.map((line) => ({ text: line || ' ', colour: colourOf(line, tags, isChords) }))
}

function colourOf(
  line: string,
  tags: readonly CustomSlideTag[],
  isChords: (line: string) => boolean,
): string | undefined {
  const trimmed = line.trim()
  if (readHeader(trimmed)) return getSectionTagColor(trimmed.slice(1, -1))
  const code = tagCodeAt(trimmed)
  if (code) return tags.find((tag) => tag.code === code)?.color ?? '#fbbf24'
  return trimmed.startsWith('.') || isChords(line) ? '#facc15' : undefined
}
