import { addFolders } from '#library/scenes/folders'
import { setPresets } from '#library/scenes/presets'
import { replaceEvents, savePlaylistsSnapshotIntoCurrentEvent } from '#library/setlists/playlists'
import { libraryOf, setLibrary } from '#library/songs/song-library'
import { isRecord, records } from '#model/basics/plain-data'
import { readAutomationRules } from '#model/control/read-control'
import { readLayouts, readScreens } from '#model/screens/read-screens'
import { readSongs } from '#model/songs/read-song'
import type { SongType } from '#model/songs/worship-records'
import { raise } from '#state/hub'
import { soundEvents, soundScenes } from '#state/load-library'
import { save } from '#state/save'
import { state } from '#state/state'
import { withScenesOfThisRun } from '#state/take-over'
import { setScreens } from './edit-screens'
import { applyOutputLayoutPreset } from './layouts'
import { datedFile } from './outputs-backup'

/** The main libraries with the layouts and the automation rules. */
export function studioFile(): File {
  savePlaylistsSnapshotIntoCurrentEvent()
  return datedFile('zolvavj_estudio_completo', {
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
}

export class NothingToImport extends Error {}

/**
 * Songs, texts and setlists come back to a desk that has none, say on a new computer; elsewhere they would mix with
 * those that are there.
 */
function fillEmptyLibraries({ songsDb, freeTextsDb, events }: Record<string, unknown>): Promise<boolean>[] {
  const fillSongs = (type: SongType, file: unknown) => {
    const songs = libraryOf(type).length === 0 ? (readSongs(file) ?? []) : []
    return songs.length > 0 ? [setLibrary(type, songs)] : []
  }
  const setlists = state.events.length === 0 ? soundEvents(events) : []
  if (setlists.length > 0) replaceEvents(setlists)
  return [
    ...fillSongs('song', songsDb),
    ...fillSongs('text', freeTextsDb),
    ...(setlists.length > 0 ? [save('events', 'activeEventId')] : []),
  ]
}

/** Whether songs, texts or setlists of such a file stay out, because there are some here. */
export const leavesSomeOut = (file: unknown): boolean =>
  isRecord(file) &&
  (['songsDb', 'freeTextsDb', 'events'] as const).some(
    (library) => records(file[library]).length > 0 && state[library].length > 0,
  )

/** Takes over the scenes, layouts and automation rules of such a file; nothing changes where one of them can't be read. */
export async function importStudioFile(file: unknown): Promise<boolean> {
  const studio = isRecord(file) ? file : {}
  const { presets, outputLayoutPresets, activeOutputLayoutId, screens, extAutomationRules } = studio
  const scenes = soundScenes(Array.isArray(presets) ? presets : [])
  const layouts = readLayouts(outputLayoutPresets)
  const screensOfLayout = layouts && readScreens(screens)
  const rules =
    Array.isArray(extAutomationRules) && extAutomationRules.every(isRecord)
      ? readAutomationRules(extAutomationRules)
      : undefined
  const isKept = fillEmptyLibraries(studio)
  if (scenes.length === 0 && !layouts && !rules && isKept.length === 0) throw new NothingToImport()

  if (scenes.length > 0) {
    addFolders(scenes.flatMap(({ folder }) => folder || []))
    isKept.push(setPresets(withScenesOfThisRun(scenes, state.presets)))
  }
  if (layouts) {
    state.outputLayoutPresets = layouts
    isKept.push(save('outputLayoutPresets'))
    // The screens in use are parts of the picture of this layout, and would be saved into another one.
    if (screensOfLayout) applyOutputLayoutPreset(String(activeOutputLayoutId))
    setScreens(screensOfLayout ?? state.screens)
  }
  if (rules) {
    state.extAutomationRules = rules
    isKept.push(save('extAutomationRules'))
    raise('control')
  }
  return (await Promise.all(isKept)).every(Boolean)
}
