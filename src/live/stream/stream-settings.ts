import { broadcastState } from '#live/windows/live-sync'
import { tellStep } from '#live/windows/tell-step'
import { editStreamConfig } from '#model/stream/edit-stream-config'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

type Changes = Partial<StreamOutputConfig>

/** Changes what only the desk shows of the stream, such as a sample. */
export function rememberStreamSettings(changes: Changes): void {
  state.streamOutputConfig = { ...state.streamOutputConfig, ...changes }
  save('streamOutputConfig')
  raise('stream')
}

/** Changes the stream in every window. */
export function setStreamSettings(changes: Changes): void {
  rememberStreamSettings(changes)
  broadcastState()
}

/** The same for what moves under the hand, with all that follows from it. */
export function editStreamSettings(changes: Changes): void {
  const before = state.streamOutputConfig
  rememberStreamSettings(editStreamConfig(before, changes))
  tellStep('streamOutputConfig', '', before, state.streamOutputConfig)
}
