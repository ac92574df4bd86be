/** So many slides can be loaded by other windows at a time. */
const KEPT = 100

const addresses = new Map<string, string>()

function fileOf(picture: string): Blob {
  const text = atob(picture.slice(picture.indexOf(',') + 1))
  const bytes = new Uint8Array(text.length)
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at)
  return new Blob([bytes], { type: 'image/jpeg' })
}

/** Where other windows load a slide from. Sent along with a message, its megabyte of text takes half a second to reach them. */
export function addressOf(picture: string): string {
  if (!picture) return ''
  const address = addresses.get(picture) ?? URL.createObjectURL(fileOf(picture))
  // The one asked for last stands at the end.
  addresses.delete(picture)
  addresses.set(picture, address)
  const [[oldest, its] = ['', '']] = addresses
  if (addresses.size > KEPT) {
    addresses.delete(oldest)
    URL.revokeObjectURL(its)
  }
  return address
}
