/*
 * Keeps the Drive configuration as one JSON text under a single store key, and counts what the
 * desk holds for the sync reports. Each write raises 'drive', so listeners hear of it.
 */
import { inForm } from '#model/basics/sound'
import { DRIVE_CONFIG_KEY, type DriveSyncConfig, driveConfigForm, type SnapshotStats } from '#model/desk/drive-sync'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { readRecord } from '#state/stored-values'

export const loadDriveCfg = (): DriveSyncConfig => inForm(readRecord(store, DRIVE_CONFIG_KEY) ?? {}, driveConfigForm)

export function saveDriveCfg(config: DriveSyncConfig): void {
  store.write({ [DRIVE_CONFIG_KEY]: JSON.stringify(config) })
  raise('drive')
}

/**
 * The stored record is read anew at each call, so fields that `changes` leaves out keep their last
 * written value.
 */
export const editDriveCfg = (changes: Partial<DriveSyncConfig>): void => saveDriveCfg({ ...loadDriveCfg(), ...changes })

/** An earlier version kept the tokens in the store, where any program of this user could read them. */
export async function moveTokensOut(): Promise<void> {
  const { accessToken, refreshToken, expiresAt, ...config } =
    readRecord<Record<string, unknown>>(store, DRIVE_CONFIG_KEY) ?? {}
  if (!accessToken && !refreshToken) return
  // The tokens reach the host before the store loses them: if this call rejects, the save below is
  // skipped and the next start tries again.
  await window.morvaneDesktop?.driveTakeTokens({
    accessToken: String(accessToken ?? ''),
    refreshToken: String(refreshToken ?? ''),
    expiresAt: Number(expiresAt) || 0,
    clientId: String(config.clientId ?? ''),
  })
  saveDriveCfg(inForm(config, driveConfigForm))
}

export function computeSnapshotStats(): SnapshotStats {
  // Pinned empties count nowhere: of 10 presets with 1 such and 3 overlays, nFondos is 6 and
  // nOverlays 3.
  const scenes = state.presets.filter(({ isPinnedEmpty }) => !isPinnedEmpty)
  const overlays = scenes.filter(({ isOverlay }) => isOverlay)
  return {
    nSongs: state.songsDb.length,
    nTexts: state.freeTextsDb.length,
    nSetlists: state.events.length,
    nFondos: scenes.length - overlays.length,
    nOverlays: overlays.length,
    nStyles: state.worshipThemes.length,
  }
}
