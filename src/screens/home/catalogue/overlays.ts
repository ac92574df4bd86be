/*
 * Draws the overlay part of the catalogue and answers clicks on its cards. overlaysSection reads
 * the presets, the ids on air and the link choice anew at each call and returns a template, while
 * answerOverlays ties one shared set of answers to the grid. The handlers keep no state of their
 * own: they call the live, link and library functions, and what those change shows when the
 * section is drawn again.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { repeat } from 'lit-html/directives/repeat.js'
import { getLinkedBgForOverlay, selectedOverlayForLinkId, selectOverlayForLink } from '#library/scenes/layer-links'
import { deleteScenes } from '#library/scenes/library'
import { toggleOverlayLiveNow, turnOffAllOverlays } from '#live/overlays'
import { preparePresetInPreview } from '#live/prepare-preset'
import type { ScenePreset } from '#model/scene'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askConfirm } from '#ui/dialogs/messages'
import { type CardButton, card } from './card'
import { favouriteButton, stepButtons, stepEntries } from './card-buttons'
import { answerCards, type CardAnswers } from './card-grid'
import { catalogueSection, type Section } from './section'
import { shownOverlays } from './shown-scenes'
import { overlayFormat } from './stream-format'

const section: Section = {
  id: 'overlaysCatalogSection',
  toggleId: 'toggleOverlaysSecBtn',
  storageKey: 'zolvavj_collapse_overlays_v65',
  title: '💬 OVERLAYS DE TEXTO',
  countId: 'overlaysCountLabel',
  grid: 'overlayGrid',
  slider: { id: 'overlayMosaicScaleSlider', label: '🔍 Overlays:', start: 150, most: 260 },
}

/**
 * Being on air means standing in a list of ids, so several overlays can be on air together and
 * each card asks for itself.
 */
const isOnAir = ({ id }: ScenePreset) => state.activeOverlayIds.includes(id)

/**
 * This line runs once at load, while folder and search change later. The list is therefore handed
 * over as a function, not as the result of a call.
 */
const buttons: CardButton[] = [...stepButtons('mvPrevOv', 'mvNextOv', shownOverlays), favouriteButton]

/**
 * The menu does not wait for this promise. A refusal leaves the library untouched; a yes deletes a
 * list of one, the form deleteScenes takes.
 */
async function askToDelete(overlay: ScenePreset): Promise<void> {
  if (await askConfirm(`¿Eliminar el Overlay "${overlay.name}"?`)) deleteScenes([overlay])
}

const answers: CardAnswers = {
  buttons,
  click({ id }) {
    // One click serves two purposes: the overlay becomes the one that a background can be linked
    // to, and it is prepared in the preview.
    selectOverlayForLink(id)
    preparePresetInPreview(id, true)
  },
  // Shift fills the same argument that the menu below sets to true when it turns off one overlay
  // and leaves the others on air.
  doubleClick: ({ id }, { shiftKey }) => toggleOverlayLiveNow(id, shiftKey),
  openMenu: (overlay, event) =>
    openZolvaUniversalContextMenu(event, `💬 ${overlay.name}`, [
      // Off means this one, also when others are on air with it.
      isOnAir(overlay)
        ? { label: '⏹ Apagar Overlay en VIVO', onClick: () => toggleOverlayLiveNow(overlay.id, true) }
        : { label: '🔴 Encender Overlay en VIVO', onClick: () => toggleOverlayLiveNow(overlay.id) },
      ...stepEntries(overlay, shownOverlays),
      { label: '🗑 Eliminar Overlay', danger: true, onClick: () => askToDelete(overlay) },
    ]),
  clickBeside: () => selectOverlayForLink(''),
}

/**
 * The marks do not exclude one another: a card can be on air, in the preview and linked at once.
 * Badge and hint rest on the same test as the first mark, so the three change together.
 */
const overlayCard = (overlay: ScenePreset, isShown: boolean) =>
  card(overlay, isShown, {
    marks: {
      'active-overlay': isOnAir(overlay),
      'in-preview': overlay.id === state.selectedPreviewPresetId,
      'linked-item-card': getLinkedBgForOverlay(overlay.id) !== undefined,
      'selected-link-target': overlay.id === selectedOverlayForLinkId,
    },
    badge: isOnAir(overlay) ? '🔴 VIVO' : undefined,
    hint: isOnAir(overlay) ? '(2 Clics Apagar)' : '👁 1 Clic Previo · 2 Clics VIVO',
    buttons,
    caption: overlayFormat,
  })

export function overlaysSection() {
  // All overlays get a card, and those outside the folder or search are merely told that they are
  // not shown. With 12 overlays of which 5 pass, 12 cards are made and the head says 5. The lookup
  // compares object identity, which works because both lists are filtered from state.presets; a
  // copied scene would count as not shown.
  const shown = new Set(shownOverlays())
  return catalogueSection(
    section,
    `${shown.size} disponibles · ${state.activeOverlayIds.length} activos sobre VIVO`,
    html`
      <button
        class=${classMap({ btn: true, 'btn-xs': true, 'on-air': state.activeOverlayIds.length > 0 })}
        id="clearActiveOverlaysBtn"
        @click=${turnOffAllOverlays}
      >
        Apagar Todos
      </button>
    `,
    html`
      <div class="card-grid" id="overlayGrid">
        ${repeat(
          state.presets.filter(({ isOverlay }) => isOverlay),
          ({ id }) => id,
          (overlay) => overlayCard(overlay, shown.has(overlay)),
        )}
        ${
          shown.size === 0
            ? html`<p class="grid-empty">
                No hay Overlays en esta carpeta. Marcá <b>"💬 Es Overlay"</b> en el Editor para guardar uno aquí.
              </p>`
            : ''
        }
      </div>
    `,
  )
}

export const answerOverlays = (grid: HTMLElement): void => answerCards(grid, answers)
