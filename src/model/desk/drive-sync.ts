import { amount, type Form, flag, needed, recordOf, text, texts } from '#model/basics/sound'
import { BACKUP_FOLDER, getSpaceFilename, type KnownCopy } from './google-drive'
import { type StoredField, stateFields } from './state-fields'

export const DRIVE_CONFIG_KEY = 'zolvavj_gdrive_sync_cfg_v75'
const CLEANUP_KEY = 'zolvavj_clean_playlists_v753'

/** How this computer shares its data with the church's others. The tokens are the host's. */
export interface DriveSyncConfig {
  clientId: string
  churchSpace: string
  accountEmail: string
  folderId: string
  remoteFileId: string
  autoSync: boolean
  /** The operator has chosen once which side is right. */
  initialDecisionDone: boolean
  lastSyncIso: string
  lastReportSummary: string
  /** The newest first. */
  syncHistory: readonly string[]
  known?: KnownCopy
}

const copyForm: Form<KnownCopy> = { id: needed(text, ''), modifiedTime: needed(text, ''), work: needed(text, '') }

export const driveConfigForm: Form<DriveSyncConfig> = {
  clientId: needed(text, ''),
  churchSpace: needed(text, 'Mi Iglesia'),
  accountEmail: needed(text, ''),
  folderId: needed(text, ''),
  remoteFileId: needed(text, ''),
  autoSync: needed(flag, false),
  initialDecisionDone: needed(flag, false),
  lastSyncIso: needed(text, ''),
  lastReportSummary: needed(text, ''),
  syncHistory: needed(texts, []),
  known: recordOf(copyForm),
}

/** How much there is of each kind. */
export interface SnapshotStats {
  nSongs: number
  nTexts: number
  nSetlists: number
  nFondos: number
  nOverlays: number
  nStyles: number
}

export const statsForm: Form<SnapshotStats> = {
  nSongs: needed(amount(0), 0),
  nTexts: needed(amount(0), 0),
  nSetlists: needed(amount(0), 0),
  nFondos: needed(amount(0), 0),
  nOverlays: needed(amount(0), 0),
  nStyles: needed(amount(0), 0),
}

const formatStatsLine = ({ nSongs, nSetlists, nFondos, nOverlays, nStyles }: SnapshotStats): string =>
  `${nSongs} canciones · ${nSetlists} setlists · ${nFondos} fondos · ${nOverlays} overlays · ${nStyles} estilos`

/** What is stored of the desk, but for how it is linked. */
export const isShared = (key: string): boolean =>
  /^(zolvavj|morvane)_/.test(key) && key !== DRIVE_CONFIG_KEY && key !== CLEANUP_KEY

/** These change while the desk is merely used. */
const byUse: readonly StoredField[] = [
  'savedOpenOutputs',
  'activeEventId',
  'activeStyleId',
  'activeBibleVersion',
  'activeCarouselId',
]

const workKeys = new Set<string>([
  ...Object.entries(stateFields).flatMap(([field, reach]) =>
    'key' in reach && !byUse.includes(field as StoredField) ? [reach.key] : [],
  ),
  'zolvavj_layer_links_v1',
  'zolvavj_saved_logo_v58',
])

/** Whether somebody made what stands there. Folds, zooms and the like are nobody's work. */
export const isWork = (key: string): boolean => workKeys.has(key)

const areas: readonly [pattern: RegExp, area: string][] = [
  [/songs|freetexts/, 'Canciones / Textos'],
  [/events|wplaylist/, 'Setlist / Playlist'],
  [/presets|links/, 'Fondos / Overlays / Vínculos'],
  [/themes|stream/, 'Estilos / Zócalo Stream'],
  [/screens|sec_outputs|fps/, 'Config. Salidas / Pantallas'],
]

export const labelForStorageKey = (key: string): string =>
  areas.find(([pattern]) => pattern.test(key))?.[1] ?? 'Configuración'

interface Transfer {
  direction: 'up' | 'down'
  reason: string
  stats: SnapshotStats
  updatedAt: string
  known: KnownCopy
}

const MOST_REPORTS = 10

/** The configuration after a transfer, with a line about it in the report. */
export function recordSyncReport(config: DriveSyncConfig, transfer: Transfer, now: Date): DriveSyncConfig {
  const { direction, reason, stats, updatedAt, known } = transfer
  const time = now.toLocaleTimeString('es-AR', {
    hourCycle: 'h23',
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
  })
  const file = `📁 ${BACKUP_FOLDER}/${getSpaceFilename(config.churchSpace)}`
  const way = direction === 'up' ? '⬆️ Subido' : '⬇️ Descargado'
  const line = `${time} — ${way} (${reason}): ${file} — ${formatStatsLine(stats)}`
  return {
    ...config,
    remoteFileId: known.id,
    known,
    lastSyncIso: updatedAt,
    initialDecisionDone: true,
    lastReportSummary: line,
    syncHistory: [line, ...config.syncHistory].slice(0, MOST_REPORTS),
  }
}
