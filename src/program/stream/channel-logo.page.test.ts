/*
 * Draws the channel logo on a real canvas and checks which picture is taken, where it lands and
 * what is written when there is none. `drawLogo` puts it in the middle at a fifth of the height,
 * unless a test overrides that, and hands back the pixels.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { paintedBounds, pixelAt } from '#testing/draw-alone'
import { pictureAddress } from '#testing/picture-pixels'
import { renderStreamChannelBug } from './channel-logo'

const [W, H] = [1280, 720]

const red = pictureAddress('#ff0000', 40, 20)
const blue = pictureAddress('#0000ff', 30)

function drawLogo(config: Partial<StreamOutputConfig>, shown: Partial<ShownState> = {}): ImageData {
  const live = { ...nothingShown(), ...shown }
  live.streamOutputConfig = { ...live.streamOutputConfig, bugX: 50, bugY: 50, bugScale: 0.2, ...config }
  const { ctx } = createSurface(W, H)
  renderStreamChannelBug(ctx, W, H, live)
  return ctx.getImageData(0, 0, W, H)
}

// The logo is 0.2 * 720 = 144 high. The red picture is twice as wide as high, so it takes 288 and
// runs from 640 - 144 = 496 to 784. With nothing painted, the bounds come back as [W, H, 0, 0].
test.each<[string, Partial<StreamOutputConfig>, church: string, bounds: number[], colour: number[]]>([
  ['the church’s', {}, red, [496, 288, 784, 432], [255, 0, 0]],
  ['the channel’s own', { bugSource: 'custom', customBugDataUrl: blue }, red, [568, 288, 712, 432], [0, 0, 255]],
  ['the church’s while the own one is missing', { bugSource: 'custom' }, red, [496, 288, 784, 432], [255, 0, 0]],
  ['none', { bugEnabled: false }, red, [W, H, 0, 0], [0, 0, 0]],
])('the logo keeps its shape: %s', async (_, config, church, bounds, colour) => {
  // Pictures load in their own time, and until then the name is drawn instead. So each try draws
  // anew.
  await vi.waitFor(() => {
    const picture = drawLogo(config, { ministryLogoDataUrl: church })
    expect(paintedBounds(picture)).toEqual(bounds)
    expect(pixelAt(picture, W / 2, H / 2).slice(0, 3)).toEqual(colour)
  })
})

// The name is cut at the first separator, trimmed and then held to 14 characters. When nothing
// stands before the separator, "EN VIVO" steps in.
test.each([
  ['Iglesia del Puerto | Sede Norte', 'Iglesia del Pu'],
  ['', 'ZOLVA LIVE'],
  ['- Sede Norte', 'EN VIVO'],
])('without a picture, "%s" stands there as "%s"', (churchName, written) => {
  const fillText = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  drawLogo({}, { ministryInfo: { churchName } })
  expect(fillText.mock.calls.map(([text]) => text)).toEqual([written])
  fillText.mockRestore()
})

test.each([0, 100])('a name can be read whole with its middle at %d %% of the width', (bugX) => {
  const [left = 0, , right = 0] = paintedBounds(drawLogo({ bugX }, { ministryInfo: { churchName: 'Iglesia La Roca' } }))
  expect(left).toBeGreaterThan(0)
  expect(right).toBeLessThan(W)
  expect(right - left).toBeGreaterThan(200)
})
