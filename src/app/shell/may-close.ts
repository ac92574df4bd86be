import { decksSettled, hasUnkeptDecks } from '#library/decks/deck-store'
import { hasUnsavedChanges } from '#live/editor/edit-scene'
import { labelForStorageKey } from '#model/desk/drive-sync'
import { unsavedScene } from '#model/scenes/scene-title'
import { state } from '#state/state'
import { store } from '#state/store'
import { askToClose } from '#ui/dialogs/messages'

/** Milliseconds. A disk that hangs keeps no window open. */
const PATIENCE = 3000

/** With the main console every output closes. */
const endsShow = () => !state.IS_COMPANION_CONTROL_WIN && state.openOutputs.length > 0

/** What only this window has, once the disk had its time. */
async function unsavedHere(): Promise<string[]> {
  if (store.unkept.length > 0 || hasUnkeptDecks()) {
    const written = Promise.all([store.write({}), decksSettled()])
    await Promise.race([written, new Promise((resolve) => setTimeout(resolve, PATIENCE))])
  }
  return [
    ...new Set(store.unkept.map(labelForStorageKey)),
    ...(hasUnkeptDecks() ? ['Presentaciones'] : []),
    ...(hasUnsavedChanges() ? [unsavedScene(state.editorScene.name)] : []),
  ]
}

async function unsavedInSecond(): Promise<string[]> {
  if (state.IS_COMPANION_CONTROL_WIN) return []
  const unsaved = await window.morvaneDesktop?.unsavedInSecond().catch(() => [])
  return (unsaved ?? []).map((what) => `${what} (2ª ventana)`)
}

/** What is saved nowhere, as lines for the operator: with the main console the second one goes, too. */
export async function unsavedWork(): Promise<string> {
  const unsaved = await Promise.all([unsavedHere(), unsavedInSecond()])
  return unsaved
    .flat()
    .map((what) => `• ${what}`)
    .join('\n')
}

/** What closing costs, or nothing. */
async function stakes(): Promise<string> {
  const lost = await unsavedWork()
  if (!endsShow() && !lost) return ''
  const parts = [
    state.IS_COMPANION_CONTROL_WIN ? '¿Cerrar esta ventana?' : '¿Cerrar el programa?',
    endsShow() && 'Todas las pantallas se apagan.',
    lost && `Se pierde lo que no está guardado:\n${lost}`,
    store.unkept.length > 0 && store.trouble,
  ]
  return parts.filter(Boolean).join('\n\n')
}

/** Asks the operator when something is at stake. While the question stands, both consoles work on: a yes is to what it named. */
async function mayClose(accepted = ''): Promise<boolean> {
  const question = await stakes()
  return question === accepted || !question || ((await askToClose(question)) && mayClose(question))
}

/** The window's ✕ stands above "Negro". The host loads pages anew unasked, so here somebody closes the window. */
export function askBeforeClosing(): void {
  Object.assign(window, { mayClose: () => mayClose(), unsavedWork: unsavedHere })
  // Without a host the browser asks by itself, and only about this window.
  window.addEventListener('beforeunload', (event) => {
    const isAtStake = endsShow() || hasUnsavedChanges() || hasUnkeptDecks() || store.unkept.length > 0
    if (window.morvaneDesktop || isAtStake) event.preventDefault()
  })
}
