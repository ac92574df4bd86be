/*
 * Gives a running carousel an end in time. The length comes from the minutes and seconds typed for
 * the carousel, or else from the clock in its linked overlay, and a poll four times a second calls
 * back once it is used up. What was switched on for the run is noted in state.carouselRun, so
 * endTotalTime can take it off again and watchTotalTime can resume from the state alone.
 */
import { changeStage } from '#live/notices/change'
import { showOverlays } from '#live/switcher/overlays'
import { broadcastState } from '#live/windows/live-sync'
import { clamp } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import { fmtMediaSec } from '#model/scenes/clock-text'
import { startCountdown, stopAndDisableStageTimer } from '#model/stage/timer-operations'
import { getLiveCountdownElapsedSec, resetLiveCountdown } from '#state/countdown'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { findClockItemInOverlayPreset, setOverlayClock } from './clock'
import type { Carousel } from './profiles'

let timer = 0

/**
 * Merges into the run, so the addresses that run.ts keeps there survive.
 */
function note(begun: Partial<typeof state.carouselRun>): void {
  state.carouselRun = { ...state.carouselRun, ...begun }
}

/**
 * An endsAt of 0 stands for no end: the time left is then an empty text and no poll starts.
 */
const nothingBegun = { overlayId: '', hasStageTimer: false, endsAt: 0 }

/** "04:59" while a run has an end. */
export const carouselTimeLeft = (): string => (state.carouselRun.endsAt ? fmtMediaSec(Math.max(0, secondsLeft())) : '')

const overlayOf = ({ linkedOverlayId }: Carousel) =>
  linkedOverlayId ? state.presets.find(({ id }) => id === linkedOverlayId) : undefined

/**
 * Looked up by id at every call, so a preset that was changed or deleted meanwhile counts as it is
 * now.
 */
const clockOnAir = () => {
  const overlay = state.presets.find(({ id }) => id === state.carouselRun.overlayId)
  return overlay && findClockItemInOverlayPreset(overlay)
}

/** The countdown that the congregation reads decides, also while it is paused. */
function secondsLeft(): number {
  const clock = clockOnAir()
  // Rounded up, so 4.2 seconds left count as 5, and 0 is reached only when nothing remains.
  return Math.ceil(
    clock?.clockSec
      ? clock.clockSec - getLiveCountdownElapsedSec()
      : (state.carouselRun.endsAt - chance.monotonic()) / 1000,
  )
}

/**
 * The id is noted also if the overlay was on air before, so endTotalTime takes it off in both
 * cases.
 */
function showOverlay(id: string): void {
  note({ overlayId: id })
  if (!state.activeOverlayIds.includes(id)) showOverlays([...state.activeOverlayIds, id])
  resetLiveCountdown()
  broadcastState()
}

function startStageTimer(name: string, seconds: number): void {
  note({ hasStageTimer: true })
  // "📢 Avisos" becomes "AVISOS"; a name with nothing else in it becomes "ANUNCIOS".
  const label = name.replace(/^📢\s*/, '').toUpperCase() || 'ANUNCIOS'
  changeStage((before) => startCountdown(before, seconds, label))
}

/**
 * 1 minute and 75 seconds give 60 + 59 = 119. Values that are no numbers end as 0 through the last
 * fallback.
 */
const wholeSeconds = ({ totalMins, totalSecs }: Carousel) =>
  Math.max(0, Math.trunc(totalMins) * 60 + clamp(Math.trunc(totalSecs), 0, 59)) || 0

/** Switches on what goes with a carousel, and calls back when its time has run out. */
export function beginTotalTime(carousel: Carousel, end: () => void): void {
  // A carousel can be started over a running one without endTotalTime in between, so the earlier
  // poll has to go here.
  clearInterval(timer)
  const typed = carousel.useStageTimer ? wholeSeconds(carousel) : 0
  const overlay = overlayOf(carousel)
  const clock = overlay && findClockItemInOverlayPreset(overlay)
  if (overlay && clock && typed > 0) setOverlayClock(overlay.id, typed)
  // Typed time wins. Otherwise a clock of 3 seconds counts as 5, and one without a length as 300.
  const total = typed || (clock ? Math.max(5, clock.clockSec || 300) : 0)
  // Must come before the new notes, or it would wipe them.
  note(nothingBegun)
  if (overlay) showOverlay(overlay.id)
  if (carousel.useStageTimer && total > 0) startStageTimer(carousel.name, total)
  if (total === 0) return
  note({ endsAt: chance.monotonic() + 1000 * total })
  watchTotalTime(end)
}

/** Calls back when the time of the running carousel is over, if it has one. */
export function watchTotalTime(end: () => void): void {
  if (!state.carouselRun.endsAt) return
  let shown = ''
  timer = window.setInterval(() => {
    // Long lists are drawn anew with it.
    if (carouselTimeLeft() !== shown) raise('carousel')
    shown = carouselTimeLeft()
    // Called at every tick until endTotalTime clears the poll; run.ts relies on this to put off
    // the end while another clip is coming.
    if (secondsLeft() <= 0) end()
  }, 250)
}

/** Switches off what the carousel has switched on. */
export function endTotalTime(): void {
  clearInterval(timer)
  // Read before the note below clears them.
  const { overlayId, hasStageTimer } = state.carouselRun
  note(nothingBegun)
  if (overlayId) showOverlays(state.activeOverlayIds.filter((id) => id !== overlayId))
  if (hasStageTimer) changeStage(stopAndDisableStageTimer)
  broadcastState()
}
