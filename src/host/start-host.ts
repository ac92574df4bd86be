import { portsAtStart } from '#model/control/control-records'
import { EXTERNAL_COMMAND_CHANNEL, type ExternalCommandMessage, hostOperations } from '#model/desk/bridge'
import { serveBridge } from './bridge-server'
import { openClock } from './desk-clock'
import { openDeskRoom } from './desk-room'
import { type GoogleService, openDrive } from './drive/drive'
import { keepBrowser } from './keep-browser'
import { launchBrowser } from './launch-browser'
import { MAIN_WINDOW } from './main-window'
import { openMediaFolders } from './media-folders'
import { createNetworkServer } from './network-server'
import { takeDataFolder } from './one-desk'
import { createOperations, type Told } from './operations'
import { createOsc } from './osc'
import { installDesktop } from './page-script'
import { servePages } from './page-server'
import { keepReceivedPacks } from './received-packs'
import { openPageFolders } from './updates/page-folders'
import { keepUpdated } from './updates/updates'
import { createWindows, DISPLAY_WINDOW } from './windows'

interface HostSettings {
  dataFolder: string
  /** The built pages; "app.html" is the console. */
  pagesFolder: string
  /** The maker's public key: updates that it doesn't fit are not installed. */
  updateKeyFile?: string
  /** Milliseconds in which the console of an update has to draw. */
  startPatience?: number
  isHeadless: boolean
  /** For the browser, beside its usual ones. */
  browserSwitches?: readonly string[]
  chooseFolder: (title: string) => Promise<string | undefined>
  openOutside: (address: string) => Promise<unknown>
  /** Google itself, unless a test puts another in its place. */
  google?: GoogleService
}

const pageScript = (version: string, clock: ReturnType<ReturnType<typeof openClock>>) =>
  `(${installDesktop})(${JSON.stringify({
    operations: hostOperations,
    externalCommandChannel: EXTERNAL_COMMAND_CHANNEL,
    platform: process.platform,
    mainWindow: { name: MAIN_WINDOW, title: `Zolva VJ Studio v${version}` },
    displayWindowPrefix: DISPLAY_WINDOW,
    clock,
  })})`

/** Opens the desk. When it is open already on the same data, that one comes to the front and the answer is nothing. */
export async function startHost(settings: HostSettings) {
  const {
    dataFolder,
    pagesFolder,
    updateKeyFile = '',
    startPatience,
    isHeadless,
    browserSwitches,
    chooseFolder,
    openOutside,
  } = settings
  const windows = createWindows(dataFolder)
  const door = await takeDataFolder(dataFolder, windows.focusMain)
  if (!door) return undefined

  const clock = openClock(dataFolder)
  const mediaFolders = openMediaFolders(dataFolder)
  const folders = openPageFolders(dataFolder, pagesFolder)
  const version = () => folders.getActiveAppEntryAndVersion().activeVersion
  const updates = keepUpdated(folders, windows, updateKeyFile, startPatience)
  const pages = await servePages({
    folders: folders.all,
    pageScript: () => pageScript(version(), clock()),
    offeredFile: mediaFolders.offeredFile,
  })
  const told: Told = {
    latestFrames: new Map(),
    outputKeys: [],
    bridgeState: {},
    serverPorts: { http: 0, osc: 0 },
  }
  const command = (message: ExternalCommandMessage) => passCommand(message)
  const osc = createOsc(command)
  const room = openDeskRoom(dataFolder, command)
  const packs = keepReceivedPacks()
  const network = createNetworkServer({
    told,
    room,
    packs,
    tellWatched: (outKey) => void passCommand({ cmd: 'browser_out_subscriber', arg: outKey }),
    command,
    folders: folders.all,
    version,
    ports: () => told.serverPorts,
  })
  const drive = openDrive({ dataFolder, openOutside, service: settings.google })
  const operations = createOperations({
    dataFolder,
    told,
    windows,
    network,
    room,
    packs,
    mediaFolders,
    osc,
    chooseFolder,
    openOutside,
    updates: updates.operations,
    drive,
  })
  const { sendExternalCommand, passCommand } = serveBridge(pages, operations, MAIN_WINDOW)

  await operations.setServerPorts(portsAtStart())

  async function launch() {
    const browser = await launchBrowser(pages, dataFolder, isHeadless, browserSwitches)
    updates.expectConsole()
    return browser
  }
  const desk = await keepBrowser(launch, windows)
  const closed = desk.closed
    .finally(() => {
      updates.close()
      for (const server of [door, pages.server, osc, network]) server.close()
      pages.server.closeAllConnections()
    })
    .then(drive.farewell)

  return {
    /** The one that runs now. */
    get browser() {
      return desk.browser
    },
    windows,
    told,
    sendExternalCommand,
    /** For an operator whose own screen is covered by a page that fills a display. */
    async clearDisplays() {
      await windows.closeDisplays()
      sendExternalCommand({ cmd: 'close_all_outputs_hotkey' })
    },
    /** For one who wants nothing on any wall. The host closes the windows itself: the console may be busy. */
    async closeEverything() {
      sendExternalCommand({ cmd: 'close_all_outputs' })
      await windows.closeOutputs()
    },
    async close() {
      await desk.close()
      await closed
    },
    closed,
  }
}
