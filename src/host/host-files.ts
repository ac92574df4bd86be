import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { mkdir, rename, writeFile } from 'node:fs/promises'
import { homedir } from 'node:os'
import { dirname, join } from 'node:path'

const folderOfPrograms = () => {
  if (process.platform === 'win32') return process.env.APPDATA ?? join(homedir(), 'AppData', 'Roaming')
  if (process.platform === 'darwin') return join(homedir(), 'Library', 'Application Support')
  return process.env.XDG_CONFIG_HOME || join(homedir(), '.config')
}

/** Where the desk keeps what it stores for this user. */
export const userDataDir = (): string => join(folderOfPrograms(), 'Zolva VJ Studio')

export function readJsonSafe<Content>(file: string, fallback: Content): Content {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return fallback
  }
}

/** Replaces the file whole, so that a power cut leaves the old one or the new one; tells whether it was written. */
export function writeJsonSafe(file: string, content: unknown): boolean {
  try {
    mkdirSync(dirname(file), { recursive: true })
    const unfinished = `${file}.part`
    writeFileSync(unfinished, JSON.stringify(content, null, 2), { flush: true })
    renameSync(unfinished, file)
    return true
  } catch {
    return false
  }
}

/** The same for a large file, whose content the host never looks into. It goes on with its work meanwhile. */
export async function replaceFile(file: string, content: Blob): Promise<boolean> {
  try {
    await mkdir(dirname(file), { recursive: true })
    const unfinished = `${file}.part`
    await writeFile(unfinished, content.stream(), { flush: true })
    await rename(unfinished, file)
    return true
  } catch {
    return false
  }
}
