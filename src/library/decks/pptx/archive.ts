import { unzipSync } from 'fflate'

/** Bytes that a picture may come to, and one part of text. A small file can claim to hold terabytes. */
const LARGEST = 200_000_000
const LONGEST_TEXT = 8_000_000

export interface Archive {
  names: readonly string[]
  /** Nothing when there is no such part, or one that is too large. */
  bytes: (name?: string) => Uint8Array<ArrayBuffer> | undefined
  /** Fails for a part that is too long. */
  text: (name?: string) => string | undefined
}

/** Reads the parts of a ZIP file one by one, when they are asked for. */
export function openArchive(file: Uint8Array): Archive {
  const sizes = new Map<string, number>()
  unzipSync(file, {
    filter({ name, originalSize }) {
      sizes.set(name, originalSize)
      return false
    },
  })

  const bytes: Archive['bytes'] = (name = '') => {
    if ((sizes.get(name) ?? Infinity) > LARGEST) return undefined
    return unzipSync(file, { filter: (part) => part.name === name })[name] as Uint8Array<ArrayBuffer>
  }
  return {
    names: [...sizes.keys()],
    bytes,
    text(name = '') {
      if ((sizes.get(name) ?? 0) > LONGEST_TEXT) throw new Error(`${name} es demasiado grande.`)
      const part = bytes(name)
      return part && new TextDecoder().decode(part)
    },
  }
}
