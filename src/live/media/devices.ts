/** The cameras, microphones or sound outputs of the machine. */
export async function listDevices(kind: MediaDeviceKind): Promise<MediaDeviceInfo[]> {
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? []
  return devices.filter((device) => device.kind === kind)
}
