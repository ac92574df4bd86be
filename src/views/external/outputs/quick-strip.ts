/*
 * Offers the cues of one category as small buttons, and a press on one makes an output rule for
 * it. The tab and the search text live in module variables of their own, apart from those of the
 * input table, so both lists can stand on different categories. Each change goes through
 * showFromTop, which has the list drawn again from findCues.
 */
import { html, render } from 'lit-html'
import { addRuleFor } from '#control/automation/edit-rules'
import { type CueCategory, findCues } from '#control/cues/catalogue'
import type { Cue } from '#control/cues/cue'
import { shortened } from '#model/basics/shortened'
import { raise } from '#state/hub'
import { tabs } from '#ui/controls/choice'
import { signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { textTo } from '#ui/controls/typed'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { cueTabs } from '../categories'
import { cueTopics } from '../cue-topics'

/**
 * Kept outside the drawing functions, so the choice outlives each redraw.
 */
let category: CueCategory = 'favorites'
let search = ''

/**
 * Call this after changing category or search, since the redraw it raises reads them.
 */
function showFromTop(): void {
  element('extOutQuickCatalog').scrollTop = 0
  raise('control')
}

const head = () => html`
  ${tabs({
    name: 'Qué dispara el cue',
    attribute: 'data-ext-outcat',
    alternatives: cueTabs,
    chosen: category,
    choose(next) {
      category = next
      showFromTop()
    },
  })}
  <input
    class="field small"
    id="extOutCatalogSearchInp"
    type="search"
    placeholder="🔍 Filtrar asset..."
    autocomplete="off"
    @input=${textTo((text) => {
      search = text
      showFromTop()
    })}
  />
`

/**
 * The button shows the name shortened with a limit of 32; the full one stays readable in its
 * title. The whole cue goes to addRuleFor, not just its name.
 */
const chip = (cue: Cue & { id: string }) => html`
  <button
    class="btn small asset"
    data-id=${cue.id}
    tabindex="-1"
    title=${`Crear Regla de Salida automática para "${cue.name}"`}
    @click=${pressOnce(() => addRuleFor(cue))}
  >
    ${signed('＋', shortened(cue.name, 32))}
  </button>
`

/** Whatever can be fired: a click makes a rule that sends a cue when it goes on air. */
export function mountQuickStrip(root: HTMLElement): void {
  // Renders the containers before keepDrawn and cardGrid look them up by id.
  render(
    html`
      <p class="remark">
        📚 Catálogo Rápido de Assets para Cues de Salida (Clic en cualquier ítem crea su regla automática):
      </p>
      <div class="toolbar" id="extOutCategoryTabsBar"></div>
      <div class="card-grid" id="extOutQuickCatalog"></div>
    `,
    root,
  )
  keepDrawn(element('extOutCategoryTabsBar'), 'control', head)
  cardGrid(element('extOutQuickCatalog'), cueTopics, {
    // The id is made of the category and the position, so two cues with the same cue id still get
    // different chips.
    items: () => findCues(category, search).map((cue, index) => ({ ...cue, id: `${category} ${index}` })),
    card: chip,
    empty: () => emptyState('Sin ítems en esta pestaña.'),
    // Left empty because the chip is a button with its own handler; acting here too would make two
    // rules from one click.
    click: () => {},
    doubleClick: () => {},
    openMenu: () => {},
    move: () => {},
  })
}
