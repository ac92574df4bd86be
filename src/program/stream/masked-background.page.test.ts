/*
 * Paints a plain red background through each kind of mask and reads from the pixels what is left
 * of it. `masked` lays the changes of a test over `band`, so a row names just what differs from a
 * low band without border or rounding.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import type { PaintAt } from '../moves'
import { type MaskShape, renderBackgroundWithLowerThirdMask } from './masked-background'

const [W, H] = [1280, 720]
const band: MaskShape = {
  mode: 'pill_lower',
  heightPct: 25,
  bottomPct: 5,
  marginXPct: 10,
  radius: 0,
  opacity: 1,
  borderW: 0,
  borderColor: '',
}

const red: PaintAt = (ctx, w, h) => {
  ctx.fillStyle = '#ff0000'
  ctx.fillRect(0, 0, w, h)
}

function masked(shape: Partial<MaskShape>, paint = red): ImageData {
  const live = nothingShown()
  // A low logo at the right. It is not drawn here, and it narrows the band just where `stepsAside`
  // is set.
  Object.assign(live.streamOutputConfig, { bugX: 90, bugY: 90 })
  const { ctx } = createSurface(W, H)
  renderBackgroundWithLowerThirdMask(ctx, W, H, live, paint, { ...band, ...shape })
  return ctx.getImageData(0, 0, W, H)
}

// The band is 25 % or 180 high and ends 36 above the lower edge: 504 to 684. The logo begins at
// 1080.72, and less a gap of 20 that leaves 1061. A border of 8 reaches 4 beyond the outline on
// each side.
test.each<[string, Partial<MaskShape>, bounds: number[]]>([
  ['the whole of it', { mode: 'full' }, [0, 0, 1280, 720]],
  ['a low band', {}, [128, 504, 1152, 684]],
  ['a low band beside the logo', { stepsAside: true }, [128, 504, 1061, 684]],
  ['a band with a border', { borderW: 8 }, [124, 500, 1156, 688]],
  ['a band from side to side', { mode: 'bar_bottom' }, [0, 540, 1280, 720]],
  ['a slanted band', { mode: 'angled_broadcast' }, [128, 504, 1152, 684]],
  ['a frame in the middle', { mode: 'center_frame' }, [128, 270, 1152, 450]],
])('the background keeps %s', (_, shape, bounds) => {
  const edges = paintedBounds(masked(shape))
  // An edge within one pixel is replaced by the expected one, as smoothing may touch a
  // neighbouring pixel. Any other stays as measured and shows up in the failure.
  expect(edges.map((edge, i) => (Math.abs(edge - (bounds[i] ?? 0)) <= 1 ? bounds[i] : edge))).toEqual(bounds)
})

test('the fade grows from nothing at its upper edge to its opacity at the lower one', () => {
  const picture = masked({ mode: 'gradient_fade', heightPct: 40, opacity: 0.8 })
  const top = 720 * (1 - 1.45 * 0.4)
  const opacityAt = (part: number) => (pixelAt(picture, 640, top + part * (719 - top))[3] ?? 0) / 255
  expect(opacityAt(-0.1)).toBe(0)
  expect(opacityAt(0.19)).toBeCloseTo(0.26, 1)
  expect(opacityAt(0.38)).toBeCloseTo(0.52, 1)
  expect(opacityAt(1)).toBeCloseTo(0.8, 1)
})

test('a background that is not to be seen is not painted', () => {
  const paint = vi.fn()
  masked({ mode: 'none_transparent' }, paint)
  expect(paint).not.toHaveBeenCalled()
})
