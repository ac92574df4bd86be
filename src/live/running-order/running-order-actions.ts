import { addMasterEventItem } from '#library/setlists/setlists'
import { actions } from '#state/actions'
import { startSavedCarouselLive, stopFolderSlideshow } from '../carousel/run'
import { addOrToggleQuickFavoriteItem } from './favourites'

/** Setlist, favourites and carousels by name, for whoever fills and fires them. */
export function offerRunningOrderActions(): void {
  Object.assign(actions, {
    addMasterEventItem,
    addOrToggleQuickFavoriteItem,
    startSavedCarouselLive,
    stopFolderSlideshow,
  } satisfies Partial<typeof actions>)
}
