import { endWhenSilent } from '#draw/ask-worker'
import type { BibleVerseRow } from '#model/bible/bible-records'
import { raise } from '#state/hub'
import { SMALL_BIBLE_KEY } from '#state/load-bible'
import { state } from '#state/state'
import { store } from '#state/store'
import type { BibleFile, Errand, FileFindings, Findings } from './errand'
import { isSampleBible } from './verse-table'
import { registerBibleVersion } from './versions'

const NAME = 'zolvavj_bible'
const sample = state.bibleDb

/** Up to so many verses stand with the other stored values, too. */
const SMALL = 450

const otherConsole = new BroadcastChannel(NAME)
otherConsole.onmessage = () => void keepBible('elsewhere')

/** Files that the host refused, say on a full disk: they go along with whatever is stored next. */
let unkept: readonly BibleFile[] = []

/** Sends a worker out, which comes back with the whole table. */
function sendWorker(errand: Errand): Promise<Findings & { verses: BibleVerseRow[] }> {
  const worker = new Worker(new URL('./run-errand.ts', import.meta.url), { type: 'module' })
  const verses: BibleVerseRow[] = []
  return new Promise<Findings & { verses: BibleVerseRow[] }>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<string | Findings>) => {
      if (typeof data === 'string') verses.push(...JSON.parse(data))
      else resolve({ ...data, verses })
    }
    worker.onerror = ({ message }) => reject(new Error(message))
    endWhenSilent(worker, reject)
    worker.postMessage(errand)
  }).finally(() => worker.terminate())
}

/** The host's copy, or nothing when it has none. One that can't be read is undefined, and is not written over. */
const readDisk = () =>
  window.morvaneDesktop?.loadBibleDisk().catch((error) => {
    console.error('The host cannot read its copy of the Bible:', error)
    return undefined
  }) ?? null

async function writeDisk(file: Blob): Promise<boolean> {
  const answer = await window.morvaneDesktop?.saveBibleDisk(file).catch(() => undefined)
  return answer?.ok ?? false
}

/**
 * Brings together what is stored, these files and the table on show, and stores what changed. Everybody waits for
 * those before, also in the other console: so nothing is written over that was not read.
 */
export const keepBible = (
  why: Errand['why'],
  files: readonly BibleFile[] = [],
): Promise<{ files: FileFindings[]; isKept: boolean }> =>
  navigator.locks.request(NAME, async () => {
    const onDisk = await readDisk()
    const earlier = unkept
    const all = [...earlier, ...files]
    const found = await sendWorker({
      why,
      onDisk: onDisk ?? null,
      files: all,
      installed: state.BIBLE_VERSIONS_LIST,
      sample,
    })

    state.bibleDb = found.verses
    for (const code of found.versions) registerBibleVersion(code)
    raise('bible')

    const isOnDisk = found.forDisk && onDisk !== undefined && (await writeDisk(found.forDisk))
    // An older copy of the host would be found first.
    const isKept = isOnDisk || (onDisk === null && found.isInDatabase)
    if (all.length > 0) {
      const joined = all.filter((_, index) => !found.files[index]?.isTaken)
      unkept = isKept ? [] : joined.map((file) => ({ ...file, mayReplace: true }))
      if (found.verses.length <= SMALL) store.write({ [SMALL_BIBLE_KEY]: found.verses })
      if (isKept) otherConsole.postMessage('')
    }
    return { files: found.files.slice(earlier.length), isKept }
  })

let isBibleComing = false

/** Whether only a few verses are there, and no more to come: while the desk starts, they stand in for the stored Bible. */
export const lacksBible = (): boolean => !isBibleComing && isSampleBible()

function expectBible(isComing: boolean): void {
  isBibleComing = isComing
  raise('bible')
}

/** Brings in the Bible as it is stored; until then the screens have the sample, or the small table that was installed. */
export function loadMassiveBibleFromIndexedDB(): Promise<unknown> {
  expectBible(true)
  return keepBible('start')
    .catch((error) => console.error('The Bible cannot be read:', error))
    .finally(() => expectBible(false))
}
