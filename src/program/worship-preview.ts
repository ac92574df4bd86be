/*
 * Draws the preview monitor back to front: a background scene first, then worship text over it. A
 * waiting item that has slides takes precedence over the live worship slide, and where neither is
 * there the bare background stays. Each of these branches also picks the caption that it returns,
 * so picture and words agree. Nothing is kept between calls: the prepared item, the live state and
 * the time come in as arguments.
 */
import type { Ctx } from '#draw/drawing'
import { getEffectiveProgramScene, type ShownState } from '#model/desk/shown-state'
import type { ScenePreset } from '#model/scenes/scene'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { PreviewWorshipItem, Slide } from '#model/songs/worship-records'
import { renderSceneToContext } from '#scene/render-scene'
import { renderLiveWorshipSlide } from './slide-text/live-slide'
import { drawSlideTextWithTheme } from './slide-text/slide-text'

/** What stands in the console's preview. */
export interface Prepared {
  previewWorshipItem: PreviewWorshipItem | null
  previewScene: ScenePreset
  selectedPreviewPresetId: string
  liveProgramPresetId: string
}

const hasText = (slide?: Slide): slide is Slide => slide !== undefined && !slide.isBlank && slide.text.trim() !== ''

/** A blank slide that nobody picked gives way to the first one with text. */
function slideToShow({ slides, slideIdx, _explicitBlankSelected }: PreviewWorshipItem): [Slide | undefined, number] {
  // With 3 slides, a slideIdx of 7 becomes 2 and one of -1 becomes 0. An empty list would give -1,
  // so the caller checks for slides first.
  const index = Math.min(slides.length - 1, Math.max(0, slideIdx || 0))
  const chosen = slides[index]
  return [hasText(chosen) || _explicitBlankSelected ? chosen : (slides.find(hasText) ?? chosen), index]
}

/** The text that waits, over the background it will have. Answers the caption of the monitor. */
export function renderWorshipPreviewComposite(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  time: number,
  prepared: Readonly<Prepared>,
): string {
  const item = prepared.previewWorshipItem
  // An empty id counts as none here, so the choice moves on: the item's own, the selected preset,
  // the one on air.
  const backgroundId = item?.bgPresetId || prepared.selectedPreviewPresetId || prepared.liveProgramPresetId
  const background =
    live.presets.find((preset) => preset.id === backgroundId) ?? prepared.previewScene ?? getEffectiveProgramScene(live)
  renderSceneToContext(ctx, w, h, background, time, { withNotes: true })

  if (item?.slides.length) {
    const theme = getActiveWorshipTheme(live.worshipThemes, item.themeId || live.liveWorshipState.themeId)
    const [slide, index] = slideToShow(item)
    const reference = item.itemType === 'verse' ? item.authorOrRef || item.title : ''
    // A blank that was picked on purpose gets this far and leaves only the background.
    if (hasText(slide)) {
      drawSlideTextWithTheme(ctx, w, h, slide, { theme, reference, styleOverride: item.autoStyleOverride })
    }
    return `Previo: ${item.title} · Slide #${index + 1} · Estilo: ${theme?.name ?? 'Activo'}`
  }
  if (live.liveWorshipState.active && live.liveWorshipState.slides.length > 0) {
    renderLiveWorshipSlide(ctx, w, h, live)
    return `Siguiendo VIVO: ${live.liveWorshipState.title}`
  }
  return 'Seleccioná una canción, texto o cita con 1 clic para previsualizar su Estilo y Fondo'
}
