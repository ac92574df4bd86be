import type { ImageSync, MediaMessage, VideoOnAir } from '#model/desk/messages'
import type { OnAirMedia } from '#model/media/media-records'
import type { OnAir } from '#outputs/window/follow-console'
import { nothingPlays } from '#outputs/window/media-on-air'
import { takeMedia } from '#outputs/window/under-cover'
import { raise } from '#state/hub'
import { type State, state } from '#state/state'

/** What the hall has, as an output window knows it. The second console shows it, and plays nothing itself. */
export const hall: OnAir = { live: state, media: nothingPlays(), isTold: true }

type Shown = VideoOnAir | Extract<ImageSync, { active: true }>

const itemOf = ({ type: _, active: __, ...shown }: Shown): OnAirMedia => shown

/** The same in the words of the console, for its marks and titles. */
function inWordsOfConsole(message: MediaMessage): Partial<State> {
  switch (message.type) {
    case 'VIDEO_SYNC': {
      if (!message.active) return { isEventVideoOnAir: false }
      const mediaType = message.isLiveStream ? 'live' : 'video'
      return { isEventVideoOnAir: true, activePgmVideoItem: { ...itemOf(message), mediaType } }
    }
    case 'IMAGE_SYNC': {
      if (!message.active) return { isEventImageOnAir: false }
      const item: OnAirMedia = { ...itemOf(message), mediaType: 'image', pinAsOverlay: message.isSeeThrough }
      return { isEventImageOnAir: true, activePgmImageItem: item }
    }
    case 'AUDIO_SYNC': {
      if (!message.active) return { isProgramAudioOnAir: false }
      const { name, url, visualEnabled } = message
      return { isProgramAudioOnAir: true, activePgmAudioItem: { name, url, visualEnabled, mediaType: 'audio' } }
    }
    case 'PRES_SYNC':
      return { livePresentationState: { ...state.livePresentationState, closing: false, ...message.state } }
    default:
      return {}
  }
}

/** What marks go by. All else of a video is told four times a second. */
const marked = () =>
  [
    state.isEventVideoOnAir && [state.activePgmVideoItem?.url, state.activePgmVideoItem?.launchedAt],
    state.isEventImageOnAir && state.activePgmImageItem?.url,
    state.isProgramAudioOnAir && state.activePgmAudioItem?.url,
  ].join()

/** In the second console: takes in what the main one tells of what plays. */
export function followHall(message: MediaMessage): void {
  takeMedia(hall, message)
  const before = marked()
  Object.assign(state, inWordsOfConsole(message))
  if (marked() !== before) raise('playlist')
  if (message.type === 'PRES_SYNC') raise('decks')
}
