/*
 * Draws the menu that puts a screen on a bus. A listed tag is written to the screen at once, while
 * the last option asks for a name, adds that bus and then puts the screen on it.
 */
import { html } from 'lit-html'
import { addBus } from '#live/screens/buses'
import { editScreen } from '#live/screens/edit-screens'
import { busName } from '#model/screens/buses'
import type { OutputScreen } from '#model/screens/output-records'
import { tagOf } from '#outputs/screen-slices'
import { state } from '#state/state'
import { zolvaPromptModal } from '#ui/dialogs/prompt'

/**
 * Marks the option that asks for a name. chooseBus compares against it, so that it is not stored
 * as a tag.
 */
const NEW_BUS = '__NEW_BUS__'

async function chooseBus(screen: OutputScreen, select: HTMLSelectElement): Promise<void> {
  const { value } = select
  if (value !== NEW_BUS) {
    editScreen(screen.id, { tag: value })
    return
  }
  // The menu goes back to the screen's present bus before the prompt opens. Otherwise an empty
  // answer would leave the option for a new bus standing as the chosen one.
  select.value = tagOf(screen)
  const tag = busName(await zolvaPromptModal('Nombre del nuevo Bus para esta pantalla:', 'LOBBY'))
  if (!tag) return
  addBus(tag)
  editScreen(screen.id, { tag })
}

/** A screen may listen to a bus that is no longer in the list. */
export const busSelect = (screen: OutputScreen) => html`
  <select
    class="field small"
    title="Bus de esta pantalla"
    @change=${({ target }: Event) => chooseBus(screen, target as HTMLSelectElement)}
  >
    ${[...new Set([...state.SCREEN_TAGS, tagOf(screen)])].map(
      (tag) => html`<option value=${tag} .selected=${tag === tagOf(screen)}>Bus: ${tag}</option>`,
    )}
    <option value=${NEW_BUS}>+ Crear Bus...</option>
  </select>
`
