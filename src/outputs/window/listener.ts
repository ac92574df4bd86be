// A worker. Each snapshot brings the whole catalogue: taken in on the drawing thread, it would stop the picture in the hall.
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage, type StateUpdate } from '#model/messages'

/** Of all scenes, a window looks up only the overlays on air. */
const shownPart = ({ presets, activeOverlayIds, ...rest }: StateUpdate): StateUpdate => ({
  ...rest,
  activeOverlayIds,
  presets: presets?.filter(({ id }) => activeOverlayIds?.includes(id)),
})

const channel = new BroadcastChannel(LIVE_SYNC_CHANNEL)
channel.onmessage = ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
  postMessage(data?.type === 'STATE_UPDATE' ? shownPart(data) : data)
}
channel.postMessage({ type: 'REQUEST_FULL_SYNC' } satisfies LiveSyncMessage)
