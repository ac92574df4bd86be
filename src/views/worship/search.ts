import { findSlide, wordsKey } from '#library/songs/search-songs'
import { pickPreviewSlide } from '#live/worship/preview'
import { raise } from '#state/hub'
import { state } from '#state/state'

let query = ''

/** What is searched in songs, texts and their slides. The Bible has a search of its own. */
export const searched = (): string => (state.worshipLibSubTab === 'bible' ? '' : query)

/** Shows in preview the slide that was searched. */
export function showFoundSlide(): void {
  const found = findSlide(state.previewWorshipItem?.slides ?? [], searched())
  if (found >= 0) pickPreviewSlide(found)
}

export function search(text: string): void {
  query = wordsKey(text) && text.trim()
  showFoundSlide()
  raise('worship')
}
