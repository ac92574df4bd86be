import { asText } from '#model/basics/plain-data'
import { withOwnIds } from '#model/basics/sound'
import { stateFields } from '#model/desk/state-fields'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { cloneScene } from '#model/scenes/layer-factory'
import { readScene } from '#model/scenes/read-scene'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scenes/scene'
import { readEvents, readFavourites } from '#model/setlists/read-setlists'
import type { MasterEvent } from '#model/setlists/running-order-records'
import { readTexts, type Stored } from './stored-values'

const olderPresetKeys = [30, 29, 28, 27, 26, 25].map((version) => `morvane_presets_v${version}`)
const olderFolderKeys = [30, 29, 28, 27].map((version) => `morvane_folders_v${version}`)

const baseFolders = [
  'Todos',
  'Adoración',
  'Placas de Reunión',
  'Navidad',
  'Pascuas',
  'Bautismos',
  'Naciones & Banderas',
  'Atmósferas',
]

/** The scene of a video that was opened for this run only: its address does not outlive the window. */
export const isForThisRun = (scene: ScenePreset): boolean =>
  scene.isMediaLoopPreset === true && asText(scene.loopUrl).startsWith('blob:')

const readScenes = (list: readonly unknown[]) => list.flatMap((scene) => readScene(scene) ?? [])

export const soundScenes = (list: readonly unknown[]): ScenePreset[] => withOwnIds(readScenes(list))

/** The stored scenes, with every built-in one that is missing and those of older versions right after the first. */
export function loadMergedPresets(stored: Stored): ScenePreset[] {
  const storedScenes = stored.list(stateFields.presets.key)
  const presets = storedScenes ? soundScenes(storedScenes) : DEFAULT_PRESETS.map(cloneScene)
  const ids = new Set(presets.map(({ id }) => id))

  for (const builtIn of DEFAULT_PRESETS) {
    if (ids.has(builtIn.id)) continue
    ids.add(builtIn.id)
    if (builtIn.isPinnedEmpty) presets.unshift(cloneScene(builtIn))
    else presets.push(cloneScene(builtIn))
  }

  for (const scene of readScenes(olderPresetKeys.flatMap((key) => stored.list(key) ?? []))) {
    if (!scene.id || ids.has(scene.id)) continue
    ids.add(scene.id)
    presets.splice(1, 0, scene)
  }

  const emptyAt = presets.findIndex(({ id }) => id === PINNED_EMPTY_ID)
  if (emptyAt > 0) presets.unshift(...presets.splice(emptyAt, 1))
  return presets
}

export function loadMergedFolders(stored: Stored): string[] {
  const older = olderFolderKeys.flatMap((key) => readTexts(stored, key) ?? []).filter(Boolean)
  const folders = new Set([...(readTexts(stored, stateFields.folders.key) ?? baseFolders), ...older])
  // The catalogue shows favourites by itself.
  folders.delete('Favoritos')
  return [...folders]
}

/** Setlists from the store or a file, without the example that earlier versions came with. */
export const soundEvents = (events: unknown): MasterEvent[] =>
  (readEvents(events) ?? []).filter(({ id, name }) => id !== 'ev_1' || name !== 'Reunión General Domingo · 10:00 AM')

/** Scenes, folders and setlists. The first ordinary scene stands in preview, on program and in the editor. */
export function loadLibrary(stored: Stored) {
  const presets = loadMergedPresets(stored)
  const events = soundEvents(stored.list(stateFields.events.key))
  const activeId = stored.text(stateFields.activeEventId.key)
  const first = presets.find((scene) => !scene.isOverlay && !scene.isPinnedEmpty) ?? presets[0]
  return {
    presets,
    folders: loadMergedFolders(stored),
    activeFolder: 'Todos',
    events,
    activeEventId: (events.find(({ id }) => id === activeId) ?? events[0])?.id ?? '',
    selectedPreviewPresetId: first.id,
    liveProgramPresetId: first.id,
    activeVariantIdx: 0,
    previewScene: cloneScene(first),
    programScene: cloneScene(first),
    editorScene: cloneScene(first),
    quickFavoritesDock: readFavourites(stored.list(stateFields.quickFavoritesDock.key)) ?? [],
  }
}
