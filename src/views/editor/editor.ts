/*
 * Lays out the scene editor in the places the workspace hands over. Bare containers with ids are
 * rendered first; then they are looked up and handed to a drawing function or to a mount function.
 * The drawing functions take no arguments: they read the shared state and the open layer when they
 * run, which is why a change here is written to the state and then announced with raise('editor').
 */
import { html, nothing, render } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { editLayer, setLayer } from '#live/editor/edit-scene'
import { openLayer } from '#live/editor/layer-stack'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import type { WorkspacePlaces } from '#ui/frame/workspace'
import { categoryTabs, mountAddLayer } from './add-layer'
import { mountEditorCanvas } from './canvas'
import './editor.css'
import { sideHead } from './generators'
import { gizmoHint, gizmoSwitch } from './handles'
import { sceneInspector } from './inspector'
import { layerControls } from './layer-cards/layer-controls'
import { mountLayerList } from './layer-list'
import { meetingPackButton } from './meeting-pack'
import { recordingButtons } from './recordings'
import { sceneBar } from './scene-bar'

/** The settings of the open layer. */
function openSettings() {
  const layer = openLayer()
  // With no layer open the section stays empty, as lit-html draws `nothing` as no content.
  if (!layer) return nothing
  // Both writers are bound to the id of the layer drawn here. Running changes go through editLayer
  // and settled ones through setLayer, the same split the handles on the picture use.
  return html`
    <h2>${layer.name}</h2>
    ${layerControls(layer, {
      drag: (changes) => editLayer(layer.id, changes),
      set: (changes) => setLayer(layer.id, changes),
    })}
  `
}

/**
 * The flag is flipped before the raise, so whatever draws in answer reads the new value. While it
 * is on, transformGizmo draws no box.
 */
function toggleCropView(): void {
  state.editorViewCrop = !state.editorViewCrop
  raise('editor')
}

const underPicture = () => html`
  ${gizmoSwitch()} ${gizmoHint}
  <button
    class=${classMap({ btn: true, small: true, quiet: !state.editorViewCrop, active: state.editorViewCrop })}
    id="editorCropViewToggle"
    aria-pressed=${state.editorViewCrop}
    @click=${toggleCropView}
  >
    ${label(state.editorViewCrop ? '✂ Recorte: ON' : '✂ Recorte: OFF')}
  </button>
`

const shelfHead = () => html`
  <h2 class="long">＋ Agregar capa</h2>
  ${categoryTabs()}
  <span class="shelf-tools">${meetingPackButton()} ${recordingButtons()}</span>
`

/** Builds a scene from layers: their list and settings at the left, the picture in the middle, what belongs to the whole scene at the right. */
export function mountSceneEditor({ side, centre, below }: WorkspacePlaces): void {
  // These containers must stand before the lookups further down, which find them by id.
  render(
    html`<div id="editorSideHead"></div><ul class="list" id="layersAccordionList"></ul><section id="editorLayerSettings"></section>`,
    side,
  )
  render(
    html`
      <div class="toolbar" id="editorSceneBar"></div>
      <div id="editorCanvasWrap"></div>
      <div class="toolbar" id="editorUnderPicture"></div>
      <div class="toolbar" id="editorShelfHead"></div>
      <div id="categoryButtonsBar"></div>
      <div id="layerTypeTooltip"></div>
    `,
    centre,
  )
  keepDrawn(element('editorSideHead'), 'editor', sideHead)
  mountLayerList(element('layersAccordionList'))
  keepDrawn(element('editorLayerSettings'), 'editor', openSettings)
  // The bar is tied to 'folders' as well, so a change there concerns it even when the scene stays
  // the same.
  keepDrawn(element('editorSceneBar'), ['editor', 'folders'], sceneBar)
  mountEditorCanvas(element('editorCanvasWrap'))
  keepDrawn(element('editorUnderPicture'), 'editor', underPicture)
  keepDrawn(element('editorShelfHead'), 'editor', shelfHead)
  mountAddLayer(element('categoryButtonsBar'), element('layerTypeTooltip'))
  // The inspector is drawn straight into the workspace's own place and needs no container of its
  // own.
  keepDrawn(below, 'editor', sceneInspector)
}
