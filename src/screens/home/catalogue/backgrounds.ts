/*
 * Draws the backgrounds section of the catalogue and says what its cards do. The section is drawn
 * from the state, with marks and badges for the scenes on air, in preview and selected; clicks,
 * double clicks, menu entries and buttons come back through one set of answers. A plain click only
 * prepares a scene, while a double click also takes it to program. Ctrl-click has two meanings,
 * depending on whether an overlay is waiting for its background.
 */
import { html } from 'lit-html'
import { repeat } from 'lit-html/directives/repeat.js'
import { linkOverlayToBackground, selectedOverlayForLinkId, selectOverlayForLink } from '#library/scenes/layer-links'
import { deleteScenes, sceneById } from '#library/scenes/library'
import { preparePresetInPreview } from '#live/prepare-preset'
import { takePreviewToProgram } from '#live/take'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scene'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { attachWindowsLassoSelection } from '#ui/dialogs/lasso'
import { askConfirm } from '#ui/dialogs/messages'
import { type CardButton, card } from './card'
import { favouriteButton, stepButtons, stepEntries } from './card-buttons'
import { answerCards, type CardAnswers } from './card-grid'
import { catalogueSection, type Section } from './section'
import { clearSelection, selectedCatalogPresetIds, selectRangeTo, startRangeAt, toggleSelected } from './selection'
import { selectionBar } from './selection-bar'
import { shownBackgrounds, shownEmptyScene } from './shown-scenes'
import { backgroundFormat } from './stream-format'

const section: Section = {
  id: 'loopsCatalogSection',
  toggleId: 'toggleLoopsSecBtn',
  storageKey: 'zolvavj_collapse_loops_v65',
  title: '🌌 LOOPS & FONDOS',
  countId: 'presetsCountLabel',
  grid: 'presetGrid',
  slider: { id: 'mosaicScaleSlider', label: '🔍 Fondos:', start: 160, most: 280 },
}

/** After the prepared scene was deleted, another one stands ready. */
async function deleteSingleCatalogPresetOrLoop(scene: ScenePreset): Promise<void> {
  if (!(await askConfirm(`¿Eliminar "${scene.name}" de Loops & Fondos?`))) return
  // From here on the scene may be gone from the list, so the successor below is looked for only
  // afterwards.
  deleteScenes([scene])
  if (scene.id !== state.selectedPreviewPresetId) return
  // The first ordinary background is preferred. With only overlays or the pinned scene left, the
  // first of those serves, and an empty list prepares nothing.
  const next = state.presets.find(({ isOverlay, isPinnedEmpty }) => !isOverlay && !isPinnedEmpty) ?? state.presets[0]
  if (next) preparePresetInPreview(next.id)
}

/**
 * The grid finds a pressed button by its act and runs the first match, so two buttons here must
 * not share one.
 */
const buttons: CardButton[] = [
  ...stepButtons('mvPrevPr', 'mvNextPr', shownBackgrounds),
  favouriteButton,
  { act: 'delPr', icon: '✕', title: 'Eliminar este Loop / Fondo', run: deleteSingleCatalogPresetOrLoop },
]

function prepareAndTake({ id }: ScenePreset): void {
  preparePresetInPreview(id, true)
  // The take names no scene and goes by what the preview holds, so preparing has to come first.
  takePreviewToProgram()
}

/** Who selects several scenes has no link in mind: the next Ctrl-click selects, too. */
const endLinking = () => selectOverlayForLink('')

const answers: CardAnswers = {
  buttons,
  click({ id, isPinnedEmpty }, { shiftKey, ctrlKey, metaKey }) {
    // The pinned scene skips selecting, linking and ranges whatever keys are held: a click on it
    // goes straight to the plain case below.
    if (!isPinnedEmpty) {
      // When no range comes about, the click goes on as if Shift were not held: with Ctrl it links
      // or toggles, otherwise it prepares the scene.
      if (shiftKey && selectRangeTo(id)) {
        endLinking()
        return
      }
      if (ctrlKey || metaKey) {
        // The id is looked up rather than trusted, since the overlay may have been deleted
        // meanwhile; then the click toggles the selection.
        if (sceneById(selectedOverlayForLinkId)) linkOverlayToBackground(selectedOverlayForLinkId, id)
        else toggleSelected(id)
        return
      }
      // A plain click also marks where a later Shift-click starts its range.
      startRangeAt(id)
    }
    clearSelection()
    preparePresetInPreview(id, true)
  },
  doubleClick(scene, { shiftKey, ctrlKey, metaKey }) {
    // Two quick clicks that select or link take nothing.
    if (!shiftKey && !ctrlKey && !metaKey) prepareAndTake(scene)
  },
  openMenu: (scene, event) =>
    openZolvaUniversalContextMenu(event, `🌌 ${scene.name}`, [
      { label: '🔴 Lanzar directo a VIVO', onClick: () => prepareAndTake(scene) },
      { label: '👁 Preparar en Previo', onClick: () => preparePresetInPreview(scene.id, true) },
      ...stepEntries(scene, shownBackgrounds),
      { label: '🗑 Eliminar Loop / Fondo', danger: true, onClick: () => deleteSingleCatalogPresetOrLoop(scene) },
    ]),
  clickBeside: endLinking,
}

/**
 * The order decides: a scene both on air and in preview is badged as on air, and the pinned scene
 * shows its own badge only when it is neither.
 */
function badgeOf({ id, isPinnedEmpty }: ScenePreset): string | undefined {
  if (id === state.liveProgramPresetId) return '● VIVO'
  if (id === state.selectedPreviewPresetId) return '👁 PREVIO'
  return isPinnedEmpty ? '📌 FIJO · LIMPIAR' : undefined
}

const backgroundCard = (scene: ScenePreset, isShown: boolean) => {
  // The card redraws its inside only when the scene, its linked background, the badge or the size
  // changes. The hint may therefore hang on the badge, but one that hung on anything else would go
  // stale.
  const badge = badgeOf(scene)
  return card(scene, isShown, {
    marks: {
      'in-program': scene.id === state.liveProgramPresetId,
      'in-preview': scene.id === state.selectedPreviewPresetId && scene.id !== state.liveProgramPresetId,
      'selected-multi-card': selectedCatalogPresetIds.has(scene.id),
    },
    badge,
    hint: badge ? undefined : '▶ Hover',
    buttons: scene.isPinnedEmpty ? [favouriteButton] : buttons,
    caption: backgroundFormat,
  })
}

/** The scene that clears the picture is always at the same place. */
const emptyFirst = (a: ScenePreset, b: ScenePreset) =>
  Number(b.id === PINNED_EMPTY_ID) - Number(a.id === PINNED_EMPTY_ID)

/** In a folder, the search looks nowhere else. */
const nothingFound = () => html`
  <p class="grid-empty">
    Ningún fondo ${state.activeFolder === 'Todos' ? '' : `de "${state.activeFolder}"`} coincide con la búsqueda.
  </p>
`

export function backgroundsSection() {
  // Every background gets a card, and those not in this set are merely hidden. Membership goes by
  // object, so both lists must hold the very scenes of state.presets; a scene in both counts once.
  // Sorting is harmless to the state because filter has made a new array.
  const shown = new Set([...shownEmptyScene(), ...shownBackgrounds()])
  return catalogueSection(
    section,
    `${shown.size} fondos/placas · Clic prepara en Previo`,
    html`
      <span
        class="section-hint"
        title="Podés seleccionar varios con Shift+Clic, Ctrl+Clic o arrastrando un recuadro con el mouse"
      >
        🖱 Arrastrá o Shift+Clic = Selección múltiple
      </span>
    `,
    html`
      <div class="card-grid" id="presetGrid">
        ${repeat(
          state.presets.filter(({ isOverlay }) => !isOverlay).sort(emptyFirst),
          ({ id }) => id,
          (scene) => backgroundCard(scene, shown.has(scene)),
        )}
        ${shown.size === 0 ? nothingFound() : ''}
      </div>
      ${selectionBar()}
    `,
  )
}

export function answerBackgrounds(grid: HTMLElement): void {
  answerCards(grid, answers)
  // The selector keeps hidden cards and the pinned one out of the lasso, which gets the same set
  // of ids that the cards read for their selection mark.
  attachWindowsLassoSelection(
    grid,
    '.preset-card:not(.pinned-empty, [hidden])',
    'data-pcard-id',
    selectedCatalogPresetIds,
    endLinking,
  )
}
