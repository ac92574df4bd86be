import type { IncomingMessage } from 'node:http'

/** Milliseconds in which a body has to go on: what has arrived of it takes memory. */
const PATIENCE = 10_000

/** A request's body; nothing when it is longer than it may be. One that rests is dropped with its connection. */
export async function readParts(
  request: IncomingMessage,
  mostBytes: number,
): Promise<Buffer<ArrayBuffer>[] | undefined> {
  const parts: Buffer<ArrayBuffer>[] = []
  let size = 0
  request.setTimeout(PATIENCE)
  for await (const part of request as AsyncIterable<Buffer<ArrayBuffer>>) {
    size += part.length
    // Read to its end, so that the answer arrives.
    if (size <= mostBytes) parts.push(part)
    else if (size > 4 * mostBytes) return undefined
  }
  request.setTimeout(0)
  return size <= mostBytes ? parts : undefined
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
