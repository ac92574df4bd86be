import type { Ctx } from '#draw/drawing'
import { createSurface } from '#draw/surface'
import { clamp } from '#model/basics/arithmetic'

/** The type in which a text is set. */
export interface Face {
  family: string
  weight: string
  isItalic?: boolean
  /** Pixels between the letters. */
  letterSpacing?: number
}

/** A name or weight that can't be one would leave the type from before in force. */
function fontOf({ family, weight, isItalic }: Face, size: number): string {
  const name = family.replace(/["\\\n]/g, '')
  return `${isItalic ? 'italic ' : ''}${clamp(Number(weight) || 800, 1, 1000)} ${size}px "${name}", DeskSymbols, DeskEmoji, sans-serif`
}

export function setFace(ctx: Ctx, face: Face, size: number): void {
  ctx.font = fontOf(face, size)
  ctx.letterSpacing = `${(face.letterSpacing ?? 0).toFixed(2)}px`
}

let ruler: Ctx | undefined

/** The width of a text, letter spacing included. */
export function measureWithTracking(text: string, face: Face, size: number): number {
  ruler ??= createSurface(1, 1).ctx
  setFace(ruler, face, size)
  return ruler.measureText(text).width
}

interface Fitted {
  size: number
  width: number
}

/** This size, or as much less as the room asks for. */
export function fitSize(widthAt: (size: number) => number, size: number, room: number, least = 9): Fitted {
  const width = widthAt(size)
  if (width <= room) return { size, width }
  const smaller = Math.min(size, Math.max(least, Math.floor((size * room) / width)))
  return { size: smaller, width: widthAt(smaller) }
}

export const fitText = (text: string, face: Face, size: number, room: number, least?: number): Fitted =>
  fitSize((at) => measureWithTracking(text, face, at), size, room, least)
