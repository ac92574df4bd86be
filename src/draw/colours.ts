import type { Layer } from '#model/scenes/layer'

type Palette = readonly string[]

const ownColours = (layer: Readonly<Layer>): Palette | undefined =>
  layer.useCustomPalette && layer.layerColors?.length ? layer.layerColors : undefined

const at = (colours: Palette, index: number): string => colours[index % colours.length] ?? '#ffffff'

/** The colours a scene uses: its palette, cut to the number that the scene asks for. */
export const usedColours = (palette: Palette, count?: number): Palette =>
  palette.slice(0, Math.max(1, count || palette.length))

export const getLayerColor = (layer: Readonly<Layer>, palette: Palette, slot = 0): string => {
  const own = ownColours(layer)
  if (own) return at(own, slot)
  return layer.customColor || at(palette, slot)
}

/** The layer's colours as one ramp; 1 wraps to the first colour. */
export function sampleColorRamp(layer: Readonly<Layer>, palette: Palette, position: number): string {
  const colours = ownColours(layer) ?? palette
  if (colours.length < 2) return at(colours, 0)
  const wrapped = position - Math.floor(position)
  const step = wrapped * (colours.length - 1)
  const first = Math.floor(step)
  return mixedColour(colours[first], colours[Math.min(colours.length - 1, first + 1)], step - first)
}

/** The colour this part of the way from one to the other, both as hex or as `rgb(…)`. */
export function mixedColour(from: string | undefined, to: string | undefined, part: number): string {
  const [start, end] = [channelsOf(from), channelsOf(to)]
  return `rgb(${start.map((channel, i) => Math.round(channel + ((end[i] ?? 0) - channel) * part)).join(',')})`
}

const channelsOf = (colour: string | undefined): number[] =>
  colour?.startsWith('rgb(') ? colour.slice(4, -1).split(',').map(Number) : hexToRgbArr(colour)

export function colorWithAlpha(colour: string | undefined, alpha: number): string {
  if (!colour) return `rgba(255,255,255,${alpha})`
  if (colour.startsWith('rgb(')) return colour.replace('rgb(', 'rgba(').replace(')', `,${alpha})`)
  if (colour.startsWith('#')) return `rgba(${hexToRgbArr(colour).join(',')},${alpha})`
  return colour
}

export function hexToRgbArr(hex: string | undefined): [number, number, number] {
  let digits = (hex || '#ffffff').replace('#', '')
  if (digits.length === 3) digits = [...digits].map((digit) => digit + digit).join('')
  const value = Number.parseInt(digits, 16) || 0
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255]
}

/** The colour made lighter (factor above 1) or darker, as a hex colour. */
export const shadeHexColor = (hex: string | undefined, factor: number): string =>
  `#${hexToRgbArr(hex)
    .map((channel) => Math.min(255, Math.max(0, Math.round(channel * factor))))
    .map((channel) => channel.toString(16).padStart(2, '0'))
    .join('')}`
