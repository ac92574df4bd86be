import { getEffectiveProgramScene } from '#model/desk/shown-state'
import type { OnAirMedia } from '#model/media/media-records'
import { sceneTitle } from '#model/scenes/scene-title'
import { state } from '#state/state'

/** Announcements change by themselves, which nothing else tells outside their tab. */
const kindOf = (item: OnAirMedia | null, kind: string): string =>
  item?.isAnnouncement && state.folderSlideshowState.active ? 'Anuncios' : kind

/** The slides, film or picture that cover the scene. */
function mediaTitle(): string | undefined {
  const { active, closing, title, slideIdx, totalSlides } = state.livePresentationState
  if (active && !closing) return `En Vivo (PPT/PDF): ${title} [${slideIdx + 1}/${totalSlides}]`
  const { isEventVideoOnAir, activePgmVideoItem: video, isEventImageOnAir, activePgmImageItem: image } = state
  if (isEventImageOnAir && !image?.pinAsOverlay) return `En Vivo (${kindOf(image, 'Imagen')}): ${image?.name}`
  if (isEventVideoOnAir) {
    if (video?.mediaType === 'live') return `📡 En Vivo (Cámara/NDI): ${video.name}`
    return `En Vivo (${kindOf(video, 'Video')}): ${video?.name}`
  }
  return undefined
}

/** What is on air, in a few words. A pinned picture comes first: it may hide all else. */
export function programTitle(): string {
  const { isEventImageOnAir, activePgmImageItem: image } = state
  const below = mediaTitle()
  if (!isEventImageOnAir || !image?.pinAsOverlay)
    return below ?? `En Vivo: ${sceneTitle(getEffectiveProgramScene(state))}`
  return below ? `📌 ${image.name} · ${below}` : `📌 Imagen Overlay: ${image.name}`
}

/** What the hall sees in place of the program. */
export function coverTitle(): string {
  if (state.showTestCard) return '📺 Test'
  return state.isBlackout ? '⬛ Negro' : state.isLogoMode ? '🎬 Logo' : ''
}

/** Both in one line of plain text. */
export const hallTitle = (): string => [coverTitle(), programTitle()].filter(Boolean).join(' · debajo: ')
