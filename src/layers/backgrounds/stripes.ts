/*
 * Paints a background of upright bars, either as fluted glass or as flat bars. The exported
 * drawing works out spacing, visible range and strength once per frame and hands them to one of
 * two painters. Both count bars from the left edge of the overscan, so the phase of a bar depends
 * on its number and not on which bars are in sight. Movement comes from the frame's time alone,
 * and nothing is kept between frames.
 */
import type { Drawing, LayerFrame } from '#draw/drawing'
import { fillAcross, fillDown } from '#draw/fill-gradient'
import { withStops } from '#draw/gradient'
import { elementCount } from '#layers/elements'
import { visibleArea } from '#layers/visible-area'
import { or, wrap } from '#model/basics/arithmetic'

/** What both looks share: bars side by side over the whole width. */
interface Bars {
  /** The first bar in sight, and the one after the last. */
  first: number
  /**
   * May be a fraction: the loops ask for i < end, so a bar that begins just before the right
   * border is still drawn.
   */
  end: number
  pitch: number
  width: number
  frequency: number
  speed: number
  alpha: number
}

const LIGHT_STOPS = [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1]

/** Light that wanders through fluted glass. */
function glassFlutes({ ctx, layer, time, overscan, ramp }: LayerFrame, bars: Bars): void {
  const { first, end, pitch, width, frequency, speed, alpha } = bars
  const shine = layer.bevelShine ?? 0.9
  // A canvas ignores an alpha above 1 and keeps the previous one, hence the cap.
  ctx.globalAlpha = Math.min(1, alpha)

  for (let i = first; i < end; i++) {
    const bar = { ...overscan, x: overscan.x + i * pitch, w: width }
    const phase = 0.38 * i * frequency + 0.6 * Math.sin(1.7 * i)
    const lightAt = (down: number) => {
      const wave = 0.5 + 0.5 * Math.sin(3.5 * Math.PI * down * frequency - 2.2 * time * speed + phase)
      const slowWave = 0.5 + 0.5 * Math.cos(2 * Math.PI * down + 1.4 * time * speed - 0.25 * i)
      // The weights 0.7 and 0.3 keep the sum within 0 to 1, and the power holds the middle down:
      // 0.5 becomes 0.95 * 0.354, about 0.34 on the ramp.
      return ramp(0.95 * (0.7 * wave + 0.3 * slowWave) ** 1.5)
    }
    fillDown(ctx, bar, ...LIGHT_STOPS.map((down): [number, string] => [down, lightAt(down)]))
    if (shine > 0.05) {
      fillAcross(
        ctx,
        bar,
        [0, `rgba(0,0,0,${0.72 * shine})`],
        [0.28, `rgba(255,255,255,${0.28 * shine})`],
        [0.55, 'transparent'],
        [0.88, `rgba(0,0,0,${0.55 * shine})`],
        [1, `rgba(0,0,0,${0.85 * shine})`],
      )
    }
  }
}

function waveAt(kind: string | undefined, phase: number): number {
  if (kind === 'saw') return wrap(phase / (2 * Math.PI), 1)
  // The low half is 0.15 and not 0, which leaves those bars an alpha of 0.32 before opacity.
  if (kind === 'square') return Math.sin(phase) > 0 ? 1 : 0.15
  return 0.5 + 0.5 * Math.sin(phase)
}

/** Flat bars that rise and brighten as a wave passes. */
function flatBars({ ctx, h, layer, time, overscan, colour }: LayerFrame, bars: Bars): void {
  const { first, end, pitch, width, frequency, speed, alpha } = bars
  for (let i = first; i < end; i++) {
    const wave = waveAt(layer.modWave, 0.35 * i * frequency + 2 * time * speed)
    // Only the gradient moves, up to a quarter of the frame's height either way. The rectangle
    // below stays put and covers the whole overscan.
    const top = overscan.y + (wave - 0.5) * 0.5 * h
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(0, top, 0, top + overscan.h),
      [0, colour(1)],
      [0.5, colour(i)],
      [1, colour(0)],
    )
    ctx.globalAlpha = Math.min(1, (0.2 + 0.8 * wave) * alpha)
    ctx.fillRect(overscan.x + i * pitch, overscan.y, width, overscan.h)
  }
}

export const stripes: Drawing = (frame) => {
  const { ctx, layer, intensity, overscan } = frame
  const count = elementCount(layer.stripeCount, 40, 400)
  const pitch = overscan.w / count
  const width = Math.max(2, pitch * (layer.stripeThick ?? 0.94))
  const seen = visibleArea(ctx)
  // A bar is in sight once its right edge reaches the view. With a pitch of 32, a width of 16 and
  // a view that begins 192 into the overscan, (192 - 16) / 32 = 5.5 makes bar 6 the first.
  const bars: Bars = {
    first: Math.max(0, Math.ceil((seen.x - overscan.x - width) / pitch)),
    end: Math.min(count, (seen.x + seen.w - overscan.x) / pitch),
    pitch,
    width,
    frequency: layer.modFreq ?? 2.2,
    speed: layer.modSpeed ?? 1,
    alpha: (layer.opacity ?? 1) * intensity,
  }
  if (or(layer.stripeStyle, 'fluted_3d') === 'fluted_3d') glassFlutes(frame, bars)
  else flatBars(frame, bars)
}
