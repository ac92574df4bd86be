import { asText } from '#model/basics/plain-data'
import { normalizeSlideMeta } from '#model/songs/read-song'
import type { Slide } from '#model/songs/worship-records'
import { normBibleSearchStr } from '../search-songs'
import { normalizeHolyricsSectionTag } from './section-tag'

const startsWithSlashes = /^\/{2,3}[^/]/
const closedRepeat = /^\/{2,3}[^/].*\/\/$/
const title = /^\/\/\s*title\s*:/i
const endOfRepeat = /(?:^|[^/])\/{2,3}$/
/** "//Coro" names a section, though a repeat may end further on. */
const noRepeat =
  /^\/\/\s*(?:title|intro|verso|verse|coro|chorus|pre|puente|bridge|instru|interlude|fin|end|tag|break|ultimo|repite|solo|largo|armonia)/i
const section =
  /^(?:intro|verso|verse|coro|chorus|pre[ -]?(?:coro|chorus)|puente|bridge|instrumental|interlude|final|fin|outro|end|tag|ultimo coro|repite (?:coro|puente))\b/i

const isLyric = (line: string, isClosedLater: boolean) =>
  !startsWithSlashes.test(line) ||
  (closedRepeat.test(line) && !title.test(line)) ||
  (isClosedLater && !noRepeat.test(normBibleSearchStr(line)))

const commentIn = (line: string) =>
  line
    .replace(/^[/\s]+/, '')
    .replace(/\/+$/, '')
    .trim()
    .replace(/:$/, '')
    .trim()

/** Takes apart "//Coro", "//entra el bajo" and "//santo, santo//": the section, cues for the band, and words to repeat. */
function readComments(text: string) {
  const lines = text.split('\n').map((line) => line.trim())
  const lastEnd = lines.findLastIndex((line) => endOfRepeat.test(line))
  const lyrics: string[] = []
  const cues: string[] = []
  let name = ''
  for (const [index, line] of lines.entries()) {
    if (!line) continue
    if (isLyric(line, lastEnd > index)) {
      lyrics.push(line)
      continue
    }
    const comment = commentIn(line)
    if (!comment || comment === '.' || /^title\s*:/i.test(comment)) continue
    if (!name && section.test(normBibleSearchStr(comment))) name = comment
    else cues.push(comment)
  }
  return { name, cues, lyrics: lyrics.join('\n') }
}

const plain = (text: unknown) => asText(text).replaceAll('\r\n', '\n').trim()

/** The words of one slide: an empty line would cut it in two once it is edited. */
export const wordsOfSlide = (text: unknown): string => plain(text).replace(/\n\s*\n/g, '\n')

function fallbackTag(isBlank: boolean, index: number, count: number): string {
  if (!isBlank) return `VERSO ${index + 1}`
  return index === 0 ? 'INTRO' : index === count - 1 ? 'FINAL' : 'INSTRUMENTAL'
}

/** A paragraph of a song that Holyrics has exported. */
export function parseHolyricsParagraphObject(p: Record<string, unknown>, idx: number, totalCount: number): Slide {
  const own = wordsOfSlide(p.text ?? p.lines)
  const commented = readComments(plain(p.text_with_comment))
  // A repeated line may stand in the commented text alone.
  const text = commented.lyrics.length > own.length && commented.lyrics.includes('//') ? commented.lyrics : own
  const cue = [plain(p.note), ...commented.cues].filter(Boolean).join(' · ')
  const chords = asText(p.chords)
  return normalizeSlideMeta(
    {
      tag: normalizeHolyricsSectionTag(
        plain(p.description) || plain(p.tag) || commented.name,
        fallbackTag(!text, idx, totalCount),
      ),
      text,
      isBlank: !text,
      metaTags: { ...(chords ? { ACORDES: chords } : {}), ...(cue ? { CUE: cue } : {}) },
    },
    idx,
  )
}
