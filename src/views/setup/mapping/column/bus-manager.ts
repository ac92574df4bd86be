/*
 * Draws a fold that lists the bus tags in state.SCREEN_TAGS as pills, where a bus can be renamed,
 * deleted or added. Typed names pass through busName and then go to addBus or renameBus; the code
 * here never writes to the state itself. The pills and the summary are read afresh from the state
 * at each call of busManager.
 */
import { html, nothing } from 'lit-html'
import { addBus, deleteBus, renameBus } from '#live/screens/buses'
import { busName } from '#model/screens/buses'
import { state } from '#state/state'
import { fold } from '#ui/controls/fold'
import { showAlert } from '#ui/dialogs/messages'
import { zolvaPromptModal } from '#ui/dialogs/prompt'

const suggested = ['LED', 'LATERALES', 'STAGE', 'STREAM', 'LOBBY', 'PULPITO']

async function askForBus(): Promise<void> {
  // Offers the first suggestion not yet in use: with LED and LATERALES taken it is STAGE. Once all
  // six are taken, BUS_EXTRA stands in.
  const free = suggested.find((tag) => !state.SCREEN_TAGS.includes(tag)) ?? 'BUS_EXTRA'
  const question = 'Nombre del nuevo Bus de Pantalla (sugeridos: LED, LATERALES, STAGE, STREAM, LOBBY):'
  addBus(busName(await zolvaPromptModal(question, free)))
}

async function askForName(tag: string): Promise<void> {
  const question = `Nuevo nombre para el Bus "${tag}" (ej: LED, LATERALES, STAGE, STREAM, LOBBY, TV_PASILLO):`
  const name = busName(await zolvaPromptModal(question, tag))
  // An empty name and an unchanged one both end here. Without the second check, the bus's own tag
  // would be found in the list and reported as a name in use.
  if (!name || name === tag) return
  if (state.SCREEN_TAGS.includes(name)) showAlert('Ya existe un Bus con ese nombre.')
  else renameBus(tag, name)
}

/**
 * The delete button is drawn only while there is more than one bus, so the last one can't be
 * removed from here.
 */
const bus = (tag: string) => html`
  <span class="pill" data-id=${tag}>
    ${tag}
    <button title="Renombrar este Bus" aria-label="Renombrar este Bus" @click=${() => askForName(tag)}>✏</button>
    ${
      state.SCREEN_TAGS.length > 1
        ? html`<button title="Eliminar Bus" aria-label="Eliminar Bus" @click=${() => deleteBus(tag)}>✕</button>`
        : nothing
    }
  </span>
`

/** The buses that screens can listen to. */
export const busManager = () =>
  fold(
    {
      key: 'zolvavj_setup_buses',
      title: '🏷 Buses{ / Tags de Pantalla Editables}',
      summary: state.SCREEN_TAGS.join(' · '),
    },
    html`
      <div class="toolbar bus-pills" id="editableBusTagsManager">
        ${state.SCREEN_TAGS.map(bus)}
        <button class="btn small" id="addCustomBusTagBtn" title="Crear nuevo Bus de ruteo personalizado" @click=${askForBus}>
          + Nuevo Bus
        </button>
      </div>
    `,
  )
