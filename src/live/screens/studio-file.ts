import type { AutomationRule } from '#model/automation-records'
import { isRecord } from '#model/plain-data'
import { readLayouts, readScreens } from '#model/screens/read-screens'
import { raise } from '#state/hub'
import { soundScenes } from '#state/load-library'
import { save } from '#state/save'
import { state } from '#state/state'
import { withScenesOfThisRun } from '#state/take-over'
import { broadcastState } from '../live-sync'
import { setScreens } from './edit-screens'
import { datedFile } from './outputs-backup'

/** The main libraries with the layouts and the automation rules. */
export const studioFile = (): File =>
  datedFile('zolvavj_estudio_completo', {
    type: 'ZOLVAVJ_FULL_STUDIO_DB_V50',
    presets: state.presets,
    folders: state.folders,
    events: state.events,
    worshipThemes: state.worshipThemes,
    songsDb: state.songsDb,
    freeTextsDb: state.freeTextsDb,
    outputLayoutPresets: state.outputLayoutPresets,
    activeOutputLayoutId: state.activeOutputLayoutId,
    screens: state.screens,
    secondaryOutputsConfig: state.secondaryOutputsConfig,
    extAutomationRules: state.extAutomationRules,
  })

export class NothingToImport extends Error {}

/** Takes over the scenes, layouts and automation rules of such a file; nothing changes where one of them can't be read. */
export async function importStudioFile(file: unknown): Promise<boolean> {
  const { presets, outputLayoutPresets, screens, extAutomationRules } = isRecord(file) ? file : {}
  const scenes = soundScenes(Array.isArray(presets) ? presets : [])
  const layouts = readLayouts(outputLayoutPresets)
  const screensOfLayout = layouts && readScreens(screens)
  const rules = Array.isArray(extAutomationRules) && extAutomationRules.every(isRecord) ? extAutomationRules : undefined
  if (scenes.length === 0 && !layouts && !rules) throw new NothingToImport()

  const isKept: Promise<boolean>[] = []
  if (scenes.length > 0) {
    state.presets = withScenesOfThisRun(scenes, state.presets)
    isKept.push(save('presets'))
    raise('presets', 'folders', 'bank')
  }
  if (layouts) {
    state.outputLayoutPresets = layouts
    isKept.push(save('outputLayoutPresets'))
    setScreens(screensOfLayout ?? state.screens)
  }
  if (rules) {
    state.extAutomationRules = rules as unknown as AutomationRule[]
    isKept.push(save('extAutomationRules'))
    raise('control')
  }
  broadcastState()
  return (await Promise.all(isKept)).every(Boolean)
}
