import type { LayerFrame } from '#draw/drawing'

/** The flag in upright slices that rise and fall, for windows without the graphics interface. */
export function drawFlagSlices(
  { ctx, w, h, layer, time }: LayerFrame,
  picture: HTMLCanvasElement | HTMLImageElement,
): void {
  const count = 36
  const [width, height] = [0.78 * w, 0.62 * h]
  const [left, top] = [(w - width) / 2, (h - height) / 2]
  const swing = 24 * (layer.waveHeight ?? 1.15)
  const blown = 2.8 * time * (layer.windSpeed ?? 1.2)
  const [slice, share] = [width / count, picture.width / count]

  for (let i = 0; i < count; i++) {
    const lift = swing * Math.sin((8 * i) / count - blown)
    // A little wider than its share, so that no gap shows between two slices.
    ctx.drawImage(
      picture,
      ...([i * share, 0, share + 0.5, picture.height] as const),
      ...([left + i * slice, top + lift, slice + 0.8, height] as const),
    )
  }
}
