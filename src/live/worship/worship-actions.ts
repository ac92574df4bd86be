import { actions } from '#state/actions'
import { closeLiveWorshipSong } from './close'
import { toggleHideMainLyrics } from './hide'
import { jumpToWorshipSlide, stepWorshipSlide } from './slides'
import { switchLiveBibleVersion } from './verses'

/** Everything of the text on air by name, for keys, pads, phones and cues. */
export function offerWorshipActions(): void {
  Object.assign(actions, {
    closeLiveWorshipSong,
    toggleHideMainLyrics,
    stepWorshipSlide,
    jumpToWorshipSlide,
    switchLiveBibleVersion,
  } satisfies Partial<typeof actions>)
}
