import { setStreamSettings } from '#live/stream/stream-settings'
import { setStreamPipCornerPreset } from '#model/stream/stream-corners'
import { modeFields, type StreamChannel } from '#model/stream/stream-modes'
import type { StreamMode } from '#model/stream/stream-records'
import { state } from '#state/state'

/** How long media and decks take to another place on the stream, whatever the program's transitions take. */
export const setStreamRoutingFade = (milliseconds: number): void =>
  setStreamSettings({ streamRoutingFadeMs: milliseconds, streamRoutingUseGlobalFade: false })

export const followProgramFade = (): void =>
  setStreamSettings({ streamRoutingFadeMs: state.transitionDuration, streamRoutingUseGlobalFade: true })

/** Sends decks, media or carousels over the whole stream, into its small window, or nowhere. Every window moves them there. */
export function triggerStreamModeTransition(channel: StreamChannel, mode: StreamMode): void {
  const config = { ...state.streamOutputConfig, [modeFields[channel]]: mode }
  // In its corner, whatever its size is by now.
  setStreamSettings(mode === 'pip' ? setStreamPipCornerPreset(config, config.presPipCorner) : config)
}
