/** Bytes of the longest answer that a page reads from the web: one without end would take all memory. */
const LARGEST = 64 * 1024 * 1024

/** All of an answer from the web; fails when it is too large. */
export async function readReply({ body }: Response): Promise<ArrayBuffer> {
  const reader = body?.getReader()
  const parts: Uint8Array<ArrayBuffer>[] = []
  let size = 0
  for (let next = await reader?.read(); next?.value; next = await reader?.read()) {
    parts.push(next.value)
    size += next.value.length
    if (size <= LARGEST) continue
    void reader?.cancel()
    throw new Error('La respuesta pasa de 64 MB, el máximo')
  }
  return new Blob(parts).arrayBuffer()
}

export const readReplyJson = async (reply: Response): Promise<unknown> =>
  JSON.parse(new TextDecoder().decode(await readReply(reply)))
