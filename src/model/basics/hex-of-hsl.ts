/** A colour as `#rrggbb`, from degrees and percents. */
export function hexOfHsl(hue: number, saturation: number, lightness: number): string {
  const light = lightness / 100
  const range = (saturation / 100) * Math.min(light, 1 - light)
  // Red, green and blue in turn. Hue 0 at 100 and 50 percent puts them at 0, 8 and 4, which gives
  // 255, 0, 0.
  const channels = [0, 8, 4].map((offset) => {
    const at = (offset + hue / 30) % 12
    return Math.round(255 * (light - range * Math.max(-1, Math.min(at - 3, 9 - at, 1))))
  })
  return `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`
}
