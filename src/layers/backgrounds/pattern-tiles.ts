/*
 * Draws white or grey figures on square tiles and keeps one canvas for each name. The first
 * request for a name draws it, and later ones get the same canvas back, so whoever draws on a
 * returned tile changes it for all users. When canvases are lost the map is emptied, and the next
 * request draws afresh.
 */
import type { Ctx } from '#draw/drawing'
import { onCanvasesLost } from '#draw/lost-canvases'
import { createSurface } from '#draw/surface'

const SIZE = 256

function line(ctx: Ctx, ...points: [x: number, y: number][]): void {
  ctx.beginPath()
  // On an empty path the first lineTo only sets the starting point, so no moveTo is needed.
  for (const [x, y] of points) ctx.lineTo(x, y)
  ctx.stroke()
}

function hexagons(ctx: Ctx): void {
  ctx.lineWidth = 3.5
  // Four columns and four rows of 64 fill the tile; the extra ones complete the figures cut by its
  // edges. Odd columns sit half a row lower, -1 among them since -1 % 2 is truthy, and the even
  // number of columns lets the right edge continue at the left.
  for (let column = -1; column <= 5; column++) {
    for (let row = -1; row <= 5; row++) {
      ctx.beginPath()
      for (let corner = 0; corner < 6; corner++) {
        const angle = (corner * Math.PI) / 3
        const lowered = column % 2 ? 32 : 0
        ctx.lineTo(64 * column + 34 * Math.cos(angle), 64 * row + lowered + 0.92 * 34 * Math.sin(angle))
      }
      ctx.closePath()
      ctx.stroke()
    }
  }
}

function chevron(ctx: Ctx): void {
  ctx.lineWidth = 9
  ctx.lineCap = 'square'
  for (let y = -64; y <= 320; y += 64) {
    const corners = [-1, 0, 1, 2, 3, 4, 5]
    line(ctx, ...corners.map((i): [number, number] => [64 * i, i % 2 ? y + 28 : y]))
  }
}

function caustics(ctx: Ctx): void {
  const image = ctx.createImageData(SIZE, SIZE)
  for (let i = 0; i < SIZE * SIZE; i++) {
    // Both coordinates run through one full turn, and the sines take whole multiples of them, so
    // opposite edges fit together.
    const x = (2 * Math.PI * (i % SIZE)) / SIZE
    const y = (2 * Math.PI * Math.floor(i / SIZE)) / SIZE
    const ripples = Math.sin(3 * x + 1.5 * Math.sin(4 * y)) + Math.cos(5 * y - 1.5 * Math.cos(3 * x))
    // Negative ripples become black, and the power darkens the middle tones: half strength gives
    // about 73 instead of 128.
    const grey = 255 * Math.max(0, ripples / 2) ** 1.8
    image.data.set([grey, grey, grey, 255], 4 * i)
  }
  // This replaces the ground completely, since putImageData does not blend.
  ctx.putImageData(image, 0, 0)
}

function gridCross(ctx: Ctx): void {
  ctx.lineWidth = 3
  for (const x of [32, 96, 160, 224]) {
    for (const y of [32, 96, 160, 224]) {
      line(ctx, [x - 14, y], [x + 14, y])
      line(ctx, [x, y - 14], [x, y + 14])
    }
  }
}

function diagonalWeave(ctx: Ctx): void {
  ctx.lineWidth = 7
  // A blunt end would leave a notch where tiles meet.
  ctx.lineCap = 'square'
  for (let x = -256; x <= 512; x += 32) {
    ctx.globalAlpha = 1
    line(ctx, [x, 0], [x + 256, 256])
    ctx.globalAlpha = 0.4
    line(ctx, [x + 256, 0], [x, 256])
  }
}

const tileDrawings: Record<string, (ctx: Ctx) => void> = {
  hexagons,
  chevron,
  caustics,
  grid_cross: gridCross,
  diagonal_weave: diagonalWeave,
}

const tiles = new Map<string, HTMLCanvasElement>()
// Without this the map would go on handing out canvases whose content is gone.
onCanvasesLost(() => tiles.clear())

/** A grey tile that repeats without a seam; an unknown name gives the bare ground. */
export function getProceduralPattern(name: string): HTMLCanvasElement {
  let tile = tiles.get(name)
  if (!tile) {
    const { canvas, ctx } = createSurface(SIZE, SIZE)
    ctx.fillStyle = '#090a10'
    ctx.fillRect(0, 0, SIZE, SIZE)
    ctx.strokeStyle = '#ffffff'
    tileDrawings[name]?.(ctx)
    tile = canvas
    tiles.set(name, tile)
  }
  return tile
}
