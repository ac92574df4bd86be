/*
 * Works out in plain numbers the waves, turn, perspective and light that the shaders give the
 * cloth. Whatever depends only on the layer and the time is settled once, and the returned
 * functions then answer for single places. The constants and the order of turns have to stay equal
 * to those in the shaders, or the two ways of drawing a flag look different.
 */
import { clamp, radians } from '#model/basics/arithmetic'
import type { Layer } from '#model/scenes/layer'
import type { Light } from './fill-triangle'

type Vector = [x: number, y: number, z: number]

const turned = (a: number, b: number, angle: number): [number, number] => [
  a * Math.cos(angle) - b * Math.sin(angle),
  a * Math.sin(angle) + b * Math.cos(angle),
]

/** Where the cloth lies before the eye and how it is lit, by the place on it: what the shaders work out on a graphics card. */
export function clothShape(layer: Readonly<Layer>, time: number) {
  const amplitude = 0.22 * (layer.waveHeight ?? 1.15)
  const blown = time * (layer.windSpeed ?? 1.2)
  // The swing grows along the cloth, from 0.28 of the amplitude at u = 0 to all of it at u = 1.
  const height = (u: number, v: number) =>
    amplitude *
    (0.28 + 0.72 * u) *
    (0.65 * Math.sin(8.5 * u + 2.2 * v - 2.8 * blown) + 0.35 * Math.cos(4.5 * u - 3.1 * v - 1.9 * blown))

  // Around z, then y, then x: another order would turn the cloth elsewhere.
  const rotated = ([x, y, z]: Vector): Vector => {
    const [x1, y1] = turned(x, y, radians(layer.rotZ ?? 0))
    const [z2, x2] = turned(z, x1, radians(layer.rotY ?? -18))
    return [x2, ...turned(y1, z2, radians(layer.rotX ?? 14))]
  }
  // The turned axes stand for the whole rotation, so a point needs only products and sums, no
  // further sines.
  const axes = [rotated([1, 0, 0]), rotated([0, 1, 0]), rotated([0, 0, 1])] as const
  const [across, up, out] = axes
  // The lamp is brought into the cloth's own directions, which saves turning the normal at each
  // place.
  const lamp = axes.map(([x, y, z]) => (-0.45 * x + 0.55 * y + 0.7 * z) / Math.hypot(0.45, 0.55, 0.7)) as Vector

  const brightness = (layer.flagBright ?? 100) / 100
  const contrast = (layer.flagContrast ?? 108) / 100
  const gloss = 0.55 * (layer.specIntensity ?? 1.05)
  const shadow = 0.75 * (layer.flagShadow ?? 0.65)

  return {
    /** The place on the cloth that lies before the eye. */
    eye: { u: 0.5 + (2.35 * across[2]) / 1.62, v: 0.5 - (2.35 * up[2]) / 1.02 },

    /** In halves of the frame's height, from its middle. */
    placeAt(u: number, v: number): [x: number, y: number] {
      const [x, y, z] = [(u - 0.5) * 1.62, (0.5 - v) * 1.02, height(u, v)]
      const [right, top, near] = [0, 1, 2].map(
        (i) => x * (across[i] ?? 0) + y * (up[i] ?? 0) + z * (out[i] ?? 0),
      ) as Vector
      // The eye is 2.35 away. The lower limit keeps cloth that comes close from dividing by zero
      // or turning over.
      const scale = 2.35 / 0.58 / Math.max(0.45, 2.35 - near)
      return [right * scale, -top * scale]
    },

    lightAt(u: number, v: number): Light {
      const e = 0.018
      const slopeX = (height(u + e, v) - height(u - e, v)) / (2 * e * 1.62)
      const slopeY = (height(u, v + e) - height(u, v - e)) / (2 * e * 1.02)
      // Above 0 the light adds white, below it black. Flat cloth that is not turned gets 0.70 -
      // 0.52 = 0.18, about 13% white at the default gloss.
      const light = (lamp[2] - slopeX * lamp[0] + slopeY * lamp[1]) / Math.hypot(slopeX, slopeY, 1) - 0.52
      const white = light > 0 ? clamp((1.65 * light) ** 1.25 * gloss, 0, 0.72) : 0
      const black = light < 0 ? clamp((-1.55 * light) ** 1.15 * shadow, 0, 0.82) : 0
      const left = (1 - white - black) * brightness
      // A channel becomes gain * value + lift. At contrast 1.08, without white or black, the lift
      // is -10.2, so the middle value 127.5 stays where it is.
      return { gain: contrast * left, lift: 127.5 * (1 - contrast) * left + 255 * white }
    },
  }
}
