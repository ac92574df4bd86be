import { isShownByCarousel } from '#library/media/offline'
import { followNames } from '#library/setlists/follow-names'
import { chance, newId } from '#model/basics/chance'
import type { CarouselProfile, CarouselSettings } from '#model/media/media-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** What a profile lacks. */
export const carouselAtStart = (): CarouselSettings => ({
  folder: 'Todas',
  imgDurationSec: 7,
  transType: 'fade',
  transMs: 300,
  orderMode: 'sequential',
  loop: true,
  useStageTimer: false,
  totalMins: 5,
  totalSecs: 0,
  linkedOverlayId: '',
  endAction: 'back_to_preset',
  endPresetId: '',
})

const firstProfile = (): CarouselProfile => ({
  ...carouselAtStart(),
  id: 'car_default_1',
  name: '📢 Anuncios Generales',
})

export type Carousel = CarouselProfile & CarouselSettings

const whole = (profile: CarouselProfile): Carousel => ({ ...carouselAtStart(), ...profile })

export const findCarousel = (id: string): Carousel | undefined => {
  const profile = state.savedCarousels.find((saved) => saved.id === id)
  return profile && whole(profile)
}

export const getActiveCarouselProfile = (): Carousel =>
  findCarousel(state.activeCarouselId) ?? whole(state.savedCarousels[0] ?? firstProfile())

/** What runs, or would run next, has the settings of this profile. */
export function syncFolderSlideshowFromProfile({ id, name: _, ...settings }: Carousel): void {
  state.folderSlideshowState = { ...state.folderSlideshowState, ...settings, carouselId: id }
}

function keep(): void {
  void save('savedCarousels', 'activeCarouselId', 'folderSlideshowState')
  raise('carousel', 'bank', 'playlist')
}

export function selectSavedCarouselProfile(id: string): void {
  const profile = findCarousel(id)
  if (!profile) return
  state.activeCarouselId = id
  syncFolderSlideshowFromProfile(profile)
  keep()
}

/** Shows a carousel that was clicked in a list. One that runs stays in use: the second of two clicks shall start the other, not end this. */
export function openCarousel(id: string): void {
  if (!state.folderSlideshowState.active) selectSavedCarouselProfile(id)
}

/** A carousel that runs has the new settings from their next use on. */
export function editCarousel(changes: Partial<CarouselProfile>): void {
  const profile = { ...getActiveCarouselProfile(), ...changes }
  followNames(state.savedCarousels, [profile])
  const isSaved = state.savedCarousels.some(({ id }) => id === profile.id)
  state.savedCarousels = isSaved
    ? state.savedCarousels.map((saved) => (saved.id === profile.id ? profile : saved))
    : [profile]
  state.activeCarouselId = profile.id
  syncFolderSlideshowFromProfile(profile)
  keep()
}

/** A copy of the one in use under another name. */
export function addCarousel(name: string): void {
  const id = newId('car')
  state.savedCarousels = [...state.savedCarousels, { ...getActiveCarouselProfile(), id, name }]
  selectSavedCarouselProfile(id)
}

/** One is always left. Answers whether it is gone. */
export function deleteCarousel(id: string): boolean {
  if (state.savedCarousels.length < 2) return false
  state.savedCarousels = state.savedCarousels.filter((saved) => saved.id !== id)
  selectSavedCarouselProfile(state.savedCarousels[0]?.id ?? '')
  return true
}

/** Everything that a folder has to show, in the order of the bank. */
export const mediaOfFolder = (folder: string) => state.videoLoopsBank.filter(isShownByCarousel(folder))

/** Fisher and Yates. */
function shuffled<T>(list: readonly T[]): T[] {
  const result = [...list]
  for (let last = result.length - 1; last > 0; last--) {
    const other = Math.floor(chance.random() * (last + 1))
    ;[result[last], result[other]] = [result[other] as T, result[last] as T]
  }
  return result
}

export function buildSlideshowQueue({ folder, orderMode }: Pick<CarouselSettings, 'folder' | 'orderMode'>) {
  const items = mediaOfFolder(folder || 'Todas')
  return orderMode === 'shuffle' ? shuffled(items) : items
}
