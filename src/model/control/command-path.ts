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
