import type { Slide } from '#model/songs/worship-records'
import { smartSplitSpanishLyricLine } from './split-line'

/** How much text a slide gets, by letters of a line and of two lines together. */
export type SplitMode = 'smart_short' | 'smart_medium'

const limits = {
  smart_short: { line: 31, slide: 56 },
  smart_medium: { line: 40, slide: 76 },
} as const

const linesOf = (text: string): string[] =>
  text
    .split('\n')
    .map((line) => line.trim())
    .filter(Boolean)

/** The lines of a stanza as the texts of slides with one or two lines each. */
export function smartGroupStanzaLinesIntoShortSlides(
  stanzaLines: readonly string[],
  mode: SplitMode = 'smart_short',
): string[] {
  const limit = limits[mode]
  const slides: string[] = []
  /** A line that may share its slide with the next one. */
  let waiting = ''
  for (const line of stanzaLines) {
    const parts = smartSplitSpanishLyricLine(line, limit.line)
    const [only] = parts
    if (only === undefined) continue
    if (parts.length === 1 && waiting && waiting.length + only.length <= limit.slide) {
      slides.push(`${waiting}\n${only}`)
      waiting = ''
      continue
    }
    if (waiting) slides.push(waiting)
    waiting = parts.length === 1 ? only : ''
    if (parts.length === 1) continue
    for (let at = 0; at < parts.length; at += 2) slides.push(parts.slice(at, at + 2).join('\n'))
  }
  return waiting ? [...slides, waiting] : slides
}

/** The slides of a song, those with too much text cut into several. */
export function smartSplitSongSlidesArray(slides: readonly Slide[], mode: SplitMode = 'smart_short'): Slide[] {
  const result: Slide[] = []
  for (const slide of slides) {
    const texts = slide.isBlank ? [] : smartGroupStanzaLinesIntoShortSlides(linesOf(slide.text), mode)
    if (texts.length > 1) result.push(...splitInto(slide, texts, result.length))
    else result.push(texts.length === 1 ? withText(slide, texts[0] as string) : slide)
  }
  return result
}

/** What was typed for the slide says its old text, line by line. */
function withText(slide: Slide, text: string): Slide {
  if (text === slide.text) return slide
  const { editorRawBlock, interleavedLines, ...rest } = slide
  return { ...rest, text }
}

const isNumbered = (tag: string) => !tag || /^SLIDE\s*\d+$/i.test(tag)

const splitInto = ({ tag, bars, metaTags }: Slide, texts: readonly string[], place: number): Slide[] =>
  texts.map((text, index) => ({
    ...(bars ? { bars: Math.max(1, Math.round(bars / texts.length)) } : {}),
    tag: isNumbered(tag) ? `SLIDE ${place + index + 1}` : tag,
    text,
    isBlank: false,
    metaTags: index === 0 ? metaTags : {},
  }))

/** Whether some slide has more text than a hall reads at a glance. */
export const songHasOverloadedSlides = (slides: readonly Slide[]): boolean =>
  slides.some(({ isBlank, text }) => {
    const lines = isBlank ? [] : linesOf(text)
    return lines.length >= 3 || lines.join(' ').length > 60 || lines.some((line) => line.length > 38)
  })
