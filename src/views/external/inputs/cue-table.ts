/*
 * Lists the cues of one category that match a search, each as a row with its learning buttons, a
 * button that copies its HTTP address and one that fires it. The tab and the search text are held
 * in module variables; their handlers change them, scroll the list to its top and raise 'control'
 * to have things drawn again. The rows are computed anew from those two variables through
 * findCues. Bindings are looked up in the state by the id of the cue, not by the id of the row.
 */
import { html, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { type CueCategory, findCues } from '#control/cues/catalogue'
import type { Cue } from '#control/cues/cue'
import { learnIdOf } from '#control/learning'
import { portsAtStart } from '#model/control/control-records'
import { raise } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { tabs } from '#ui/controls/choice'
import { label } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { textTo } from '#ui/controls/typed'
import { copyAddress, isCopied } from '#ui/frame/copy-address'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { cueTabs } from '../categories'
import { cueTopics } from '../cue-topics'
import { bindingButtons } from './bindings'

/**
 * Both last as long as the module and not just one drawing, so the chosen tab and the filter
 * survive each redraw.
 */
let category: CueCategory = 'favorites'
let search = ''

/**
 * Port 0 or none falls back to the starting port. The id is encoded because it goes into a path:
 * song:s1 ends as /api/cue/song%3As1.
 */
const addressOf = (cueId: string) =>
  `http://127.0.0.1:${state.serverPorts.http || portsAtStart().http}/api/cue/${encodeURIComponent(cueId)}`

/**
 * The cue id marks which button was used, so the word for copied shows on that row alone.
 */
function copyButton(cueId: string) {
  const address = addressOf(cueId)
  return html`
    <button
      class="btn quiet small copy"
      title="Copiar URL HTTP para Bitfocus Companion (${address})"
      @click=${() => copyAddress(cueId, address, 'control', 1200)}
    >
      ${label(isCopied(cueId) ? '✅ {Copiado}' : '📋 {URL}')}
    </button>
  `
}

/**
 * data-id is the category with the position, such as "songs 0", and serves only the list; firing,
 * learning and copying go by the cue. A cue without a stored binding gets an empty one, so its
 * buttons show the placeholders. The auto-take setting is read at the press, so a change of the
 * checkbox counts without a new drawing.
 */
const row = ({ id, cueId, badge, isLive = false, name, sub, fire }: Cue & { id: string }) => html`
  <li class=${classMap({ row: true, cue: true, 'on-air': isLive })} data-id=${id} tabindex="-1">
    <small class="cue-badge">${badge}</small>
    <span class="row-name" title="${name} (${sub})">${name} <small>(${sub})</small></span>
    ${bindingButtons(learnIdOf(cueId), state.customPresetTriggers[cueId] ?? { note: null, key: '' }, ['Tecla', 'MIDI'])}
    ${copyButton(cueId)}
    <button class="btn small" title="Disparar" @click=${pressOnce(() => fire(pressedHere(), state.extPresetAutoTake))}>${label('▶ {Disparar}')}</button>
  </li>
`

/** Files that were picked in a browser share the id of their cue when they have one name. */
const shown = () => findCues(category, search).map((cue, index) => ({ ...cue, id: `${category} ${index}` }))

/**
 * The table is scrolled up on a new tab or search because the old position means nothing in
 * another list. The Bible tab alone gets a longer text than the shared cueTabs give it.
 */
const head = () => html`
  ${tabs({
    name: 'Qué se dispara',
    attribute: 'data-ext-incat',
    alternatives: cueTabs.map(([key, text]) => (key === 'bible' ? [key, '📖 Biblia{ (Playlist)}'] : [key, text])),
    chosen: category,
    choose(next) {
      category = next
      element('extDynamicPresetsTable').scrollTop = 0
      raise('control')
    },
  })}
  <div class="toolbar">
    <input
      class="field small"
      id="extTriggerSearch"
      type="search"
      placeholder="🔍 Filtrar en esta categoría..."
      autocomplete="off"
      @input=${textTo((text) => {
        search = text
        element('extDynamicPresetsTable').scrollTop = 0
        raise('control')
      })}
    />
    ${check({
      id: 'extPresetAutoTakeChk',
      text: 'Cruzar directo a VIVO al disparar',
      isOn: state.extPresetAutoTake,
      set(isOn) {
        state.extPresetAutoTake = isOn
      },
    })}
  </div>
`

/** All that can be fired, each with its key, its MIDI note and its address for a control surface. */
export function mountCueTable(root: HTMLElement): void {
  // The two containers must be rendered first: the next calls look them up by id.
  render(html`<div id="extInCategoryTabsBar"></div><ul class="card-grid list" id="extDynamicPresetsTable"></ul>`, root)
  keepDrawn(element('extInCategoryTabsBar'), 'control', head)
  cardGrid(element('extDynamicPresetsTable'), cueTopics, {
    items: shown,
    card: row,
    // The hint about the filter is added only if the search holds more than blanks.
    empty: () => emptyState(`No hay ítems cargados en esta pestaña${search.trim() ? ' con ese filtro' : ''}.`),
    // Selecting, opening and moving do nothing here, as each row acts through its own buttons.
    click: () => {},
    doubleClick: () => {},
    openMenu: () => {},
    move: () => {},
  })
}
