import { finder } from '#model/basics/finder'
import type { Press } from '#state/press'
import { state } from '#state/state'
import type { Cue } from './cue'
import { carouselCues, deckCues, mediaCues, presentCueId } from './media-cues'
import { favouriteCues, setlistCues } from './running-order-cues'
import { backgroundCues, overlayCues } from './scene-cues'
import { bibleCues, songCues } from './text-cues'

/** All that can be fired from outside, as the libraries have it now. */
const catalogue = {
  favorites: favouriteCues,
  setlist: setlistCues,
  overlays: overlayCues,
  loops: backgroundCues,
  videos: mediaCues('video', 'live'),
  audio: mediaCues('audio'),
  images: mediaCues('image'),
  carousels: carouselCues,
  presentations: deckCues,
  songs: songCues('song'),
  texts: songCues('text'),
  bible: bibleCues,
}

export type CueCategory = keyof typeof catalogue

export const cueCategories = Object.keys(catalogue) as CueCategory[]

export const collectUnifiedExternalCueAssets = (category: CueCategory): Cue[] => catalogue[category]()

/** Those whose name, or what stands behind it, holds the text. */
export function findCues(category: CueCategory, search: string): Cue[] {
  const isFound = finder(search)
  return collectUnifiedExternalCueAssets(category).filter(({ name, sub }) => isFound(name, sub))
}

/** Fires the first cue of this id, if there is one. */
export function fireUnifiedExternalCueById(press: Press, cueId: string): void {
  if (!cueId) return
  const presentId = presentCueId(cueId)
  for (const category of cueCategories) {
    const cue = collectUnifiedExternalCueAssets(category).find((each) => each.cueId === presentId)
    if (!cue) continue
    cue.fire(press, state.extPresetAutoTake)
    return
  }
}
