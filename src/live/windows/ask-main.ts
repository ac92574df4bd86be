import type { Ask } from '#model/desk/messages'
import { noticeOperations } from '#model/notices/notice-operations'
import { stageOperations } from '#model/stage/stage-operations'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { post } from './live-sync'

const namesOf = <Operations extends object>(operations: Operations) => Object.keys(operations) as (keyof Operations)[]

/** What runs in the main console alone, whoever wants it. */
const asked = [
  'toggleLogo',
  'toggleBlackout',
  'flash',
  'panicCleanAllAndGoToLogo',
  'launchMediaObjectToLive',
  'stopLiveProgramVideo',
  'playOrPauseProgramVideo',
  'restartProgramVideo',
  'stopLiveProgramAudio',
  'clearLiveImage',
  'editMediaOnAir',
  'setMediaVolumeOnAir',
  'startSavedCarouselLive',
  'stopFolderSlideshow',
  'goLiveWithPresentation',
  'closeLivePresentation',
  ...namesOf(noticeOperations),
  ...namesOf(stageOperations),
  'handleIncomingRemoteRoleTrigger',
  'setNoticeRamp',
  'mirrorNoticesToPrompter',
  'hideAllNotices',
] as const satisfies (keyof typeof actions)[]

type Asked = (typeof asked)[number]

const ask =
  (action: Asked) =>
  (...args: unknown[]): true => {
    const { isLogoMode, isBlackout } = state
    post({ type: 'COMPANION_CMD', cmd: 'ask', action, args, seen: { isLogoMode, isBlackout } })
    return true
  }

/** In the second console: from now on these actions run in the main one. */
export function askMainConsole(): void {
  Object.assign(actions, Object.fromEntries(asked.map((action) => [action, ask(action)])))
}

/** In the main console: does what the second one asks for. */
export function runAsked({ action, args }: Pick<Ask, 'action' | 'args'>): void {
  const name = asked.find((each) => each === action)
  const run = name && (actions[name] as ((...args: unknown[]) => unknown) | undefined)
  run?.(...args)
}
