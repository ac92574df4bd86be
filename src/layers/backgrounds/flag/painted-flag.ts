/*
 * Paints flags from simple shapes and keeps each finished canvas by its country code.
 * `getFlagTexture` looks up the country, scales the context to the field of the design and lets
 * the entry in `layouts` for the flag's type paint it. The layouts share a few helpers and paint
 * from back to front, so later shapes cover earlier ones.
 */
import type { Ctx } from '#draw/drawing'
import { onCanvasesLost } from '#draw/lost-canvases'
import { createSurface } from '#draw/surface'
import { COUNTRIES_FLAGS, type CountryFlag } from '#model/scenes/country-flags'

// Flags are painted on a field of 512 x 320.

type Point = readonly [x: number, y: number]

/** Bands from edge to edge; each colour ends where the next one starts. */
function bands(ctx: Ctx, direction: 'down' | 'across', steps: [end: number, colour: string][]): void {
  // Ends are positions, not widths, and have to rise: the ends 107, 213 and 320 give bands of 107,
  // 106 and 107.
  let start = 0
  for (const [end, colour] of steps) {
    ctx.fillStyle = colour
    if (direction === 'down') ctx.fillRect(0, start, 512, end - start)
    else ctx.fillRect(start, 0, end - start, 320)
    start = end
  }
}

function disc(ctx: Ctx, [x, y]: Point, radius: number, colour: string): void {
  ctx.fillStyle = colour
  ctx.beginPath()
  ctx.arc(x, y, radius, 0, 2 * Math.PI)
  ctx.fill()
}

function closedPath(ctx: Ctx, points: readonly Point[]): void {
  ctx.beginPath()
  // On an empty path the first `lineTo` only sets the starting point, so no `moveTo` is needed.
  // Filling or stroking is left to the caller.
  for (const point of points) ctx.lineTo(...point)
  ctx.closePath()
}

const threeRows = (ctx: Ctx, { c1, c2, c3 }: CountryFlag) =>
  bands(ctx, 'down', [
    [107, c1],
    [213, c2],
    [320, c3],
  ])

const threeColumns = (ctx: Ctx, { c1, c2, c3 }: CountryFlag) =>
  bands(ctx, 'across', [
    [171, c1],
    [341, c2],
    [512, c3],
  ])

function threeRowsWithDisc(ctx: Ctx, flag: CountryFlag): void {
  threeRows(ctx, flag)
  disc(ctx, [256, 160], 28, flag.emblem)
}

/** Stripes with a corner field as tall as the upper half of them. */
function stripesAndCanton(ctx: Ctx, { c1, c2, c3 }: CountryFlag, count: number): void {
  const pitch = 320 / count
  for (let i = 0; i < count; i++) {
    ctx.fillStyle = i % 2 === 0 ? c1 : c2
    // One unit more than the pitch keeps a seam from showing where a border falls between pixels.
    // The next stripe covers the surplus, and the last one runs off the canvas.
    ctx.fillRect(0, i * pitch, 512, pitch + 1)
  }
  ctx.fillStyle = c3
  // With 13 stripes the field covers 7 of them, with 9 it covers 5, so it ends exactly at a border
  // between stripes.
  ctx.fillRect(0, 0, 210, Math.ceil(count / 2) * pitch)
}

function cross(ctx: Ctx, { c1, c2, c3 }: CountryFlag): void {
  ctx.fillStyle = c1
  ctx.fillRect(0, 0, 512, 320)
  // The wide cross has to come first: the narrow one then leaves a border of (60 - 36) / 2 = 12
  // units on each side.
  for (const [colour, width] of [
    [c2, 60],
    [c3, 36],
  ] as const) {
    ctx.fillStyle = colour
    ctx.fillRect(0, 160 - width / 2, 512, width)
    ctx.fillRect(256 - width / 2, 0, width, 320)
  }
}

/**
 * Keys are the `type` of a flag in the catalogue. A type without an entry here is painted by
 * `cross`.
 */
const layouts: Record<string, (ctx: Ctx, flag: CountryFlag) => void> = {
  h3: threeRows,
  h3_sun: threeRowsWithDisc,
  h3_emb: threeRowsWithDisc,
  v3: threeColumns,
  v3_emb(ctx, flag) {
    threeColumns(ctx, flag)
    disc(ctx, [256, 160], 26, flag.emblem)
  },
  h_co: (ctx, { c1, c2, c3 }) =>
    bands(ctx, 'down', [
      [160, c1],
      [240, c2],
      [320, c3],
    ]),
  h_es(ctx, { c1, c2, c3, emblem }) {
    bands(ctx, 'down', [
      [80, c1],
      [240, c2],
      [320, c3],
    ])
    ctx.fillStyle = emblem
    ctx.fillRect(140, 130, 32, 56)
  },
  br(ctx, { c1, c2, c3 }) {
    bands(ctx, 'down', [[320, c1]])
    ctx.fillStyle = c2
    closedPath(ctx, [
      [256, 32],
      [468, 160],
      [256, 288],
      [44, 160],
    ])
    ctx.fill()
    disc(ctx, [256, 160], 68, c3)
    ctx.strokeStyle = '#ffffff'
    ctx.lineWidth = 10
    ctx.beginPath()
    // The arc runs clockwise from the upper right of its own centre nearly to the right. Even with
    // its line width of 10 it stays inside the disc.
    ctx.arc(240, 195, 76, -1.2, -0.2)
    ctx.stroke()
  },
  us: (ctx, flag) => stripesAndCanton(ctx, flag, 13),
  uy(ctx, flag) {
    stripesAndCanton(ctx, flag, 9)
    disc(ctx, [105, 85], 34, flag.emblem)
  },
  cl(ctx, { c1, c2, c3 }) {
    bands(ctx, 'down', [
      [160, c1],
      [320, c2],
    ])
    ctx.fillStyle = c3
    ctx.fillRect(0, 0, 160, 160)
    disc(ctx, [80, 80], 24, '#ffffff')
  },
  il(ctx, { c2 }) {
    bands(ctx, 'down', [
      [36, '#ffffff'],
      [78, c2],
      [242, '#ffffff'],
      [284, c2],
      [320, '#ffffff'],
    ])
    ctx.strokeStyle = c2
    ctx.lineWidth = 8
    closedPath(ctx, [
      [256, 105],
      [304, 188],
      [208, 188],
    ])
    ctx.stroke()
    // The second triangle is the first one upside down, mirrored at a height of 160, the middle of
    // the field.
    closedPath(ctx, [
      [256, 215],
      [304, 132],
      [208, 132],
    ])
    ctx.stroke()
  },
  jp(ctx, { c1, c2 }) {
    bands(ctx, 'down', [[320, c1]])
    disc(ctx, [256, 160], 74, c2)
  },
}

const flagTextureCache = new Map<string, HTMLCanvasElement>()
// Kept canvases would otherwise be handed out again after their content is gone; now the next
// request paints them anew.
onCanvasesLost(() => flagTextureCache.clear())

/** The painted flag of a country; the first of the catalogue stands in for an unknown code. */
export function getFlagTexture(countryCode: string): HTMLCanvasElement {
  const cached = flagTextureCache.get(countryCode)
  if (cached) return cached

  const flag = COUNTRIES_FLAGS.find(({ code }) => code === countryCode) ?? COUNTRIES_FLAGS[0]
  const { canvas, ctx } = createSurface(1024, 512)
  // The factors are 2 across and 1.6 down, so discs are ovals on the canvas until it is drawn in
  // the proportions of the field.
  ctx.scale(canvas.width / 512, canvas.height / 320)
  // With an empty catalogue there is no flag at all, and the canvas stays clear.
  if (flag) (layouts[flag.type] ?? cross)(ctx, flag)
  // The key is the code asked for, so an unknown one gets a canvas of its own and is not searched
  // for again.
  flagTextureCache.set(countryCode, canvas)
  return canvas
}
