/*
 * Covers the whole picture with copies of one square texture tile. Patterns are painted at 180
 * pixels, and other sizes are scaled from that tile. `applyGlobalSceneTexture` picks size,
 * strength and blend from the scene, and lets the two noise textures jump about with time.
 */
import type { Ctx } from '#draw/drawing'
import { filmGrain, greyPixel, paintGrain } from '#draw/grain'
import { keptDrawing } from '#draw/kept-drawings'
import { clamp } from '#model/basics/arithmetic'
import type { ScenePreset, SceneTexture } from '#model/scenes/scene'

const TILE = 180

function paintLines(ctx: Ctx, colour: string, first: number, thickness: number): void {
  ctx.fillStyle = colour
  // 180 is a multiple of 4, so the lines keep their rhythm from one tile to the next.
  for (let y = first; y < TILE; y += 4) ctx.fillRect(0, y, TILE, thickness)
}

const paintTexture: Partial<Record<SceneTexture, (ctx: Ctx) => void>> = {
  film_grain: (ctx) => paintGrain(ctx, 78.233, filmGrain(215)),
  fine_noise: (ctx) => paintGrain(ctx, 19.19, (value) => greyPixel(Math.round(value * 255), 140)),
  scanlines: (ctx) => {
    paintLines(ctx, 'rgba(0,0,0,0.68)', 0, 2)
    paintLines(ctx, 'rgba(255,255,255,0.12)', 2, 1)
  },
  halftone: (ctx) => {
    ctx.fillStyle = 'rgba(255,255,255,0.45)'
    for (let y = 0; y < TILE; y += 12) {
      // Odd rows move by half the spacing of 12, which staggers the dots.
      const shift = (y / 12) % 2 ? 6 : 0
      for (let x = 0; x < TILE; x += 12) {
        ctx.beginPath()
        ctx.arc((x + shift) % TILE, y + 6, 2.6, 0, 2 * Math.PI)
        ctx.fill()
      }
    }
  },
  linen: (ctx) => {
    ctx.strokeStyle = 'rgba(255,255,255,0.22)'
    for (let at = 0; at < TILE; at += 6) {
      ctx.beginPath()
      ctx.moveTo(at, 0)
      ctx.lineTo(at, TILE)
      ctx.moveTo(0, at)
      ctx.lineTo(TILE, at)
      ctx.stroke()
    }
  },
}

/** One tile of a texture at this size: copying it unscaled is cheap. */
const getGlobalTextureTile = (texture: SceneTexture, size = TILE): HTMLCanvasElement =>
  keptDrawing(`texture ${texture}`, size, size, (ctx) => {
    // The plain size ends the recursion: a tile of 360 asks for the one of 180 and enlarges it. A
    // texture without a painter leaves its tile empty.
    if (size === TILE) paintTexture[texture]?.(ctx)
    else ctx.drawImage(getGlobalTextureTile(texture), 0, 0, size, size)
  })

/** Lays the scene's texture over the whole picture. */
export function applyGlobalSceneTexture(ctx: Ctx, w: number, h: number, scene: Readonly<ScenePreset>, time: number) {
  const { texType = 'none', texAmt = 0, texScale = 1, texAnim } = scene
  if (texType === 'none' || texAmt <= 0.01) return
  // The limits allow tiles from 72 to 1440 pixels.
  const size = Math.round(TILE * clamp(texScale, 0.4, 8))
  const tile = getGlobalTextureTile(texType, size)
  const isMoving = (texType === 'film_grain' || texType === 'fine_noise') && texAnim !== false
  // The remainder keeps the shift below one tile: at time 2 and size 180 it is 226 % 180 = 46.
  const offsetX = isMoving ? Math.floor((113 * time) % size) : 0
  const offsetY = isMoving ? Math.floor((79 * time) % size) : 0

  ctx.save()
  ctx.globalAlpha = Math.min(0.95, 0.85 * texAmt)
  ctx.globalCompositeOperation = texType === 'scanlines' ? 'source-over' : 'overlay'
  // Starts one tile early, at -134 for a shift of 46, so that no bare strip remains at the top or
  // left.
  for (let y = offsetY - size; y < h; y += size) {
    for (let x = offsetX - size; x < w; x += size) ctx.drawImage(tile, x, y)
  }
  ctx.restore()
}
