import { addFrameJob } from '#live/frames/frame-loop'
import type { LiveSyncMessage, StateUpdate } from '#model/desk/messages'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { type ToldField, toldFields, toldWhenStored } from '#model/desk/state-fields'
import type { ProgramState } from '#model/media/program-media'
import { countdownSyncOf } from '#model/scenes/countdown'
import { on } from '#state/hub'
import { state } from '#state/state'
import { send, sendSnapshot } from './channel'
import { keepOnAir } from './kept-on-air'
import { tellWhenAlone } from './main-console'

/** Windows hear of a change of the state before the message that follows it. */
export function post(message: Exclude<LiveSyncMessage, StateUpdate>): void {
  if (isDue) tellState()
  send(message)
  if (message.type === 'COMPANION_CMD') void tellWhenAlone()
}

/** All that is on air, as plain data: addresses in place of pictures and players. */
export function snapshotOf(live: Readonly<ProgramState>): StateUpdate {
  const { logoSource: logo } = live
  const told = Object.fromEntries(toldFields.map((field) => [field, live[field]])) as Pick<ProgramState, ToldField>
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

/** The text on air as both consoles know it. */
let knownText = state.liveWorshipState

export function textIsKnown(): void {
  knownText = state.liveWorshipState
}

// Each console fades by itself, so what a frame has moved on is no news.
addFrameJob(textIsKnown)

/** The second console has only its text to tell, and of the same one what it changed: the main one may have gone on to the next slide. */
function tellText(): void {
  const { liveWorshipState: text } = state
  const before = knownText
  if (text === before) return
  textIsKnown()
  const isOther = text.refId !== before.refId || text.active !== before.active
  const isNew = ([field, value]: [string, unknown]) => value !== before[field as keyof typeof before]
  const changed = Object.fromEntries(Object.entries(text).filter(isNew))
  send({ type: 'COMPANION_SYNC_WORSHIP', liveWorshipState: isOther ? text : changed })
  void tellWhenAlone()
}

const storedNow = () => toldWhenStored.map((field) => state[field])

/** What is stored, as the windows know it. */
let knownStored: readonly unknown[] = storedNow()

let isDue = false

function tellState(mayWait = false): void {
  isDue = false
  if (state.IS_COMPANION_CONTROL_WIN) {
    tellText()
    return
  }
  knownStored = storedNow()
  sendSnapshot(snapshotOf(state), mayWait)
  keepSoon()
}

/** After the answer to the click: a scene with a picture of 5 MB takes 25 ms. */
export function keepSoon(): void {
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

let isPending = false

/** For sliders and colour drags: at most one broadcast a display frame, however many changes. */
export function scheduleLightBroadcastState(): void {
  // The second console has little to tell, and what it has not told yet goes with the next snapshot.
  if (state.IS_COMPANION_CONTROL_WIN) {
    broadcastState()
    return
  }
  if (isPending) return
  isPending = true
  atNextFrame(() => {
    isPending = false
    tellState(true)
  })
}

// Whoever stores a scene or a style need not know whether it is on air. A folder of loops stores one after the other, and
// the whole catalogue each time would hold up what is told next.
on('shown', () => {
  if (isDue || isPending || state.IS_COMPANION_CONTROL_WIN) return
  if (storedNow().some((value, index) => value !== knownStored[index])) tellState(true)
})
