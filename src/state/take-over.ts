import { fieldsStoredByBoth, type StoredField, stateFields } from '#model/desk/state-fields'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scenes/scene'
import type { StreamOutputConfig } from '#model/stream/stream-records'
import { raise } from './hub'
import { isForThisRun, soundScenes } from './load-library'
import { loaders, type State } from './load-state'
import { loadStream } from './load-stream'
import { readTexts, type Stored } from './stored-values'

/** These scenes, with those in place that another list has for this run only. */
export function withScenesOfThisRun(scenes: ScenePreset[], others: ScenePreset[]): ScenePreset[] {
  const stored = scenes.filter((scene) => !isForThisRun(scene))
  const afterEmpty = stored[0]?.id === PINNED_EMPTY_ID ? 1 : 0
  return stored.toSpliced(afterEmpty, 0, ...others.filter(isForThisRun))
}

/** Each console has its own preset and sample in the stream's studio: a slider there would go on with another preset. */
function withOwnStudio(stored: Stored, _key: string, own: StreamOutputConfig): StreamOutputConfig {
  const { activeEditStreamThemeId, studioPreviewSampleMode, studioBackdropMode } = own
  const { streamOutputConfig } = loadStream(stored)
  return { ...streamOutputConfig, activeEditStreamThemeId, studioPreviewSampleMode, studioBackdropMode }
}

/** A start brings back built-in scenes and the folders of older versions. What the other console deletes now stays deleted. */
const otherThanAtStart: { [F in StoredField]?: (stored: Stored, key: string, own: State[F]) => State[F] | undefined } =
  {
    presets: (stored, key, own) => withScenesOfThisRun(soundScenes(stored.list(key) ?? []), own),
    folders: readTexts,
    streamOutputConfig: withOwnStudio,
  }

type Loader = (typeof loaders)[number]
let loaderOf: ReadonlyMap<string, Loader> | undefined

/** Each field is read by the loader that reads it at a start. */
function findLoader(field: StoredField): Loader | undefined {
  const nothing: Stored = { text: () => undefined, list: () => undefined }
  loaderOf ??= new Map(loaders.flatMap((load) => Object.keys(load(nothing)).map((name) => [name, load] as const)))
  return loaderOf.get(field)
}

function takeOverField<F extends StoredField>(state: State, field: F, stored: Stored, loaded: Partial<State>): void {
  const { key } = stateFields[field]
  const own = state[field]
  const isReadable = Array.isArray(own) ? stored.list(key) : stored.text(key)
  if (isReadable === undefined) return
  const taken = otherThanAtStart[field]
    ? otherThanAtStart[field](stored, key, own)
    : (loaded[field] as State[F] | undefined)
  if (taken !== undefined) state[field] = taken
}

/** Brings in what another window of the program has stored under these keys. */
export function takeOver(state: State, keys: readonly string[], stored: Stored): void {
  const changed = fieldsStoredByBoth.filter((field) => keys.includes(stateFields[field].key))
  const toRun = new Set(changed.filter((field) => !otherThanAtStart[field]).map(findLoader))
  const loaded: Partial<State> = Object.assign({}, ...[...toRun].map((load) => load?.(stored)))
  for (const field of changed) {
    takeOverField(state, field, stored, loaded)
    raise(stateFields[field].shared)
  }
}
