import type { Switcher } from '#model/desk/messages'
import { state } from '#state/state'

/** The transition chosen in the top bar, and the flash. Takes and toggles read it; all fades follow what the last of them read. */
export const switcher: Switcher = { type: 'fade', milliseconds: '800', flashStyle: 'white', flashDecayMs: 400 }

/** Does something with what the other console has chosen. */
export function withSwitcher(other: Switcher, act: () => void): void {
  const own = { ...switcher }
  Object.assign(switcher, other)
  try {
    act()
  } finally {
    Object.assign(switcher, own)
  }
}

/** Milliseconds. A digit too many in the field would leave the hall black for minutes. */
export const LONGEST_FADE = 5000

const chosenMilliseconds = () => Math.min(LONGEST_FADE, Number.parseInt(switcher.milliseconds, 10) || 0)

/** How long media fade in, also where scenes cut. */
export const fadeInTime = (): number => Math.max(50, chosenMilliseconds() || 800)

/** How long a video fades out. */
export const fadeOutTime = (): number =>
  switcher.type === 'cut' ? 0 : Math.max(80, chosenMilliseconds() || state.transitionDuration || 800)

export function readSwitcher(): void {
  state.transitionType = switcher.type
  state.transitionDuration = switcher.type === 'cut' ? 0 : fadeInTime()
}
