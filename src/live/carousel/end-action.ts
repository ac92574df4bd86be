import { getActiveEvent } from '#library/setlists/setlists'
import { goesOnAir, launchesSoFar } from '#live/switcher/off-air'
import { takePreviewToProgram } from '#live/switcher/take'
import type { CarouselEnd } from '#model/media/media-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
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

const ways: Record<CarouselEnd, (end: End) => void> = {
  back_to_preset() {},
  hold_last() {},
  go_logo() {
    if (!state.isLogoMode) actions.toggleLogo?.()
  },
  go_black() {
    if (!state.isBlackout) actions.toggleBlackout?.()
  },
  go_preset({ target }) {
    if (!state.presets.some(({ id }) => id === target)) return
    actions.preparePresetInPreview?.(target)
    takePreviewToProgram()
  },
  go_video(end) {
    const clip = clipOf(end)
    if (clip) void actions.launchMediaObjectToLive?.(clip, true)
  },
  go_song({ target }) {
    goLiveWithSlideItem(state.songsDb.find(({ id }) => id === target) ?? state.songsDb[0])
  },
  go_setlist({ target }) {
    const items = getActiveEvent()?.items ?? []
    const item = items.find(({ id }) => id === target) ?? items[0]
    if (!item) return
    // What is on air would be taken off.
    if (isSetlistItemCurrentlyOnAir(item)) takeOffLast()
    triggerMasterEventItem(item, { goLive: true, stay: true })
  },
}

const takeOffLast = () => goesOnAir('endOfCarousel')

/** What follows a carousel that has come to its end. Its last picture stays until then: the scene would flash up between them. */
export function executeCarouselEndAction(end: End): void {
  ways[end.action](end)
  if (end.action === 'hold_last') return
  const coming = onItsWay()
  if (!coming) {
    takeOffLast()
    return
  }
  const takeOffUnseen = () => coming.number === launchesSoFar() && takeOffLast()
  coming.loading.then(takeOffUnseen, takeOffUnseen)
}
