import { pressedOutside } from '#state/press'
import { state } from '#state/state'
import { fireUnifiedExternalCueById } from '../cues/catalogue'
import { clipOfCue } from '../cues/media-cues'
import { assign, isForCue } from '../learning'
import { executeExternalTrigger } from '../verbs'
import { appendMidiDiagnosticLog } from './log'

const NOTE_OFF = 0x80
const NOTE_ON = 0x90
const CONTROL = 0xb0

/** From here on a controller counts as pressed: it sends 127 and, when it is let go, 0. */
const PRESSED = 64
const FULL = 127
/** Below it a controller counts as let go: a fader trembles around any value. */
const RELEASED = 48

const kindOf = (command: number, value: number): string => {
  if (command === NOTE_ON && value > 0) return 'NOTE ON'
  if (command === NOTE_ON || command === NOTE_OFF) return 'NOTE OFF'
  return command === CONTROL ? 'CC' : `MSG 0x${command.toString(16)}`
}

const LONGEST = 18

/** Without the sign before it. */
const shortLabel = (label: string) => label.replace(/^[^A-Za-z0-9_ÁÉÍÓÚáéíóú]+/, '').slice(0, LONGEST)

const nameOfCue = (cueId: string) =>
  ((state.presets.find(({ id }) => id === cueId) ?? clipOfCue(cueId))?.name ?? cueId).slice(0, LONGEST)

function learn(learnId: string, note: number): string {
  assign(learnId, { note })
  if (isForCue(learnId)) return '🎯 Asignado Preset/Overlay'
  const mapping = state.midiMappings.find(({ id }) => id === learnId)
  return mapping ? `🎯 Asignado: ${mapping.label}` : `🎯 ${learnId}`
}

/** Runs all that has this number, and tells what that was. */
function fire(note: number): string {
  const mappings = state.midiMappings.filter((mapping) => mapping.note === note)
  const cueIds = Object.keys(state.customPresetTriggers).filter((id) => state.customPresetTriggers[id]?.note === note)
  for (const { action } of mappings) executeExternalTrigger(pressedOutside(), action)
  for (const cueId of cueIds) fireUnifiedExternalCueById(pressedOutside(), cueId)
  const fired = [...mappings.map(({ label }) => shortLabel(label)), ...cueIds.map(nameOfCue)]
  return fired.length > 0 ? `⚡ ${fired.join(' + ')}` : 'Sin asignar'
}

/** The controllers by device, channel and number: their last value, whether they are pressed, and whether they were moved between the ends. */
const controllers = new Map<string, { value: number; isDown: boolean; moves: boolean }>()

/** A fader passes many values on its way and presses once; a button may send the same one at each press and never be let go. */
function isControllerPressed(controller: string, value: number): boolean {
  const before = controllers.get(controller) ?? { value, isDown: false, moves: false }
  const moves = before.moves || (value !== before.value && value > 0 && value < FULL)
  controllers.set(controller, { value, isDown: value >= (before.isDown ? RELEASED : PRESSED), moves })
  return value >= PRESSED && !(before.isDown && moves)
}

/** Answers a message of a MIDI device. Notes and controllers share their numbers; channels are not told apart. */
export function handleIncomingMidiMessage(devName: string, status: number, code: number, vel: number): void {
  const command = status & 0xf0
  const kind = kindOf(command, vel)
  const isPress = kind === 'NOTE ON' || (kind === 'CC' && isControllerPressed(`${devName} ${status} ${code}`, vel))
  const act = () => (state.learningMidiId ? learn(state.learningMidiId, code) : fire(code))
  const otherwise = kind === 'NOTE OFF' ? '—' : 'Monitor'
  const actionLabel = isPress ? act() : otherwise
  appendMidiDiagnosticLog({ devName, channel: (status & 0x0f) + 1, kind, code, vel, actionLabel })
}
