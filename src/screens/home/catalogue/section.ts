/*
 * Draws the frame of a catalogue section: a head with the fold button, the count, the caller's
 * tools and a slider for the card width. Folding is remembered in a map and written to the store,
 * and a toggle raises 'catalogue' so that the new state gets drawn.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { raise } from '#state/hub'
import { store } from '#state/store'
import { element } from '#ui/element'
import { label } from '#ui/label'

/** One of the two halves of the catalogue, under a head that folds it away. */
export interface Section {
  id: string
  toggleId: string
  storageKey: string
  title: string
  countId: string
  grid: string
  slider: { id: string; label: string; start: number; most: number }
}

/**
 * The key is the Section object itself, not its id. Callers must pass the same constant each time;
 * a fresh literal would be looked up in the store again.
 */
const collapsed = new Map<Section, boolean>()

/** As it was left; from then on each window folds its own. */
function isCollapsed(section: Section): boolean {
  // A remembered false is kept, since ?? passes on only for null and undefined. The store is thus
  // read once for a section, and anything but '1' there means open.
  const isNow = collapsed.get(section) ?? store.text(section.storageKey) === '1'
  collapsed.set(section, isNow)
  return isNow
}

function toggle(section: Section): void {
  const isNowCollapsed = !isCollapsed(section)
  collapsed.set(section, isNowCollapsed)
  // The two strings must match the test in isCollapsed, which reads them at the next start.
  store.write({ [section.storageKey]: isNowCollapsed ? '1' : '0' })
  raise('catalogue')
}

/**
 * The start value is an attribute and gives only the first position. Once the slider has been
 * moved, a redraw leaves it where it is. The width itself is kept in the grid's style, in pixels.
 */
const cardWidth = ({ grid, slider: { id, label: text, start, most } }: Section) => html`
  <label class="card-width">
    <span>${label(text)}</span>
    <input
      type="range"
      id=${id}
      min="110"
      max=${most}
      step="10"
      value=${start}
      @input=${({ target }: Event) => {
        element(grid).style.setProperty('--card-width', `${(target as HTMLInputElement).value}px`)
        raise('catalogue')
      }}
    />
  </label>
`

export const catalogueSection = (section: Section, count: string, tools: unknown, bar?: unknown) => html`
  <section class=${classMap({ 'catalogue-section': true, 'is-collapsed': isCollapsed(section) })} id=${section.id}>
    <header class="section-head">
      <button
        class="section-toggle"
        id=${section.toggleId}
        aria-expanded=${!isCollapsed(section)}
        @click=${() => toggle(section)}
      >
        <i>${isCollapsed(section) ? '▸' : '▾'}</i>
        <h2>${label(section.title)}</h2>
      </button>
      <span class="section-count" id=${section.countId} title=${count}>${count}</span>
      ${tools} ${cardWidth(section)}
    </header>
    <div class="card-grid" id=${section.grid}></div>
    ${bar}
  </section>
`
