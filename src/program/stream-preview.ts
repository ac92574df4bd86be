/*
 * Draws the studio's preview of the stream and the small thumbnails of its presets. The preview
 * first finds out what is on air, then paints the ground, then the test card or a sample text
 * where nothing real takes its place, and the guides last so that they lie on top. Thumbnails go
 * through the same mask and sample steps, but with a painted gradient for the program and a
 * changed copy of the settings.
 */
import { drawCheckerboard } from '#draw/checkerboard'
import type { Ctx } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import { getEffectiveProgramScene, type ShownState } from '#model/desk/shown-state'
import type { ProgramState } from '#model/media/program-media'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import { withBackgroundMask } from '#model/stream/stream-themes'
import { renderSceneToContext } from '#scene/render-scene'
import { drawProgramPicture } from './frame-pictures'
import { drawSlideTextWithTheme } from './slide-text/slide-text'
import { renderStreamChannelBug } from './stream/channel-logo'
import { type MaskShape, renderBackgroundWithLowerThirdMask } from './stream/masked-background'
import { drawPipBroadcastTestCard } from './stream/pip-test-card'
import { getStreamPipPixelRect, type PipWindow } from './stream/pip-window'
import { drawBroadcastSafeAreaGuides } from './stream/safe-areas'

interface Sample {
  text: string
  reference?: string
}

const samples: Record<Exclude<StreamOutputConfig['studioPreviewSampleMode'], 'pip'>, Sample> = {
  song: { text: 'TODA LA CIUDAD\nCANTA AL AMANECER' },
  text: { text: '1. SERVIR CON LAS MANOS,\nCUIDAR CON LA MIRADA', reference: 'MENSAJE DOMINGO' },
  verse: {
    text: 'Aquí va un versículo largo de muestra, para ver cómo se reparte en renglones y cuánto lugar le deja a la imagen.',
    reference: 'LIBRO 12:3 · ABC',
  },
}

/**
 * Shorter texts for thumbnails, where the full samples would have to be drawn very small.
 */
const small = {
  song: { text: 'CANTA LA CIUDAD' },
  verse: { text: 'Un versículo de muestra', reference: 'LIBRO 12:3' },
} satisfies Record<string, Sample>

/**
 * Both the preview and the thumbnails take their mask from here, so withBackgroundMask is applied
 * to the preset before its fields are read in either case.
 */
function maskOf(preset: Readonly<StreamTextTheme>): MaskShape {
  const theme = withBackgroundMask(preset)
  return {
    mode: theme.bgMaskMode,
    heightPct: theme.bgMaskHeightPct,
    bottomPct: theme.bgMaskBottomPct,
    marginXPct: theme.bgMaskMarginXPct,
    radius: theme.bgMaskRadius,
    opacity: theme.bgMaskOpacity,
    borderW: theme.bgMaskBorderW,
    borderColor: theme.bgMaskBorderColor,
  }
}

/**
 * Hands over two themes: the one the live state names for songs, and the preset as the stream's
 * theme.
 */
function drawSample(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  preset: StreamTextTheme,
  { text, reference }: Sample,
): void {
  const theme = getActiveWorshipTheme(live.worshipThemes, live.liveWorshipState.themeId)
  drawSlideTextWithTheme(ctx, w, h, { text, isBlank: false }, { theme, reference, stream: { live, theme: preset } })
}

/** What stands on the stream now, while the studio shows it at all. */
function whatIsLive(live: Readonly<ProgramState>) {
  // The other flags all depend on this one. Over a plain ground they are false, so the sample
  // appears even while a song is on air.
  const showsProgram = live.streamOutputConfig.studioBackdropMode === 'live_program'
  const { active, masterFadeAlpha } = live.liveWorshipState
  return {
    showsProgram,
    hasText: showsProgram && active && masterFadeAlpha > 0.02,
    hasOverlay: showsProgram && live.masterOverlaysEnabled && live.activeOverlayIds.length > 0,
    hasDeck: showsProgram && live.livePresentationState.active,
  }
}

/** Where the studio shows the small window, whether a deck stands in it or its test card. */
export const pipInStudio = (w: number, h: number, live: Readonly<ProgramState>): PipWindow =>
  getStreamPipPixelRect(w, h, live.streamOutputConfig, whatIsLive(live).showsProgram ? live.pipLift : 0)

/** The stream as this preset makes it: over what is on air, or alone over a plain ground. */
export function renderStreamStudioPreviewCanvas(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  time: number,
  preset: StreamTextTheme,
): void {
  const { studioBackdropMode, studioPreviewSampleMode: sample, ...config } = live.streamOutputConfig
  const { showsProgram, hasText, hasOverlay, hasDeck } = whatIsLive(live)
  if (showsProgram) {
    // The preset is forced only while nothing is on air. Once a song, an overlay or a deck is
    // there, no theme is forced and the picture keeps to the stream's own.
    const isFree = !hasText && !hasOverlay && !hasDeck
    // The sample counts as a text: else the ground that comes with texts alone would never be seen here.
    const forcedTheme = sample === 'pip' ? preset : { ...preset, bgMaskOnlyWhenText: false }
    drawProgramPicture(ctx, w, h, live, time, { tag: 'STREAM', forcedTheme: isFree ? forcedTheme : undefined })
  } else {
    if (studioBackdropMode === 'checker') {
      drawCheckerboard(ctx, w, h, 22, ['#090b12', '#111521'])
    } else {
      ctx.fillStyle = studioBackdropMode === 'white' ? '#f1f5f9' : '#000000'
      ctx.fillRect(0, 0, w, h)
    }
    if (sample !== 'pip') {
      // Paints on the context and size it is given instead of on ctx, so the mask step can choose
      // the surface.
      const paint = (on: Ctx, width: number, height: number) =>
        renderSceneToContext(on, width, height, getEffectiveProgramScene(live), time, { isStream: true })
      renderBackgroundWithLowerThirdMask(ctx, w, h, live, paint, { ...maskOf(preset), stepsAside: true })
    }
    renderStreamChannelBug(ctx, w, h, live)
  }

  if (sample === 'pip') {
    // A deck in window mode fills the place of the test card. A deck in another mode leaves the
    // window free, and the card is drawn.
    const isTaken = hasDeck && config.presStreamMode === 'pip'
    if (!isTaken) drawPipBroadcastTestCard(ctx, pipInStudio(w, h, live), live.streamOutputConfig)
  } else if (!hasText && !hasOverlay) {
    // A deck alone does not hold the sample back; only a text or an overlay does. A mode without
    // an entry in the table gets the verse.
    drawSample(ctx, w, h, live, preset, samples[sample] ?? samples.verse)
  }
  drawBroadcastSafeAreaGuides(ctx, w, h, live, { showSafe: config.showSafeGuides, showThirds: config.showThirdsGrid })
}

/** A small sample of a preset, whatever else stands on the stream. */
export function drawStreamPresetMiniThumbnail(
  canvas: HTMLCanvasElement,
  preset: StreamTextTheme,
  live: Readonly<ShownState>,
): void {
  const { width: w, height: h } = canvas
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  ctx.reset()
  drawCheckerboard(ctx, w, h, 12, ['#090c14', '#131826'])
  // Copies the state and its settings, so the switches changed here do not reach the live state of
  // the caller.
  const alone = {
    ...live,
    streamOutputConfig: { ...live.streamOutputConfig, bugEnabled: false, subtitleOverrideEnabled: true },
  }
  // Stands for the program picture, so a thumbnail needs neither a scene nor a time.
  const paint = (on: Ctx, width: number, height: number) => {
    const loop = on.createLinearGradient(0, 0, width, height)
    on.fillStyle = withStops(loop, [0, '#1e1b4b'], [0.5, '#0f3f5c'], [1, '#111827'])
    on.fillRect(0, 0, width, height)
  }
  renderBackgroundWithLowerThirdMask(ctx, w, h, alone, paint, maskOf(preset))
  // A preset shows the verse sample if it is the default for verses or has the 'lower_pill' box.
  // With a hidden reference it gets the song instead, as the verse sample comes with a reference.
  const isForVerses =
    preset.id === live.streamOutputConfig.defaultVerseStreamThemeId || preset.boxStyle === 'lower_pill'
  drawSample(ctx, w, h, alone, preset, isForVerses && preset.refPos !== 'hidden' ? small.verse : small.song)
}
