import { hideCleanOutput } from '#live/outputs/clean-output'
import { noteViewer } from '#live/outputs/network'
import { closeAllActiveOutputsNow } from '#live/outputs/registry'

const commands: Partial<Record<string, (arg: string) => void>> = {
  browser_out_subscriber: noteViewer,
  close_all_outputs: closeAllActiveOutputsNow,
  close_all_outputs_hotkey: hideCleanOutput,
}

/** Does what the host asks for. */
export function obeyHost(): void {
  window.morvaneDesktop?.onExternalCommand(({ cmd, arg = '' }) => commands[cmd]?.(arg))
}
