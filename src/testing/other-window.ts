import { vi } from 'vitest'
import { switcher } from '#live/switcher/switcher'
import { onMessage } from '#live/windows/channel'
import { post } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage, type VuSync } from '#model/desk/messages'
import type { MainActions } from '#state/actions'
import { state } from '#state/state'

/** Another window of the desk that listens. */
export const otherWindow = new BroadcastChannel(LIVE_SYNC_CHANNEL)
export const heard: LiveSyncMessage[] = []

/** No sound is as low as those that tell only that all before them has arrived. */
let lowest = 0
let hasArrived = (_vuLevel: number) => {}

function hearLast(message: LiveSyncMessage): boolean {
  const isLast = message.type === 'VU_SYNC' && message.vuLevel < 0
  if (isLast) hasArrived(message.vuLevel)
  return isLast
}

/** What comes and goes beside what is on air. */
const beside: readonly LiveSyncMessage['type'][] = ['VU_SYNC', 'SHOWN_UPDATE', 'DESK_SYNC']

/** Some tests have a clock of their own by then. */
const nextFrame = window.requestAnimationFrame.bind(window)

/** What is on air comes first, the whole snapshot when there is time for it. */
let isSnapshotDue = false

otherWindow.onmessage = ({ data }) => {
  if (data.type === 'SHOWN_UPDATE') isSnapshotDue = true
  if (data.type === 'STATE_UPDATE') isSnapshotDue = false
  if (!hearLast(data) && !beside.includes(data.type)) heard.push(data)
}
onMessage(hearLast)

function arrival(send: (last: VuSync) => void): Promise<void> {
  const vuLevel = --lowest
  return new Promise((resolve) => {
    hasArrived = (level) => level === vuLevel && resolve()
    send({ type: 'VU_SYNC', vuLevel })
  })
}

const sayHere = (last: VuSync) => otherWindow.postMessage(last)

/** Each end opens a moment after its page, and what was said before is lost. */
async function knock(say: (last: VuSync) => void): Promise<void> {
  let again = 0
  await arrival((last) => {
    say(last)
    again = window.setInterval(say, 200, last)
  })
  clearInterval(again)
}
await knock(post)
await knock(sayHere)

/** Messages keep their order: when a last one has gone there and back, all others have been heard and answered. */
export const heardTypes = async (): Promise<LiveSyncMessage['type'][]> => {
  // What a slider moves is told with the next frame.
  await new Promise(nextFrame)
  await arrival(sayHere)
  await arrival(post)
  if (isSnapshotDue) await vi.waitUntil(() => !isSnapshotDue)
  return heard.map((message) => message.type)
}

/** What the second console sends to have an action run. */
export const asked = (action: keyof MainActions, ...args: unknown[]): LiveSyncMessage => {
  const { isLogoMode, isBlackout } = state
  const pressed = { at: chance.monotonic(), seen: { isLogoMode, isBlackout }, switcher: { ...switcher } }
  return { type: 'COMPANION_CMD', cmd: 'ask', action, args, ...pressed }
}
