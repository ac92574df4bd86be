/*
 * Draws translucent folds from top to bottom, each filled downwards from a wavy edge. All alphas
 * are worked out first, because hiddenUnder looks ahead at the folds still to come. From them it
 * finds how far down a fold can still be seen, and the shape ends there instead of at the bottom,
 * which saves painting.
 */
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { elementAlpha, elementCount, vary } from '#layers/elements'

/** The first of the later folds under which this one no longer shows, if there is one. */
function hiddenUnder(alphas: readonly number[], fold: number): number | undefined {
  let shows = 1
  for (let over = fold + 1; over < alphas.length; over++) {
    shows *= 1 - (alphas[over] ?? 0)
    // Below 1/256 the rest is less than one step of an 8-bit channel. With alphas of 0.78 the
    // share left is 0.22, 0.048, 0.011, then 0.0023, so the fourth later fold hides this one.
    if (shows < 1 / 256) return over
  }
  return undefined
}

/** Soft folds with wavy tops, each lying over the one above it. */
export const resonanceFolds: Drawing = (frame) => {
  const { ctx, h, layer, time, overscan, colour } = frame
  const count = elementCount(layer.folds, 16)
  const pitch = overscan.h / count
  const height = layer.waveAmp ?? 55
  const warp = layer.warpDistort ?? 1.2
  const [right, bottom] = [overscan.x + overscan.w, overscan.y + overscan.h]

  const baseOf = (fold: number) => h / 2 + (fold - count / 2) * pitch * (layer.foldSpacing ?? 1)
  const alphas = Array.from({ length: count }, (_, fold) =>
    elementAlpha(frame, 0.78 * vary.alpha(17 * fold, layer.randOpacity ?? 0.2)),
  )
  for (const [fold, alpha] of alphas.entries()) {
    const base = baseOf(fold)
    const hidden = hiddenUnder(alphas, fold)
    // The wave never exceeds 1 + 0.45, so 1.45 * height below its base the hiding fold has surely
    // begun. A smaller factor could open gaps under its troughs.
    const end = hidden === undefined ? bottom : Math.min(bottom, baseOf(hidden) + 1.45 * height)
    ctx.beginPath()
    ctx.moveTo(overscan.x, end)
    for (let x = overscan.x; x <= right; x += 28) {
      const wave = Math.sin(0.008 * warp * x + 1.3 * time + 0.6 * fold) + 0.45 * Math.cos(0.018 * x - time + fold)
      ctx.lineTo(x, base + height * wave)
    }
    ctx.lineTo(right, end)
    ctx.globalAlpha = alpha
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(0, base - height, 0, base + 1.4 * pitch * (layer.foldThickness ?? 1.2)),
      [0, colour(fold)],
      [1, colour(0)],
    )
    ctx.fill()
  }
}
