/** All addresses of Google that the desk uses. */
export const google = {
  signIn: 'https://accounts.google.com/o/oauth2/v2/auth',
  api: 'https://www.googleapis.com',
  /** Only what the desk itself has made there. */
  scope: 'https://www.googleapis.com/auth/drive.file',
  folder: 'https://drive.google.com/drive/folders/',
  myDrive: 'https://drive.google.com/drive/my-drive',
}

export const CLIENT_ID_SUFFIX = '.apps.googleusercontent.com'
export const CLIENT_SECRET_PREFIX = 'GOCSPX-'

export function isValidGoogleClientId(value: unknown): value is string {
  const id = typeof value === 'string' ? value.trim() : ''
  return id.length > 20 && id.endsWith(CLIENT_ID_SUFFIX) && !id.startsWith(CLIENT_SECRET_PREFIX)
}

export const BACKUP_FOLDER = 'Zolva VJ Backup'

/** One version of the church's copy, by Drive's own clock. */
export interface DriveCopy {
  id: string
  modifiedTime: string
}

export const isSameCopy = (a: DriveCopy, b: DriveCopy): boolean => a.id === b.id && a.modifiedTime === b.modifiedTime

/** A version of the copy that this computer has sent or taken, and what the operator's work was like in it. */
export interface KnownCopy extends DriveCopy {
  work: string
}

/** The line that stands before a snapshot on its way to the host. */
export interface SnapshotHead {
  churchSpace: string
  /** The version that may be replaced: any, when the operator asked for it; without one only a first copy is made. */
  replaces?: DriveCopy | 'any'
  /** What the operator's work is like in it. */
  work: string
}

/** The copy's file, one for each church. */
export function getSpaceFilename(churchSpace: string): string {
  const slug = churchSpace.trim().replace(/[^\w-]+/g, '_')
  return `ZOLVA_VJ_Backup_${slug || 'Mi_Iglesia'}.json`
}
