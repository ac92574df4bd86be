import type { InterleavedLine, Slide } from '#model/songs/worship-records'
import { chordLinesIn } from './chord-line'
import { readHeader, readTagLine } from './editor-lines'

const bracketTag = /^\[([A-Za-z0-9_]+):(.*)\]$/
const emptyLine = /\n[ \t]*\n/

/** Empty lines that stand for a slide without text, and the short ways to write one, become its header. */
const withHeaders = (text: string): string =>
  text
    .replace(/^[ \t]*\n[ \t]*\n/, '[INTRO]\n\n')
    .replace(/\n[ \t]*\n[ \t]*$/, '\n\n[FINAL]')
    .replace(/\n(?:[ \t]*\n){2,}/g, '\n\n[INSTRUMENTAL]\n\n')
    .replace(/^(?:\/vac[ií]o|---|\[ *vac[ií]o *\])$/gim, '[VACIO]')
    .replace(/^\[ *(intro|instrumental|final|outro) *\]$/gim, (_, section: string) => `[${section.toUpperCase()}]`)

/** The slides of a text as it is typed in the song editor: a block for each, with empty lines between them. */
export function parseEditorTextToSlides(raw: string): Slide[] {
  if (!raw) return []
  const text = raw.replaceAll('\r\n', '\n')
  if (!text.trim()) return [{ tag: 'VACIO', text: '', isBlank: true, metaTags: {}, interleavedLines: [] }]
  const isChords = chordLinesIn(text.split('\n'))
  return withHeaders(text)
    .split(emptyLine)
    .flatMap(partSections)
    .flatMap((block, index) => readBlock(block, index + 1, isChords) ?? [])
}

/** The name of a section begins a slide, also without an empty line above it. */
function partSections(block: string): string[] {
  const parts: string[][] = [[]]
  for (const line of block.split('\n')) {
    if (readHeader(line)) {
      if (!parts.at(-1)?.some((above) => above.trim())) parts.pop()
      parts.push([])
    }
    parts.at(-1)?.push(line)
  }
  return parts.map((part) => part.join('\n'))
}

function readBlock(block: string, number: number, isChords: (line: string) => boolean): Slide | undefined {
  const lines = block.split('\n')
  const header = readHeader(lines[0] ?? '')
  const interleavedLines = lines
    .slice(header ? 1 : 0)
    .filter((line) => line.trim())
    .map((line) => readLine(line, isChords))
  const { BARRAS, ...metaTags } = joinTags(interleavedLines)
  const text = interleavedLines
    .flatMap((line) => (line.kind === 'lyric' ? line.text.trim() : []))
    .join('\n')
    .trim()
  const isBlank = !text
  if (isBlank && !header && Object.keys(metaTags).length === 0) return undefined

  const bars = header?.bars ?? Number.parseInt(BARRAS ?? '', 10)
  return {
    ...(bars > 0 ? { bars } : {}),
    tag: header?.section || (isBlank && !header ? 'VACIO' : `SLIDE ${number}`),
    text,
    isBlank,
    metaTags,
    interleavedLines: interleavedLines.filter(({ code }) => code !== 'BARRAS'),
    editorRawBlock: block,
  }
}

function readLine(line: string, isChords: (line: string) => boolean): InterleavedLine {
  const tag = readTagLine(line)
  if (tag) return { kind: 'tag', ...tag }
  const [, code, value = ''] = bracketTag.exec(line.trim()) ?? []
  if (code) {
    const parts = value.split('/').map((part) => part.trim())
    return { kind: 'tag', code: code.toUpperCase(), text: parts.join('\n') }
  }
  if (!isChords(line)) return { kind: 'lyric', text: line.trimEnd() }
  return { kind: 'chords_plain', code: 'ACORDES', text: line.replace(/^(\s*)\./, '$1').trimEnd() }
}

/** Lines for the stage by their code, those of one code together. */
function joinTags(lines: readonly InterleavedLine[]): Record<string, string> {
  const tags: Record<string, string> = {}
  for (const { code, text } of lines) {
    if (code) tags[code] = code in tags ? `${tags[code]}\n${text}` : text
  }
  return tags
}
