import type { ServerResponse } from 'node:http'
import { setTimeout as rest } from 'node:timers/promises'
import { NO_OUTPUT } from '#model/desk/bridge'
import type { Told } from './operations'

/** Milliseconds from one picture to the next. */
const PAUSE = 45
const BOUNDARY = 'zolvaframe'
/** Milliseconds of sending, and of rest after it: the desk's own windows come first, and half of a core is theirs. */
const TURN = 5
/** Pictures under way together. The system copies each as soon as its viewer has room for it, and meanwhile nobody is answered. */
const AT_ONCE = 4
/** Milliseconds after which a picture under way is not waited for. */
const STALLED = 50
/** Milliseconds after which one who takes nothing is gone: a phone that fell asleep never says so. */
const PATIENCE = 60_000

type Frame = NonNullable<ReturnType<Told['latestFrames']['get']>>

interface Viewer {
  response: ServerResponse
  address: string
  /** Nobody may have watched for an hour: the picture from then would flash up on the stream. */
  before?: Frame
}

function partOf({ buf, mime }: Frame): Buffer {
  const head = `--${BOUNDARY}\r\nContent-Type: ${mime}\r\nContent-Length: ${buf.length}\r\n\r\n`
  return Buffer.concat([Buffer.from(head), buf, Buffer.from('\r\n')])
}

/** Those who watch outputs from the network. `tellWatched` is called while somebody does: the console draws for them alone. */
export function createViewers(told: Pick<Told, 'latestFrames' | 'outputKeys'>, tellWatched: (outKey: string) => void) {
  const viewers = new Set<Viewer>()
  let clock: ReturnType<typeof setInterval> | undefined
  let isSending = false

  /** All addresses that name no output share one picture. */
  const outputAt = (address: string) => (told.outputKeys.includes(address) ? address : NO_OUTPUT)

  /** One picture to each viewer. However many they are, whoever else asks something of the host is answered in between. */
  async function send(): Promise<void> {
    const parts = new Map<string, { frame: Frame; part: Buffer } | undefined>()
    const latestOf = (outKey: string) => {
      if (!parts.has(outKey)) {
        tellWatched(outKey)
        const frame = told.latestFrames.get(outKey)
        parts.set(outKey, frame?.buf.length ? { frame, part: partOf(frame) } : undefined)
      }
      return parts.get(outKey)
    }
    const underWay = new Set<Promise<unknown>>()
    let turnEnds = performance.now() + TURN
    for (const { response, address, before } of [...viewers]) {
      const latest = latestOf(outputAt(address))
      // A slow viewer misses pictures; kept for him, they would fill the machine's memory.
      if (!latest || latest.frame === before || response.writableNeedDrain || response.destroyed) continue
      const isTaken = new Promise((taken) => response.write(latest.part, taken))
      const sending = Promise.race([isTaken, rest(STALLED)]).finally(() => underWay.delete(sending))
      underWay.add(sending)
      while (underWay.size >= AT_ONCE) await Promise.race(underWay)
      if (performance.now() < turnEnds) continue
      await rest(TURN)
      turnEnds = performance.now() + TURN
    }
  }

  async function tick(): Promise<void> {
    if (isSending) return
    isSending = true
    await send().catch((error) => console.error('Viewers get no picture:', error))
    isSending = false
  }

  return {
    add(response: ServerResponse, address: string): void {
      response.writeHead(200, {
        'cache-control': 'no-cache',
        'content-type': `multipart/x-mixed-replace; boundary=${BOUNDARY}`,
      })
      response.flushHeaders()
      const outKey = outputAt(address)
      const viewer = { response, address, before: told.latestFrames.get(outKey) }
      viewers.add(viewer)
      response.setTimeout(PATIENCE, () => response.destroy())
      response.on('close', () => {
        viewers.delete(viewer)
        if (viewers.size > 0) return
        clearInterval(clock)
        clock = undefined
      })
      clock ??= setInterval(tick, PAUSE)
      tellWatched(outKey)
    },
    close(): void {
      for (const { response } of viewers) response.destroy()
    },
  }
}

export type Viewers = ReturnType<typeof createViewers>
