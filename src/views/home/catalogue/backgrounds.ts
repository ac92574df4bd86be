/*
 * Builds the catalogue section of the backgrounds and wires its grid: cards, clicks, menus,
 * dragging and selection. The grid and the count in the heading come from one list, the pinned
 * empty scene first and the shown backgrounds after it. A click goes one of three ways: it links
 * the background to the overlay chosen before, changes the shared selection, or prepares the scene
 * in preview. A double click without modifier keys takes the scene at once. The overlay waiting
 * for a link is dropped as soon as a selection begins, so that Ctrl-click has one meaning at a
 * time.
 */
import { html } from 'lit-html'
import { beginWithCardsInSight } from '#library/media/thumbnails'
import { shownFolder } from '#library/scenes/folders'
import { linkOverlayToBackground, selectedOverlayForLinkId, selectOverlayForLink } from '#library/scenes/layer-links'
import { deleteScenes, moveCatalogPresetInVisibleList, sceneById } from '#library/scenes/library'
import { editPreset } from '#live/editor/edit-preset'
import { isOnAir } from '#live/switcher/overlays'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { PINNED_EMPTY_ID, type ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import type { Topic } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { busBar } from '#ui/controls/bus-bar'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { attachWindowsLassoSelection } from '#ui/dialogs/lasso'
import { askToDelete } from '#ui/dialogs/messages'
import { cardGrid } from '#ui/lists/card-grid'
import { idsInSight } from '#ui/lists/cards-in-sight'
import { emptyState } from '#ui/lists/empty-state'
import type { CardButton } from '#ui/lists/picture-card'
import { moveUnderPointer } from '#ui/lists/scene-thumbnail'
import { favouriteButton, pinEntry, setlistButton, setlistEntry, stepButtons, stepEntries } from './card-buttons'
import { dropOnFolder } from './folders'
import { sceneCard } from './scene-card'
import { catalogueSection, type Section } from './section'
import { selection } from './selection'
import { scenesSelectionBar } from './selection-bar'
import { shownBackgrounds, shownEmptyScene } from './shown-scenes'
import { backgroundFormat } from './stream-format'
import { toMediaButton, toMediaEntry } from './to-media'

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
  if (!(await askToDelete(`¿Eliminar "${scene.name}" de Loops & Fondos?`))) return
  deleteScenes([scene])
  // Deleting a scene that is not the prepared one leaves the preview alone.
  if (scene.id !== state.selectedPreviewPresetId) return
  // The first scene that is neither overlay nor pinned is preferred; if there is none, the first
  // of the list is taken, whatever its kind.
  const next = state.presets.find(({ isOverlay, isPinnedEmpty }) => !isOverlay && !isPinnedEmpty) ?? state.presets[0]
  if (next) preparePresetInPreview(next.id)
}

/**
 * The optional call does nothing while no takeScene action is registered.
 */
const takeAtOnce = (id: string): void => actions.takeScene?.(pressedHere(), id)

/** Once several scenes are being selected, Ctrl-click selects and no longer links. */
const endLinking = () => selectOverlayForLink('')

/**
 * The order of the cases matters: pinned scene, link, selection, and only then preparing.
 */
function click(id: string, event: MouseEvent): void {
  // The remembered overlay must still exist. Once it is deleted, Ctrl-click falls through to the
  // selection.
  const isLinked = (event.ctrlKey || event.metaKey) && sceneById(selectedOverlayForLinkId) !== undefined
  // Tested first, so the pinned scene is never linked or selected, even with Ctrl held. There is
  // no return here: it clears the selection and is then prepared like another scene.
  if (id === PINNED_EMPTY_ID) {
    selection.clear()
  } else if (isLinked && !event.shiftKey) {
    linkOverlayToBackground(selectedOverlayForLinkId, id)
    return
  } else if (selection.takesClick(id, event)) {
    endLinking()
    return
  }
  preparePresetInPreview(id, true)
}

/**
 * The pinned scene gets no menu, so deleting and moving are not offered for it. The delete entry
 * stays last: the page test reaches it with one ArrowUp.
 */
function openMenu(id: string, event: MouseEvent): void {
  const scene = sceneById(id)
  if (!scene || scene.isPinnedEmpty) return
  openZolvaUniversalContextMenu(event, `🌌 ${scene.name}`, [
    pinEntry(scene, 'preset'),
    { label: '🔴 Lanzar directo a VIVO', onClick: () => takeAtOnce(id) },
    { label: '👁 Preparar en Previo', onClick: () => preparePresetInPreview(id, true) },
    setlistEntry(scene),
    ...stepEntries(scene, shownBackgrounds),
    ...toMediaEntry(scene),
    { label: '🗑 Eliminar Loop / Fondo', danger: true, onClick: () => deleteSingleCatalogPresetOrLoop(scene) },
  ])
}

const buttonsOf = (scene: ScenePreset): CardButton[] => [
  { act: 'editPr', icon: '🎨', title: 'Editar en el editor de escenas', run: () => editPreset(scene.id) },
  ...stepButtons(scene, 'mvPrevPr', 'mvNextPr', shownBackgrounds),
  ...toMediaButton(scene),
  favouriteButton(scene),
  setlistButton(scene),
  {
    act: 'delPr',
    icon: '✕',
    title: 'Eliminar este Loop / Fondo',
    run: () => deleteSingleCatalogPresetOrLoop(scene),
  },
]

/**
 * The first match wins: a scene both on air and prepared reads VIVO, and the pinned one shows its
 * own badge only when it is neither.
 */
function badgeOf({ id, isPinnedEmpty }: ScenePreset): string | undefined {
  if (isOnAir(id)) return '● VIVO'
  if (id === state.selectedPreviewPresetId) return '👁 PREVIO'
  return isPinnedEmpty ? '📌 FIJO · LIMPIAR' : undefined
}

/**
 * The hover hint appears only on cards without a badge. The pinned card keeps just the favourite
 * button.
 */
function backgroundCard(scene: ScenePreset) {
  const badge = badgeOf(scene)
  return sceneCard(scene, {
    marks: { 'pinned-empty': Boolean(scene.isPinnedEmpty), selected: selection.ids.has(scene.id) },
    badge,
    hint: badge ? undefined : '▶ Hover',
    buttons: scene.isPinnedEmpty ? [favouriteButton(scene)] : buttonsOf(scene),
    line: backgroundFormat(scene),
    isFixed: scene.isPinnedEmpty,
  })
}

/** The scene that clears the picture is always at the same place. */
const shownCards = () => [...shownEmptyScene(), ...shownBackgrounds()]

/** In a folder, the search looks nowhere else. */
const nothingFound = () =>
  emptyState(`Ningún fondo ${shownFolder() === 'Todos' ? '' : `de "${shownFolder()}" `}coincide con la búsqueda.`)

export const backgroundsSection = () =>
  catalogueSection(
    section,
    `${shownCards().length} fondos/placas · Clic prepara en Previo`,
    html`
      ${busBar('program')}
      <span
        class="section-hint"
        title="Podés seleccionar varios con Shift+Clic, Ctrl+Clic o arrastrando un recuadro con el mouse"
      >
        🖱 Arrastrá o Shift+Clic = Selección múltiple
      </span>
    `,
    scenesSelectionBar(),
  )

export function mountBackgroundGrid(root: HTMLElement, changes: readonly Topic[]): void {
  // The lasso gets the same set of ids that the cards read for their selected mark. The selector
  // leaves out the pinned card, as the click handler does.
  attachWindowsLassoSelection(root, '.picture-card:not(.pinned-empty)', 'data-id', selection.ids, endLinking)
  moveUnderPointer(root)
  // Passed as a function, so the cards in sight are looked up when it is called. Cards whose scene
  // has no linked loop yield undefined.
  beginWithCardsInSight(() => idsInSight(root).map((id) => sceneById(id)?.linkedMediaLoopId))
  cardGrid(root, changes, {
    items: shownCards,
    card: backgroundCard,
    empty: nothingFound,
    click,
    doubleClick(id, { shiftKey, ctrlKey, metaKey }) {
      // Two quick clicks that select or link take nothing.
      if (!shiftKey && !ctrlKey && !metaKey) takeAtOnce(id)
    },
    openMenu,
    clickBeside: endLinking,
    move: moveCatalogPresetInVisibleList,
    dropBeside: dropOnFolder,
  })
}
