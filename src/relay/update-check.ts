import { join } from 'node:path'
import { readJsonSafe } from '#host/host-files'
import { isRecord } from '#model/basics/plain-data'

const fields = ['latestVersion', 'changelog', 'releasedAt', 'minExeVersion', 'bundleUrl', 'installerUrl'] as const

/** The newest version, as "update.json" in the relay's folder names it. It is read anew: a version is published while the rooms go on. */
export function newestVersion(dataFolder: string) {
  const update = readJsonSafe<unknown>(join(dataFolder, 'update.json'), undefined)
  if (!isRecord(update) || !update.latestVersion) return { ok: false, error: 'No hay ninguna versión publicada' }
  return { ok: true, ...Object.fromEntries(fields.map((field) => [field, update[field]])) }
}
