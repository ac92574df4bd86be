import type { MediaKind } from '#model/media/media-records'
import type { OutputUse } from '#model/screens/output-records'
import type { DriveCopy, KnownCopy } from './google-drive'

type Answer<Success> = ({ ok: true } & Success) | { ok: false; error: string }

export interface WebRequest {
  url: string
  opts?: { method?: string; headers?: Record<string, string>; body?: string }
}
export type WebAnswer = { ok: boolean; status: number; body: string } | { ok: false; error: string }

export interface OscPacket {
  host?: string
  port?: number | string
  address?: string
  arg?: string
}
export interface OscAnswer {
  ok: boolean
  error: string | null
}

/** What the host takes of the machine. */
export interface SystemStats {
  cpuPct: number
  gpuPct: number
  ramMB: number
}

/** An encoded picture of one output for the viewers on the network. */
export interface OutputFrame {
  /** "main", "stream", "screen/" and a screen's id, "sec/" and a profile's key, or `NO_OUTPUT`. */
  outKey: string
  imgBuf: Uint8Array<ArrayBuffer>
  mime?: string
  rgbaBuf?: Uint8Array<ArrayBuffer> | null
  width?: number
  height?: number
}

/** The output at all addresses that name none: black. */
export const NO_OUTPUT = 'none'

/** What phones and other programs can read of the desk. */
export type BridgeState = Record<string, unknown>

/** What is on air, by the names that the console gives it. */
export type OnAirRecord = Record<string, unknown>

/** In an answer of the host those that are open: one that was taken leaves the one before, and 0 is none. */
export interface ServerPorts {
  http: number
  osc: number
}

/** Ports to open. */
interface WantedPorts extends Partial<ServerPorts> {
  /** Whoever came by the port before still finds the desk there. */
  besides?: boolean
}

interface PortsAnswer {
  ok: true
  serverPorts: ServerPorts
  /** For those that did not open, the system's code for the reason. */
  refused?: Partial<Record<keyof ServerPorts, string>>
}

interface NdiOutput {
  outKey: string
  enabled: boolean
}

/** The name of the window with the second console, which is no output. */
export const SECOND_CONSOLE = 'ZOLVAVJ_SecondControlWin'

/** An output to open: full screen on a display when one is named, else a window of this size. */
export interface OutputWindow {
  name: string
  address: string
  width: number
  height: number
  /** "besideOperator" is a display that she does not work on; when she has no other, the output stays a window. */
  displayIndex?: number | 'besideOperator'
}

/** A page from anywhere, without the bridge, over a whole display. */
interface DisplayWindow {
  displayIndex?: number
  winKey?: string
  url?: string
}

/** A file of a folder that the operator picked. */
export interface MediaFile {
  name: string
  /** The file's address; `mediaAddress` turns it into one that a page can load. */
  url: string
  mediaType: 'video' | 'image' | 'audio'
  folder: string
}
export type SavedMediaFolders = Record<'loops' | 'videos' | 'images' | 'audio', MediaFile[]>
/** Files that a window holds in `pickedFiles`, and where its operator wants them. */
export interface PickedFiles {
  pick: number
  windowName: string
  /** Of the videos among them. */
  kind: MediaKind
  folder: string
}
type PickedMediaFolder =
  { ok: true; folderPath: string; files: MediaFile[] } | { ok: false; files: MediaFile[]; error?: string }

/** The Bible's `BibleDisk` as JSON in UTF-8. The host keeps these bytes as they are: to read them would stop it. */
type BibleFile = Blob

/** What an earlier version left in the store. */
interface LeftTokens {
  refreshToken: string
  accessToken: string
  expiresAt: number
  clientId: string
}

interface DriveLink {
  isLinked: boolean
  /** Whether the next start finds it linked: where the system keeps no secrets it does not. */
  isKept: boolean
}

type SignedIn =
  { ok: true; accountEmail: string; folderId: string } | { ok: false; error: string; missingClientId?: true }

/** The operator has to sign in again, or the copy there comes from another computer. */
export type DriveFailure = { ok: false; error: string; needsSignIn?: boolean; isForeign?: boolean }
type DriveAnswer<Copy> = { ok: true; folderId: string; copy: Copy } | DriveFailure

/** Where the pages of a version are, and which version was announced there. */
export interface Update {
  bundleUrl: string
  expectedVersion: string
}

/** Which pages run: those that came with the program, or an update that was installed in their place. */
export interface AppVersion {
  entryHtml: string
  rootDir: string
  activeVersion: string
  baseExeVersion: string
  isHotPatched: boolean
  /** Empty for the pages that came with the program. */
  installedAt: string
  /** The version whose console did not start, so that the host returned to the one before. */
  failedVersion?: string
}

/** A worker asks for this one itself: it has no `morvaneDesktop`. */
export const KEEP_SHOWN = 'zolva:keep-shown'

// biome-ignore lint/suspicious/noExplicitAny: the arguments of any function
type AnyCall = (...args: any[]) => unknown

interface Operation<Kind, Call extends AnyCall> {
  channel: string
  kind: Kind
  /** Never set: it carries the types of the arguments and the answer. */
  call?: Call
}

const request = <Call extends AnyCall>(channel: string): Operation<'request', Call> => ({ channel, kind: 'request' })
/** Takes or answers the bytes of a file, however large. */
const file = <Call extends AnyCall>(channel: string): Operation<'file', Call> => ({ channel, kind: 'file' })
const oneWay = <Call extends AnyCall>(channel: string): Operation<'one-way', Call> => ({ channel, kind: 'one-way' })

/** All that pages can ask of the host. */
export const hostOperations = {
  refocusMainWindow: oneWay<() => void>('zolva:refocus-main'),
  openExternalUrl: request<(address: string) => { ok: boolean }>('zolva:open-external'),
  fetchUrl: request<(web: WebRequest) => WebAnswer>('zolva:fetch-url'),
  getSystemStats: request<() => SystemStats>('zolva:get-sys-stats'),
  getLanIps: request<() => (string | { ip: string; label: string })[]>('zolva:get-lan-ips'),
  sendOscPacket: request<(packet: OscPacket) => OscAnswer>('zolva:send-osc'),

  /** The console draws: without this the host takes an update back. */
  consoleStands: oneWay<() => void>('zolva:console-stands'),
  /** By how many milliseconds the clock that all windows share is ahead of the time of day. */
  keepClock: oneWay<(ahead: number) => void>('zolva:keep-clock'),
  keepOnAir: oneWay<(changed: OnAirRecord) => void>('zolva:keep-on-air'),
  recallOnAir: request<() => OnAirRecord>('zolva:recall-on-air'),
  keepShown: file<(message: Blob) => void>(KEEP_SHOWN),
  recallShown: file<() => Blob>('zolva:recall-shown'),
  /** A line with the name of a console's window, and the scene that is not saved in its editor, if there is one. */
  keepDraft: file<(draft: Blob) => { ok: true }>('zolva:keep-draft'),
  recallDraft: file<(windowName: Blob) => Blob>('zolva:recall-draft'),
  /** Loads both consoles with what is stored now. No page loads itself. */
  startAnew: oneWay<() => void>('zolva:start-anew'),
  /** What would be lost with the second console, in its operator's words. */
  unsavedInSecond: request<() => string[]>('zolva:unsaved-in-second'),

  /** The keys of all outputs that there are. */
  tellOutputs: oneWay<(outKeys: string[]) => void>('zolva:tell-outputs'),
  pushOutputFrame: oneWay<(frame: OutputFrame) => void>('zolva:push-output-frame'),
  updateBridgeState: oneWay<(state: BridgeState) => void>('zolva:update-bridge-state'),
  /** The room where the building's phones meet, as the relay's is asked. */
  askRoom: request<(action: string, body: object) => Record<string, unknown>>('zolva:ask-room'),
  setServerPorts: request<(wanted: WantedPorts) => PortsAnswer>('zolva:set-server-ports'),
  toggleNdiOutput: request<(output: NdiOutput) => Answer<NdiOutput & { streamUrl: string }>>('zolva:toggle-ndi'),

  openOutputWindow: request<(window: OutputWindow) => boolean>('zolva:open-output-window'),
  focusOutputWindow: request<(name: string) => boolean>('zolva:focus-output-window'),
  closeOutputWindow: request<(name: string) => void>('zolva:close-output-window'),
  listOutputWindows: request<() => string[]>('zolva:list-output-windows'),
  leaveFullScreen: request<(windowName: string) => void>('zolva:leave-full-screen'),
  saveOutputWinPref: oneWay<(use: OutputUse & { winKey: string }) => void>('zolva:save-output-pref'),
  openOutputOnDisplay: request<(output: DisplayWindow) => { ok: true }>('zolva:open-output-display'),
  closeAllOutputs: oneWay<(all?: boolean) => void>('zolva:close-all-outputs'),

  loadSavedMediaFolders: request<() => SavedMediaFolders>('zolva:load-media-folders'),
  pickMediaFolder: request<(kind?: string) => PickedMediaFolder>('zolva:pick-media-folder'),
  keepPickedFiles: request<(picked: PickedFiles) => (string | null)[]>('zolva:keep-picked-files'),
  forgetMediaFiles: oneWay<(addresses: string[]) => void>('zolva:forget-media-files'),
  /** What another program sent, by its name in the command; nothing after a minute. */
  readReceivedPack: file<(id: Blob) => Blob | null>('zolva:read-received-pack'),
  saveBibleDisk: file<(bible: BibleFile) => { ok: boolean }>('zolva:save-bible-disk'),
  loadBibleDisk: file<() => BibleFile | null>('zolva:load-bible-disk'),

  driveStartOAuthLoopback: request<(clientId?: string) => SignedIn>('zolva:drive-oauth-loopback'),
  driveGetBuiltInClientId: request<() => string>('zolva:drive-get-client-id'),
  driveSaveBuiltInClientId: request<(clientId: string) => Answer<object>>('zolva:drive-save-client-id'),
  driveLink: request<() => DriveLink>('zolva:drive-link'),
  driveUnlink: request<() => Answer<object>>('zolva:drive-unlink'),
  driveTakeTokens: request<(tokens: LeftTokens) => DriveLink>('zolva:drive-take-tokens'),
  driveFindBackup: request<(churchSpace: string) => DriveAnswer<DriveCopy | undefined>>('zolva:drive-find'),
  /** A line with a `SnapshotHead`, and the snapshot. */
  driveSendBackup: file<(parcel: Blob) => DriveAnswer<DriveCopy>>('zolva:drive-send'),
  /** The same for a console that closes: the host has it, and sends it before it ends. */
  driveLeaveBackup: file<(parcel: Blob) => { ok: true }>('zolva:drive-leave'),
  /** What this computer has put in the place of a copy, though its console never heard of it. */
  driveFollowerOf: request<(known: DriveCopy) => KnownCopy | undefined>('zolva:drive-follower'),
  /** By the id of its file. */
  driveReadBackup: file<(id: Blob) => Blob | DriveFailure>('zolva:drive-read'),

  otaGetLocalInfo: request<() => AppVersion>('zolva:ota-get-info'),
  otaDownloadAndApply: request<(update: Update) => Answer<{ version: string }>>('zolva:ota-apply-bundle'),
  otaRollbackToFactory: request<() => Answer<{ version: string }>>('zolva:ota-rollback-base'),
} satisfies Record<string, Operation<string, AnyCall>>

type Operations = typeof hostOperations
type CallOf<Name extends keyof Operations> = NonNullable<Operations[Name]['call']>
type ArgumentsOf<Name extends keyof Operations> = Parameters<CallOf<Name>>
type AnswerOf<Name extends keyof Operations> = ReturnType<CallOf<Name>>

/** The host's side: one function for each operation. */
export type HostOperations = {
  [Name in keyof Operations]: (...args: ArgumentsOf<Name>) => AnswerOf<Name> | Promise<AnswerOf<Name>>
}

/** The pages' side. */
export type PageOperations = {
  [Name in keyof Operations]: Operations[Name]['kind'] extends 'request' | 'file'
    ? (...args: ArgumentsOf<Name>) => Promise<AnswerOf<Name>>
    : (...args: ArgumentsOf<Name>) => void
}

/** What a phone, a cue or another program asks of the main window. */
export interface ExternalCommandMessage {
  cmd: string
  arg?: string
  payload?: Record<string, unknown>
}

/** Commands of the host itself. */
export const hostVerbs = [
  'browser_out_subscriber',
  'close_all_outputs',
  'close_all_outputs_hotkey',
  'install_pack',
] as const

/** So many commands may wait for the console: a hundred phones can call at once. Further ones are dropped. */
export const MOST_WAITING = 120

/** May answer with a promise of having done it. */
type ExternalListener = (message: ExternalCommandMessage) => unknown

export const EXTERNAL_COMMAND_CHANNEL = 'zolva:external-cmd'

/** The host as pages see it; absent in a browser that no host drives. */
export interface MorvaneDesktop extends PageOperations {
  isDesktopExe: true
  platform: string
  externalListeners: ExternalListener[]
  /** Listens to external commands for good. Only the main window receives any. */
  onExternalCommand: (listener: ExternalListener) => void
}

declare global {
  interface Window {
    morvaneDesktop?: MorvaneDesktop
    /** The host waits for this before it closes the page or loads it anew. */
    saveAll?: (isClosing: boolean) => Promise<unknown>
    /** What would be lost with the window, in the operator's words. */
    unsavedWork?: () => Promise<string[]>
    /** Asks the operator, when something would go off air or be lost with the window. */
    mayClose?: () => Promise<boolean>
  }
}
