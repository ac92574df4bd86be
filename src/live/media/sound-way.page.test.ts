/*
 * Unplugs and replugs faked headphones while a camera is led to the operator's sound way, and
 * watches which devices its player is sent to.
 */
import { expect, test, vi } from 'vitest'
import { state } from '#state/state'
import { cueSound } from './sound-way'

const device = (deviceId: string) => ({ deviceId, label: deviceId, kind: 'audiooutput' }) as MediaDeviceInfo

test('without the headphones the camera in preview does not sound in the hall', async () => {
  const present = vi.spyOn(navigator.mediaDevices, 'enumerateDevices')
  const connect = (...ids: string[]) => {
    present.mockClear().mockResolvedValue(ids.map(device))
    navigator.mediaDevices.dispatchEvent(new Event('devicechange'))
  }
  // Only media elements are watched. The audio context has a setSinkId of its own, and its calls
  // do not count here.
  const sendTo = vi.spyOn(HTMLMediaElement.prototype, 'setSinkId').mockResolvedValue()
  state.previewAudioSinkId = 'headphones'
  connect('', 'headphones')
  const camera = document.createElement('video')
  camera.srcObject = document.createElement('canvas').captureStream()
  cueSound.lead(camera)
  await vi.waitFor(() => expect(sendTo).toHaveBeenCalledWith('headphones'))

  sendTo.mockClear()
  connect('')
  await vi.waitFor(() => expect(present).toHaveBeenCalled())
  connect('', 'headphones')
  // Routes run one after another, so once this one has arrived, the route without headphones is
  // done and would have left its trace.
  await vi.waitFor(() => expect(sendTo).toHaveBeenCalledWith('headphones'))
  expect(sendTo).not.toHaveBeenCalledWith('')
})
