/*
 * Writes the setup of the displays into a dated JSON file and reads such a file back into the
 * shared `state`. The export takes the fields as they stand, while the import passes them through
 * readers and filters, since a file may hold anything. Screens and layouts are read before the
 * first write to `state`. The master size and the screens go last, through `setMasterSize` and
 * `setScreens`, which redraw the setup and tell the other windows.
 */
import { jsonFile } from '#library/json-file'
import { chance } from '#model/basics/chance'
import { isRecord, records } from '#model/basics/plain-data'
import { mapGroups } from '#model/screens/buses'
import { masterSide } from '#model/screens/master-side'
import type { OutputColor, SetupGuide } from '#model/screens/output-records'
import { readLayouts, readRouting, readScreens } from '#model/screens/read-screens'
import { readSecondaryOutputs } from '#model/stage/secondary-outputs'
import { readStreamConfig } from '#model/stream/read-stream-config'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { setMasterSize, setScreens } from './edit-screens'

export const OUTPUTS_BACKUP = 'ZOLVAVJ_OUTPUT_SETUP_BACKUP_V50'

/** A file of the desk's own, with the day in its name. */
export function datedFile(name: string, content: object): File {
  // The day is that of UTC: at 21:00 in a zone five hours behind, the name already bears
  // tomorrow's date.
  const day = new Date(chance.wallClock()).toISOString().slice(0, 10)
  return jsonFile(`${name}_${day}`, content)
}

/** All about the displays: for another machine, or the day after a mishap. */
export const outputsBackup = (): File =>
  datedFile('zolvavj_backup_salidas', {
    type: OUTPUTS_BACKUP,
    exportedAt: new Date(chance.wallClock()).toISOString(),
    masterWidth: state.masterWidth,
    masterHeight: state.masterHeight,
    targetFPS: state.targetFPS,
    outputColor: state.outputColor,
    SCREEN_TAGS: state.SCREEN_TAGS,
    busRouting: state.busRouting,
    activeOutputLayoutId: state.activeOutputLayoutId,
    screens: state.screens,
    outputLayoutPresets: state.outputLayoutPresets,
    secondaryOutputsConfig: state.secondaryOutputsConfig,
    streamOutputConfig: state.streamOutputConfig,
    setupGuides: state.setupGuides,
  })

/** Only numbers: the calibration reaches the canvas as it stands. */
const numbersOf = (value: unknown): Partial<OutputColor> =>
  Object.fromEntries(Object.entries(isRecord(value) ? value : {}).filter(([, each]) => Number.isFinite(each)))

/** Takes over such a file, all of it or, with an error that tells why, nothing. */
export async function importCompleteOutputsBackup(file: unknown): Promise<boolean> {
  // These readers run before `state` is touched, so an error from one of them rejects the promise
  // and leaves the desk as it was.
  const backup = isRecord(file) ? file : {}
  const screens = readScreens(backup.screens)
  const layouts = readLayouts(backup.outputLayoutPresets)
  const tags = Array.isArray(backup.SCREEN_TAGS)
    ? backup.SCREEN_TAGS.filter((tag): tag is string => typeof tag === 'string' && tag !== '')
    : []
  // A guide without a finite `pos` is dropped, and the others still come in.
  const guides = records<SetupGuide>(backup.setupGuides).filter(({ pos }) => Number.isFinite(pos))

  // Another rate, say 45, leaves the present one.
  if ([24, 30, 60].includes(backup.targetFPS as number)) state.targetFPS = backup.targetFPS as number
  // Merged over the present colours, so a value that is missing or no number keeps what the desk
  // has.
  state.outputColor = { ...state.outputColor, ...numbersOf(backup.outputColor) }
  if (tags.length > 0) state.SCREEN_TAGS = tags
  if (isRecord(backup.busRouting)) {
    state.busRouting = mapGroups(readRouting(backup.busRouting) ?? {}, (entries) => entries)
  }
  if (layouts) state.outputLayoutPresets = layouts
  if (backup.activeOutputLayoutId) state.activeOutputLayoutId = String(backup.activeOutputLayoutId)
  state.secondaryOutputsConfig = readSecondaryOutputs(backup.secondaryOutputsConfig) ?? state.secondaryOutputsConfig
  state.streamOutputConfig = readStreamConfig(backup.streamOutputConfig, state.streamOutputConfig)
  // Asks for the list in the file, not for `guides`: an empty list clears the guides here, a
  // missing one leaves them.
  if (Array.isArray(backup.setupGuides)) state.setupGuides = guides
  const isKept = save(
    'targetFPS',
    'SCREEN_TAGS',
    'busRouting',
    'outputLayoutPresets',
    'activeOutputLayoutId',
    'screens',
    'streamOutputConfig',
    'secondaryOutputsConfig',
  )
  if (screens) state.selectedScreenId = screens[0]?.id ?? ''
  // A side that `masterSide` can't use, such as -5, falls back to the present one.
  setMasterSize(
    masterSide(backup.masterWidth) ?? state.masterWidth,
    masterSide(backup.masterHeight) ?? state.masterHeight,
  )
  // Has to come after the routing is in `state`: `setScreens` checks the new buses against the new
  // screens, and turns a sole muted bus on again.
  setScreens(screens ?? state.screens)
  raise('stream', 'stage')
  return isKept
}
