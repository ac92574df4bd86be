/*
 * Derives one line of text from the shared state, afresh on each call, by asking the sources in a
 * fixed order: deck, full picture, film, another console, pinned picture and last the program
 * scene.
 */
import { sceneTitle } from '#model/scene-title'
import { state } from '#state/state'
import { seenElsewhere } from './stop-media'

/** What the hall sees, in a few words. */
export function programTitle(): string {
  const { active, closing, title, slideIdx, totalSlides } = state.livePresentationState
  // slideIdx counts from zero, so index 0 of 12 slides reads [1/12].
  if (active && !closing) return `En Vivo (PPT/PDF): ${title} [${slideIdx + 1}/${totalSlides}]`
  const { isEventVideoOnAir, activePgmVideoItem: video, isEventImageOnAir, activePgmImageItem: image } = state
  if (isEventImageOnAir && !image?.pinAsOverlay) return `En Vivo (Imagen): ${image?.name}`
  if (isEventVideoOnAir) {
    return video?.mediaType === 'live' ? `📡 En Vivo (Cámara/NDI): ${video.name}` : `En Vivo (Video): ${video?.name}`
  }
  const fromThere = seenElsewhere()
  if (fromThere) return `En Vivo (otra consola): ${fromThere}`
  return isEventImageOnAir ? `📌 Imagen Overlay: ${image?.name}` : `En Vivo: ${sceneTitle(state.programScene)}`
}
