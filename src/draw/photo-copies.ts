import { dataAddress } from './data-address'
import { stampOf } from './file-stamp'

interface PhotoCopy {
  copy: Blob
  /** Of the file from which it was made. */
  stamp?: string
}

/** Some 100 MB, which the browser keeps on the disk. */
const MOST = 200

const copies = new Map<string, PhotoCopy>()

/** Keeps a copy of a photo that is far larger than the screen: on a busy machine, the photo itself takes seconds. */
export function keepPhotoCopy(address: string, copy: PhotoCopy): void {
  copies.delete(address)
  copies.set(address, copy)
  const [oldest] = copies.keys()
  if (copies.size > MOST && oldest !== undefined) copies.delete(oldest)
}

/** The copy as an address that holds it, unless the photo's file has changed since. */
export async function photoCopy(address: string): Promise<string | undefined> {
  const kept = copies.get(address)
  if (!kept) return undefined
  const stamp = kept.stamp && (await stampOf(address))
  if (stamp !== undefined && stamp !== kept.stamp) return undefined
  return dataAddress(kept.copy).catch(() => undefined)
}
