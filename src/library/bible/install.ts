import type { BibleCatalogEntry } from './catalogue'

/** What came of one installation, for the message that ends it. */
export interface InstalledBibles {
  /** The verses read from all files together. */
  verses: number
  /** The versions they are in, in the order of the files; the first one is in use now. */
  versions: string[]
  /** The files that brought no verse, and why: without a reason they had none. */
  failed: { name: string; reason?: string }[]
  /** Whether the next start finds it all. When not, it is there until the console closes. */
  isKept: boolean
}

/** Told before each file, and with `done` equal to `total` while everything is stored. */
export type InstallProgress = (progress: { done: number; total: number; name: string }) => void

/** Installs Bible files that the operator chose. */
export async function importBibleFiles(files: readonly File[], tell?: InstallProgress): Promise<InstalledBibles> {
  tell?.({ done: 0, total: files.length, name: '' })
  throw new Error('Not there yet')
}

/** Downloads files of the catalogue one after the other, and installs what arrives. */
export async function downloadBibles(
  entries: readonly BibleCatalogEntry[],
  tell?: InstallProgress,
): Promise<InstalledBibles> {
  tell?.({ done: 0, total: entries.length, name: '' })
  throw new Error('Not there yet')
}

/** Downloads and installs the file behind a link that somebody pasted; without a code its version is found in the file. */
export async function downloadBibleLink(link: string, versionCode = ''): Promise<InstalledBibles> {
  throw new Error(`Not there yet: ${link} ${versionCode}`)
}
