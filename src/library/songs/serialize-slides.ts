import type { InterleavedLine, Slide } from '#model/songs/worship-records'

/** The text of the song editor for these slides: each block as it was typed, where it was. */
export const serializeSlidesToEditorText = (slides: readonly Slide[]): string => slides.map(blockOf).join('\n\n')

const blockOf = (slide: Slide): string =>
  slide.editorRawBlock?.trim() ? slide.editorRawBlock : [...linesOf(slide), ...tagLinesOf(slide)].join('\n')

const isEmpty = ({ isBlank, text, tag }: Slide) => isBlank || (!text && tag === 'VACIO')

function linesOf(slide: Slide): string[] {
  if (isEmpty(slide)) return ['[VACIO]']
  const { interleavedLines, text } = slide
  return [...headerOf(slide), ...(interleavedLines?.length ? interleavedLines.map(lineOf) : text ? [text] : [])]
}

/** "VERSO 1: HOMBRES" from a file: with its colon the header would be read as words. */
const asHeader = (tag: string) => tag.replace(/[\s:[\]]+/g, ' ').trim()

function headerOf({ tag, bars }: Slide): string[] {
  const name = asHeader(tag)
  if (name) return [bars ? `[${name} | ${bars}b]` : `[${name}]`]
  return bars ? [`//#BARRAS ${bars}`] : []
}

function lineOf({ kind, code, text }: InterleavedLine): string {
  if (kind === 'lyric') return text
  if (kind === 'chords_plain') return `.${text}`
  return `//#${code}${!text || text.startsWith(' ') ? '' : ' '}${text}`
}

/** Blocks that were typed have their tags among their lines. */
function tagLinesOf(slide: Slide): string[] {
  if (slide.interleavedLines?.length && !isEmpty(slide)) return []
  return Object.entries(slide.metaTags).flatMap(([code, text]) =>
    text ? text.split('\n').map((line) => `//#${code.toUpperCase()} ${line}`) : [],
  )
}
