import type { MediaMessage } from '#model/desk/messages'
import type { ShownState } from '#model/desk/shown-state'
import type { OnAir } from './follow-console'
import { takeMediaMessage } from './take-media'

/** Whether a logo or blackout is on its way over the picture. */
function isCoverComing({ isBlackout, blackoutAlpha, isLogoMode, logoModeAlpha }: Readonly<ShownState>): boolean {
  const covers = [isBlackout && blackoutAlpha, isLogoMode && logoModeAlpha].filter((alpha) => alpha !== false)
  return covers.length > 0 && !covers.includes(1)
}

function isLeaving(message: MediaMessage): boolean {
  if (message.type === 'PRES_SYNC') return !message.state.active || message.state.closing
  return 'active' in message && !message.active
}

/** What leaves under a logo or blackout stays until that has covered it: else the scene would flash up between them. */
export function takeMedia({ live, media }: OnAir, message: MediaMessage): void {
  if (isLeaving(message) && isCoverComing(live)) {
    media.leaving.set(message.type, message)
    return
  }
  media.leaving.delete(message.type)
  takeMediaMessage(media, message)
}

/** Takes away what nobody sees any more. Call it with every frame. */
export function leaveUnderCover({ live, media }: OnAir): void {
  if (media.leaving.size === 0 || isCoverComing(live)) return
  for (const message of media.leaving.values()) takeMediaMessage(media, message)
  media.leaving.clear()
}
