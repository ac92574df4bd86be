// A worker: a pack may hold a hundred photos, and every click would wait for them.
import { answerQuestions } from '#draw/ask-worker'
import { reducedCopy } from '#draw/reduced-copy'
import { isRecord, type Plain } from '#model/basics/plain-data'
import { readPack, type StylePack } from '#model/packs/pack'
import { hasTooMany, LARGEST_PACK, MOST_VALUES, TOO_LARGE, TOO_MANY } from '#model/packs/pack-size'

/** What came from a file, from the relay, or from another program that has read it already. */
export interface PackQuestion {
  source: unknown
  width: number
  height: number
}

/** Characters. No address on the web or on a disk is longer. */
const LONGEST_ADDRESS = 5000

/** Answers in place of a picture one that is as large as an output shows it. Films and what is no picture are left out. */
async function reducedAddress(address: string, width: number, height: number): Promise<string> {
  if (!address.startsWith('data:')) return address.length > LONGEST_ADDRESS ? '' : address
  const file = await (await fetch(address)).blob()
  return reducedCopy({ file, width, height })
}

async function reducePictures(record: Plain, width: number, height: number): Promise<void> {
  for (const [field, value] of Object.entries(record)) {
    if (typeof value === 'object' && value !== null) await reducePictures(value as Plain, width, height)
    else if (typeof value === 'string' && /url$/i.test(field))
      record[field] = await reducedAddress(value, width, height).catch(() => '')
  }
}

async function parsed(source: Blob | string): Promise<unknown> {
  if (source instanceof Blob && source.size > LARGEST_PACK) throw new Error(TOO_LARGE)
  const bytes = source instanceof Blob ? new Uint8Array(await source.arrayBuffer()) : new TextEncoder().encode(source)
  if (hasTooMany(bytes, MOST_VALUES)) throw new Error(TOO_MANY)
  try {
    return JSON.parse(new TextDecoder().decode(bytes))
  } catch {
    throw new Error('El archivo está dañado o no es un pack')
  }
}

async function contentOf(source: unknown): Promise<unknown> {
  const content = source instanceof Blob || typeof source === 'string' ? await parsed(source) : source
  // The relay's answer and what other programs send have the pack in them.
  if (!isRecord(content) || !('ok' in content || 'pack' in content)) return content
  if ('ok' in content && !content.ok) throw new Error(String(content.error))
  return content.pack
}

answerQuestions<PackQuestion>(async ({ source, width, height }): Promise<StylePack> => {
  const pack = readPack(await contentOf(source))
  await reducePictures(pack as unknown as Plain, width, height)
  return pack
})
