import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** A code of capitals, digits, "_" and "-", whatever was typed or found in a file. */
export const cleanVersionCode = (code: string): string => code.toUpperCase().replace(/[^A-Z0-9_-]/g, '') || 'RVR60'

function setVersions(codes: string[]): Promise<boolean> {
  state.BIBLE_VERSIONS_LIST = codes
  raise('bible')
  return save('BIBLE_VERSIONS_LIST')
}

/** Gives a version its button, unless it has one, and answers its code. */
export function registerBibleVersion(verCode: string): string {
  const code = cleanVersionCode(verCode)
  if (!state.BIBLE_VERSIONS_LIST.includes(code)) setVersions([...state.BIBLE_VERSIONS_LIST, code])
  return code
}

/** Takes a version's button away; its texts stay. The last button stays, too. */
export function removeBibleVersion(code: string): void {
  const others = state.BIBLE_VERSIONS_LIST.filter((each) => each !== code)
  if (others.length > 0) setVersions(others)
}
