/*
 * Answers the commands that the desktop host passes on. A verb with an entry in the table runs
 * that handler, and any other goes to executeExternalTrigger as an outside press. The host's own
 * verbs are obeyed at once, while the rest go through inTurn, which spreads them over frames and
 * drops what comes when too many wait.
 */
import { hideCleanOutput } from '#live/outputs/clean-output'
import { noteViewer } from '#live/outputs/network'
import { closeAllActiveOutputsNow } from '#live/outputs/registry'
import { type ExternalCommandMessage, hostVerbs } from '#model/desk/bridge'
import { actions } from '#state/actions'
import { pressedOutside } from '#state/press'
import { inTurn } from './in-turn'
import { answerPhoneCall } from './phone-calls'
import { executeRemoteMobileCommand } from './phones/commands'
import { tellHostSoon } from './phones/tell-host'
import { executeExternalTrigger } from './verbs'

const commands = new Map<string, (arg: string, payload: ExternalCommandMessage['payload']) => unknown>([
  ['browser_out_subscriber', noteViewer],
  ['close_all_outputs', () => closeAllActiveOutputsNow()],
  ['close_all_outputs_hotkey', hideCleanOutput],
  ['install_pack', installReceivedPack],
  ['zolva_mobile_trigger', (_arg, payload) => payload && answerPhoneCall(payload)],
  ['zolva_pwa_remote_cmd', answerTap],
])

async function installReceivedPack(id: string): Promise<void> {
  // Without the desktop bridge this gives undefined, and a failed read gives null; either way
  // nothing is installed.
  const pack = await window.morvaneDesktop?.readReceivedPack(new Blob([id])).catch(() => null)
  if (pack) actions.installParsedZolvapackObject?.(pack)
}

function answerTap(cmd: string, args: ExternalCommandMessage['payload']): void {
  executeRemoteMobileCommand(cmd, args)
  tellHostSoon()
}

function obey({ cmd, arg = '', payload }: ExternalCommandMessage): void {
  const run = commands.get(cmd)
  if (run) run(arg, payload)
  else executeExternalTrigger(pressedOutside(), cmd, arg)
}

/** Does what the host asks for, and what others ask of it. */
export function obeyHost(): void {
  window.morvaneDesktop?.onExternalCommand((message) => {
    // The verb alone decides: one from the table that is not in hostVerbs waits its turn, too.
    const isOfHost = (hostVerbs as readonly string[]).includes(message.cmd)
    return isOfHost ? obey(message) : inTurn(() => obey(message))
  })
}
