/*
 * Paints the small picture by which a theme is chosen, using the same slide painter as real
 * slides, so the sample follows the theme's own style. Without a theme it draws a dashed card and
 * stops there.
 */
import { withStops } from '#draw/gradient'
import type { WorshipTheme } from '#model/songs/text-theme'
import { setFace } from './face'
import { drawSlideTextWithTheme } from './slide-text'

export const sampleSlide = { text: 'TÚ ERES\nMI REY', isBlank: false }

/** Fills the canvas with a sample of the theme, or with a card that tells of none. */
export function renderThemeVisualThumbnail(canvas: HTMLCanvasElement, theme?: WorshipTheme): void {
  const { width: w, height: h } = canvas
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  // Clears pixels and context state together, so the dashes and centred text of the card do not
  // linger when the same canvas is drawn again.
  ctx.reset()
  if (!theme) {
    ctx.fillStyle = '#0d0f17'
    ctx.fillRect(0, 0, w, h)
    ctx.strokeStyle = '#374151'
    ctx.setLineDash([4, 4])
    ctx.strokeRect(2, 2, w - 4, h - 4)
    ctx.fillStyle = '#9ca3af'
    ctx.textAlign = 'center'
    ctx.textBaseline = 'middle'
    setFace(ctx, { family: 'Inter', weight: '700' }, 9.5)
    ctx.fillText('SIN ESTILO FIJO', w / 2, h / 2, w - 8)
    return
  }

  ctx.fillStyle = withStops(ctx.createLinearGradient(0, 0, w, h), [0, '#111625'], [1, '#070a12'])
  ctx.fillRect(0, 0, w, h)
  ctx.fillStyle = 'rgba(255,255,255,0.05)'
  ctx.fillRect(0, h / 2 - 0.5, w, 1)
  ctx.fillRect(w / 2 - 0.5, 0, 1, h)
  drawSlideTextWithTheme(ctx, w, h, sampleSlide, { theme })
}
