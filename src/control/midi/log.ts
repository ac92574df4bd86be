/*
 * Keeps the newest 60 MIDI messages and raises 'midi' at each one; fields that an entry leaves out
 * come from a default.
 */
import { createLog } from '../log'

interface MidiLogEntry {
  devName: string
  channel: number
  kind: string
  code: number
  vel: number
  /** What it did. */
  actionLabel: string
}

/** What came from MIDI devices. */
export const midiLog = createLog<MidiLogEntry>('midi', 60)

const unknown: MidiLogEntry = { devName: 'MIDI', channel: 1, kind: 'NOTE ON', code: 0, vel: 127, actionLabel: '—' }

export const appendMidiDiagnosticLog = (entry: Partial<MidiLogEntry>): void => midiLog.add({ ...unknown, ...entry })
