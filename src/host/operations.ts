/*
 * Gathers what pages can ask of the host into one object. Much of it is handed straight on to the
 * service that does the work; the rest checks the request, fills in defaults or turns a failure
 * into an answer. What pages tell about frames, outputs, state and ports is written into the
 * shared `Told`, where others read it. Media folders and the Bible live in the data folder and so
 * outlast a restart.
 */
import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import { networkInterfaces } from 'node:os'
import { join } from 'node:path'
import { or } from '#model/basics/arithmetic'
import { asRecord, asText } from '#model/basics/plain-data'
import {
  type BridgeState,
  type HostOperations,
  NO_OUTPUT,
  type OutputFrame,
  type ServerPorts,
} from '#model/desk/bridge'
import { keepClock } from './desk-clock'
import type { DeskRoom } from './desk-room'
import type { DriveOperations } from './drive/drive'
import { fetchUrl } from './fetch-url'
import { replaceFile } from './host-files'
import { keepOnAir, keepShown, recallOnAir, recallShown } from './kept-on-air'
import { answerTo } from './may-command'
import { type MediaFolders, scanMediaFolderFiles } from './media-folders'
import type { NetworkServer } from './network-server'
import type { Osc } from './osc'
import { pathsOfFiles } from './paths-of-files'
import type { ReceivedPacks } from './received-packs'
import { measureDesk } from './system-stats'
import type { UpdateOperations } from './updates/updates'
import { DISPLAY_WINDOW, type Windows } from './windows'

/** What the pages last told, for whoever asks from the network. */
export interface Told {
  /**
   * The last frame of each output, by its key; a new one replaces the one before.
   */
  latestFrames: Map<string, { buf: Uint8Array; mime: string }>
  outputKeys: readonly string[]
  bridgeState: BridgeState
  /** Those that are open; 0 for none. */
  serverPorts: ServerPorts
}

/**
 * `told` is changed in place and never replaced, so whoever holds the same object sees each
 * change.
 */
interface Services {
  dataFolder: string
  told: Told
  windows: Windows
  network: NetworkServer
  room: DeskRoom
  packs: ReceivedPacks
  mediaFolders: MediaFolders
  osc: Osc
  /**
   * Gives undefined when no folder was chosen.
   */
  chooseFolder: (title: string) => Promise<string | undefined>
  openOutside: (address: string) => Promise<unknown>
  updates: UpdateOperations
  drive: DriveOperations
}

/**
 * A frame without a key or without an image is dropped, and the last good one stays.
 */
function pushOutputFrame(told: Told, { outKey, imgBuf, mime }: OutputFrame): void {
  if (outKey && imgBuf) told.latestFrames.set(outKey, { buf: imgBuf, mime: or(mime, 'image/jpeg') })
}

/**
 * One computer can have several, so the label tells the network interface too. IPv6 and loopback
 * addresses are left out.
 */
const lanAddresses = () =>
  Object.entries(networkInterfaces()).flatMap(([name, addresses = []]) =>
    addresses
      .filter(({ family, internal }) => family === 'IPv4' && !internal)
      .map(({ address }) => ({ ip: address, label: `📡 ${name} — ${address}` })),
  )

/**
 * Takes numbers and texts alike: '8095' gives 8095, and a text that starts with no number gives
 * the fallback.
 */
const portOf = (value: unknown, fallback: number) => or(Number.parseInt(String(value), 10), fallback)

/** One function for each thing that pages can ask. */
export function createOperations(services: Services): HostOperations {
  const {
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
    updates,
    drive,
  } = services
  const bibleFile = join(dataFolder, 'zolva_bible_cache.json')

  return {
    refocusMainWindow: windows.refocusMain,
    async openExternalUrl(address) {
      // Other schemes, such as file:, never reach the system's opener.
      if (!/^https?:\/\//i.test(address)) return { ok: false }
      await openOutside(address)
      return { ok: true }
    },
    // Passes the request alone, since a second argument would change the time limit.
    fetchUrl: (request) => fetchUrl(request),
    getSystemStats: measureDesk(() => windows.main.browser()),
    // The first entry is a plain text, the others are records with `ip` and `label`.
    getLanIps: () => ['127.0.0.1', ...lanAddresses()],
    sendOscPacket: (packet) => osc.send(packet),

    keepClock: (ahead) => keepClock(dataFolder, ahead),
    keepOnAir,
    recallOnAir,
    keepShown,
    recallShown,

    // Frames of outputs that no longer exist would otherwise stay in memory and be served as if
    // current. The one under NO_OUTPUT belongs to none in the list, so it is kept.
    tellOutputs(outKeys) {
      told.outputKeys = outKeys
      for (const key of told.latestFrames.keys()) {
        if (!outKeys.includes(key) && key !== NO_OUTPUT) told.latestFrames.delete(key)
      }
    },
    pushOutputFrame: (frame) => pushOutputFrame(told, frame),
    // A missing state counts as an empty one, so readers always find an object.
    updateBridgeState(state) {
      told.bridgeState = state ?? {}
      answerTo(asText(told.bridgeState.address))
      room.takeState(told.bridgeState)
    },
    askRoom: (action, body) => room.answer(action, asRecord(body)),
    // A port left undefined stays as it is. Each failure is caught by itself, so when 8090 is
    // taken, `refused` holds { http: 'EADDRINUSE' } while OSC still gets its port.
    async setServerPorts(wanted) {
      const refused: Partial<Record<keyof ServerPorts, string>> = {}
      const refuse = (name: keyof ServerPorts) => (error: NodeJS.ErrnoException) => {
        refused[name] = error.code ?? error.message
      }
      await Promise.all([
        wanted.http !== undefined && network.listen(portOf(wanted.http, 8090), wanted.besides).catch(refuse('http')),
        wanted.osc !== undefined && osc.listen(portOf(wanted.osc, 8091)).catch(refuse('osc')),
      ])
      // Asks for the ports really open instead of trusting the wish: a refused OSC port leaves the
      // listener on the one before. This must come after both attempts have ended.
      Object.assign(told.serverPorts, { http: network.port(), osc: osc.port() })
      return { ok: true, serverPorts: told.serverPorts, refused }
    },
    // Starts nothing; it repeats the wish and adds the address under which the output is served,
    // with the HTTP port open now.
    toggleNdiOutput: ({ outKey, enabled }) => ({
      ok: true,
      outKey,
      enabled,
      streamUrl: `http://127.0.0.1:${told.serverPorts.http}/out/${outKey}`,
    }),

    openOutputWindow: windows.openOutput,
    focusOutputWindow: windows.focusOutput,
    closeOutputWindow: windows.closeOutput,
    listOutputWindows: windows.listOutputs,
    leaveFullScreen: windows.leaveFullScreen,
    saveOutputWinPref() {},
    async openOutputOnDisplay({ displayIndex = -1, winKey, url = '/' }) {
      // The prefix marks windows opened by display.
      const name = DISPLAY_WINDOW + or(winKey, 'out_main')
      await windows.openOutput({ name, address: url, width: 1280, height: 720, displayIndex })
      return { ok: true }
    },
    closeAllOutputs: windows.closeDisplays,

    // The kinds must stand in the same order as the names that take the results.
    async loadSavedMediaFolders() {
      const [loops, videos, images, audio] = await Promise.all(
        ['loops', 'videos', 'images', 'audio'].map(mediaFolders.filesOf),
      )
      return { loops, videos, images, audio }
    },
    // A cancelled dialog gives no `error`, a failure does. The folder is remembered before it is
    // scanned, so it stays remembered when the scan fails.
    async pickMediaFolder(kind) {
      try {
        const folderPath = await chooseFolder(`Seleccionar carpeta local de ${or(kind, 'loops')}`)
        if (!folderPath) return { ok: false, files: [] }
        mediaFolders.remember(or(kind, 'loops'), folderPath)
        return { ok: true, folderPath, files: await scanMediaFolderFiles(folderPath) }
      } catch (error) {
        return { ok: false, files: [], error: (error as Error).message }
      }
    },
    // The files are looked up in the page where they were picked; if that window is gone, none are
    // kept.
    async keepPickedFiles(picked) {
      const page = await windows.pageOf(picked.windowName)
      return page ? mediaFolders.rememberFiles(await pathsOfFiles(page, picked.pick), picked) : []
    },
    forgetMediaFiles: mediaFolders.forget,
    // The id comes as a body whose text has to be read first; an unknown one gives null.
    readReceivedPack: async (id) => packs.read(await id.text()) ?? null,
    // A failed write gives `ok: false` and leaves the Bible saved before.
    saveBibleDisk: async (bible) => ({ ok: await replaceFile(bibleFile, bible) }),
    loadBibleDisk: async () => (existsSync(bibleFile) ? new Blob([await readFile(bibleFile)]) : null),

    ...drive,
    ...updates,
  }
}
