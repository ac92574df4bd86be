import type { Slide } from '#model/songs/worship-records'
import { readHeader, readTagLine } from './editor-lines'
import { serializeSlidesToEditorText } from './serialize-slides'

/** The slide with another number of bars, also in its text: else the next letter typed there would undo it. */
export const withBars = (slide: Slide, bars: number): Slide => ({
  ...slide,
  bars,
  editorRawBlock: writeBars(serializeSlidesToEditorText([slide]), slide.tag, bars),
})

function writeBars(block: string, tag: string, bars: number): string {
  const lines = block.split('\n')
  const header = readHeader(lines[0] ?? '')
  if (header) return lines.with(0, `[${header.section || tag} | ${bars}b]`).join('\n')
  const at = lines.findIndex((line) => readTagLine(line)?.code === 'BARRAS')
  if (at >= 0) return lines.with(at, `//#BARRAS ${bars}`).join('\n')
  // An empty line behind the header would end the block.
  return `[${tag} | ${bars}b]\n${block.replace(/^\s*\n/, '')}`
}
