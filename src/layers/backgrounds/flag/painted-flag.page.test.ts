/*
 * Reads single pixels of the painted flags and compares them with the colours expected there.
 * Points are given in the units of the design, and `colourAt` converts them to the larger canvas.
 */
import { expect, test } from 'vitest'
import { COUNTRIES_FLAGS } from '#model/scenes/country-flags'
import { getFlagTexture } from './painted-flag'

/** The colour at a point of the design, which is 512 x 320. */
function colourAt(flag: HTMLCanvasElement, x: number, y: number): string {
  // The canvas has 1024 x 512 pixels, hence the factors 1024 / 512 = 2 and 512 / 320 = 1.6.
  const pixel = flag.getContext('2d')?.getImageData(2 * x, 1.6 * y, 1, 1).data ?? []
  return `#${[...pixel.slice(0, 3)].map((value) => value.toString(16).padStart(2, '0')).join('')}`
}

// Many points come in pairs on both sides of a border. For AR the first band ends at 107, between
// 100 and 110; for US the corner field ends at 7 * 320 / 13 = 172.3, between 165 and 180.
test.each<[code: string, ...points: [x: number, y: number, colour: string][]]>([
  ['AR', [10, 100, '#74acdf'], [10, 110, '#ffffff'], [256, 135, '#f6b40e'], [10, 215, '#74acdf']],
  ['BR', [10, 10, '#009c3b'], [50, 160, '#ffdf00'], [200, 160, '#002776'], [287, 135, '#ffffff']],
  ['US', [300, 12, '#b22234'], [300, 36, '#ffffff'], [205, 165, '#3c3b6e'], [205, 180, '#ffffff'], [5, 310, '#b22234']],
  ['MX', [165, 5, '#006847'], [175, 5, '#ffffff'], [256, 180, '#8b5a2b'], [345, 5, '#ce1126']],
  ['CO', [5, 155, '#fcd116'], [5, 165, '#003893'], [5, 245, '#ce1126']],
  ['CL', [155, 155, '#0039a6'], [80, 80, '#ffffff'], [165, 155, '#ffffff'], [5, 165, '#d52b1e']],
  ['ES', [5, 75, '#aa151b'], [5, 85, '#f1bf00'], [145, 135, '#aa151b'], [180, 135, '#f1bf00'], [5, 245, '#aa151b']],
  ['IL', [5, 30, '#ffffff'], [5, 40, '#0038b8'], [256, 188, '#0038b8'], [256, 160, '#ffffff'], [5, 280, '#0038b8']],
  ['UY', [205, 170, '#fcd116'], [215, 170, '#ffffff'], [205, 200, '#0038a8'], [5, 300, '#ffffff']],
  ['CR', [5, 5, '#002b7f'], [5, 135, '#ffffff'], [5, 160, '#ce1126'], [230, 5, '#ffffff'], [256, 5, '#ce1126']],
  ['GB', [5, 5, '#012169'], [5, 135, '#ffffff'], [5, 160, '#c8102e']],
  ['DE', [5, 5, '#000000'], [256, 160, '#dd0000'], [5, 315, '#ffce00']],
  ['JP', [5, 5, '#ffffff'], [256, 230, '#bc002d'], [256, 240, '#ffffff']],
])('%s is painted with its fields and emblem', (code, ...points) => {
  const flag = getFlagTexture(code)
  expect(points.map(([x, y]) => colourAt(flag, x, y))).toEqual(points.map(([, , colour]) => colour))
})

// The point 500, 5 lies in the upper right corner, clear of corner fields and emblems.
test('an unknown code shows the first flag, and every country has one of its own colours', () => {
  expect(getFlagTexture('XX').toDataURL()).toBe(getFlagTexture('AR').toDataURL())
  for (const { code, c1, c2, c3 } of COUNTRIES_FLAGS) {
    expect([c1, c2, c3]).toContain(colourAt(getFlagTexture(code), 500, 5))
  }
})
