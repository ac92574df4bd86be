import { asText, isRecord, mapChanged, records, withFields } from '#model/basics/plain-data'
import type { InterleavedLine, Slide, Song } from './worship-records'

/** Earlier versions stored a slide as plain text, or its chords, cue and lines beside one another. */
interface OlderSlide extends Slide {
  chords?: unknown
  cue?: unknown
  lines?: unknown
}

function readMetaTags({ metaTags, chords, cue }: Partial<OlderSlide>): Record<string, string> {
  const tags: Record<string, string> = isRecord(metaTags) ? metaTags : {}
  return withFields(tags, {
    ...Object.fromEntries(Object.entries(tags).map(([code, text]) => [code, asText(text)])),
    ...(chords && !tags.ACORDES ? { ACORDES: asText(chords) } : {}),
    ...(cue && !tags.CUE ? { CUE: asText(cue) } : {}),
  })
}

function soundLines(stored: unknown): InterleavedLine[] | undefined {
  const lines = records<InterleavedLine>(stored)
  return Array.isArray(stored) && lines.length === stored.length ? stored : lines.length > 0 ? lines : undefined
}

/** A stored slide in today's form; one that has it stays the same record. */
export function normalizeSlideMeta(sl: unknown, idx: number): Slide {
  const tag = `VERSO ${idx + 1}`
  if (typeof sl === 'string') return { tag, text: sl.trim(), isBlank: !sl.trim(), metaTags: {} }
  if (!isRecord(sl)) return { tag, text: '', isBlank: true, metaTags: {} }
  const slide = sl as Partial<OlderSlide>
  const lines = Array.isArray(slide.lines) ? slide.lines.map(asText).join('\n') : asText(slide.lines)
  return withFields(slide as Slide, {
    tag: asText(slide.tag),
    text: asText(slide.text ?? lines),
    isBlank: Boolean(slide.isBlank),
    metaTags: readMetaTags(slide),
    interleavedLines: soundLines(slide.interleavedLines),
    editorRawBlock: slide.editorRawBlock === undefined ? undefined : asText(slide.editorRawBlock),
  })
}

export const normalizeSlides = (slides: unknown): Slide[] =>
  Array.isArray(slides) ? mapChanged<Slide>(slides, normalizeSlideMeta) : []

/** A song from the store or a file as all screens can show it; a sound one stays the same record. */
export const readSong = (song: Song): Song =>
  withFields(song, { id: asText(song.id), title: asText(song.title), slides: normalizeSlides(song.slides) })
