import type { LayerFrame } from '#draw/drawing'
import { page } from '#draw/page'
import type { ShownState } from '#model/shown-state'
import { drawBadge } from './plate-badge'
import { drawBar } from './plate-bar'
import { textsOf } from './plate-parts'
import { drawPlateSubtitle } from './plate-subtitle'

/** Draws a text plate in the form that the stream has for it: a subtitle in one of its styles, a badge, or a bar. */
export function drawAdaptiveStreamPlacaFormat(frame: LayerFrame, format: string, live: Readonly<ShownState>): void {
  const texts = textsOf(frame.layer)
  if (texts.texts.length + texts.clocks.length === 0) return
  if (format === 'corner_badge') {
    drawBadge(frame, texts, live)
    return
  }
  const themes = format.startsWith('sth_') && page.hasStreamThemes ? live.streamTextThemes : []
  const theme = themes.find(({ id }) => id === format) ?? themes[0]
  if (theme) drawPlateSubtitle(frame, texts, live, theme)
  else drawBar(frame, texts, live)
}
