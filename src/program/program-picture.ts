import type { Ctx } from '#draw/drawing'
import { drawPart } from '#draw/faults'
import type { Layer } from '#model/layer'
import type { ShownState } from '#model/shown-state'
import type { StreamTextTheme } from '#model/stream-records'
import { getActiveWorshipTheme } from '#model/text-theme'
import { drawBlackout } from './blackout'
import { drawFlash } from './flash'
import { drawLogo } from './logo'
import { type PaintAt, SEEN } from './moves'
import { drawOverlays } from './overlays'
import { drawProgramScenes } from './program-background'
import { drawPinnedImage, drawProgramMedia } from './program-media'
import { drawStep, programSteps } from './program-steps'
import { reaches } from './routing'
import type { MaskShape } from './stream/masked-background'

/** For whom the program is drawn. */
export interface ProgramView {
  /** The bus tag of the screen; without one nothing is routed away. */
  tag?: string
  /** The stream's own look; a screen tagged "STREAM" always has it. */
  isStream?: boolean
  /** Layers that this screen leaves out, by id: false. */
  enabledLayers?: Readonly<Record<string, boolean>>
  /** The stream theme that is being designed. */
  forcedTheme?: StreamTextTheme
  withoutNotices?: boolean
}

export const layerFilterOf = ({ enabledLayers }: ProgramView) =>
  enabledLayers && ((layer: Layer) => enabledLayers[layer.id] !== false)

/** Text or an overlay this far faded in counts as activity for the background mask. */
const ACTIVE = 0.02

/** The whole program picture for one kind of output. */
export function renderProgramComposite(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  view: ProgramView = {},
): void {
  const isStream = view.isStream || view.tag === 'STREAM'
  const layerFilter = layerFilterOf(view)
  const showsMedia = reaches(live.busRouting, 'media', view.tag)
  const showsOverlays = reaches(live.busRouting, 'overlays', view.tag)

  ctx.save()
  ctx.fillStyle = '#000000'
  ctx.fillRect(0, 0, w, h)

  if (reaches(live.busRouting, 'program', view.tag)) {
    const paint: PaintAt = (target, width, height) =>
      drawPart(target, 'Program', () => drawProgramScenes(target, width, height, live, time, { layerFilter, isStream }))
    const mask = backgroundMask(live, isStream, showsOverlays, view.forcedTheme)
    if (mask && mask.mode !== 'full' && programSteps.drawMaskedBackground) {
      programSteps.drawMaskedBackground(ctx, w, h, live, paint, mask)
    } else {
      paint(ctx, w, h)
    }
  }

  if (showsMedia) {
    drawPart(ctx, 'Media', () => drawProgramMedia(ctx, w, h, live, isStream))
    if (live.isProgramAudioOnAir && live.activePgmAudioItem?.visualEnabled) {
      ctx.fillStyle = '#000000'
      ctx.fillRect(0, 0, w, h)
    }
    const { active, alpha } = live.livePresentationState
    if (active || alpha > SEEN) drawStep('drawPresentation', ctx, w, h, live, time, isStream)
    drawPinnedImage(ctx, w, h, live)
  }
  if (live.liveWorshipState.active) drawStep('drawWorshipText', ctx, w, h, live, time, isStream)
  if (showsOverlays) drawOverlays(ctx, w, h, live, time, isStream, layerFilter)
  if (!view.withoutNotices) drawStep('drawNotices', ctx, w, h, live, time, isStream)

  if (isStream) {
    drawStep('drawChannelLogo', ctx, w, h, live, time, isStream)
  } else {
    drawPart(ctx, 'Logo', () => drawLogo(ctx, w, h, live, time, layerFilter))
    drawBlackout(ctx, w, h, live)
  }
  drawFlash(ctx, w, h, live, time)
  ctx.restore()
}

/** The shape that the background keeps under text: the stream's own, or the one of the text theme on air. */
function backgroundMask(
  live: Readonly<ShownState>,
  isStream: boolean,
  showsOverlays: boolean,
  forcedTheme?: StreamTextTheme,
): MaskShape | undefined {
  const hasText = live.liveWorshipState.active && live.liveWorshipState.masterFadeAlpha > ACTIVE
  if (isStream) {
    const hasOverlay = showsOverlays && [...live.overlayAlphas.values()].some((alpha) => alpha > ACTIVE)
    return programSteps.streamMask?.(live, hasText || hasOverlay, forcedTheme)
  }

  const theme = hasText ? getActiveWorshipTheme(live.worshipThemes, live.liveWorshipState.themeId) : undefined
  if (!theme?.bgMaskShape) return undefined
  return {
    mode: theme.bgMaskShape,
    heightPct: theme.bgMaskHeightPct ?? 26,
    bottomPct: 5,
    marginXPct: theme.marginX ?? 6,
    radius: 18,
    opacity: 0.95,
    borderW: 2,
    borderColor: theme.boxAccentColor ?? '#38bdf8',
  }
}
