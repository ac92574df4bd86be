import { actions } from '#state/actions'
import { state } from '#state/state'
import { keepBible } from './keep-bible'
import { setVersions } from './versions'

/** Takes a version's button away; its texts stay. The last button stays, too. */
export function removeBibleVersion(code: string): void {
  const others = state.BIBLE_VERSIONS_LIST.filter((each) => each !== code)
  if (!others[0]) return
  setVersions(others)
  if (state.activeBibleVersion === code) actions.switchLiveBibleVersion?.(others[0])
  keepBible('versions')
}
