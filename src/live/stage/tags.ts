import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import type { CustomSlideTag } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

function setTags(tags: CustomSlideTag[]): void {
  state.customSlideTags = tags
  save('customSlideTags')
  raise('stage', 'worship')
}

const withChanges = (code: string, changes: Partial<CustomSlideTag>) =>
  state.customSlideTags.map((tag) => (tag.code === code ? { ...tag, ...changes } : tag))

/** How notes of this kind look, on every display that shows them. */
export const editTag = (code: string, changes: Partial<CustomSlideTag>): void => setTags(withChanges(code, changes))

export function editTagLightly(code: string, changes: Partial<CustomSlideTag>): void {
  state.customSlideTags = withChanges(code, changes)
  scheduleLightBroadcastState()
}

/** Letters, digits and "_" alone can begin a line of a song. */
const codeOf = (name: string) =>
  name
    .trim()
    .toUpperCase()
    .replaceAll(/[^A-Z0-9_]/g, '')

export function addTag(name: string): void {
  const code = codeOf(name)
  if (!code || state.customSlideTags.some((tag) => tag.code === code)) return
  setTags([...state.customSlideTags, { code, label: code, color: '#34d399', font: '', scalePct: 55 }])
}

/** Songs keep their lines, and the next one that is edited defines the tag again. */
export function deleteTag(code: string): void {
  if (state.customSlideTags.length > 1) setTags(state.customSlideTags.filter((tag) => tag.code !== code))
}
