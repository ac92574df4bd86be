import { isRecord } from '#model/basics/plain-data'
import { BASE_EXE_VERSION } from '#model/basics/product'
import { readReplyJson } from '#model/basics/read-reply'
import { reasonOf } from '#model/basics/reason-of'
import { compareSemver } from '#model/basics/versions'
import { relay } from '#model/control/control-records'
import type { AppVersion } from '#model/desk/bridge'
import { raise } from '#state/hub'
import { store } from '#state/store'

/** What the maker tells of the newest version. */
export interface Published {
  latestVersion: string
  changelog?: string
  releasedAt?: string
  minExeVersion?: string
  bundleUrl?: string
  installerUrl?: string
}

type Checked = { localInfo: AppVersion; remote?: Published; hasNewer?: boolean } | { error: string }

/** Milliseconds for the relay to answer. */
const PATIENCE = 30_000

const SKIPPED_KEY = 'zolvavj_skipped_update_ver_v75'

let running: string = BASE_EXE_VERSION
let newer: { active: string; remote: Published } | undefined
let isOffered = false

/** Of the pages that run here. */
export const runningVersion = (): string => running

/** The version that can be installed, once a check has found one. */
export const newerVersion = () => newer

/** Whether the operator is told of it now. */
export const isUpdateOffered = (): boolean => isOffered

export async function syncRuntimeVersionBadge(): Promise<void> {
  const info = await window.morvaneDesktop?.otaGetLocalInfo().catch(() => undefined)
  if (!info) return
  running = info.activeVersion
  raise('updates')
}

async function askRelay(): Promise<Published | undefined> {
  const response = await fetch(`${relay.apiUrl}?action=app_update_check&_t=${Date.now()}`, {
    cache: 'no-store',
    signal: AbortSignal.timeout(PATIENCE),
  })
  const reply = await readReplyJson(response)
  if (!isRecord(reply) || reply.ok !== true || !reply.latestVersion) return undefined
  // Whatever else it may be, it is shown and compared as text.
  return Object.fromEntries(
    Object.entries(reply).map(([name, value]) => [name, value ? String(value) : '']),
  ) as unknown as Published
}

/** Looks for a newer version, and offers one; a silent check leaves alone the one that was put off. */
export async function checkForAppUpdates(isSilent = false): Promise<Checked | undefined> {
  if (!window.morvaneDesktop) return undefined
  try {
    const localInfo = await window.morvaneDesktop.otaGetLocalInfo()
    const remote = await askRelay()
    if (!remote) return { localInfo }
    const hasNewer = compareSemver(remote.latestVersion, localInfo.activeVersion) > 0
    if (hasNewer) {
      newer = { active: localInfo.activeVersion, remote }
      isOffered ||= !isSilent || store.text(SKIPPED_KEY) !== remote.latestVersion
      raise('updates')
    }
    return { localInfo, remote, hasNewer }
  } catch (error) {
    return { error: reasonOf(error) }
  }
}

export function hideOffer(): void {
  isOffered = false
  raise('updates')
}

/** "Más tarde" holds until the next version. */
export function skipVersion(): void {
  if (newer) store.write({ [SKIPPED_KEY]: newer.remote.latestVersion })
  hideOffer()
}
