import { raise } from '#state/hub'
import { hasMidi, midiAccess } from './access'

let outputs: readonly { id: string; name: string }[] | undefined

/** Where MIDI cues can go; nothing before they were looked for. */
export const midiOutputs = () => outputs

export async function findMidiOutputs(): Promise<void> {
  if (!hasMidi()) return
  const access = await midiAccess().catch(() => undefined)
  if (!access) return
  outputs = [...access.outputs.values()].map(({ id, name }) => ({ id, name: name || id }))
  raise('midi')
}
