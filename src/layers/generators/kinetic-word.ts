/*
 * Draws one word in the style that the layer names. The word, four colours and a strength are
 * added to the frame, and that one record goes to the style's function, which does all the
 * painting. Alignment and letter spacing are set on the context beforehand, so a style can measure
 * and place text at once.
 */
import type { Drawing } from '#draw/drawing'
import { clamp, or } from '#model/basics/arithmetic'
import type { WordStyle } from './lettering'
import { frameWall, stencilWall, threePillars, twinArches } from './name-walls'
import { candlelight, chromeExtrude, crtGlow, hero, outline } from './word-titles'
import { backlitWall, flatWall, warpPinch } from './word-walls'

const styles: Record<string, WordStyle> = {
  stencil_wall: stencilWall,
  twin_arches: twinArches,
  three_pillars: threePillars,
  frame_wall: frameWall,
  warp_pinch: warpPinch,
  backlit_3d_wall: backlitWall,
  wall: flatWall,
  outline,
  neon_tube: outline,
  chrome_extrude: chromeExtrude,
  candlelight,
  crt_glow: crtGlow,
  hero,
}

/** One word as a title, or as the walls that it and other names build. */
export const kineticWord: Drawing = (frame) => {
  const { ctx, layer, intensity, colour } = frame
  ctx.textAlign = 'center'
  ctx.textBaseline = 'middle'
  ctx.letterSpacing = `${layer.tracking ?? 4}px`

  // A layer without a style gets the stencil wall, one with an unknown style gets `hero`.
  const draw = styles[layer.style ?? 'stencil_wall'] ?? hero
  draw({
    ...frame,
    word: or(layer.text, 'SANTO').toUpperCase(),
    main: or(colour(3), '#ffffff'),
    accent: or(colour(2), '#38bdf8'),
    mid: or(colour(1), '#1d4ed8'),
    dark: or(colour(0), '#05070d'),
    strength: clamp((layer.opacity ?? 1) * or(intensity, 1), 0.25, 1),
    light: 1,
  })
}
