import { unzip, unzipSync } from 'fflate'

/** Bytes that one part may come to. A small file can claim to hold terabytes. */
const LARGEST = 200_000_000

export interface Archive {
  names: readonly string[]
  /** Nothing when there is no such part. */
  bytes: (name?: string) => Promise<Uint8Array<ArrayBuffer> | undefined>
  text: (name?: string) => Promise<string | undefined>
}

/** Reads the parts of a ZIP file one by one, when they are asked for. */
export function openArchive(file: Uint8Array): Archive {
  const names = new Set<string>()
  unzipSync(file, {
    filter({ name, originalSize }) {
      if (originalSize <= LARGEST) names.add(name)
      return false
    },
  })

  const bytes: Archive['bytes'] = async (name = '') => {
    if (!names.has(name)) return undefined
    return new Promise((resolve, reject) =>
      unzip(file, { filter: (part) => part.name === name }, (error, parts) =>
        error ? reject(error) : resolve(parts[name] as Uint8Array<ArrayBuffer>),
      ),
    )
  }
  return {
    names: [...names],
    bytes,
    async text(name) {
      const part = await bytes(name)
      return part && new TextDecoder().decode(part)
    },
  }
}
