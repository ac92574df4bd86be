import { randomUUID } from 'node:crypto'
import { Worker } from 'node:worker_threads'
import { hasTooMany, LARGEST_PACK, MOST_VALUES, TOO_MANY } from '#model/packs/pack-size'

/** Milliseconds in which the console fetches a pack, also when its first try is lost. */
const KEPT = 60_000

/** Answers whether the body has a pack in it, and why it is none. */
const checker = `
const { parentPort, workerData } = require('node:worker_threads')
const hasTooMany = ${hasTooMany}
try {
  if (hasTooMany(workerData, ${MOST_VALUES})) throw new Error(${JSON.stringify(TOO_MANY)})
  const body = JSON.parse(Buffer.from(workerData.buffer).toString() || '{}')
  parentPort.postMessage({ hasPack: Boolean(body && body.pack) })
} catch (error) {
  parentPort.postMessage({ fault: error.message })
}`

interface Verdict {
  hasPack?: boolean
  fault?: string
}

/** Reads the body in a thread of its own: films in the hall come from this one. */
const verdictOn = (body: Uint8Array<ArrayBuffer>) =>
  new Promise<Verdict>((resolve, reject) => {
    const thread = new Worker(checker, { eval: true, workerData: body, transferList: [body.buffer] })
    thread.once('message', resolve).once('error', reject)
  })

/** Keeps packs from the network until the console fetches them as files. */
export function keepReceivedPacks() {
  const kept = new Map<string, Blob>()

  function makeRoom(): void {
    let size = 0
    for (const [id, pack] of [...kept].reverse()) {
      size += pack.size
      if (size > LARGEST_PACK) kept.delete(id)
    }
  }

  return {
    /** Answers the name under which the pack of a request can be fetched, or why there is none. */
    async keep(body: Blob): Promise<{ id?: string; fault?: string }> {
      const { hasPack, fault } = await verdictOn(new Uint8Array(await body.arrayBuffer()))
      if (!hasPack) return { fault }
      const id = randomUUID()
      kept.set(id, body)
      makeRoom()
      setTimeout(() => kept.delete(id), KEPT).unref()
      return { id }
    },
    read: (id: string): Blob | undefined => kept.get(id),
  }
}

export type ReceivedPacks = ReturnType<typeof keepReceivedPacks>
