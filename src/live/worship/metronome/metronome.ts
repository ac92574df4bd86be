import { clamp, or } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { dropNextClick, playClickTick } from './click'
import { changeAutoBars, hasBars, switchAutoBars, switches } from './settings'

const TICK = 25
/** Clicks are set so many milliseconds before they sound, so that a busy page does not delay them. */
const AHEAD = 120
/** A click that is later than this would only confuse the band. */
const LATE = 60

/** The moment of the beat from which the bars of the slide are counted. */
let epoch = 0
/** How long a beat lasts since then. */
let length = 0
let lastBeat = -1
let nextClick = 0
/** The slide that they are counted for. */
let counted = ''
/** The one before it, which the second console shows until the main one has stepped. */
let leaving = ''
let isStepping = false

/** The beat that sounds, both from 0, and how many bars the slide lasts. */
export let shownBeat = { inBar: -1, bar: 0, bars: 4 }

const settings = () => state.worshipAutoBarsState
const beatLength = () => 60_000 / Math.max(35, or(settings().bpm, 120))
const beatsPerBar = () => or(settings().beatsPerBar, 4)

function slideOnAir(): string {
  const { active, refId, slideIdx } = state.liveWorshipState
  return active ? `${refId} ${slideIdx}` : ''
}

function barsOfSlide(): number {
  const { active, slides, slideIdx } = state.liveWorshipState
  return (active && slides[slideIdx]?.bars) || or(settings().defaultBars, 4)
}

/** Counts from now on. A slide that comes by its bars leaves the beat where the band has it. */
export function resetAutoBarsPhaseOnSlideChange(): void {
  if (isStepping) return
  counted = slideOnAir()
  leaving = ''
  epoch = chance.monotonic()
  length = beatLength()
  lastBeat = -1
  nextClick = 0
  dropNextClick()
}

export const setWorshipAutoBpm = (val: unknown): void =>
  changeAutoBars({ bpm: clamp(Math.round(Number(val) || 120), 35, 260) })

/** With another tempo, also one set in the other console, the beat stays where it is and only goes on faster or slower. */
function followTempo(now: number): void {
  epoch = now - ((now - epoch) * beatLength()) / length
  length = beatLength()
}

function setClicks(now: number): void {
  nextClick = Math.max(nextClick, Math.ceil((now - LATE - epoch) / length))
  for (; epoch + nextClick * length <= now + AHEAD; nextClick++) {
    playClickTick(nextClick % beatsPerBar() === 0, epoch + nextClick * length, now)
  }
}

/** Shows the next slide once the bars of this one are over; behind the last one it switches itself off. */
function advance(now: number): void {
  const played = barsOfSlide() * beatsPerBar()
  const { active, refId, slides, slideIdx } = state.liveWorshipState
  if (!switches().enabled || !active || !hasBars(state.liveWorshipState) || now - epoch < played * length) return
  epoch += played * length
  nextClick -= played
  lastBeat = -1
  // The computer has slept: the slides that it missed are not made up for.
  if (now - epoch > beatsPerBar() * length) resetAutoBarsPhaseOnSlideChange()
  if (slideIdx >= slides.length - 1) {
    switchAutoBars({ enabled: false })
    return
  }
  isStepping = true
  actions.stepWorshipSlide?.(1)
  isStepping = false
  leaving = `${refId} ${slideIdx}`
  counted = `${refId} ${slideIdx + 1}`
}

function tick(): void {
  const { enabled, metronomeAudio } = switches()
  if (!enabled && !metronomeAudio) return
  const slide = slideOnAir()
  if (slide === counted) leaving = ''
  // The other console has changed it.
  else if (slide && slide !== leaving) resetAutoBarsPhaseOnSlideChange()
  const now = chance.monotonic()
  followTempo(now)
  advance(now)
  setClicks(now)
  const beat = Math.max(0, Math.floor((now - epoch) / length))
  if (beat === lastBeat) return
  lastBeat = beat
  const bars = barsOfSlide()
  shownBeat = { inBar: beat % beatsPerBar(), bar: Math.floor(beat / beatsPerBar()) % bars, bars }
  raise('beat')
}

export function startMetronome(): void {
  Object.assign(actions, { setWorshipAutoBpm, resetAutoBarsPhaseOnSlideChange } satisfies Partial<typeof actions>)
  resetAutoBarsPhaseOnSlideChange()
  setWorshipAutoBpm(settings().bpm)
  setInterval(tick, TICK)
}
