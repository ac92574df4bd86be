/*
 * Lays out the pane for imported presentations and hands its empty elements to the functions that
 * fill them. The head gets the import buttons once, while the banner, the list heading and the
 * deck panel are drawn under the topics named beside them.
 */
import { html, render } from 'lit-html'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sectionHead } from '#ui/frame/section-head'
import { mountDeckList } from './deck-list'
import { deckPanel } from './deck-panel'
import './decks.css'
import { importButtons } from './import-buttons'
import { importStatus } from './import-status'
import { mountSlideGrid } from './slide-grid'
import { applyZoom } from './slide-zoom'

/** Imported presentations: their list, and the slides of the selected one. The imports stand beside the tabs. */
export function mountDecksPane(pane: HTMLElement, head: HTMLElement): void {
  render(importButtons, head)
  render(
    html`
      <section class="deck-list">
        <div id="presListHead"></div>
        <ul class="list" id="presentationsList"></ul>
        <div id="presImportStatusBanner"></div>
      </section>
      <div id="presDeck"></div>
    `,
    pane,
  )
  keepDrawn(element('presImportStatusBanner'), 'decks', importStatus)
  keepDrawn(element('presListHead'), 'decks', () =>
    sectionHead('📚 Mis Presentaciones', html`<span id="presCountBadge">${state.presentationsDb.length}</span>`),
  )
  mountDeckList(element('presentationsList'))
  keepDrawn(element('presDeck'), ['decks', 'stream', 'view'], deckPanel)
  // The markup above holds no presSlidesGrid, so the deck panel must have been drawn before this
  // lookup. The zoom sets a property on that same element and comes after it too.
  mountSlideGrid(element('presSlidesGrid'))
  applyZoom()
}
