import { chance } from '#model/basics/chance'
import { cueSound } from '../media/sound-way'

const tones = [
  { hertz: 660, start: 0 },
  { hertz: 880, start: 0.11 },
]
/** Milliseconds until both are over. */
const LENGTH = 350

let rungAt = -Infinity

/** Two soft tones for the operator alone. One that still sounds is enough. */
export function playGentleOperatorAlertDing(): void {
  const now = chance.monotonic()
  if (now - rungAt < LENGTH) return
  rungAt = now
  cueSound.ring((out) => {
    const { context } = out
    for (const { hertz, start } of tones) {
      const from = context.currentTime + start
      const tone = new OscillatorNode(context, { frequency: hertz })
      const volume = new GainNode(context, { gain: 0 })
      volume.gain.setValueAtTime(0.08, from)
      volume.gain.exponentialRampToValueAtTime(0.001, from + 0.22)
      tone.connect(volume).connect(out)
      tone.start(from)
      tone.stop(from + 0.24)
    }
  })
}
