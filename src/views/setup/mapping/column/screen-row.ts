/*
 * Draws the card of one screen. While it isn't selected, its name, size and bus form a button that
 * selects it; once selected, a name field takes that place and screenDetails opens below. The
 * selection is the id in state.selectedScreenId, and selectScreen raises 'setup' after changing
 * it. The test button is built here for the master row as well, which passes its own toggle and
 * id.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { openSingleScreenOutputWindow, screenWindow } from '#live/outputs/open-output'
import { editScreen, editScreenLightly } from '#live/screens/edit-screens'
import { busGroups } from '#model/screens/buses'
import type { OutputScreen } from '#model/screens/output-records'
import { masterSize } from '#outputs/master-size'
import { tagOf } from '#outputs/screen-slices'
import { reaches } from '#program/routing'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { textTo } from '#ui/controls/typed'
import { windowButton } from '#ui/frame/window-button'
import { screenDetails } from './screen-details'

/** What the bus of a screen keeps from it. */
const mutedWords = { program: 'sin fondo', overlays: 'sin overlays', media: 'sin media' }

/**
 * Keeps the groups that don't reach the bus of the screen: if media alone is held back, the text
 * is "sin media". When all groups reach it the text is empty, and nameAndSize leaves the note out.
 */
const mutedOf = (screen: OutputScreen) =>
  busGroups
    .filter((group) => !reaches(state.busRouting, group, tagOf(screen)))
    .map((group) => mutedWords[group])
    .join(', ')

function selectScreen(id: string): void {
  // A press on the screen already selected ends here and raises nothing.
  if (state.selectedScreenId === id) return
  state.selectedScreenId = id
  raise('setup')
}

/**
 * Typing goes through editScreenLightly with the text as it stands, so a space between two words
 * isn't cut off while the name is being written. The change event comes once the field is left or
 * Enter is pressed: then the name is trimmed, and a blank one becomes "Pantalla".
 */
const nameField = ({ id, name }: OutputScreen) => html`
  <input
    class="field small screen-name"
    aria-label="Nombre de la pantalla"
    autocomplete="off"
    .value=${name}
    @input=${textTo((text) => editScreenLightly(id, { name: text }))}
    @change=${textTo((text) => editScreen(id, { name: text.trim() || 'Pantalla' }))}
  />
`

/**
 * The sides are stored as shares of the master and shown in pixels: a w of 0.5 on a master 1920
 * wide reads as 960.
 */
function nameAndSize(screen: OutputScreen) {
  const [masterWidth, masterHeight] = masterSize(state)
  const muted = mutedOf(screen)
  return html`
    <button class="screen-title" title=${screen.name} @click=${() => selectScreen(screen.id)}>
      <b>${screen.name}</b>
      <span>
        ${Math.round(screen.w * masterWidth)}×${Math.round(screen.h * masterHeight)} · ${tagOf(screen)}
        ${muted ? html`<em>${muted}</em>` : nothing}
      </span>
    </button>
  `
}

/**
 * The id is optional because the button is repeated for each screen, where a fixed id would occur
 * twice. Given nothing, lit-html leaves the attribute out.
 */
export const testButton = (isOn: boolean, title: string, toggle: () => void, id?: string) => html`
  <button
    class=${classMap({ btn: true, small: true, quiet: !isOn, muted: isOn })}
    id=${id ?? nothing}
    title=${`${title}: ${isOn ? 'ON' : 'OFF'}`}
    aria-pressed=${isOn}
    @click=${pressOnce(toggle)}
  >
    ${label(`📺 {Test: ${isOn ? 'ON' : 'OFF'}}`)}
  </button>
`

/** A screen and its test card; all else that can be set opens below the chosen one. */
export function screenRow(screen: OutputScreen) {
  // A screen without the field counts as off, so the first press on its test button stores true.
  const { id, showTestCard = false } = screen
  const isChosen = id === state.selectedScreenId
  return html`
    <section class=${classMap({ 'screen-card': true, selected: isChosen })} data-id=${id}>
      <div class="screen-row">
        ${isChosen ? nameField(screen) : nameAndSize(screen)}
        ${testButton(showTestCard, '📺 Test', () => editScreen(id, { showTestCard: !showTestCard }))}
        ${windowButton({ name: screenWindow(id), open: () => openSingleScreenOutputWindow(id) })}
      </div>
      ${isChosen ? screenDetails(screen) : nothing}
    </section>
  `
}
