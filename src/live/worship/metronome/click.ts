import { state } from '#state/state'
import { switches } from './settings'

let context: AudioContext | undefined
/** Where clicks go. Nothing until the chosen device is reached: they must never sound in the hall. */
let device: string | undefined
let isRouting = false
/** What the clock of the sound is ahead of the page's, in seconds. */
let lead = 0
let last: { oscillator: OscillatorNode; at: number } | undefined

/** Wakes the sound and leads it to the device for cues. Without one, or when it fails, all but the click goes on. */
export async function ensureMetronomeAudioReady(): Promise<void> {
  if (isRouting) return
  isRouting = true
  const wanted = state.previewAudioSinkId
  try {
    if (!context) {
      context = new AudioContext()
      device = ''
    }
    if (context.state === 'suspended') context.resume().catch(() => {})
    if (device !== wanted) {
      device = undefined
      await (context as AudioContext & { setSinkId: (id: string) => Promise<void> }).setSinkId(wanted)
      device = wanted
    }
  } catch (error) {
    console.warn('The metronome has no sound:', error)
  }
  isRouting = false
}

/** The clock of the sound moves on by whole blocks, so that a click set by it alone would tremble. */
function soundTimeOf(time: number, now: number, { currentTime }: AudioContext): number {
  const measured = currentTime - now / 1000
  if (Math.abs(measured - lead) > 0.03) lead = measured
  return Math.max(currentTime, time / 1000 + lead)
}

/** Sets a click for a moment of the page's clock. */
export function playClickTick(isDownbeat: boolean, time: number, now: number): void {
  if (!switches().metronomeAudio) return
  if (context?.state !== 'running' || device !== state.previewAudioSinkId) {
    ensureMetronomeAudioReady()
    return
  }
  const at = soundTimeOf(time, now, context)
  const oscillator = new OscillatorNode(context, { type: 'triangle' })
  const gain = new GainNode(context)
  oscillator.frequency.setValueAtTime(isDownbeat ? 1560 : 1040, at)
  oscillator.frequency.exponentialRampToValueAtTime(isDownbeat ? 780 : 520, at + 0.042)
  gain.gain.setValueAtTime(isDownbeat ? 0.55 : 0.36, at)
  gain.gain.exponentialRampToValueAtTime(0.001, at + 0.055)
  oscillator.connect(gain).connect(context.destination)
  oscillator.start(at)
  oscillator.stop(at + 0.06)
  last = { oscillator, at }
}

/** Takes back a click that is set, but has not sounded. */
export function dropNextClick(): void {
  if (context && last && last.at > context.currentTime) last.oscillator.disconnect()
  last = undefined
}
