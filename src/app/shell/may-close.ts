import { hasUnsentChanges } from '#control/drive/sync'
import { decksSettled, hasUnkeptDecks } from '#library/decks/deck-store'
import { hasUnsavedChanges } from '#live/editor/edit-scene'
import { labelForStorageKey } from '#model/desk/drive-sync'
import { state } from '#state/state'
import { store } from '#state/store'
import { askToClose } from '#ui/dialogs/messages'

/** Milliseconds. A disk that hangs keeps no window open. */
const PATIENCE = 3000

/** With the main console every output closes. */
const endsShow = () => !state.IS_COMPANION_CONTROL_WIN && state.openOutputs.length > 0

/** What would be lost, in the operator's words. */
const unsaved = (): string[] => [
  ...new Set(store.unkept.map(labelForStorageKey)),
  ...(hasUnkeptDecks() ? ['Presentaciones'] : []),
  ...(hasUnsavedChanges() ? [`Escena "${state.editorScene.name}" del editor`] : []),
]

/** Whether closing has to wait: for an answer, or for what is on its way to the disk or to Drive. */
export const isClosingHeldUp = (): boolean => endsShow() || unsaved().length > 0 || hasUnsentChanges()

/** Asks the operator when something is at stake, and says what. */
export async function mayClose(): Promise<boolean> {
  const written = Promise.all([store.write({}), decksSettled()])
  await Promise.race([written, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
  const lost = unsaved()
  const stakes = [
    endsShow() && 'Todas las pantallas se apagan.',
    lost.length > 0 && `Se pierde lo que no está guardado:\n${lost.map((what) => `• ${what}`).join('\n')}`,
    store.unkept.length > 0 && store.trouble,
  ].filter(Boolean)
  if (!endsShow() && lost.length === 0) return true
  const question = state.IS_COMPANION_CONTROL_WIN ? '¿Cerrar esta ventana?' : '¿Cerrar el programa?'
  return askToClose([question, ...stakes].join('\n\n'))
}
