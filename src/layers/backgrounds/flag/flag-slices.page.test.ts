/*
 * Makes WebGL unavailable, so that `flagMesh` falls back to slices, and checks where these lie.
 */
import { expect, test, vi } from 'vitest'
import { drawAlone, pixelAt } from '#testing/draw-alone'
import { flagMesh } from './flag-mesh'

const getContext = HTMLCanvasElement.prototype.getContext
vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockImplementation(function (
  this: HTMLCanvasElement,
  kind: string,
  ...options: unknown[]
) {
  // Only 'webgl' is refused; the slices themselves still need a 2d context.
  return kind === 'webgl' ? null : Reflect.apply(getContext, this, [kind, ...options])
} as typeof getContext)

test.each([
  [1280, 720],
  [320, 180],
])('without the graphics interface slices swing by 27.6 pixels in a frame of %i x %i', (w, h) => {
  // The moment at which the first slice hangs lowest.
  const picture = drawAlone(flagMesh, { countryCode: 'DE' }, { w, h, time: (1.5 * Math.PI) / 3.36 })
  // The wind has then moved the wave by 2.8 * 1.2 * time = 1.5 π, and sin(-1.5 π) is 1, so the
  // first slice is lowered by the full 24 * 1.15 = 27.6.
  const [left, top] = [0.11 * w + 2, 0.19 * h + 27.6]
  expect([top - 2, top + 2].map((y) => pixelAt(picture, left, y)[3])).toEqual([0, 255])
  // Half of the height 0.62 * h further down lies the middle band.
  expect(pixelAt(picture, left, top + 0.31 * h)).toEqual([221, 0, 0, 255])
  expect(pixelAt(picture, 0.11 * w - 3, h / 2)[3]).toBe(0)
  expect(pixelAt(picture, 0.89 * w - 3, h / 2)[3]).toBe(255)
})
