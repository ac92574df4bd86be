import { actions } from '#state/actions'
import { stepStageTimer } from './phones/commands'

/** What the page of the running order asks of the platform's timer. */
const timerCommands = new Map<unknown, (index: unknown) => void>([
  ['stop_off', () => actions.stopAndDisableStageTimer?.()],
  ['play_pause', () => actions.playOrPauseStageTimer?.()],
  ['minus_1m', () => stepStageTimer(-1)],
  ['plus_1m', () => stepStageTimer(1)],
  ['start_cue', (index) => typeof index === 'number' && actions.launchRundownCueByIndex?.(index)],
])

/** Ushers and the children's room call by phone, and the running order moves the platform's timer. */
export function answerPhoneCall({ target, value, visible, cmd, idx }: Readonly<Record<string, unknown>>): void {
  if (target === 'prod_cmd') timerCommands.get(cmd)?.(idx)
  else actions.handleIncomingRemoteRoleTrigger?.(String(target), String(value ?? ''), visible === true)
}
