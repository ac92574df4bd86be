/*
 * Sets the words of the slide on air together with those of the next one. drawSlidesBody follows
 * the profile's slideMode: two halves side by side, or the slide above a bar with the next one,
 * which can also be missing. Each layout turns slides into text blocks and gives them with a
 * rectangle to drawFittedMultilineSector, which shrinks them until they fit. Current and next
 * slide are fitted in separate calls, so a long next slide does not make the current one smaller.
 */
import { or } from '#model/basics/arithmetic'
import type { CustomSlideTag, Slide } from '#model/songs/worship-records'
import { drawFittedMultilineSector, type FittedTextBlock } from '../fitted-text'
import { drawBox } from '../frame'
import { buildSecondarySlideBlocks, type StageItem } from '../slide-blocks'
import type { StageBody } from './body'

interface Slides {
  item: StageItem
  slide: Slide
  next?: Slide
  tags: readonly CustomSlideTag[]
  /** A film on air has its card in the corner. */
  hasFilm: boolean
}

const sectionOf = ({ tag }: Slide) => (tag ? `[${tag}]` : '')

/** The song, text or passage on air, with what comes next. */
export function drawSlidesBody(body: StageBody, slides: Slides): void {
  if (body.profile.slideMode === 'side_by_side') drawSideBySide(body, slides)
  else drawAboveNext(body, slides)
}

function drawSideBySide(body: StageBody, { item, slide, next, tags }: Slides): void {
  const { ctx, w, x, y, text, margin, top, bottom, profile } = body
  const edge = Math.max(8, Math.round(18 * y))
  const gap = Math.max(14, Math.round(26 * x))
  const middle = Math.round(w / 2)
  // Both halves share this top and height, so their headings start level.
  const column = { y: top + edge, h: Math.max(40, bottom - top - 2 * edge) }
  drawBox(ctx, { x: middle, y: top, w: w - middle, h: bottom - top }, { fill: 'rgba(12, 16, 26, 0.55)' })
  ctx.fillStyle = 'rgba(56, 189, 248, 0.28)'
  const line = Math.max(1, Math.round(2 * x))
  ctx.fillRect(middle - line / 2, top + 8, line, bottom - top - 16)

  const heading = (words: string, size: number, color: string): FittedTextBlock => ({
    text: words,
    basePx: Math.max(10, Math.round(size)),
    color,
    lineHeight: 1.2,
    gapAfter: Math.round(8 * y),
  })
  const current = [
    heading(`● ACTUAL ${sectionOf(slide)}`, 19 * y, '#34d399'),
    ...buildSecondarySlideBlocks(slide, item, profile, tags, text),
  ]
  // Each half gives up half the gap. With w 1280, margin 28 and x 1 the left one runs from 28 to
  // 627 and the right one from 653 to 1252, both 599 wide.
  const left = { ...column, x: margin, w: Math.max(40, middle - margin - Math.round(gap / 2)) }
  drawFittedMultilineSector(ctx, current, left, 0.26)

  const start = middle + Math.round(gap / 2)
  const right = { ...column, x: start, w: Math.max(40, w - start - margin) }
  // The function below is hoisted, but it reads heading and profile, so this call must stay after
  // they are set.
  drawFittedMultilineSector(ctx, next ? following(next) : [endOfItem(y)], right, 0.26)

  function following(shown: Slide): FittedTextBlock[] {
    const part = profile.nextScale ?? 1
    // The next slide starts smaller than the current one: with nextScale 1 a main size of 50
    // becomes 44 and a tag size of 26 becomes 23.
    const smaller = (size: number) => Math.round(size * 0.88 * part)
    const quieter = {
      ...profile,
      mainSize: smaller(or(profile.mainSize, 50)),
      tagSize: smaller(or(profile.tagSize, 26)),
    }
    const blocks = buildSecondarySlideBlocks(shown, item, quieter, tags, text)
    // Only plain white is dimmed to grey. Blocks with a colour of their own keep it.
    return [
      heading(`⏭ SIGUIENTE ${sectionOf(shown)}`, 19 * y * part, '#fbbf24'),
      ...blocks.map((block) => (block.color === '#ffffff' ? { ...block, color: '#cbd5e1' } : block)),
    ]
  }
}

const endOfItem = (y: number): FittedTextBlock => ({
  text: '— FIN DE SECCIÓN / SIN SLIDE SIGUIENTE —',
  weight: '700',
  basePx: Math.max(11, Math.round(22 * y)),
  color: '#64748b',
  lineHeight: 1.3,
})

/** The slide over a bar with the next one. */
function drawAboveNext(body: StageBody, { item, slide, next, tags, hasFilm }: Slides): void {
  const { ctx, w, h, y, text, margin, top, bottom, profile } = body
  const { slideMode, nextScale = 1 } = profile
  const edge = Math.max(8, Math.round(18 * y))
  // Room for the film's card, taken from the width of the slide and of the bar alike, so no line
  // runs beneath it.
  const besideFilm = hasFilm ? Math.round(0.29 * w) : 0
  const usual = (slideMode === 'current_and_next' ? 142 : 90) * y * nextScale
  // The bar stays between 0.13 and 0.44 of the height. At 720 these are 94 and 317 pixels: the
  // usual 142 passes, the 90 of the other modes is raised to 94, and a nextScale of 3 stops at
  // 317. Without a next slide the bar is 0 and the current one gets its room.
  const bar = slideMode === 'current_only' || !next ? 0 : Math.round(Math.max(0.13 * h, Math.min(0.44 * h, usual)))
  if (next && bar > 0) drawNextBar(body, next, bar, besideFilm)

  const area = {
    x: margin,
    y: top + edge,
    w: Math.max(hasFilm ? 80 : 60, w - 2 * margin - besideFilm),
    h: Math.max(36, bottom - bar - top - 2 * edge),
  }
  drawFittedMultilineSector(ctx, buildSecondarySlideBlocks(slide, item, profile, tags, text), area, 0.25)
}

function drawNextBar(body: StageBody, next: Slide, height: number, besideFilm: number): void {
  const { ctx, w, y, text, margin, bottom, profile } = body
  const top = bottom - height
  drawBox(ctx, { x: 0, y: top, w, h: height }, { fill: 'rgba(10, 12, 19, 0.94)' })
  ctx.fillStyle = '#2d364f'
  ctx.fillRect(0, top, w, Math.max(1, Math.round(1.5 * y)))

  const edge = Math.max(6, Math.round(10 * y))
  // A main size of 50 gives 26 here with text and nextScale at 1, and the heading above it 19.
  const size = Math.max(10, Math.round(or(profile.mainSize, 50) * 0.52 * text * (profile.nextScale ?? 1)))
  // A blank slide is named in words, so that an empty bar is not taken for a missing slide.
  const lines = next.isBlank ? ['(Vacío / Instrumental)'] : next.text.split('\n')
  const blocks: FittedTextBlock[] = [
    {
      text: `⏭ SIGUIENTE ${sectionOf(next)}:`,
      basePx: Math.max(9, Math.round(0.72 * size)),
      color: '#94a3b8',
      lineHeight: 1.15,
      gapAfter: Math.round(3 * y),
    },
    {
      text: (profile.slideMode === 'current_and_first_line' ? lines.slice(0, 1) : lines).join('\n'),
      font: or(profile.font, 'Inter'),
      weight: '700',
      basePx: size,
      color: '#e2e8f0',
      lineHeight: 1.18,
    },
  ]
  // Only the text makes way for the film's card; the bar's background spans the whole width.
  const area = {
    x: margin,
    y: top + edge,
    w: Math.max(60, w - 2 * margin - besideFilm),
    h: Math.max(20, height - 2 * edge),
  }
  drawFittedMultilineSector(ctx, blocks, area, 0.28)
}
