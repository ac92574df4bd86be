import type { Slide } from '#model/songs/worship-records'
import { readHeader } from '../editor-lines'
import { parseEditorTextToSlides } from '../parse-editor-text'
import { markPastedSections } from '../pasted-sections'
import { serializeSlidesToEditorText } from '../serialize-slides'

/** A slide of a file: chords and names of sections that stand among its words go where the song editor has them. */
export function readForeignSlide(slide: Slide): Slide[] {
  const text = markPastedSections(slide.text)
  if (slide.isBlank) return [slide]
  const [first = '', ...others] = text.split('\n')
  const tag = readHeader(first)?.section
  const written = { ...slide, ...(tag ? { tag, text: others.join('\n') } : { text }) }
  const slides = parseEditorTextToSlides(serializeSlidesToEditorText([written]))
  return slides.length === 1 && slides[0]?.text === slide.text ? [slide] : slides
}
