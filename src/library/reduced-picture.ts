import { fileOf } from '#draw/file-of'
import { reducedCopy } from '#draw/reduced-copy'
import { mediaAddress } from '#model/media/media-address'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'

/** Milliseconds. One whose server never answers would keep all others waiting, in both consoles. */
const PATIENCE = 30_000

async function read(address: string): Promise<Blob> {
  const reply = await fetch(mediaAddress(address), { signal: AbortSignal.timeout(PATIENCE) })
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`)
  return fileOf(reply)
}

/**
 * The picture of a file or an address as a record keeps it: as large as an output shows it, and embedded in its address.
 * Everything that takes pictures in calls this, since records are stored, copied and sent whole. Fails when it is no picture. One that never fills the output needs only this part of its height.
 */
export const reducedPicture = (source: Blob | string, part = 1): Promise<string> =>
  // One after the other: while it is reduced, a photo takes 100 MB.
  navigator.locks.request('reduced picture', async () => {
    const [width, height] = masterSize(state)
    return reducedCopy({
      file: typeof source === 'string' ? await read(source) : source,
      width: width * part,
      height: height * part,
    })
  })
