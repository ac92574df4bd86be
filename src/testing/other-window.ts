import { onMessage } from '#live/channel'
import { post } from '#live/live-sync'
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage } from '#model/messages'

/** Another window of the desk that listens. */
export const otherWindow = new BroadcastChannel(LIVE_SYNC_CHANNEL)
export const heard: LiveSyncMessage[] = []

/** No sound is as low as this. */
const last = { type: 'VU_SYNC', vuLevel: -1 } satisfies LiveSyncMessage
const isLast = (message: LiveSyncMessage) => message.type === last.type && message.vuLevel === last.vuLevel
let lastArrived = () => {}
otherWindow.onmessage = ({ data }) => {
  if (isLast(data)) lastArrived()
  else if (data.type !== last.type && data.type !== 'SHOWN_UPDATE') heard.push(data)
}
onMessage((message) => isLast(message) && lastArrived())

const arrivalAfter = (send: () => void) =>
  new Promise<void>((resolve) => {
    lastArrived = resolve
    send()
  })

// The console's own end opens a moment after its page.
await arrivalAfter(() => post(last))

/** Messages keep their order: when a last one has gone there and back, all others have been heard and answered. */
export const heardTypes = async (): Promise<LiveSyncMessage['type'][]> => {
  await arrivalAfter(() => otherWindow.postMessage(last))
  await arrivalAfter(() => post(last))
  return heard.map((message) => message.type)
}
