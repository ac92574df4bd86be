import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { type Device, listDevices, unlockNames } from './list-devices'

/** For whom sound is meant, and the field that holds its device. */
export const soundFields = {
  preview: 'previewAudioSinkId',
  program: 'programAudioSinkId',
  master: 'masterAudioSinkId',
} as const

export type SoundFor = keyof typeof soundFields

/** The devices that can sound. */
export const soundOutputs: { list: Device[] } = { list: [] }

/** Looks for devices. Their names may need a microphone to be opened for a moment, which only the operator may ask for. */
export async function findSoundOutputs(mayUnlock = false): Promise<void> {
  try {
    const found = await listDevices('audiooutput')
    const isUnlocked = mayUnlock && (await unlockNames(found, [{ audio: true }]))
    const devices = isUnlocked ? await listDevices('audiooutput') : found
    soundOutputs.list = devices.filter(({ deviceId }) => deviceId !== '')
  } catch (error) {
    console.warn('No list of sound outputs:', error)
  }
  raise('setup')
}

/** Players that run change their device at once. */
export function chooseSoundOutput(soundFor: SoundFor, deviceId: string): void {
  const field = soundFields[soundFor]
  state[field] = deviceId
  void save(field)
  raise('setup')
}

navigator.mediaDevices?.addEventListener('devicechange', () => void findSoundOutputs())
