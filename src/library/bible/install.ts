import { reasonOf } from '#model/basics/reason-of'
import { zolvaSafeFetchText } from '../safe-fetch'
import { type BibleCatalogEntry, bibleRepository } from './catalogue'
import type { BibleFile, FileFindings } from './errand'
import { keepBible } from './keep-bible'
import { convertGithubBlobToRawUrl } from './raw-address'
import { useVersion } from './versions'

/** What came of one installation, for the message that ends it. */
export interface InstalledBibles {
  /** The verses read from all files together. */
  verses: number
  /** The versions they are in, in the order of the files; the first one is in use now. */
  versions: string[]
  /** The files that brought no verse, and why: without a reason there was none in them. */
  failed: { name: string; reason?: string }[]
  /** The versions that stay as they were, since the operator wants it so. */
  left: string[]
  /** Whether the next start finds it all. When not, it is there until the console closes. */
  isKept: boolean
}

/** Told before each file, and with `done` equal to `total` while everything is stored. */
type InstallProgress = (progress: { done: number; total: number; name: string }) => void

/** Asks whether these files may take the place of what is there in their versions. */
type MayReplace = (versions: readonly string[]) => Promise<boolean>

type Failed = InstalledBibles['failed']

async function keep(arrived: readonly BibleFile[]) {
  const refuse = (error: unknown) => ({
    files: arrived.map(({ name }): FileFindings => ({ name, version: '', verses: 0, reason: reasonOf(error) })),
    isKept: true,
  })
  return arrived.length > 0 ? keepBible('files', arrived).catch(refuse) : { files: [], isKept: true }
}

const versionsOf = (files: readonly FileFindings[]) => [...new Set(files.map(({ version }) => version))]

/** All files are stored together, and the first version that they bring is in use from then on. */
async function install(arrived: BibleFile[], failed: Failed, mayReplace: MayReplace): Promise<InstalledBibles> {
  const first = await keep(arrived)
  const taken = first.files.filter(({ isTaken }) => isTaken)
  const isAgreed = taken.length > 0 && (await mayReplace(versionsOf(taken)))
  const replacing = arrived.filter((_, index) => isAgreed && first.files[index]?.isTaken)
  const second = await keep(replacing.map((file) => ({ ...file, mayReplace: true })))

  const files = [...first.files.filter(({ isTaken }) => !isTaken), ...second.files]
  const brought = files.filter(({ verses }) => verses > 0)
  const versions = versionsOf(brought)
  if (versions[0]) useVersion(versions[0])
  return {
    verses: brought.reduce((sum, { verses }) => sum + verses, 0),
    versions,
    failed: [...failed, ...files.filter(({ verses }) => verses === 0)],
    left: isAgreed ? [] : versionsOf(taken),
    // Each time all that was refused before goes along.
    isKept: replacing.length > 0 ? second.isKept : first.isKept,
  }
}

/** Installs Bible files that the operator chose. */
export const importBibleFiles = (files: readonly File[], mayReplace: MayReplace): Promise<InstalledBibles> =>
  install(
    files.map((file) => ({ name: file.name, content: file })),
    [],
    mayReplace,
  )

interface Download {
  name: string
  address: string
  code?: string
}

/** One after the other; one that fails keeps none of the others away. */
async function download(
  wanted: readonly Download[],
  mayReplace: MayReplace,
  tell?: InstallProgress,
): Promise<InstalledBibles> {
  const total = wanted.length
  const arrived: BibleFile[] = []
  const failed: Failed = []
  for (const [done, { name, address, code }] of wanted.entries()) {
    tell?.({ done, total, name })
    try {
      arrived.push({ name, content: await zolvaSafeFetchText(convertGithubBlobToRawUrl(address)), code })
    } catch (error) {
      console.warn(`${name} cannot be downloaded:`, error)
      failed.push({ name, reason: reasonOf(error) })
    }
  }
  tell?.({ done: total, total, name: '' })
  return install(arrived, failed, mayReplace)
}

/** Downloads files of the catalogue and installs what arrives. */
export const downloadBibles = (
  entries: readonly BibleCatalogEntry[],
  mayReplace: MayReplace,
  tell?: InstallProgress,
): Promise<InstalledBibles> =>
  download(
    entries.map(({ file, code }) => ({ name: file, address: bibleRepository.files + file, code })),
    mayReplace,
    tell,
  )

/** Downloads and installs the file behind a link that somebody pasted; without a code the file tells its version. */
export function downloadBibleLink(link: string, versionCode: string, mayReplace: MayReplace): Promise<InstalledBibles> {
  const address = link.trim()
  const name = address.slice(address.lastIndexOf('/') + 1).split('?')[0] || 'CustomBible.xml'
  return download([{ name, address, code: versionCode }], mayReplace)
}
