import type { LiveSyncMessage, StateUpdate } from '#model/desk/messages'
import type { Heavy, LightUpdate } from './messenger'

const messenger = new Worker(new URL('./messenger.ts', import.meta.url), {
  type: 'module',
  name: window.morvaneDesktop ? 'of the desk' : '',
})

/** Tells all other windows. They hear messages in the order in which these were sent. */
export const send = (message: Exclude<LiveSyncMessage, StateUpdate>): void => messenger.postMessage(message)

/** What the messenger has of the last snapshot. */
let known: readonly Heavy[] = []

/**
 * Scenes and logos may hold many megabytes of pictures. None is ever written into, so what the messenger has already is
 * only numbered. One that `mayWait` goes to output windows at once, and to all others when they have read the last one.
 */
export function sendSnapshot(snapshot: StateUpdate, mayWait: boolean): void {
  const { programScene, logoScene, logoDataUrl, ministryLogoDataUrl, presets, ...rest } = snapshot
  const all = [programScene, logoScene, logoDataUrl, ministryLogoDataUrl, ...presets]
  const numbers = new Map(known.map((value, index) => [value, index]))
  const heavy = all.map((value) => numbers.get(value) ?? value)
  messenger.postMessage({ ...rest, heavy, mayWait } satisfies LightUpdate)
  known = all
}

export const onMessage = (listener: (message: LiveSyncMessage) => void): void =>
  messenger.addEventListener('message', ({ data }: MessageEvent<LiveSyncMessage>) => listener(data))
