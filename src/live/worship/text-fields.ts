import { normalizeSlides } from '#model/songs/read-song'
import type { Song } from '#model/songs/worship-records'

/** What preview and air have of a song, text or passage, whatever it looks like. */
export const textFieldsOf = (item: Song) => ({
  refId: item.id,
  title: item.title,
  authorOrRef: item.author ?? '',
  key: item.key ?? '',
  bpm: item.bpm ?? '',
  slides: normalizeSlides(item.slides),
})
