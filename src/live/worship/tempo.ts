import type { Song } from '#model/songs/worship-records'
import { actions } from '#state/actions'

const playable = (bpm: number) => bpm >= 35 && bpm <= 260

/** The tempo in what somebody typed: "♩ = 72" is 72. */
function tempoIn(bpm: Song['bpm']): number | undefined {
  const number = Number.parseFloat(String(bpm ?? '').replaceAll(/[^\d.]/g, ''))
  return playable(number) ? number : undefined
}

/** "72 - 80" begins with 72. Whatever stands at the beginning counts, the metronome brings it into its range. */
function firstNumber(bpm: Song['bpm']): number | undefined {
  const number = Number.parseInt(String(bpm ?? ''), 10)
  return Number.isNaN(number) ? undefined : number
}

function setTempo(bpm: number | undefined): void {
  if (bpm !== undefined) actions.setWorshipAutoBpm?.(bpm)
}

export const prepareTempo = ({ bpm }: Song): void => setTempo(tempoIn(bpm))

export const startTempo = ({ bpm }: Song): void => setTempo(firstNumber(bpm) ?? tempoIn(bpm))
