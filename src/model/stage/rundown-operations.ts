/*
 * Runs a list of timed blocks on top of the stage timer. Each operation takes the control state
 * and returns the next one, or the same record where there is no block or title to work with.
 * Launching, stepping, playing and resetting meet in `launchRundownCueByIndex`, which starts the
 * countdown and marks the block as active.
 */
import { clamp } from '#model/basics/arithmetic'
import { newId } from '#model/basics/chance'
import type { RundownCue, StageControlState } from './stage-records'
import { adjustStageTimerSec, playOrPauseStageTimer, resetStageTimer, startCountdown } from './timer-operations'

type Before = Readonly<StageControlState>

/** Seconds that no block falls below when its time is shortened. */
const SHORTEST = 60

export const cueSeconds = ({ durationSec = 300 }: Readonly<RundownCue>): number => durationSec

/** Counts down a block's time on the displays, under its title. */
function launchRundownCueByIndex(before: Before, index: number): StageControlState {
  const cue = before.rundown[index]
  if (!cue) return before
  return { ...startCountdown(before, Math.max(10, cueSeconds(cue)), cue.title), activeRundownIdx: index }
}

/**
 * With an active timer or an empty list this is the plain play or pause; otherwise the active
 * block starts with its full time.
 */
const playOrPauseRundown = (before: Before): StageControlState =>
  before.timer.active || before.rundown.length === 0
    ? playOrPauseStageTimer(before)
    : launchRundownCueByIndex(before, Math.max(0, before.activeRundownIdx || 0))

const resetRundown = (before: Before): StageControlState =>
  before.rundown[before.activeRundownIdx]
    ? launchRundownCueByIndex(before, before.activeRundownIdx)
    : resetStageTimer(before)

/** Gives the running block more or less time, now and when it is launched again. */
function adjustRundown(before: Before, seconds: number): StageControlState {
  const { rundown, activeRundownIdx: index, timer } = before
  const cue = rundown[index]
  const stepped = adjustStageTimerSec(before, seconds)
  if (!cue || !timer.active) return stepped
  // The floor holds for shortening alone: 1620 - 3000 gives 60, while a block of 30 seconds that
  // gets 10 more becomes 40, not 60.
  const changed = cueSeconds(cue) + seconds
  const durationSec = seconds < 0 ? Math.max(SHORTEST, changed) : changed
  return { ...stepped, rundown: rundown.with(index, { ...cue, durationSec }) }
}

/**
 * At either end the limited index is the current one, so a further step launches that block
 * afresh. In an empty list no index finds a block, and the state comes back as it is.
 */
const stepRundown = (before: Before, places: number): StageControlState =>
  launchRundownCueByIndex(before, clamp(before.activeRundownIdx + places, 0, before.rundown.length - 1))

function addRundownCue(before: Before, typed: string, minutes: number): StageControlState {
  const title = typed.trim().toUpperCase()
  if (!title) return before
  return { ...before, rundown: [...before.rundown, { id: newId('rd'), title, durationSec: 60 * minutes }] }
}

/** The active block stays the active one. */
function deleteRundownCue(before: Before, id: string): StageControlState {
  const index = before.rundown.findIndex((cue) => cue.id === id)
  if (index < 0) return before
  const { activeRundownIdx: active } = before
  // Blocks behind the deleted one move up a place: with 2 active, deleting index 0 gives 1, and
  // deleting index 4 leaves 2.
  return { ...before, rundown: before.rundown.toSpliced(index, 1), activeRundownIdx: active - Number(index < active) }
}

export const rundownOperations = {
  launchRundownCueByIndex,
  playOrPauseRundown,
  resetRundown,
  adjustRundown,
  stepRundown,
  addRundownCue,
  deleteRundownCue,
}
