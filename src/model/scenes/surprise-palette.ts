import { chance } from '#model/basics/chance'
import { hexOfHsl } from '#model/basics/hex-of-hsl'

/** Four colours, dark to light, the lighter two in another hue. */
export function surprisePalette(): string[] {
  const hue = Math.floor(chance.random() * 360)
  const other = (hue + 35 + Math.floor(chance.random() * 140)) % 360
  return [hexOfHsl(hue, 65, 6), hexOfHsl(hue, 75, 22), hexOfHsl(other, 85, 52), hexOfHsl(other, 90, 88)]
}
