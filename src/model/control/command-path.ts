/** A part of an address as it was before it was encoded; as it stands when that can't be told. */
export function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** The verb and its argument in "/api/verb/argument", without what follows. */
export function commandInPath(path: string): { cmd: string; arg: string } {
  const [, cmd = '', arg = ''] = path.split('/').filter(Boolean).map(decoded)
  return { cmd, arg }
}

/** The same in an OSC address, which may begin with a name of its sender's own: "/desk/verb/argument" or "/verb". */
export function commandInOscAddress(address: string): { cmd: string; arg: string } {
  const [first = '', second, arg = ''] = address.replace(/^\/+/, '').split('/')
  return { cmd: second || first, arg }
}
