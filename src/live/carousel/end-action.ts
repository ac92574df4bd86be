import { getActiveEvent } from '#library/setlists/setlists'
import { goesOnAir } from '#live/switcher/off-air'
import { takeScene } from '#live/switcher/take'
import type { CarouselEnd } from '#model/media/media-records'
import { actions } from '#state/actions'
import { hasMovedOn, type Press } from '#state/press'
import { state } from '#state/state'
import { typeOf } from '../media/is-on-air'
import { onItsWay } from '../media/on-its-way'
import { triggerMasterEventItem } from '../running-order/fire-item'
import { isSetlistItemCurrentlyOnAir } from '../running-order/on-air'
import { goLiveWithSlideItem } from '../worship/go-live'

interface End {
  action: CarouselEnd
  /** What the action names: a scene, a clip, a song or an item of the setlist. */
  target: string
  /** Of the clip: its id is another one after each start of the desk. */
  targetName?: string
}

const clipOf = ({ target, targetName }: End) =>
  state.videoLoopsBank.find(({ id }) => id === target) ??
  state.videoLoopsBank.find(({ name }) => targetName && name === targetName) ??
  (target ? undefined : state.videoLoopsBank.find(({ mediaType }) => mediaType === 'video'))

const ways: Record<CarouselEnd, (press: Press, end: End) => void> = {
  back_to_preset() {},
  hold_last() {},
  go_logo(press) {
    if (!state.isLogoMode) actions.toggleLogo?.(press)
  },
  go_black(press) {
    if (!state.isBlackout) actions.toggleBlackout?.(press)
  },
  go_preset: (press, { target }) => takeScene(press, target),
  go_video(press, end) {
    const clip = clipOf(end)
    if (clip) void actions.launchMediaObjectToLive?.(press, clip, true)
  },
  go_song(press, { target }) {
    goLiveWithSlideItem(press, state.songsDb.find(({ id }) => id === target) ?? state.songsDb[0])
  },
  go_setlist(press, { target }) {
    const items = getActiveEvent()?.items ?? []
    const item = items.find(({ id }) => id === target) ?? items[0]
    if (!item) return
    // What is on air would be taken off.
    if (isSetlistItemCurrentlyOnAir(item)) takeOffLast(press)
    triggerMasterEventItem(press, item, { goLive: true, stay: true })
  },
}

const takeOffLast = (press: Press) => goesOnAir(press, 'endOfCarousel')

/** What follows a carousel that has come to its end. Its last picture stays until then: the scene would flash up between them. */
export function executeCarouselEndAction(press: Press, end: End): void {
  ways[end.action](press, end)
  if (end.action === 'hold_last') return
  const coming = onItsWay()
  if (!coming) {
    takeOffLast(press)
    return
  }
  // What is seen takes the place of the last picture itself.
  const isSeen = (isOnAir: boolean) => isOnAir && typeOf(coming.item) !== 'audio'
  coming.loading.then((isOnAir) => !isSeen(isOnAir) && !hasMovedOn(coming.press) && takeOffLast(press))
}
