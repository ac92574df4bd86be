import { or } from '#model/arithmetic'
import type { ScenePreset } from '#model/scene'
import { getEffectiveProgramScene } from '#model/shown-state'
import type { PlacaTextItem } from '#model/text-item'
import {
  getLiveCountdownElapsedSec,
  resetLiveCountdown,
  setLiveCountdownElapsedSec,
  togglePauseLiveCountdown,
} from '#state/countdown'
import { state } from '#state/state'
import { broadcastState } from './live-sync'

const clockIn = ({ layers }: ScenePreset): PlacaTextItem | undefined =>
  layers
    .filter(({ type, visible }) => type === 'placa_text' && visible)
    .flatMap(({ textItems = [] }) => textItems)
    .find(({ isClock }) => isClock)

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
