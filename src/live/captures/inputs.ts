import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecords } from '#state/stored-values'
import { type Device, listDevices, unlockNames } from './list-devices'

const KEY = 'zolvavj_unlocked_cams_v51'

/** The cameras and microphones that can be connected, and which are chosen. */
export const inputs = {
  cameras: readRecords<Device>(store, KEY) ?? [],
  microphones: [] as Device[],
  /** Empty for the first one. */
  camera: '',
  /** Empty for no sound. */
  microphone: '',
}

const isNamed = ({ deviceId, label }: Device) => Boolean(deviceId && label)

/** What the browser hides now was there before. */
const known = (found: Device[], before: Device[]) => (found.some(isNamed) || before.length === 0 ? found : before)

/** Looks for cameras and microphones. To learn their names it may open them for a moment. */
export async function findInputs(): Promise<void> {
  try {
    const found = await listDevices('videoinput')
    await unlockNames(found, [{ video: true, audio: true }, { video: true }])
    const cameras = await listDevices('videoinput')
    inputs.cameras = known(cameras, inputs.cameras)
    inputs.microphones = known(await listDevices('audioinput'), inputs.microphones)
    if (cameras.some(isNamed)) void store.write({ [KEY]: JSON.stringify(cameras) })
  } catch (error) {
    console.warn('No list of cameras:', error)
  }
  const isThere = (devices: Device[], chosen: string) => devices.some(({ deviceId }) => deviceId === chosen)
  if (!isThere(inputs.cameras, inputs.camera)) inputs.camera = ''
  if (!isThere(inputs.microphones, inputs.microphone)) inputs.microphone = ''
  raise('bank')
}

navigator.mediaDevices?.addEventListener('devicechange', () => {
  Object.assign(inputs, { cameras: [], microphones: [] })
  if (state.activeMediaBankTab === 'live_in') void findInputs()
})
