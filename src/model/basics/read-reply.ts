const MEGABYTE = 1024 * 1024

/** All of an answer; fails when it has more megabytes than `most`, since one without end would take all memory. */
export async function readReply({ body }: Response, most = 64): Promise<ArrayBuffer> {
  const reader = body?.getReader()
  const parts: Uint8Array<ArrayBuffer>[] = []
  let size = 0
  for (let next = await reader?.read(); next?.value; next = await reader?.read()) {
    parts.push(next.value)
    size += next.value.length
    if (size <= most * MEGABYTE) continue
    void reader?.cancel()
    throw new Error(`La respuesta pasa de ${most} MB, el máximo`)
  }
  // A blob would need room on the disk.
  const whole = new Uint8Array(size)
  let at = 0
  for (const part of parts) {
    whole.set(part, at)
    at += part.length
  }
  return whole.buffer
}

export const readReplyJson = async (reply: Response): Promise<unknown> =>
  JSON.parse(new TextDecoder().decode(await readReply(reply)))
