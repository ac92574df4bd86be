export const hasMidi = (): boolean => 'requestMIDIAccess' in navigator

let access: Promise<MIDIAccess> | undefined

/** The machine's MIDI ports: asked for once, and after a refusal again. */
export function midiAccess(): Promise<MIDIAccess> {
  access ??= navigator.requestMIDIAccess({ sysex: false }).catch((error) => {
    access = undefined
    throw error
  })
  return access
}
