import { resetAutoBarsPhaseOnSlideChange, setWorshipAutoBpm } from './metronome'

const LONGEST_PAUSE = 2400
const MOST_TAPS = 5

let taps: number[] = []

/** Takes the tempo from taps to the music, the last of which is a downbeat. */
export function tapTempo(time: number): void {
  const last = taps.at(-1)
  taps = last !== undefined && time - last > LONGEST_PAUSE ? [time] : [...taps, time].slice(-MOST_TAPS)
  const [first = time] = taps
  if (taps.length < 2) return
  setWorshipAutoBpm((60_000 * (taps.length - 1)) / (time - first))
  resetAutoBarsPhaseOnSlideChange()
}
