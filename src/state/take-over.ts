import { fieldsStoredByBoth, type StoredField, stateFields } from '#model/desk/state-fields'
import { type MainNoticesState, noticeKeys } from '#model/notices/notice-records'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scenes/scene'
import { raise } from './hub'
import { isForThisRun, soundScenes } from './load-library'
import type { State } from './load-state'
import { readNumber, readRecord, type Stored } from './stored-values'

/** Notices on air here stay as they are; the others take the new texts. */
const keepNoticesOnAir = (taken: MainNoticesState, own: MainNoticesState): MainNoticesState => ({
  ...taken,
  ...Object.fromEntries(
    noticeKeys.map((key) => [key, own[key].visible ? own[key] : { ...taken[key], visible: false }]),
  ),
})

/** These scenes, with those in place that another list has for this run only. */
export function withScenesOfThisRun(scenes: ScenePreset[], others: ScenePreset[]): ScenePreset[] {
  const stored = scenes.filter((scene) => !isForThisRun(scene))
  const afterEmpty = stored[0]?.id === PINNED_EMPTY_ID ? 1 : 0
  return stored.toSpliced(afterEmpty, 0, ...others.filter(isForThisRun))
}

/** What runs or is on air in this window is not changed by what another one stores. */
const keepOwn: { [F in StoredField]?: (taken: State[F], own: State[F]) => State[F] } = {
  presets: (taken, own) => withScenesOfThisRun(soundScenes(taken), own),
  mainNoticesState: keepNoticesOnAir,
  stageControlState: (taken, { takeoverMode, timer, message, activeRundownIdx }) => ({
    ...taken,
    takeoverMode,
    timer,
    activeRundownIdx,
    message: message.visible ? message : { ...taken.message, visible: false },
  }),
}

/** The stored value of a key in the form that the state has it, or nothing when it has another one. */
function readLike(stored: Stored, key: string, own: unknown): unknown {
  if (Array.isArray(own)) return stored.list(key)
  if (typeof own === 'object') return readRecord(stored, key)
  const text = stored.text(key)
  if (typeof own === 'number') return readNumber(stored, key)
  return typeof own === 'boolean' ? text !== '0' : text
}

function takeOverField<F extends StoredField>(state: State, field: F, stored: Stored): void {
  const own = state[field]
  const taken = readLike(stored, stateFields[field].key, own) as State[F] | undefined
  if (taken !== undefined) state[field] = keepOwn[field]?.(taken, own) ?? taken
}

/** Brings in what another window of the program has stored under these keys. */
export function takeOver(state: State, keys: readonly string[], stored: Stored): void {
  for (const field of fieldsStoredByBoth) {
    const { key, shared } = stateFields[field]
    if (!keys.includes(key)) continue
    takeOverField(state, field, stored)
    raise(shared)
  }
}
