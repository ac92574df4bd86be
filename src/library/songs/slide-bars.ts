import type { Slide } from '#model/worship-records'
import { readHeader, readTagLine } from './editor-lines'
import { serializeSlidesToEditorText } from './serialize-slides'

/** The slide with another number of bars, also in its text: else the next letter typed there would undo it. */
export function withBars(slide: Slide, bars: number): Slide {
  const lines = serializeSlidesToEditorText([slide])
    .replace(/^\s*\n/, '')
    .split('\n')
  return { ...slide, bars, editorRawBlock: writeBars(lines, slide.tag, bars).join('\n') }
}

function writeBars(lines: string[], tag: string, bars: number): string[] {
  const header = readHeader(lines[0] ?? '')
  if (header) return lines.with(0, `[${header.section || tag} | ${bars}b]`)
  const at = lines.findIndex((line) => readTagLine(line)?.code === 'BARRAS')
  return at < 0 ? [`[${tag} | ${bars}b]`, ...lines] : lines.with(at, `//#BARRAS ${bars}`)
}
