/*
 * Answers whether a setlist item or a favourite is on air now, by reading the shared state and
 * changing nothing. Both questions share the checks for texts, passages, decks, carousels and
 * media, and part ways on scenes. What is closing already counts as off for texts, passages and
 * decks, so a press in that moment starts the item and does not close it again.
 */
import { isPassageShown } from '#library/bible/kept-passage'
import { findDeckOf } from '#library/decks/decks'
import { findClip } from '#library/media/same-clip'
import type { MediaBankItem, OnAirMedia } from '#model/media/media-records'
import type { QuickFavoriteItem, SetlistItem } from '#model/setlists/running-order-records'
import { state } from '#state/state'
import { isCarouselOnAir, isMediaOnAir } from '../media/is-on-air'

export const isTextOnAir = (refId?: string): boolean => {
  const { active, closing, refId: shown } = state.liveWorshipState
  return active && !closing && shown === refId
}

const isPassageOnAir = (kept: Parameters<typeof isPassageShown>[1]): boolean => {
  const live = state.liveWorshipState
  return live.active && !live.closing && isPassageShown(live, kept)
}

const isDeckOnAir = (id: string | undefined, name: string): boolean => {
  const { active, closing, presId } = state.livePresentationState
  // The second comparison covers a deck that came in for a deleted one: with id 'gone' and a name
  // that leads to 'deck', a live presId of 'deck' still counts.
  return active && !closing && (presId === id || presId === findDeckOf(id, name)?.id)
}

/** Whether media or a deck cover the program scene. */
const isSceneCovered = (): boolean =>
  (state.isEventVideoOnAir && state.activePgmVideoItem?.visualEnabled !== false) ||
  (state.isEventImageOnAir && !state.activePgmImageItem?.pinAsOverlay) ||
  (state.livePresentationState.active && !state.livePresentationState.closing)

export function isSetlistItemCurrentlyOnAir(item: Readonly<SetlistItem>): boolean {
  switch (item.kind) {
    case 'song':
    case 'text':
      return isTextOnAir(item.refId)
    case 'verse':
      return isPassageOnAir(item)
    case 'video':
      // An item without video data is never on air.
      return item.videoData !== undefined && isMediaOnAir(item.videoData)
    case 'carousel':
      return isCarouselOnAir(item.carouselId)
    case 'presentation':
      return isDeckOnAir(item.presId, item.name)
    default:
      // Takes scenes and items without a kind. Being the program scene is not enough, as a film, a
      // full picture or a deck may lie over it.
      return state.liveProgramPresetId === item.presetId && !isSceneCovered()
  }
}

/** What a favourite tells of its clip. */
export const clipOf = ({
  refId,
  mediaName,
  mediaUrl,
  mediaType,
}: Readonly<Omit<QuickFavoriteItem, 'uid'>>): OnAirMedia => ({
  id: refId,
  name: mediaName,
  url: mediaUrl,
  mediaType,
})

/** The file that a favourite stands for, also where it lies by now. */
export const fileOf = (item: Readonly<QuickFavoriteItem>): MediaBankItem | undefined =>
  findClip(state.videoLoopsBank, clipOf(item))

/** Not the setlist's question: a favourite scene counts as covered by any picture, but not by a deck. */
export function isQuickFavoriteItemOnAir(item: Readonly<QuickFavoriteItem>): boolean {
  const { kind, refId, name } = item
  switch (kind) {
    case 'overlay':
      return state.activeOverlayIds.includes(refId ?? '')
    case 'preset':
      // A pinned picture, or a film with visualEnabled set to false, turns a favourite scene off
      // here, while the same scene in the setlist still counts as on air.
      return !state.isEventVideoOnAir && !state.isEventImageOnAir && state.liveProgramPresetId === refId
    case 'media': {
      // Goes through the bank first, so that the comparison uses the file's present address and
      // not the one kept when it was pinned. A file that is not in the bank counts as off.
      const file = fileOf(item)
      return file !== undefined && isMediaOnAir(file)
    }
    case 'carousel':
      return isCarouselOnAir(refId)
    case 'presentation':
      return isDeckOnAir(refId, name)
    case 'song':
    case 'text':
      return isTextOnAir(refId)
    case 'verse':
      return isPassageOnAir(item)
  }
}
