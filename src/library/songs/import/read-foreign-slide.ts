import type { Slide } from '#model/songs/worship-records'
import { chordLinesIn } from '../chord-line'
import { readHeader } from '../editor-lines'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { markPastedSections, type SongSoFar } from '../pasted-sections'
import { serializeSlidesToEditorText } from '../serialize-slides'
import { nothingSung } from '../sung'

function readForeignSlide(slide: Slide, song: SongSoFar): Slide[] {
  const text = markPastedSections(slide.text, song)
  if (slide.isBlank) return [slide]
  const [first = '', ...others] = text.split('\n')
  const tag = readHeader(first)?.section
  const written = { ...slide, ...(tag ? { tag, text: others.join('\n') } : { text }) }
  const slides = parseEditorTextToSlides(serializeSlidesToEditorText([written]))
  return slides.length === 1 && slides[0]?.text === slide.text ? [slide] : slides
}

/** The slides of a song from a file: chords and names of sections that stand among their words go where the song editor has them. */
export function readForeignSlides(slides: readonly Slide[]): Slide[][] {
  const song = { isChords: chordLinesIn(slides.flatMap(({ text }) => text.split('\n'))), sung: nothingSung() }
  return slides.map((slide) => readForeignSlide(slide, song))
}
