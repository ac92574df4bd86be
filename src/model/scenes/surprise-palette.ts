import { hexOfHsl } from '#model/basics/hex-of-hsl'
import { whole } from '#model/basics/luck'

/** Four colours, dark to light, the lighter two in another hue. */
export function surprisePalette(): string[] {
  const hue = whole(0, 359)
  const other = (hue + 35 + whole(0, 139)) % 360
  return [hexOfHsl(hue, 65, 6), hexOfHsl(hue, 75, 22), hexOfHsl(other, 85, 52), hexOfHsl(other, 90, 88)]
}
