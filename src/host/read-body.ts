import type { IncomingMessage } from 'node:http'

/** Milliseconds that a body may take for each of these many bytes: what has arrived of it takes memory, and others wait. */
const PATIENCE = 10_000
const STEP = 64 * 1024

/** A request's body; nothing when it is longer than it may be. One that rests or trickles is dropped with its connection. */
export async function readParts(
  request: IncomingMessage,
  mostBytes: number,
): Promise<Buffer<ArrayBuffer>[] | undefined> {
  const parts: Buffer<ArrayBuffer>[] = []
  let size = 0
  let due = STEP
  const clock = setInterval(() => {
    if (size < due) request.destroy()
    due = size + STEP
  }, PATIENCE)
  try {
    for await (const part of request as AsyncIterable<Buffer<ArrayBuffer>>) {
      size += part.length
      // Read to its end, so that the answer arrives.
      if (size <= mostBytes) parts.push(part)
      else if (size > 4 * mostBytes) return undefined
    }
    return size <= mostBytes ? parts : undefined
  } finally {
    clearInterval(clock)
  }
}

/** The same as text. */
export async function readBody(request: IncomingMessage, mostBytes: number): Promise<string | undefined> {
  const parts = await readParts(request, mostBytes)
  return parts && Buffer.concat(parts).toString('utf8')
}

/** What a JSON text holds, or nothing. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}
