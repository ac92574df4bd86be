import { LIVE_SYNC_CHANNEL, type LiveSyncMessage } from '#model/messages'
import { nothingShown, type ShownState } from '#model/shown-state'
import { type MediaOnAir, nothingPlays, takeMediaMessage } from './media-on-air'
import { mergeUpdate } from './merge-update'

/** All that an output window knows. It changes with the console's messages, and only with them and with time. */
export interface OnAir {
  live: ShownState
  media: MediaOnAir
}

/** Asks the console what is on air and follows it from then on. A console that starts anew tells it unasked. */
export function followConsole(channel = new BroadcastChannel(LIVE_SYNC_CHANNEL)): OnAir {
  const onAir: OnAir = { live: nothingShown(), media: nothingPlays() }
  channel.onmessage = ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
    switch (data?.type) {
      case 'STATE_UPDATE':
        mergeUpdate(onAir.live, data)
        return
      case 'VIDEO_SYNC':
      case 'IMAGE_SYNC':
      case 'PRES_SYNC':
      case 'LIVE_FRAME_SYNC':
        takeMediaMessage(onAir.media, data)
    }
  }
  channel.postMessage({ type: 'REQUEST_FULL_SYNC' } satisfies LiveSyncMessage)
  return onAir
}
