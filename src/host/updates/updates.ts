/*
 * Changes the page folders, then loads the main window from them and watches whether its console
 * comes up. Installation, rollback and failure all end in loadPages, which starts a deadline;
 * consoleStands stops it, and when it runs out, takeBack restores the pages before and loads them
 * the same way. Output windows are reloaded only after the new console stands, and the former
 * pages are deleted at a later report, when no reload of outputs is due.
 */
import { readFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import type { HostOperations } from '#model/desk/bridge'
import type { Windows } from '../windows'
import { installBundle } from './install'
import type { PageFolders } from './page-folders'

/** Milliseconds until the console draws; a tired machine takes 10 s. */
const PATIENCE = 45_000

export type UpdateOperations = Pick<
  HostOperations,
  'otaGetLocalInfo' | 'otaDownloadAndApply' | 'otaRollbackToFactory' | 'consoleStands'
>

const keyIn = (file: string) =>
  readFile(file).catch(() => {
    throw new Error('A este programa le falta la clave del fabricante, que comprueba las actualizaciones.')
  })

const failed = (error: unknown) => ({ ok: false, error: (error as Error).message }) as const

/** Installs new pages, returns to the shipped ones, and takes back a version whose console does not come up. */
export function keepUpdated(folders: PageFolders, windows: Windows, publicKeyFile: string, patience = PATIENCE) {
  let failedVersion: string | undefined
  /** Windows that opened before the pages changed. */
  let areOutputsOld = false
  let deadline: ReturnType<typeof setTimeout> | undefined

  /** Called whenever its page is about to load. */
  function expectConsole(): void {
    // Only one deadline may run; an older one would take back a version that has just begun to
    // load.
    clearTimeout(deadline)
    deadline = setTimeout(takeBack, patience)
  }

  async function loadPages(pause = 0): Promise<void> {
    const { activeVersion } = folders.getActiveAppEntryAndVersion()
    areOutputsOld = true
    windows.nameMain(`Zolva VJ Studio v${activeVersion}`)
    await wait(pause)
    // Set before the reload, so that the time also runs while the reload itself hangs.
    expectConsole()
    await windows.reloadMain()
  }

  /** The answer reaches the page before it is replaced. */
  const loadSoon = (pause: number) => void loadPages(pause).catch((error) => console.error('New pages fail:', error))

  function takeBack(): void {
    const { isHotPatched, activeVersion } = folders.getActiveAppEntryAndVersion()
    // The shipped pages have nothing to fall back to, which also ends the chain when one version
    // after another fails.
    if (!isHotPatched) return
    console.error(`The console of version ${activeVersion} does not come up: the one before returns.`)
    failedVersion = activeVersion
    folders.takeBack()
    loadSoon(0)
  }

  const operations: UpdateOperations = {
    otaGetLocalInfo: () => ({ ...folders.getActiveAppEntryAndVersion(), failedVersion }),
    async otaDownloadAndApply(update) {
      try {
        const version = await installBundle(update, folders, await keyIn(publicKeyFile))
        // Reached only after a successful installation; a failed one leaves the earlier mark.
        failedVersion = undefined
        loadSoon(350)
        return { ok: true, version }
      } catch (error) {
        return failed(error)
      }
    },
    async otaRollbackToFactory() {
      try {
        folders.setAside()
        loadSoon(250)
        // With the update set aside, the shipped pages are active, and theirs is the base version.
        return { ok: true, version: folders.getActiveAppEntryAndVersion().baseExeVersion }
      } catch (error) {
        return failed(error)
      }
    },
    async consoleStands() {
      clearTimeout(deadline)
      if (!areOutputsOld) return void folders.forgetFormer()
      areOutputsOld = false
      await windows.reloadOutputs()
    },
  }
  return { operations, expectConsole, close: () => clearTimeout(deadline) }
}
