import type { LayerFrame } from '#draw/drawing'
import { page } from '#draw/page'
import type { ShownState } from '#model/desk/shown-state'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { topOfSlide } from '../slide-text/slide-text'
import { drawBadge, layOutBadge } from './plate-badge'
import { drawBar, placeBar } from './plate-bar'
import { type PlateFrame, textsOf } from './plate-parts'
import { drawPlateSubtitle, slideOfPlate } from './plate-subtitle'

/** The style in which a plate is written as a subtitle, if it is. */
function themeOf(format: string, { streamTextThemes }: Readonly<ShownState>): StreamTextTheme | undefined {
  const themes = format.startsWith('sth_') && page.hasStreamThemes ? streamTextThemes : []
  return themes.find(({ id }) => id === format) ?? themes[0]
}

/** Draws a text plate in the form that the stream has for it: a subtitle in one of its styles, a badge, or a bar. */
export function drawAdaptiveStreamPlacaFormat(frame: LayerFrame, format: string, live: Readonly<ShownState>): void {
  const texts = textsOf(frame.layer)
  if (texts.texts.length + texts.clocks.length === 0) return
  const theme = themeOf(format, live)
  if (format === 'corner_badge') drawBadge(frame, texts, live)
  else if (theme) drawPlateSubtitle(frame, texts, live, theme)
  else drawBar(frame, texts, live)
}

/** Where such a plate begins, from above; nothing when it says nothing. */
export function topOfStreamPlate(frame: PlateFrame, format: string, live: Readonly<ShownState>): number | undefined {
  const { w, h, layer } = frame
  const texts = textsOf(layer)
  if (texts.texts.length + texts.clocks.length === 0) return undefined
  if (format === 'corner_badge') return layOutBadge(frame, texts, live).card.y
  const theme = themeOf(format, live)
  return theme ? topOfSlide(w, h, ...slideOfPlate(layer, texts, live, theme)) : placeBar(frame, live).y
}
