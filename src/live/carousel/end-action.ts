import { findClip } from '#library/media/same-clip'
import { getActiveEvent } from '#library/setlists/setlists'
import { goesOnAir } from '#live/switcher/off-air'
import { takeScene } from '#live/switcher/take'
import type { CarouselEnd, CarouselSettings, MediaBankItem } from '#model/media/media-records'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { comingFor } from '../media/on-its-way'
import { triggerMasterEventItem } from '../running-order/fire-item'
import { isSetlistItemCurrentlyOnAir } from '../running-order/on-air'
import { goLiveWithSlideItem } from '../worship/go-live'

/** Its target is a scene, a clip, a song or an item of the setlist. */
type Ending = Readonly<Partial<CarouselSettings>>

/** What can follow a carousel. */
export const clipsForEnd = (): MediaBankItem[] =>
  state.videoLoopsBank.filter(({ mediaType }) => mediaType === 'video' || mediaType === 'image')

/** The clip that was chosen to follow; the first video while none was. */
export function clipOfEnd(carousel: Ending): MediaBankItem | undefined {
  const { endPresetId: id, endTargetName: name, endTargetUrl: url, endTargetType: mediaType } = carousel
  const clips = clipsForEnd()
  return id ? findClip(clips, { id, name, url, mediaType }) : clips.find((clip) => clip.mediaType === 'video')
}

const ways: Record<CarouselEnd, (press: Press, carousel: Ending) => void> = {
  back_to_preset() {},
  hold_last() {},
  go_logo(press) {
    if (!state.isLogoMode) actions.toggleLogo?.(press)
  },
  go_black(press) {
    if (!state.isBlackout) actions.toggleBlackout?.(press)
  },
  go_preset: (press, { endPresetId = '' }) => takeScene(press, endPresetId),
  go_video(press, carousel) {
    const clip = clipOfEnd(carousel)
    if (clip) void actions.launchMediaObjectToLive?.(press, clip, true)
  },
  go_song(press, { endPresetId }) {
    goLiveWithSlideItem(press, state.songsDb.find(({ id }) => id === endPresetId) ?? state.songsDb[0])
  },
  go_setlist(press, { endPresetId }) {
    const items = getActiveEvent()?.items ?? []
    const item = items.find(({ id }) => id === endPresetId) ?? items[0]
    if (!item) return
    // What is on air would be taken off.
    if (isSetlistItemCurrentlyOnAir(item)) takeOffLast(press)
    triggerMasterEventItem(press, item, { goLive: true, stay: true })
  },
}

const takeOffLast = (press: Press) => goesOnAir(press, 'endOfCarousel')

/** What follows a carousel that has come to its end. Its last picture stays until then: the scene would flash up between them. */
export function executeCarouselEndAction(press: Press, carousel: Ending): void {
  const { endAction = 'back_to_preset' } = carousel
  ways[endAction](press, carousel)
  if (endAction === 'hold_last') return
  const coming = comingFor(state.isEventVideoOnAir ? 'video' : 'image')
  if (coming) coming.loading.then((isOnAir) => isOnAir || takeOffLast(press))
  else takeOffLast(press)
}
