import { type CueTriggerBinding, midiMappingsAtStart } from '#model/control/control-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

/** What waits for a key or note: a main function by its id, or a cue by this and its own. */
const CUE = 'dyn_'

export const learnIdOf = (cueId: string): string => CUE + cueId

export const isForCue = (learnId: string): boolean => learnId.startsWith(CUE)

/** Waits for the next key or note, for one thing at a time. Asked again for the same it waits no longer. */
export function toggleLearning(field: 'learningKeyId' | 'learningMidiId', learnId: string): void {
  const isWaiting = state[field] === learnId
  Object.assign(state, { learningKeyId: null, learningMidiId: null, [field]: isWaiting ? null : learnId })
  raise('control')
}

/** Gives what waits its key or note. */
export function assign(learnId: string, binding: Partial<CueTriggerBinding>): void {
  Object.assign(state, { learningKeyId: null, learningMidiId: null })
  if (isForCue(learnId)) {
    const cueId = learnId.slice(CUE.length)
    const before = state.customPresetTriggers[cueId] ?? { note: null, key: '' }
    state.customPresetTriggers = { ...state.customPresetTriggers, [cueId]: { ...before, ...binding } }
    save('customPresetTriggers')
  } else {
    state.midiMappings = state.midiMappings.map((each) => (each.id === learnId ? { ...each, ...binding } : each))
    save('midiMappings')
  }
  raise('control')
}

/** Brings back the keys and notes that the desk came with, and none for cues. */
export function resetBindings(): void {
  state.midiMappings = midiMappingsAtStart()
  state.customPresetTriggers = {}
  save('midiMappings', 'customPresetTriggers')
  raise('control')
}
