import type { RemoteBridgeConfig } from '#model/control/control-records'
import { raise } from './hub'
import { save } from './save'
import { state } from './state'

/** Changes how phones and the relay reach the desk. */
export function editRemoteBridge(changes: Partial<RemoteBridgeConfig>): void {
  state.remoteBridgeConfig = { ...state.remoteBridgeConfig, ...changes }
  save('remoteBridgeConfig')
  raise('control')
}
