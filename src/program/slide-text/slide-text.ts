import type { Ctx, Rect } from '#draw/drawing'
import { loadsForAll } from '#draw/loads'
import { page } from '#draw/page'
import { drawCopied } from '#layers/still-picture'
import { clamp } from '#model/basics/arithmetic'
import { keepLatest } from '#model/basics/keep-latest'
import type { Slide } from '#model/songs/worship-records'
import { getEffectiveStreamTextTheme } from '#model/stream/stream-themes'
import { SEEN } from '#program/moves'
import { getStreamLowerZoneBounds } from '#program/stream/lower-zone'
import { layOutSlide, type SlideLayout } from './slide-layout'
import type { SlideLook } from './slide-look'
import { type SlideTextStyle, softEdgeOf } from './slide-text-style'
import { subtitleOfSettings, subtitleOfStreamTheme, subtitleOfTheme } from './style-of-stream'
import { styleOfTheme } from './style-of-theme'
import type { Zone } from './zone'

function styleOf({ theme, stream, styleOverride }: SlideLook, unit: number): SlideTextStyle {
  if (!stream) return styleOfTheme(theme ?? {}, unit, styleOverride)
  const { streamOutputConfig: settings, liveWorshipState: onAir } = stream.live
  if (settings.subtitleOverrideEnabled === false) return subtitleOfTheme(theme ?? {}, settings, unit, styleOverride)
  const own =
    stream.theme ??
    (page.hasStreamThemes ? getEffectiveStreamTextTheme(stream.live, onAir.itemType, onAir.streamThemeId) : undefined)
  return own
    ? subtitleOfStreamTheme(own, theme ?? {}, settings, unit)
    : subtitleOfSettings(theme ?? {}, settings, unit, styleOverride)
}

/** A subtitle makes room for what stands below it. */
function raised(style: SlideTextStyle, taken = 0): SlideTextStyle {
  const { subtitle } = style
  return subtitle && taken > subtitle.bottomMargin
    ? { ...style, subtitle: { ...subtitle, bottomMargin: taken } }
    : style
}

function zoneOf(w: number, h: number, { margins, subtitle }: SlideTextStyle, { stream }: SlideLook): Zone {
  if (!stream || !subtitle) return { left: (margins.left * w) / 100, right: w - (margins.right * w) / 100 }
  const { leftPx, rightPx } = getStreamLowerZoneBounds(w, h, stream.live, subtitle.sideMargin)
  return { left: leftPx, right: rightPx }
}

/** From where to where a slide reaches down, with its soft edges. */
interface Extent {
  top: number
  bottom: number
}

/** Moves the slide that is drawn now as far from its place as its entrance has yet to go. */
function moveIn(
  ctx: Ctx,
  w: number,
  h: number,
  { top, bottom }: Extent,
  entrance: SlideTextStyle['entrance'],
  progress: number,
): void {
  if (progress >= 0.999) return
  const toGo = (1 - clamp(progress, 0, 1)) ** 3
  // On whole pixels a copy stays sharp, and is ten times as fast.
  if (entrance === 'push_up') ctx.translate(0, Math.round(toGo * 0.22 * h))
  if (entrance === 'push_left') ctx.translate(-Math.round(toGo * 0.25 * w), 0)
  if (entrance === 'zoom_soft') {
    const size = 1 - 0.12 * toGo
    ctx.translate((w * (1 - size)) / 2, (h * (1 - size)) / 2)
    ctx.scale(size, size)
    // A scaled copy takes its time by the area, also where nothing is painted.
    ctx.beginPath()
    ctx.rect(0, top, w, bottom - top)
    ctx.clip()
  }
}

/** Slides take a quarter of the height, two or all, so that each finds a surface of one that is gone. */
function bandOf({ top, bottom }: Extent, w: number, h: number): Rect {
  const quarter = h / 4
  const [from, to] = [Math.floor(top / quarter), Math.ceil(bottom / quarter)]
  if (to - from === 3) return { x: 0, y: quarter * Math.min(0, from), w, h }
  return { x: 0, y: quarter * from, w, h: quarter * (to - from) }
}

/** More letters than anybody can read at once. A text from a file may have so many that measuring them stops the window. */
const MOST_LETTERS = 10_000

/** What was laid out lately. Measuring a long text takes longer than copying its picture. */
const laidOut = new Map<string, SlideLayout>()

function layOut(w: number, h: number, slide: Pick<Slide, 'text'>, look: SlideLook) {
  const { reference = '', stream } = look
  const text = slide.text.slice(0, MOST_LETTERS)
  const style = raised(styleOf(look, h / 720), stream?.taken)
  const zone = zoneOf(w, h, style, look)
  const key = JSON.stringify([w, h, zone, text, reference, style, loadsForAll()])
  const layout = laidOut.get(key) ?? layOutSlide(w, h, zone, text, reference, style)
  if (layout) keepLatest(laidOut, key, layout)
  return { key, style, layout }
}

/** Where the slide begins, or nothing when it has no text. */
export const topOfSlide = (w: number, h: number, slide: Pick<Slide, 'text'>, look: SlideLook): number | undefined =>
  layOut(w, h, slide, look).layout?.top

/**
 * Draws the text of a slide with its box and its reference. Painting one takes up to 30 ms,
 * so it is painted once and then copied, also while it fades and moves in.
 */
export function drawSlideTextWithTheme(
  ctx: Ctx,
  w: number,
  h: number,
  slide: Pick<Slide, 'text' | 'isBlank'> | undefined,
  look: SlideLook = {},
): void {
  const { alpha = 1, inOutProgress = 1 } = look
  if (!slide?.text || slide.isBlank || alpha <= SEEN) return
  const { key, style, layout } = layOut(w, h, slide, look)
  if (!layout) return

  const softEdge = softEdgeOf(style)
  const extent = { top: layout.top - softEdge, bottom: layout.bottom + softEdge }
  ctx.save()
  const picture = { key, area: bandOf(extent, w, h), margin: 0, place: ctx.getTransform() }
  moveIn(ctx, w, h, extent, style.entrance, inOutProgress)
  drawCopied(ctx, { ...picture, opacity: alpha }, layout.paint)
  ctx.restore()
}
