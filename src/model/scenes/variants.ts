/*
 * Turns one scene into six, each a copy reshaped by a row of the table. `buildVariantsForScene`
 * runs `vary` once for each row, and `vary` clones before it writes, so the rows don't build on
 * each other. Speed, intensity and scale are factors on the scene's own values, while blur and
 * glow are added to them, and the results are rounded or bounded where they could leave the useful
 * range.
 */
import { clamp, or, toTwoDecimals } from '#model/basics/arithmetic'
import { cloneScene, ensureBaseLayer } from './layer-factory'
import type { ScenePreset } from './scene'

interface Variant {
  name: string
  speed: number
  intensity: number
  scale: number
  /**
   * Below zero it does more than sharpen: it marks a loud variant, which shows hidden layers and
   * lifts their opacity.
   */
  blurAdded: number
  glowAdded: number
  /**
   * At 0 the layers keep their own pulse, and `pulseSpeed` isn't applied either.
   */
  pulse: number
  pulseSpeed: number
  /** Only the lowest layer above the base stays visible. */
  lowestLayerOnly?: boolean
}

/** One row for each moment of a song, from the intro to its climax. */
const variants: Variant[] = [
  {
    name: '1. Intro · Sutil (0.35x)',
    speed: 0.35,
    intensity: 0.68,
    scale: 1,
    blurAdded: 6,
    glowAdded: 0,
    pulse: 0,
    pulseSpeed: 1,
    lowestLayerOnly: true,
  },
  {
    name: '2. Estrofa · Calma (0.65x)',
    speed: 0.65,
    intensity: 0.88,
    scale: 1.1,
    blurAdded: 1,
    glowAdded: 4,
    pulse: 0,
    pulseSpeed: 1,
  },
  {
    name: '3. Pre-Coro · Pulso (1.05x)',
    speed: 1.05,
    intensity: 1.06,
    scale: 0.96,
    blurAdded: 0,
    glowAdded: 10,
    pulse: 0.16,
    pulseSpeed: 1.15,
  },
  {
    name: '4. Coro · Impacto (1.50x)',
    speed: 1.5,
    intensity: 1.26,
    scale: 1,
    blurAdded: -8,
    glowAdded: 22,
    pulse: 0.08,
    pulseSpeed: 1.4,
  },
  {
    name: '5. Puente · Atmósfera (0.48x)',
    speed: 0.48,
    intensity: 0.84,
    scale: 1.28,
    blurAdded: 7,
    glowAdded: 8,
    pulse: 0,
    pulseSpeed: 0.8,
  },
  {
    name: '6. Clímax · Épico (1.90x)',
    speed: 1.9,
    intensity: 1.38,
    scale: 1.06,
    blurAdded: -8,
    glowAdded: 34,
    pulse: 0.24,
    pulseSpeed: 1.75,
  },
]

/** Six moods of one scene; the scene itself stays as it is. */
export const buildVariantsForScene = (baseScene: ScenePreset): ScenePreset[] =>
  variants.map((variant) => vary(baseScene, variant))

function vary(baseScene: ScenePreset, variant: Variant): ScenePreset {
  // The clone must come first, since everything below writes into the scene and its layers.
  const scene = ensureBaseLayer(cloneScene(baseScene))
  scene.variantName = variant.name
  // The floor keeps a slow scene moving: 0.2 × 0.35 gives 0.07 and becomes 0.1.
  scene.speed = Math.max(0.1, toTwoDecimals((baseScene.speed ?? 1) * variant.speed))
  scene.intensity = Math.max(0.25, toTwoDecimals((baseScene.intensity ?? 1) * variant.intensity))
  scene.masterGlow = Math.min(200, or(scene.masterGlow, 0) + variant.glowAdded)

  // The base is filtered out before counting, so index 0 is the lowest layer above it.
  scene.layers
    .filter((layer) => !layer.isBase)
    .forEach((layer, index) => {
      layer.scale = toTwoDecimals(or(layer.scale, 1) * variant.scale)
      layer.blur = Math.max(0, (layer.blur ?? 0) + variant.blurAdded)
      // Other layers keep their own speed; for them the variant changes just the speed of the
      // scene.
      if (layer.type === 'gen_videoloop') {
        layer.speed = clamp(toTwoDecimals(or(layer.speed, 1) * variant.speed), 0.2, 3.5)
      }
      if (variant.pulse > 0) {
        // The stronger pulse wins, so a variant never weakens one: 0.2 stays against 0.16.
        layer.pulseAmt = Math.max(layer.pulseAmt ?? 0, variant.pulse)
        layer.pulseSpeed = variant.pulseSpeed
      }
      // Asked before the loud case, so a row with both marks would still hide the upper layers.
      // The lowest layer falls through and keeps its opacity.
      if (variant.lowestLayerOnly && index > 0) {
        layer.opacity = 0
      } else if (variant.blurAdded < 0) {
        layer.visible = true
        // Raises and never lowers: 0.5 becomes 0.95, while 1 stays.
        layer.opacity = Math.max(layer.opacity ?? 1, 0.95)
      }
    })
  return scene
}
