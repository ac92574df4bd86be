import type { LiveSyncMessage } from '#model/desk/messages'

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
