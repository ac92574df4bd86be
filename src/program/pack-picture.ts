/*
 * Draws pictures of style packs, from a card for the whole pack to a single record in it. A card
 * begins as a gradient of the palette and is painted over once the pack is there, if it has
 * something to show. A single record is drawn by its kind: a scene by itself, a style or an
 * overlay over a given ground, a stream style over a checkerboard.
 */
import { drawCheckerboard } from '#draw/checkerboard'
import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import type { ShownState } from '#model/desk/shown-state'
import type { PackItem, StylePack } from '#model/packs/pack'
import type { PackCatalogEntry } from '#model/packs/pack-catalogue'
import type { ScenePreset } from '#model/scenes/scene'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import { renderSceneToContext } from '#scene/render-scene'
import { layOverlay } from './overlays'
import { drawSlideTextWithTheme } from './slide-text/slide-text'

/** What stands there until the pack has come. */
export function drawPackPalette(ctx: Ctx, w: number, h: number, { palette }: PackCatalogEntry): void {
  // With two colours the third equals the second, so the gradient stays even from its middle
  // onwards.
  const [first, second, third = second] = palette ?? ['#0b1020', '#1e293b', '#38bdf8']
  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, w, h), [0, first], [0.5, second], [1, third])
  ctx.fillRect(0, 0, w, h)
}

/** The first thing in a pack, for its card. One that has nothing to show leaves what is there. */
export function drawPackCard(ctx: Ctx, w: number, h: number, pack: StylePack, time = 2.2): void {
  const { presets, overlays, textThemes } = pack
  // An empty list gives undefined here, and the steps below choose by what is there: a scene
  // first, then a text theme, then an overlay.
  const [scene, overlay, theme] = [presets[0], overlays[0], textThemes[0]]
  if (scene) {
    renderSceneToContext(ctx, w, h, scene, time)
    if (theme) drawSlideTextWithTheme(ctx, w, h, { text: 'GLORIA A DIOS', isBlank: false }, { theme })
    return
  }
  // This has to come before the fill, or a pack with nothing to show would lose its palette.
  if (!theme && !overlay) return
  ctx.fillStyle = '#090d18'
  ctx.fillRect(0, 0, w, h)
  const text = 'ESTILOS PRO 3D\nNEÓN & BROADCAST'
  if (theme) drawSlideTextWithTheme(ctx, w, h, { text, isBlank: false }, { theme })
  else if (overlay) layOverlay(ctx, w, h, overlay, time)
}

interface Sample {
  text: string
  reference: string
}

export interface PackStage {
  /** Behind styles and overlays. */
  ground: ScenePreset
  /** How the stream is set. */
  live: Readonly<ShownState>
  /**
   * A stream style has a sample of its own; presets and overlays are drawn without one.
   */
  samples: Record<'style' | 'stream', Sample>
}

/** One record of a pack as it would look on air. */
export function drawPackItem(ctx: Ctx, w: number, h: number, item: PackItem, time: number, stage: PackStage): void {
  const { ground, live, samples } = stage
  if (item.kind === 'stream') {
    drawCheckerboard(ctx, w, h, 22, ['#131724', '#0a0c14'])
    const { text, reference } = samples.stream
    const theme = getActiveWorshipTheme(live.worshipThemes)
    // The theme on air gives the look of the text, and the record from the pack goes in as the
    // stream's theme, so it is seen together with the settings in live.
    const look = { theme, reference, stream: { live, theme: item.data } }
    drawSlideTextWithTheme(ctx, w, h, { text, isBlank: false }, look)
    return
  }
  // A preset is its own picture. For the other two kinds this is the ground, and has to be painted
  // before what lies on it.
  renderSceneToContext(ctx, w, h, item.kind === 'preset' ? item.data : ground, time)
  if (item.kind === 'overlay') layOverlay(ctx, w, h, item.data, time)
  if (item.kind === 'style') {
    const { text, reference } = samples.style
    drawSlideTextWithTheme(ctx, w, h, { text, isBlank: false }, { theme: item.data, reference })
  }
}
