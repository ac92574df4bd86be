import type { LiveSyncMessage } from '#model/messages'
import { isAwaited, type MediaOnAir } from './media-on-air'

/** What windows were told before the browser broke down: the hall sees it again long before the next console is there. */
export async function shownBefore(): Promise<LiveSyncMessage[]> {
  try {
    const lines = (await (await window.morvaneDesktop?.recallShown())?.text()) ?? ''
    return lines
      .split('\n')
      .filter(Boolean)
      .map((line) => JSON.parse(line))
  } catch (error) {
    console.error('What was shown is lost:', error)
    return []
  }
}

/** Milliseconds. What never loads must not keep the hall dark. */
const LONGEST_WAIT = 5000

/** Waits for the film, picture or slide that a new window is to show: drawn before, the scene below it would flash up. */
export async function mediaToLoad(media: Readonly<MediaOnAir>): Promise<void> {
  const end = performance.now() + LONGEST_WAIT
  while (isAwaited(media) && performance.now() < end) await new Promise((resolve) => setTimeout(resolve, 15))
}
