import { isAboutMedia, type LiveSyncMessage } from '#model/desk/messages'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import { stepFades } from '#program/fades'
import { type MediaOnAir, nothingPlays } from './media-on-air'
import { mergeUpdate } from './merge-update'
import { takeMedia } from './under-cover'

/** All that an output window knows. It changes with the console's messages, and only with them and with time. */
export interface OnAir {
  live: ShownState
  media: MediaOnAir
  /** Whether the console has told what is on air. */
  isTold: boolean
}

/** Hears the console beside the drawing thread. The worker asks it what is on air; one that starts anew tells it unasked. */
export const listen = (): Worker => new Worker(new URL('./listener.ts', import.meta.url), { type: 'module' })

/** What is on air, from now on. All messages to this window come in here, in their order. */
export function followConsole(line = listen()): OnAir {
  const onAir: OnAir = { live: nothingShown(), media: nothingPlays(), isTold: false }
  line.onmessage = ({ data }: MessageEvent<LiveSyncMessage | undefined>) => {
    if (data?.type === 'STATE_UPDATE') {
      mergeUpdate(onAir.live, data)
      // Logo and blackout came in before this window opened: fading once more, they would show what they cover.
      if (!onAir.isTold) stepFades(onAir.live, Infinity, Infinity)
      onAir.isTold = true
    } else if (data && isAboutMedia(data)) takeMedia(onAir, data)
  }
  return onAir
}
