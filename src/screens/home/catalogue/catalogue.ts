/*
 * Puts the catalogue on the page: folders, search box, and one pane with both grids that is
 * redrawn on the changes listed. The listeners sit on the grids, not on the cards, so they are
 * attached once and outlast redrawn cards.
 */
import { html, render } from 'lit-html'
import { on } from '#state/hub'
import { element } from '#ui/element'
import { keepDrawn } from '#ui/keep-drawn'
import { answerBackgrounds, backgroundsSection } from './backgrounds'
import { keepOneReachable } from './card-keys'
import { mountFolders } from './folders'
import { moveHoveredCard } from './hovered-card'
import { answerOverlays, overlaysSection } from './overlays'
import { searchFor } from './shown-scenes'

const searchBox = html`
  <input
    class="field"
    id="presetSearch"
    type="search"
    placeholder="Buscar overlay o loop..."
    aria-label="Buscar overlay o loop"
    @input=${({ target }: Event) => searchFor((target as HTMLInputElement).value)}
  />
`

/** Everything the operator can show, by folder and search: overlays above, backgrounds and loops below. */
export function mountCatalogue(): void {
  mountFolders(element('homeFoldersBlock'))
  render(searchBox, element('homePresetsHeaderTools'))
  const changes = ['presets', 'folders', 'catalogue', 'preview', 'onAir', 'overlays', 'setup'] as const
  keepDrawn(element('homeSubPresetsPane'), changes, () => html`${overlaysSection()}${backgroundsSection()}`)

  // The grids are part of the pane drawn above and can be looked up only after it.
  const grids = [element('overlayGrid'), element('presetGrid')]
  answerOverlays(element('overlayGrid'))
  answerBackgrounds(element('presetGrid'))
  const keepReachable = () => {
    for (const grid of grids) keepOneReachable(grid)
  }
  // A search or another folder can hide the one card that Tab reaches, and then the next shown
  // card must take over.
  on(changes, keepReachable)
  keepReachable()
  moveHoveredCard()
}
