import { asText, isRecord, mapChanged, withFields } from '#model/basics/plain-data'
import { amount, type Form, flag, listOf, needed, oneOf, recordOf, recordsOf, text } from '#model/basics/sound'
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

const readLines = listOf(
  recordOf<InterleavedLine>({ kind: needed(oneOf('lyric', 'tag', 'chords_plain'), 'lyric'), code: text, text: asText }),
)

function soundLines(stored: unknown): InterleavedLine[] | undefined {
  const lines = readLines(stored)
  return lines?.length || (Array.isArray(stored) && stored.length === 0) ? lines : undefined
}

const bars = amount(0, 10_000)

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
    editorRawBlock: text(slide.editorRawBlock),
    bars: bars(slide.bars),
    verseRef: text(slide.verseRef),
  })
}

export const normalizeSlides = (slides: unknown): Slide[] =>
  Array.isArray(slides) ? mapChanged<Slide>(slides, normalizeSlideMeta) : []

const song: Form<Song> = {
  id: asText,
  title: asText,
  author: text,
  key: text,
  bpm: (bpm) => (typeof bpm === 'number' ? amount(0, 1000)(bpm) : text(bpm)),
  defaultThemeId: text,
  defaultStreamThemeId: text,
  bgPresetId: text,
  autoStyleOverride: text,
  slideFadeMs: amount(0, 60_000),
  slides: normalizeSlides,
  keepsSlides: flag,
  rawSlides: text,
  midi: recordOf({ code: needed(amount(), 0), velocity: needed(amount(), 0) }),
  note: text,
}

/** Songs or texts from the store or a file as all screens can show them; a sound one stays the same record. */
export const readSongs = recordsOf(recordOf(song))
