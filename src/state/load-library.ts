import { DEFAULT_PRESETS } from '#model/default-scenes'
import type { Layer } from '#model/layer'
import { cloneScene, ensureBaseLayer } from '#model/layer-factory'
import type { MasterEvent, QuickFavoriteItem } from '#model/running-order-records'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scene'
import { stateFields } from '#model/state-fields'
import { asText, isRecord, readRecords, readTexts, records, type Stored } from './stored-values'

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

/** Drawings trust the lists of a layer: a damaged text would cost the whole picture. */
function soundLayers(stored: unknown): Layer[] {
  const layers = records<Layer>(stored)
  for (const plate of layers.flatMap((layer) => [layer, layer.streamOverride])) {
    if (plate?.textItems !== undefined) plate.textItems = records(plate.textItems)
  }
  return layers
}

/** The stored scenes, with every built-in one that is missing and those of older versions right after the first. */
export function loadMergedPresets(stored: Stored): ScenePreset[] {
  const presets = readRecords<ScenePreset>(stored, stateFields.presets.key) ?? DEFAULT_PRESETS.map(cloneScene)
  const ids = new Set(presets.map(({ id }) => id))

  for (const builtIn of DEFAULT_PRESETS) {
    if (ids.has(builtIn.id)) continue
    ids.add(builtIn.id)
    if (builtIn.isPinnedEmpty) presets.unshift(cloneScene(builtIn))
    else presets.push(cloneScene(builtIn))
  }

  for (const scene of olderPresetKeys.flatMap((key) => readRecords<ScenePreset>(stored, key) ?? [])) {
    if (!scene.id || ids.has(scene.id)) continue
    ids.add(scene.id)
    presets.splice(1, 0, scene)
  }

  for (const scene of presets) {
    Object.assign(scene, { id: asText(scene.id), name: asText(scene.name), layers: soundLayers(scene.layers) })
    if (!Array.isArray(scene.palette)) delete scene.palette
    if (!isRecord(scene.vignette)) delete scene.vignette
    ensureBaseLayer(scene)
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

/** The setlists, without the example that earlier versions came with. */
function loadEvents(stored: Stored): MasterEvent[] {
  const events = readRecords<MasterEvent>(stored, stateFields.events.key) ?? []
  return events
    .filter(({ id, name }) => id !== 'ev_1' || name !== 'Reunión General Domingo · 10:00 AM')
    .map((event) => ({ ...event, name: asText(event.name), items: records(event.items) }))
}

/** Scenes, folders and setlists. The first ordinary scene stands in preview, on program and in the editor. */
export function loadLibrary(stored: Stored) {
  const presets = loadMergedPresets(stored)
  const events = loadEvents(stored)
  const first = presets.find((scene) => !scene.isOverlay && !scene.isPinnedEmpty) ?? presets[0]
  return {
    presets,
    folders: loadMergedFolders(stored),
    activeFolder: 'Todos',
    events,
    activeEventId: events[0]?.id ?? '',
    selectedPreviewPresetId: first.id,
    liveProgramPresetId: first.id,
    activeVariantIdx: 0,
    previewScene: cloneScene(first),
    programScene: cloneScene(first),
    editorScene: cloneScene(first),
    quickFavoritesDock: readRecords<QuickFavoriteItem>(stored, stateFields.quickFavoritesDock.key) ?? [],
  }
}
