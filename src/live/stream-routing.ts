import { setStreamPipCornerPreset } from '#model/stream-corners'
import { modeFields, type StreamChannel } from '#model/stream-modes'
import type { StreamMode } from '#model/stream-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { broadcastState } from './live-sync'

/** Sends decks, media or carousels over the whole stream, into its small window, or nowhere. Every window moves them there. */
export function triggerStreamModeTransition(channel: StreamChannel, mode: StreamMode): void {
  const config = { ...state.streamOutputConfig, [modeFields[channel]]: mode }
  // In its corner, whatever its size is by now.
  state.streamOutputConfig = mode === 'pip' ? setStreamPipCornerPreset(config, config.presPipCorner) : config
  save('streamOutputConfig')
  raise('stream')
  broadcastState()
}
