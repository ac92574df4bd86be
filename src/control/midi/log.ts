import { raise } from '#state/hub'
import { wallTime } from '../wall-time'

export interface MidiLogEntry {
  ts: string
  devName: string
  channel: number
  kind: string
  code: number
  vel: number
  /** What it did. */
  actionLabel: string
}

const MOST = 60

let entries: readonly MidiLogEntry[] = []
let isCleared = false

/** What came from MIDI devices, the newest first. */
export const midiLogEntries = (): readonly MidiLogEntry[] => entries
export const isMidiLogCleared = (): boolean => isCleared

export function appendMidiDiagnosticLog(entry: Partial<Omit<MidiLogEntry, 'ts'>>): void {
  const usual = { devName: 'MIDI', channel: 1, kind: 'NOTE ON', code: 0, vel: 127, actionLabel: '—' }
  entries = [{ ts: wallTime(), ...usual, ...entry }, ...entries].slice(0, MOST)
  raise('midi')
}

export function clearMidiLog(): void {
  entries = []
  isCleared = true
  raise('midi')
}
