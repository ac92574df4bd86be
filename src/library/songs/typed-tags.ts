import type { CustomSlideTag, Slide } from '#model/songs/worship-records'
import { newSlideTag, readSlideTag } from '#model/stage/slide-tags'
import { readTagLine } from './editor-lines'

/** These tags and those that were typed in the slides. A code counts once something stands behind it: until then it is being typed. */
export function tagsWithThoseOf(slides: readonly Slide[], tags: CustomSlideTag[]): CustomSlideTag[] {
  const known = new Set([...tags.map(({ code }) => code), 'BARRAS'])
  const typed = slides
    .flatMap(({ editorRawBlock = '' }) => editorRawBlock.split('\n'))
    .flatMap((line) => readTagLine(line) ?? [])
    .filter(({ code, text }) => text.trim() && !known.has(code))
  const codes = new Set(typed.map(({ code }) => code))
  return codes.size > 0 ? [...tags, ...[...codes].map((code) => readSlideTag(newSlideTag(code)))] : tags
}
