import { countdownSyncOf } from '#model/countdown'
import { type CompanionSyncWorship, LIVE_SYNC_CHANNEL, type LiveSyncMessage, type StateUpdate } from '#model/messages'
import type { ShownState } from '#model/shown-state'
import { getEffectiveProgramScene } from '#model/shown-state'
import { type ToldField, toldFields } from '#model/state-fields'
import { state } from '#state/state'
import { keepOnAir } from './kept-on-air'

const channel = new BroadcastChannel(LIVE_SYNC_CHANNEL)

/** Windows hear of a change of the state before the message that follows it. */
export function post(message: LiveSyncMessage): void {
  if (isDue) tellState()
  channel.postMessage(message)
}

export function onMessage(listener: (message: LiveSyncMessage) => void): void {
  channel.addEventListener('message', ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
    if (data?.type) listener(data)
  })
}

/** All that is on air, as plain data: addresses in place of pictures and players. */
export function snapshotOf(live: Readonly<ShownState>): StateUpdate {
  const { logoSource: logo } = live
  const told = Object.fromEntries(toldFields.map((field) => [field, live[field]])) as Pick<ShownState, ToldField>
  return {
    type: 'STATE_UPDATE',
    ...told,
    programScene: getEffectiveProgramScene(live),
    logoScene: logo.type === 'preset' ? logo.scene : null,
    logoDataUrl: logo.type === 'image' ? logo.url : '',
    logoVideoUrl: logo.type === 'video' ? logo.url : '',
    logoFitMode: logo.fitMode || 'contain',
    logoIsBadge: Boolean(logo.isTransparentBadge),
    carouselActive: live.folderSlideshowState.active,
    countdownSync: countdownSyncOf(live),
    ministryInfo: { churchName: live.ministryInfo.churchName },
  }
}

/** The text on air as both consoles know it: fades write into the record, and whoever changes it puts another one there. */
let knownText = state.liveWorshipState

export function textIsKnown(): void {
  knownText = state.liveWorshipState
}

/** The second console has only its text to tell. */
function tellText(): void {
  const { liveWorshipState } = state
  if (liveWorshipState === knownText) return
  textIsKnown()
  channel.postMessage({ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState } satisfies CompanionSyncWorship)
}

let isDue = false

function tellState(): void {
  isDue = false
  if (state.IS_COMPANION_CONTROL_WIN) {
    tellText()
    return
  }
  channel.postMessage(snapshotOf(state))
  // After the answer to the click: a scene with a picture of 5 MB takes 25 ms.
  requestIdleCallback(keepOnAir, { timeout: 200 })
}

/** Tells every window what is on air, at the end of the current task: an action of many steps costs one snapshot. */
export function broadcastState(): void {
  if (isDue) return
  isDue = true
  queueMicrotask(() => {
    if (isDue) tellState()
  })
}

/** Does something with the next display frame. A covered or minimised window gets none, so a timer steps in. */
function atNextFrame(work: () => void): void {
  const run = () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
    work()
  }
  const frame = requestAnimationFrame(run)
  const timer = setTimeout(run, 100)
}

/** A library full of pictures is dear to send: sliders take a fifth of the console's time for it at the most. */
const SHARE = 5

let isPending = false
let restsUntil = 0

/** For sliders and colour drags: at most one broadcast a display frame, however many changes. */
export function scheduleLightBroadcastState(): void {
  // The second console has little to tell, and what it has not told yet goes with the next snapshot.
  if (state.IS_COMPANION_CONTROL_WIN) {
    broadcastState()
    return
  }
  if (isPending) return
  isPending = true
  atNextFrame(function tell() {
    const startedAt = performance.now()
    if (startedAt < restsUntil) {
      atNextFrame(tell)
      return
    }
    isPending = false
    tellState()
    restsUntil = startedAt + SHARE * (performance.now() - startedAt)
  })
}
