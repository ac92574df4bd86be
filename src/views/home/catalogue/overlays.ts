/*
 * Fills the overlay half of the catalogue: its section head, its cards, their menu and what clicks
 * do. One click chooses the overlay for linking and shows it in preview, after remembering what
 * was there. Two clicks put that remembered preview back and switch the overlay on or off over the
 * program. The cards are drawn from state, chiefly the active overlay ids and the master switch,
 * and from the list that folder and search leave.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { selectedOverlayForLinkId, selectOverlayForLink } from '#library/scenes/layer-links'
import { deleteScenes, moveCatalogPresetInVisibleList, sceneById } from '#library/scenes/library'
import { editOverlay } from '#live/editor/edit-overlay'
import { isOnAir } from '#live/switcher/overlays'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import { raise, type Topic } from '#state/hub'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { busBar } from '#ui/controls/bus-bar'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { askToDelete } from '#ui/dialogs/messages'
import { cardGrid } from '#ui/lists/card-grid'
import { emptyState } from '#ui/lists/empty-state'
import { moveUnderPointer } from '#ui/lists/scene-thumbnail'
import { favouriteButton, pinEntry, stepButtons, stepEntries } from './card-buttons'
import { dropOnFolder } from './folders'
import { linkButton } from './link-button'
import { sceneCard } from './scene-card'
import { catalogueSection, type Section } from './section'
import { shownOverlays } from './shown-scenes'
import { overlayFormat } from './stream-format'

/**
 * The grid id is also what the catalogue mounts on and what is scrolled to the top when folder or
 * search changes, so these must agree. The slider numbers are card widths in pixels.
 */
const section: Section = {
  id: 'overlaysCatalogSection',
  toggleId: 'toggleOverlaysSecBtn',
  storageKey: 'zolvavj_collapse_overlays_v65',
  title: '💬 OVERLAYS DE TEXTO',
  countId: 'overlaysCountLabel',
  grid: 'overlayGrid',
  slider: { id: 'overlayMosaicScaleSlider', label: '🔍 Overlays:', start: 150, most: 260 },
}

async function deleteOverlay(overlay: ScenePreset): Promise<void> {
  if (await askToDelete(`¿Eliminar el Overlay "${overlay.name}"?`)) deleteScenes([overlay])
}

function openMenu(id: string, event: MouseEvent): void {
  const overlay = sceneById(id)
  if (!overlay) return
  // Whether the menu offers on or off is settled as it opens. The scene is looked up first, and an
  // id that finds none opens no menu.
  openZolvaUniversalContextMenu(event, `💬 ${overlay.name}`, [
    pinEntry(overlay, 'overlay'),
    // Off means this one, also when others are on air with it.
    state.activeOverlayIds.includes(id)
      ? {
          label: '⏹ Apagar Overlay en VIVO',
          onClick: () => actions.toggleOverlay?.(pressedHere(), id, { isStacked: true }),
        }
      : { label: '🔴 Encender Overlay en VIVO', onClick: () => actions.toggleOverlay?.(pressedHere(), id) },
    ...stepEntries(overlay, shownOverlays),
    { label: '🎨 Editar Overlay', onClick: () => editOverlay(id) },
    { label: '🗑 Eliminar Overlay', danger: true, onClick: () => deleteOverlay(overlay) },
  ])
}

/** What two clicks do to it depends on what else is on air. */
function hintOf({ id }: ScenePreset): string | undefined {
  const { activeOverlayIds, liveProgramPresetId } = state
  // Being the program and being an active overlay are separate states, so both are checked.
  const isOverlay = activeOverlayIds.includes(id)
  // With overlays A and B active, both cards offer to turn off the others. With A alone, its card
  // offers to turn A off.
  if (isOverlay && activeOverlayIds.length > 1) return '(2 Clics Apagar Otros)'
  // As the program it stays on air whatever the clicks do.
  if (id === liveProgramPresetId) return undefined
  return isOverlay ? '(2 Clics Apagar)' : '👁 1 Clic Previo · 2 Clics VIVO'
}

/**
 * An overlay that is active while the master switch is off is marked as muted, so it can be told
 * from one that is not active. The step buttons get the shown list, so they work on the order that
 * folder and search leave visible.
 */
const overlayCard = (overlay: ScenePreset) =>
  sceneCard(overlay, {
    marks: {
      muted: !state.masterOverlaysEnabled && state.activeOverlayIds.includes(overlay.id),
      selected: overlay.id === selectedOverlayForLinkId,
    },
    badge: isOnAir(overlay.id) ? '🔴 VIVO' : undefined,
    hint: hintOf(overlay),
    buttons: [
      ...stepButtons(overlay, 'mvPrevOv', 'mvNextOv', shownOverlays),
      favouriteButton(overlay),
      { act: 'editOv', icon: '🎨', title: 'Editar Overlay', run: () => editOverlay(overlay.id) },
    ],
    line: overlayFormat(overlay),
  })

const noOverlays = () =>
  emptyState(html`No hay Overlays en esta carpeta. Marcá <b>"💬 Es Overlay"</b> en el Editor para guardar uno aquí.`)

/**
 * The first number follows folder and search, while the second counts active overlays wherever
 * they are filed. With 3 shown and 2 active from another folder, it reads 3 available and 2
 * active. The button to turn all off lights up only if the master switch is on and at least one
 * overlay is active.
 */
export const overlaysSection = () =>
  catalogueSection(
    section,
    `${shownOverlays().length} disponibles · ${state.activeOverlayIds.length} activos sobre VIVO`,
    html`
      ${linkButton()} ${busBar('overlays')}
      <button
        class=${classMap({ btn: true, small: true, 'on-air': state.masterOverlaysEnabled && state.activeOverlayIds.length > 0 })}
        id="clearActiveOverlaysBtn"
        @click=${() => actions.turnOffAllOverlays?.(pressedHere())}
      >
        Apagar Todos
      </button>
    `,
  )

/**
 * These four fields are saved and put back together, so that the scene, its id and its variant
 * settings keep matching.
 */
const preview = () => {
  const { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow } = state
  return { previewScene, selectedPreviewPresetId, activeVariantIdx, variantsFollow }
}

/** The scene that waited in preview before an overlay was clicked. */
let waiting: ReturnType<typeof preview> | undefined

/** Shows the overlay in preview alone. */
function previewOverlay(id: string): void {
  selectOverlayForLink(id)
  // This has to come before the overlay takes over the preview. Clicking overlay A and then B
  // keeps the scene from before A, because at the second click the preview already holds an
  // overlay.
  if (!state.previewScene.isOverlay) waiting = preview()
  preparePresetInPreview(id, true)
}

/**
 * Nothing is left to take: the next take would bring the overlay in place of the scene below it. Nor is anything left
 * to link: a later Ctrl-click would give the overlay a background that goes on air with it.
 */
function switchOverlay(id: string, isStacked: boolean): void {
  selectOverlayForLink('')
  // The first click of the two has already put the overlay in preview, so the earlier scene is
  // restored here. If none was remembered, Object.assign skips the undefined source and the
  // preview stays.
  Object.assign(state, waiting)
  // Raised after the fields are back, so that whatever redraws reads the restored scene.
  raise('preview', 'variants')
  actions.toggleOverlay?.(pressedHere(), id, { isStacked })
}

export function mountOverlayGrid(root: HTMLElement, changes: readonly Topic[]): void {
  moveUnderPointer(root)
  cardGrid(root, changes, {
    items: shownOverlays,
    card: overlayCard,
    empty: noOverlays,
    click: previewOverlay,
    // Holding Shift passes isStacked, the same option the menu uses to turn off a single overlay.
    doubleClick: (id, { shiftKey }) => switchOverlay(id, shiftKey),
    openMenu,
    // A click between the cards gives up the choice for linking and leaves the preview alone.
    clickBeside: () => selectOverlayForLink(''),
    move: moveCatalogPresetInVisibleList,
    dropBeside: dropOnFolder,
  })
}
