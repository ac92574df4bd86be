import type { ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { EXTERNAL_COMMAND_CHANNEL, hostOperations } from '#model/bridge'
import { BASE_EXE_VERSION } from '#model/product'
import { serveBridge } from './bridge-server'
import { launchBrowser } from './launch-browser'
import { openMediaFolders } from './media-folders'
import { takeDataFolder } from './one-desk'
import { createOperations, type Told } from './operations'
import { openOscSocket } from './osc'
import { installDesktop } from './page-script'
import { servePages } from './page-server'
import { DISPLAY_WINDOW, MAIN_WINDOW, takeWindows, type Windows } from './windows'

interface HostSettings {
  dataFolder: string
  /** The built pages; "app.html" is the console. */
  pagesFolder: string
  isHeadless: boolean
  chooseFolder: (title: string) => Promise<string | undefined>
  openOutside: (address: string) => Promise<unknown>
}

const pageScript = `(${installDesktop})(${JSON.stringify({
  operations: hostOperations,
  externalCommandChannel: EXTERNAL_COMMAND_CHANNEL,
  platform: process.platform,
  mainWindow: { name: MAIN_WINDOW, title: `Zolva VJ Studio v${BASE_EXE_VERSION}` },
  displayWindowPrefix: DISPLAY_WINDOW,
})})`

/** Opens the desk. When it is open already on the same data, that one comes to the front and the answer is nothing. */
export async function startHost({ dataFolder, pagesFolder, isHeadless, chooseFolder, openOutside }: HostSettings) {
  let windows: Windows | undefined
  const door = await takeDataFolder(dataFolder, () => windows?.focusMain())
  if (!door) return undefined

  const mediaFolders = openMediaFolders(dataFolder)
  const pages = await servePages({ pagesFolder, pageScript, offeredFile: mediaFolders.offeredFile })
  const browser = await launchBrowser(pages, dataFolder, isHeadless)
  windows = await takeWindows(browser)

  const told: Told = { latestFrames: new Map(), bridgeState: {}, serverPorts: { http: 8090, osc: 8000 } }
  const osc = openOscSocket()
  const operations = createOperations({ dataFolder, told, windows, mediaFolders, osc, chooseFolder, openOutside })
  const { sendExternalCommand } = serveBridge(pages, operations, MAIN_WINDOW)

  /** Tells whether the browser ended in order. */
  const closed = once(browser.process() as ChildProcess, 'exit').then(([exitCode]) => {
    for (const server of [door, pages.server, osc]) server.close()
    pages.server.closeAllConnections()
    return exitCode === 0
  })
  const close = async () => {
    await browser.close()
    await closed
  }
  windows.main.on('close', close)
  await windows.showMain('/app.html')

  return {
    browser,
    windows,
    told,
    sendExternalCommand,
    /** For an operator whose own screen is covered. */
    async clearDisplays() {
      await windows.closeDisplays()
      sendExternalCommand({ cmd: 'close_all_outputs_hotkey' })
    },
    close,
    closed,
  }
}
