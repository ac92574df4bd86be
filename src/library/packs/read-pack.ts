import { askWorker } from '#draw/ask-worker'
import type { StylePack } from '#model/packs/pack'
import { masterSize } from '#outputs/master-size'
import { state } from '#state/state'
import type { PackQuestion } from './pack-reader'

/** Reads all of a pack from a file, its text or what it holds; fails when it is none. One after the other: photos take much memory. */
export const readStylePack = (source: unknown): Promise<StylePack> =>
  navigator.locks.request('style pack', () => {
    const worker = new Worker(new URL('./pack-reader.ts', import.meta.url), { type: 'module' })
    const [width, height] = masterSize(state)
    const question: PackQuestion = { source, width, height }
    return askWorker<StylePack>(worker, question).finally(() => worker.terminate())
  })
