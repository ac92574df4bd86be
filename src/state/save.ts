import { fieldsStoredByBoth, type StoredField, stateFields, toldWhenStored } from '#model/desk/state-fields'
import type { Value } from './changes'
import { raise } from './hub'
import { isForThisRun } from './load-library'
import { state } from './state'
import { store } from './store'

function storedForm(field: StoredField): Value {
  const value = field === 'presets' ? state.presets.filter((scene) => !isForThisRun(scene)) : state[field]
  if (typeof value === 'string' || Array.isArray(value)) return value
  return typeof value === 'boolean' ? String(Number(value)) : JSON.stringify(value)
}

store.beginWith(
  Object.fromEntries(fieldsStoredByBoth.map((field) => [stateFields[field].key, () => storedForm(field)])),
)

/** What the second console doesn't share it only has a copy of. */
const isStoredHere = (field: StoredField) => 'shared' in stateFields[field] || !state.IS_COMPANION_CONTROL_WIN

/**
 * Stores these parts of the state as they are when they are written, and answers whether all were kept. Other windows
 * hear at once of what they show.
 */
export function save(...fields: StoredField[]): Promise<boolean> {
  if (toldWhenStored.some((field) => fields.includes(field))) raise('shown')
  return store.write(
    Object.fromEntries(fields.filter(isStoredHere).map((field) => [stateFields[field].key, () => storedForm(field)])),
  )
}

export const saveScreenTagsToStorage = () => save('SCREEN_TAGS')

export const saveQuickFavoritesDock = () => save('quickFavoritesDock')
