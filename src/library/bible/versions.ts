import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { cleanVersionCode } from './version-code'

export const versionInUse = (): string => state.activeBibleVersion || 'NTV'

/** What is opened from now on is read in this version; what is on air or in preview stays. */
export function useVersion(code: string): void {
  state.activeBibleVersion = code
  void save('activeBibleVersion')
  raise('bible')
}

export function setVersions(codes: string[]): Promise<boolean> {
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
