// A worker. It stands between the console and the other windows: copying a catalogue full of pictures for them would take
// longer than the answer to a click may.
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage, type StateUpdate } from '#model/desk/messages'
import type { ScenePreset } from '#model/scenes/scene'
import { shownPart } from '#outputs/window/shown-part'
import { keepShown } from './keep-shown'

export type Heavy = ScenePreset | string | null

/** A snapshot whose scenes and logos stand in one list, those that were in the last one as their numbers there. */
export interface LightUpdate
  extends Omit<StateUpdate, 'programScene' | 'logoScene' | 'logoDataUrl' | 'ministryLogoDataUrl' | 'presets'> {
  heavy: (Heavy | number)[]
  mayWait: boolean
}

/** The page tells by the name of its worker. */
const hasHost = self.name === 'of the desk'

const channel = new BroadcastChannel(LIVE_SYNC_CHANNEL)
let known: Heavy[] = []
let latest: StateUpdate
let waiting: ReturnType<typeof setTimeout> | undefined
let restsUntil = 0

function complete({ heavy, mayWait: _, ...rest }: LightUpdate): StateUpdate {
  known = heavy.map((value) => (typeof value === 'number' ? (known[value] as Heavy) : value))
  const [programScene, logoScene, logoDataUrl, ministryLogoDataUrl, ...presets] = known
  return { ...rest, programScene, logoScene, logoDataUrl, ministryLogoDataUrl, presets } as StateUpdate
}

/** Whole snapshots take a fifth of the time at the most while a slider moves. */
function tellAll(): void {
  clearTimeout(waiting)
  waiting = undefined
  const start = performance.now()
  channel.postMessage(latest)
  const end = performance.now()
  restsUntil = end + 4 * (end - start)
}

addEventListener('message', ({ data }: MessageEvent<LightUpdate | Exclude<LiveSyncMessage, StateUpdate>>) => {
  if (data.type !== 'STATE_UPDATE') {
    channel.postMessage(data)
    if (hasHost) keepShown(data)
    return
  }
  latest = complete(data)
  const shown = shownPart(latest)
  channel.postMessage({ ...shown, type: 'SHOWN_UPDATE' } satisfies LiveSyncMessage)
  if (hasHost) keepShown(shown)
  const rest = data.mayWait ? restsUntil - performance.now() : 0
  if (rest > 0) waiting ??= setTimeout(tellAll, rest)
  else tellAll()
})

channel.onmessage = ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
  if (!data?.type) return
  // The second console reads stored scenes from the store; only those of this run it has to be told.
  const presets = data.type === 'STATE_UPDATE' && data.presets.filter((scene) => scene.isMediaLoopPreset)
  postMessage(presets ? { ...data, presets } : data)
}
