/*
 * Assembles the catalogue page: the folder list, a toolbar with import, search and new-canvas
 * controls, and a pane with overlays above backgrounds. Each mount call fills an element found by
 * id, so the order matters where one step creates the element the next one needs. The search box
 * hands its text to searchFor, which changes what both grids list.
 */
import { html, render } from 'lit-html'
import { showBlankCanvas } from '#live/editor/blank-canvas'
import { label } from '#ui/controls/label'
import { creatorButton, packsButton } from '#ui/controls/packs-button'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { backgroundsSection, mountBackgroundGrid } from './backgrounds'
import './catalogue.css'
import { textTo } from '#ui/controls/typed'
import { mountFolders } from './folders'
import { loopImports } from './import-loops'
import { mountOverlayGrid, overlaysSection } from './overlays'
import { searchFor } from './shown-scenes'

const searchBox = html`
  <input
    class="field"
    id="presetSearch"
    type="search"
    placeholder="Buscar overlay o loop..."
    aria-label="Buscar overlay o loop"
    @input=${textTo(searchFor)}
  />
`

const newCanvas = html`
  <button class="btn" id="newEmptyFromHomeBtn" title="✨ Lienzo Nuevo" @click=${showBlankCanvas}>${label('✨{ Lienzo Nuevo}')}</button>
`

const onlineTools = () => html`${packsButton()} ${creatorButton('homeOpenOnlineBgCreatorBtn')}`

/**
 * The pane and both grids get this same list, so the section heads and the cards are redrawn on
 * the same topics.
 */
const changes = ['presets', 'folders', 'catalogue', 'preview', 'onAir', 'overlays', 'setup'] as const

/** Everything the operator can show, by folder and search: overlays above, backgrounds and loops below. */
export function mountCatalogue(): void {
  mountFolders(element('homeFoldersBlock'))
  render(
    html`<div class="toolbar">${loopImports} ${searchBox} ${newCanvas} <span class="toolbar" id="onlinePacksTools"></span></div>`,
    element('homePresetsHeaderTools'),
  )
  // The toolbar has to be rendered first, because its template creates this span.
  keepDrawn(element('onlinePacksTools'), 'packs', onlineTools)
  const pane = element('homeSubPresetsPane')
  keepDrawn(pane, changes, () => html`${overlaysSection()}${backgroundsSection()}`)
  // The overlay grid's element comes from the section template, so the pane must be drawn before
  // it is looked up.
  mountOverlayGrid(element('overlayGrid'), changes)
  mountBackgroundGrid(element('presetGrid'), changes)
}
