import type { BibleVerseRow } from '#model/bible/bible-records'

/** A file that may hold a Bible. */
export interface BibleFile {
  name: string
  content: Blob | string
  /** The version that it is stored under; without one the file tells it. */
  code?: string
  /** Whether the operator wants it in place of what is there of its version. */
  mayReplace?: boolean
}

/** What the worker is sent for. */
export interface Errand {
  /** "elsewhere": the other console has stored it. */
  why: 'start' | 'files' | 'versions' | 'elsewhere'
  /** The host's copy; nothing while it has none, or where no host is. */
  onDisk: Blob | null
  files: readonly BibleFile[]
  /** The versions that the desk has. */
  installed: readonly string[]
  /** What there is as long as nothing is stored. */
  sample: readonly BibleVerseRow[]
}

export interface FileFindings {
  name: string
  version: string
  /** How many of its verses are in the table now. */
  verses: number
  /** Other texts of its version are there, and stay. */
  isTaken?: boolean
  /** Why it could not be read. */
  reason?: string
}

/** What the worker comes back with. The verses go ahead, some thousands at a time, as JSON. */
export interface Findings {
  files: FileFindings[]
  versions: string[]
  /** Whether the browser's own copy has it all. */
  isInDatabase: boolean
  /** What the host is to keep from now on, when its copy is another one. */
  forDisk?: Blob
}
