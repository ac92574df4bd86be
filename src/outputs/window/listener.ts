// A worker. Each snapshot brings the whole catalogue: taken in on the drawing thread, it would stop the picture in the hall.
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage } from '#model/desk/messages'
import { shownPart } from './shown-part'

/** Whether the window has what it shows of the next snapshot already. */
let isAhead = false

const channel = new BroadcastChannel(LIVE_SYNC_CHANNEL)
channel.onmessage = ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
  if (data?.type === 'SHOWN_UPDATE') {
    postMessage({ ...data, type: 'STATE_UPDATE' } satisfies LiveSyncMessage)
    isAhead = true
  } else if (data?.type === 'STATE_UPDATE') {
    if (!isAhead) postMessage(shownPart(data))
    isAhead = false
  } else {
    postMessage(data)
  }
}
channel.postMessage({ type: 'REQUEST_FULL_SYNC' } satisfies LiveSyncMessage)
