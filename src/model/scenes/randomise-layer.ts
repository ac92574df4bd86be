import { hexOfHsl } from '#model/basics/hex-of-hsl'
import { between, luck, oneOf, whole } from '#model/basics/luck'
import type { Layer } from './layer'
import { randomParameters } from './random-parameters'

/** A dark one, a full one and a light one, side by side on the colour wheel. */
function randomColours(): string[] {
  const hue = whole(0, 360)
  return [
    hexOfHsl(hue, whole(65, 90), whole(18, 36)),
    hexOfHsl((hue + whole(25, 140)) % 360, whole(75, 96), whole(48, 64)),
    hexOfHsl((hue + whole(60, 210)) % 360, whole(80, 100), whole(78, 94)),
  ]
}

/** Backgrounds stay nearly where they are, since they fill the frame. */
const placeOfBackground = (): Partial<Layer> => ({
  opacity: between(0.78, 1),
  scale: between(0.92, 1.35),
  posX: whole(-60, 60),
  posY: whole(-40, 40),
  rotation: luck(0.4) ? 0 : whole(-18, 18),
  blend: oneOf('source-over', 'source-over', 'screen', 'lighter'),
})

const placeOfOthers = (): Partial<Layer> => ({
  opacity: between(0.55, 1),
  scale: between(0.72, 1.48),
  posX: whole(-140, 140),
  posY: whole(-95, 95),
  rotation: whole(-28, 28),
  blend: oneOf('screen', 'lighter', 'source-over'),
})

/** The layer with other looks: its texts, its mask and its crop stay. */
export const randomizeLayerSurprise = (layer: Readonly<Layer>): Layer => ({
  ...layer,
  speed: between(0.35, 2.1),
  glow: whole(0, 115),
  blur: luck(0.72) ? 0 : whole(1, 10),
  pulseAmt: luck(0.45) ? between(0.06, 0.32) : 0,
  pulseSpeed: between(0.5, 2.2),
  ...(layer.cat === 'fondos' ? placeOfBackground() : placeOfOthers()),
  ...(luck(0.35) ? { useCustomPalette: true, layerColors: randomColours() } : { useCustomPalette: false }),
  ...randomParameters[layer.type]?.(),
})
