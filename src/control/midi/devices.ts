/*
 * Asks the browser for MIDI access, hands what the inputs send to the handler of incoming
 * messages, and keeps how the connection stands for others to read. Each outcome goes through
 * tell, which replaces the whole record and raises 'midi'. A change of ports binds all inputs
 * again, so the list follows what is plugged in.
 */
import { raise } from '#state/hub'
import { hasMidi, midiAccess } from './access'
import { handleIncomingMidiMessage } from './incoming'

/** From here on messages are the device's clock, 24 for each beat. */
const REAL_TIME = 0xf8

interface Devices {
  state: 'unknown' | 'unsupported' | 'refused' | 'connected'
  inputs: readonly { name: string; maker: string }[]
}

let devices: Devices = { state: 'unknown', inputs: [] }

export const midiDevices = (): Readonly<Devices> => devices

function tell(state: Devices['state'], inputs: readonly MIDIInput[] = []): void {
  devices = {
    state,
    inputs: inputs.map(({ name, manufacturer }) => ({ name: name ?? '', maker: manufacturer || 'USB' })),
  }
  raise('midi')
}

function bind(access: MIDIAccess): void {
  const inputs = [...access.inputs.values()]
  for (const input of inputs) {
    // Assigning the property replaces the handler of an earlier bind, so a device is not heard
    // twice after ports change.
    input.onmidimessage = ({ data }) => {
      const [status = 0, first = 0, second = 0] = data ?? []
      if (status < REAL_TIME) handleIncomingMidiMessage(input.name || 'MIDI USB', status, first, second)
    }
  }
  tell('connected', inputs)
}

/** Hears all MIDI devices, also those that are plugged in later. */
export async function connectAndBindWebMidiDevices(silent = false): Promise<void> {
  if (!hasMidi()) {
    tell('unsupported')
    return
  }
  try {
    const access = await midiAccess()
    access.onstatechange = () => bind(access)
    bind(access)
  } catch {
    if (!silent) tell('refused')
  }
}
