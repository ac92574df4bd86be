/*
 * Places a square beside a plate's texts and fills it with the layer's picture or, while there is
 * none, with a pattern that resembles a code. A white mat lies behind unless it is switched off;
 * without mat and picture a faint panel takes its place.
 */
import { grown } from '#draw/areas'
import type { Ctx, Rect } from '#draw/drawing'
import { keptPicture } from '#draw/pictures'
import type { Layer } from '#model/scenes/layer'

/** Where the square for the picture stands beside the block of texts. */
export function placeSlot(block: Rect, side: string, size: number, gap: number): Rect {
  // Starts centred on the block in both directions; a side then replaces one coordinate. Any side
  // but left and right puts the square above.
  const middle = { x: block.x + block.w / 2 - size / 2, y: block.y + block.h / 2 - size / 2, w: size, h: size }
  if (side === 'right') return { ...middle, x: block.x + block.w + gap }
  if (side === 'left') return { ...middle, x: block.x - gap - size }
  return { ...middle, y: block.y - gap - size }
}

/** Draws the plate's picture, or the pattern of a code until there is one. */
export function drawSlot(ctx: Ctx, slot: Rect, layer: Readonly<Layer>, unit: number): void {
  const image = layer.qrDataUrl ? keptPicture(layer.id, layer.qrDataUrl) : undefined
  const radius = (layer.imgRadius ?? 12) * unit
  const hasMat = layer.imgWhiteFrame !== false
  ctx.save()
  ctx.beginPath()
  if (hasMat) {
    const mat = grown(slot, 8 * unit)
    ctx.roundRect(mat.x, mat.y, mat.w, mat.h, radius)
    ctx.fillStyle = '#ffffff'
    ctx.fill()
  } else if (!image) {
    ctx.roundRect(slot.x, slot.y, slot.w, slot.h, radius)
    ctx.fillStyle = 'rgba(255,255,255,0.12)'
    ctx.fill()
  }

  if (image) {
    ctx.beginPath()
    // roundRect throws on a negative radius, hence the floor of zero.
    ctx.roundRect(slot.x, slot.y, slot.w, slot.h, Math.max(0, radius - 2))
    ctx.clip()
    // The smaller scale shows the whole picture: 400 by 300 in a square of 200 becomes 200 by 150,
    // with 25 pixels free above and below.
    const scale = Math.min(slot.w / image.naturalWidth, slot.h / image.naturalHeight)
    const w = image.naturalWidth * scale
    const h = image.naturalHeight * scale
    ctx.drawImage(image, slot.x + (slot.w - w) / 2, slot.y + (slot.h - h) / 2, w, h)
  } else {
    ctx.fillStyle = hasMat ? '#09090d' : '#e2e8f0'
    drawCodePattern(ctx, slot)
  }
  ctx.restore()
}

/** What stands in place of a code that is still missing. */
export function drawCodePattern(ctx: Ctx, slot: Rect): void {
  const cells = 11
  const cell = slot.w / cells
  for (let row = 0; row < cells; row++) {
    for (let column = 0; column < cells; column++) {
      // Three corners of 3 by 3 cells are filled solid; elsewhere the remainder paints every third
      // cell, in diagonals.
      const isCorner = (row < 3 && (column < 3 || column > 7)) || (row > 7 && column < 3)
      if (!isCorner && (7 * row + 13 * column) % 3 !== 0) continue
      ctx.fillRect(slot.x + column * cell, slot.y + row * cell, cell * 0.88, cell * 0.88)
    }
  }
}
