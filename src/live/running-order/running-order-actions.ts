import { addMasterEventItem } from '#library/setlists/setlists'
import { actions } from '#state/actions'
import { startSavedCarouselLive, stepCarousel, stopFolderSlideshow } from '../carousel/run'
import { addOrToggleQuickFavoriteItem } from './favourites'

/** Setlist, favourites and carousels by name, for whoever fills and fires them. */
export function offerRunningOrderActions(): void {
  Object.assign(actions, {
    addMasterEventItem,
    addOrToggleQuickFavoriteItem,
    startSavedCarouselLive,
    stepCarousel,
    stopFolderSlideshow,
  } satisfies Partial<typeof actions>)
}
