import { broadcastState } from '#live/windows/live-sync'
import { or } from '#model/basics/arithmetic'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import type { ScenePreset } from '#model/scenes/scene'
import type { PlacaTextItem } from '#model/scenes/text-item'
import {
  getLiveCountdownElapsedSec,
  resetLiveCountdown,
  setLiveCountdownElapsedSec,
  togglePauseLiveCountdown,
} from '#state/countdown'
import { state } from '#state/state'

const clockIn = ({ layers }: ScenePreset): PlacaTextItem | undefined =>
  layers
    .filter(({ type, visible }) => type === 'placa_text' && visible)
    .flatMap(({ textItems = [] }) => textItems)
    .find(({ isClock }) => isClock)

/** A countdown begins as it comes on air. What brings none leaves the one that the hall reads alone. */
export function beginCountdownOf(scene: ScenePreset): void {
  if (clockIn(scene)) resetLiveCountdown()
}

/** The countdown that the hall sees: that of an overlay lies over the scene's. */
export function findActiveProgramClockItem(): PlacaTextItem | undefined {
  const overlays = state.masterOverlaysEnabled
    ? state.activeOverlayIds.flatMap((id) => state.presets.find((scene) => scene.id === id) ?? [])
    : []
  for (const scene of [...overlays, getEffectiveProgramScene(state)]) {
    const clock = clockIn(scene)
    if (clock) return clock
  }
  return undefined
}

/** A clock that is being edited begins anew with each change, unless the hall reads another one. */
export function beginEditedCountdown(scene: ScenePreset = state.editorScene): void {
  const read = findActiveProgramClockItem()
  if (!read || read === clockIn(scene)) restartCountdown()
}

/** How many seconds the countdown on air takes in all. */
export const countdownLength = (clock = findActiveProgramClockItem()): number => Math.max(1, or(clock?.clockSec, 300))

/** Makes so many seconds more, or less, remain: never more than all, never less than none. */
export function addToCountdown(seconds: number): void {
  const elapsed = getLiveCountdownElapsedSec() - seconds
  setLiveCountdownElapsedSec(Math.min(countdownLength(), Math.max(0, elapsed)))
  broadcastState()
}

/** Goes to a part of the countdown, 0 to 100. */
export function scrubCountdown(percent: number): void {
  if (!findActiveProgramClockItem()) return
  setLiveCountdownElapsedSec((percent / 100) * countdownLength())
  broadcastState()
}

export function pauseCountdown(): void {
  togglePauseLiveCountdown()
  broadcastState()
}

export function restartCountdown(): void {
  resetLiveCountdown()
  broadcastState()
}
