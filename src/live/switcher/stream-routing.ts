import { broadcastState } from '#live/windows/live-sync'
import { setStreamPipCornerPreset } from '#model/stream/stream-corners'
import { modeFields, type StreamChannel } from '#model/stream/stream-modes'
import type { StreamMode, StreamOutputConfig } from '#model/stream/stream-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

function changeConfig(change: Partial<StreamOutputConfig>): void {
  state.streamOutputConfig = { ...state.streamOutputConfig, ...change }
  save('streamOutputConfig')
  raise('stream')
  broadcastState()
}

/** How long media and decks take to another place on the stream, whatever the program's transitions take. */
export const setStreamRoutingFade = (milliseconds: number): void =>
  changeConfig({ streamRoutingFadeMs: milliseconds, streamRoutingUseGlobalFade: false })

export const followProgramFade = (): void =>
  changeConfig({ streamRoutingFadeMs: state.transitionDuration, streamRoutingUseGlobalFade: true })

/** Sends decks, media or carousels over the whole stream, into its small window, or nowhere. Every window moves them there. */
export function triggerStreamModeTransition(channel: StreamChannel, mode: StreamMode): void {
  const config = { ...state.streamOutputConfig, [modeFields[channel]]: mode }
  // In its corner, whatever its size is by now.
  changeConfig(mode === 'pip' ? setStreamPipCornerPreset(config, config.presPipCorner) : config)
}
