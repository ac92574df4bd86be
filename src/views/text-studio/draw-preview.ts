/*
 * Draws one frame of the text style preview: a backdrop, then a sample in the chosen style, then
 * the margin guide if it is switched on. The order matters, as each layer lies over the one
 * before. The studio settings, the chosen style and the shared state are read afresh on each call,
 * and the time passed in drives the scene and the entrance.
 */
import { drawCheckerboard } from '#draw/checkerboard'
import type { Ctx } from '#draw/drawing'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import type { WorshipTheme } from '#model/songs/text-theme'
import { maskOfTheme } from '#program/mask-of-theme'
import type { SlideLook } from '#program/slide-text/slide-look'
import { drawSlideTextWithTheme } from '#program/slide-text/slide-text'
import { renderBackgroundWithLowerThirdMask } from '#program/stream/masked-background'
import { renderSceneToContext } from '#scene/render-scene'
import { state } from '#state/state'
import { chosenStyle, studio } from './studio'

/** Seconds from one entrance to the next, and how long it takes. */
const ENTRANCE = { every: 3.2, lasts: 0.55 }

const verse = { text: 'CADA MAÑANA CANTARÉ\nDE TU BONDAD', isBlank: false }
const fontTest = { text: 'Font test · Aa Bb Cc\n0123456789 ¿?¡!@#\nÁá Éé Íí Óó Úú Ññ', isBlank: false }

/** The chosen style on a sample, over what the operator wants to see behind it. */
export function renderTextThemeLivePreview(ctx: Ctx, w: number, h: number, time: number): void {
  const theme = chosenStyle()
  drawBackdrop(ctx, w, h, time, theme)
  // With no style chosen the backdrop still appears, but neither text nor guide.
  if (!theme) return
  drawSample(ctx, w, h, time, theme)
  if (studio.ttShowMarginGuide) drawMarginGuide(ctx, w, h, theme)
}

function drawBackdrop(ctx: Ctx, w: number, h: number, time: number, theme?: WorshipTheme): void {
  const { ttBackdropMode: mode, ttPreviewBgPresetId } = studio
  if (mode === 'black' || mode === 'white') {
    ctx.fillStyle = mode === 'black' ? '#000000' : '#f8fafc'
    ctx.fillRect(0, 0, w, h)
    return
  }
  const mask = theme && maskOfTheme(theme)
  // A mask in a mode other than full also gets the checkerboard, which then shows wherever the
  // scene leaves the frame open.
  const isSeenThrough = mode === 'checker' || (mask && mask.mode !== 'full')
  if (isSeenThrough) drawCheckerboard(ctx, w, h, 22, ['#080a11', '#101420'])
  if (mode === 'checker') return

  // An id that matches no preset falls back to the scene now on program.
  const scene = state.presets.find(({ id }) => id === ttPreviewBgPresetId) ?? getEffectiveProgramScene(state)
  const paint = (on: Ctx, width: number, height: number) => renderSceneToContext(on, width, height, scene, time)
  if (mask) {
    // The style's own left margin goes before the mask's, and a margin of 0 counts as set.
    const marginXPct = theme.marginLeft ?? mask.marginXPct
    renderBackgroundWithLowerThirdMask(ctx, w, h, state, paint, { ...mask, marginXPct })
  } else {
    paint(ctx, w, h)
  }
}

function drawSample(ctx: Ctx, w: number, h: number, time: number, theme: WorshipTheme): void {
  const hasEntrance = theme.inOutAnim && theme.inOutAnim !== 'fade'
  // At time 6.6 the remainder is 0.2, and 0.2 / 0.55 gives about 0.36; at time 4 it is 0.8, which
  // is capped at 1. Styles with no animation or with a fade stand still at 1.
  const inOutProgress = hasEntrance ? Math.min(1, (time % ENTRANCE.every) / ENTRANCE.lasts) : 1
  const look: SlideLook =
    studio.ttSampleMode === 'verse'
      ? { theme, reference: 'LIBRO 12:3 · ABC' }
      : { theme, styleOverride: 'SENTENCE_CLEAN' }
  drawSlideTextWithTheme(ctx, w, h, studio.ttSampleMode === 'verse' ? verse : fontTest, { ...look, inOutProgress })
}

/** What the text keeps free of the frame. */
function drawMarginGuide(ctx: Ctx, w: number, h: number, theme: WorshipTheme): void {
  const { marginTop: top = 8, marginBottom: bottom = 8, marginX = 8 } = theme
  // Each side falls back to marginX: with marginX 5 and marginLeft 10, the left gets 10 and the
  // right 5.
  const { marginLeft: left = marginX, marginRight: right = marginX } = theme
  const isOnWhite = studio.ttBackdropMode === 'white'
  const [x, y] = [(left * w) / 100, (top * h) / 100]
  ctx.save()
  ctx.setLineDash([7, 6])
  ctx.lineWidth = 1.6
  ctx.strokeStyle = isOnWhite ? 'rgba(15, 23, 42, 0.72)' : 'rgba(255, 255, 255, 0.72)'
  // With margins of 8 on a frame 1280 wide, x is 102.4 and the width 1075.2. The least size of 20
  // keeps a rectangle visible when opposite margins use up the frame.
  ctx.strokeRect(x, y, Math.max(20, w - x - (right * w) / 100), Math.max(20, h - y - (bottom * h) / 100))
  ctx.font = 'bold 11px "Space Mono", monospace'
  ctx.fillStyle = isOnWhite ? '#0284c7' : 'rgba(253, 224, 71, 0.92)'
  // The baseline goes no higher than 14, so a small top margin does not push the label out of the
  // picture.
  ctx.fillText(`MARGEN (Sup:${top}% Inf:${bottom}% Izq:${left}% Der:${right}%)`, x + 8, Math.max(14, y - 7))
  ctx.restore()
}
