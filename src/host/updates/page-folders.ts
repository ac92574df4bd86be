import { existsSync, renameSync, rmSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { isRecord } from '#model/basics/plain-data'
import { BASE_EXE_VERSION } from '#model/basics/product'
import { compareSemver } from '#model/basics/versions'
import type { AppVersion } from '#model/desk/bridge'
import { readJsonSafe } from '../host-files'

export const META_FILE = 'ota_meta.json'

/** The pages that came with the program, and an installed update that runs in their place while it is newer. */
export function openPageFolders(dataFolder: string, shippedPages: string) {
  const liveAppDir = join(dataFolder, 'live_app')
  /** Output windows that stand open still load from it, and the desk returns to it when the new pages fail. */
  const formerDir = join(dataFolder, 'live_app_before')

  const shipped: AppVersion = {
    entryHtml: join(shippedPages, 'app.html'),
    rootDir: shippedPages,
    activeVersion: BASE_EXE_VERSION,
    baseExeVersion: BASE_EXE_VERSION,
    isHotPatched: false,
    installedAt: '',
  }

  function getActiveAppEntryAndVersion(): AppVersion {
    const meta = readJsonSafe<unknown>(join(liveAppDir, META_FILE), undefined)
    const entryHtml = join(liveAppDir, 'app.html')
    if (!isRecord(meta) || !meta.version || !existsSync(entryHtml)) return shipped
    const activeVersion = String(meta.version)
    if (compareSemver(activeVersion, BASE_EXE_VERSION) <= 0) return shipped
    const installedAt = String(meta.installedAt ?? '')
    return { ...shipped, entryHtml, rootDir: liveAppDir, activeVersion, isHotPatched: true, installedAt }
  }

  /** Moves the installed update out of the way. */
  function setAside(): void {
    if (!existsSync(liveAppDir)) return
    rmSync(formerDir, { recursive: true, force: true })
    renameSync(liveAppDir, formerDir)
  }

  return {
    shippedPages,
    dataFolder,
    getActiveAppEntryAndVersion,
    /** Where a file of a page may lie: names of scripts change with their content, so windows of either version find theirs. */
    all: () => [...new Set([getActiveAppEntryAndVersion().rootDir, formerDir, shippedPages])],
    /** Puts new pages in place of the installed ones; when that fails, those are back. */
    replaceBy(folder: string): void {
      // A version that was rolled back does not return when this one fails.
      rmSync(formerDir, { recursive: true, force: true })
      setAside()
      try {
        renameSync(folder, liveAppDir)
      } catch (error) {
        if (existsSync(formerDir)) renameSync(formerDir, liveAppDir)
        throw error
      }
    },
    setAside,
    /** The pages before the installed ones run again: an update or, without one, the shipped pages. */
    takeBack(): void {
      rmSync(liveAppDir, { recursive: true, force: true })
      if (existsSync(formerDir)) renameSync(formerDir, liveAppDir)
    },
    forgetFormer: () => rm(formerDir, { recursive: true, force: true }).catch(() => {}),
  }
}

export type PageFolders = ReturnType<typeof openPageFolders>
