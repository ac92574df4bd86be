/** A camera, microphone or sound output as the operator chooses it. */
export interface Device {
  deviceId: string
  label: string
}

/** The devices of a kind, each once. */
export async function listDevices(kind: MediaDeviceKind): Promise<Device[]> {
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? []
  const byId = new Map(devices.filter((device) => device.kind === kind).map((device) => [device.deviceId, device]))
  return [...byId.values()].map(({ deviceId, label }) => ({ deviceId, label }))
}

/** Browsers name devices only to pages that have opened one. Opens them for a moment, where names are missing. */
export async function unlockNames(devices: readonly Device[], wanted: MediaStreamConstraints[]): Promise<boolean> {
  if (devices.length > 0 && devices.every(({ deviceId, label }) => deviceId && label)) return false
  for (const constraints of wanted) {
    const stream = await navigator.mediaDevices.getUserMedia(constraints).catch(() => undefined)
    for (const track of stream?.getTracks() ?? []) track.stop()
    if (stream) return true
  }
  return false
}
