import type { LayerFrame } from '#draw/drawing'
import { or } from '#model/basics/arithmetic'

/** How many elements a layer asks for; no stored number, however large, stops a window. */
export const elementCount = (stored: number | undefined, usual: number, most = 200): number =>
  Math.min(most, or(stored, usual))

/** Differences between the elements of a row that look random and repeat every ten; a strength of 0 makes all alike. */
export const vary = {
  width: (i: number, strength: number) => 1 + strength * (0.12 * ((19 * i) % 10) - 0.5),
  height: (i: number, strength: number) => 1 + strength * (0.1 * (i % 10) - 0.5),
  alpha: (seed: number, strength: number) => 1 - 0.08 * (seed % 10) * strength,
}

/** Elements fade with the layer and the scene on their own, before the layer as a whole does. */
export const elementAlpha = ({ layer, intensity }: LayerFrame, alpha: number): number =>
  Math.min(1, alpha * (layer.opacity ?? 1) * intensity)
