/*
 * Draws a pill for each output preset, with buttons to overwrite the active one, to store the
 * present mapping as a new one and to reach the backups. The presets themselves are changed by the
 * imported layout functions; the code here asks beforehand and reports afterwards. Questions come
 * before steps that could lose something: saving with another canvas size, leaving a mapping that
 * isn't kept, and deleting. Declining one of them changes nothing.
 */
import { html, nothing } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import {
  activeLayout,
  applyOutputLayoutPreset,
  deleteLayout,
  isMappingKept,
  renameLayout,
  saveAsNewLayout,
  updateActiveLayout,
} from '#live/screens/layouts'
import type { OutputLayoutPreset } from '#model/screens/output-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { label } from '#ui/controls/label'
import { askConfirm, askToDelete, showAlert } from '#ui/dialogs/messages'
import { askForName } from '#ui/dialogs/prompt'
import { filesMenu } from './files-menu'

const notKept = () =>
  showAlert(
    '⚠️ No se pudo guardar en el disco: el preset está hasta que cierres el programa. Liberá espacio y guardalo de nuevo.',
  )

/**
 * A side that is missing or 0 is replaced by that of the present canvas. A preset with neither
 * side stored therefore matches the canvas, and isSizeMeant asks nothing about it.
 */
const sizeOf = ({ masterW, masterH }: OutputLayoutPreset) =>
  `${masterW || state.masterWidth}×${masterH || state.masterHeight}`

/** Each start begins with the usual canvas: stored without a word, it would squeeze a wide layout for good. */
async function isSizeMeant(): Promise<boolean> {
  const active = activeLayout()
  const size = `${state.masterWidth}×${state.masterHeight}`
  // With no active preset, or with equal sizes, there is nothing to ask. A preset of 3840×1080 on
  // a canvas of 1920×1080 does bring up the question.
  if (!active || sizeOf(active) === size) return true
  return askConfirm(
    `El preset "${active.name}" es de ${sizeOf(active)} y el lienzo está ahora en ${size}. ¿Guardarlo así?`,
  )
}

/**
 * Doubles as the sign for layoutsBar: while it holds a timer, the save button reads "Guardado".
 */
let savedTimer: number | undefined

/** The button says so for a moment. */
async function update(): Promise<void> {
  if (!(await isSizeMeant())) return
  if (!(await updateActiveLayout())) {
    // The disk is named as the cause only if the active preset is in the list. Without one there
    // was nothing to overwrite, and the update ends quietly.
    if (state.outputLayoutPresets.some(({ id }) => id === state.activeOutputLayoutId)) notKept()
    return
  }
  // A second save within 1.1 seconds drops the first timer, which would otherwise take the new
  // message away too early.
  clearTimeout(savedTimer)
  savedTimer = window.setTimeout(() => {
    // Has to be emptied before the raise. The id of a timer stays truthy after it has fired, so
    // the redraw would still show "Guardado".
    savedTimer = undefined
    raise('setup')
  }, 1100)
  // Comes after savedTimer is set, so that this redraw shows the message; the raise in the timer
  // takes it back.
  raise('setup')
}

async function saveNew(): Promise<void> {
  // With three presets and two screens this suggests "4. Mi Mapeo (2 pant.)".
  const suggestion = `${state.outputLayoutPresets.length + 1}. Mi Mapeo (${state.screens.length} pant.)`
  const name = await askForName('Nombre para el nuevo Preset de Salida:', suggestion)
  // An empty name ends here without a message; the alert is for a save that was tried and failed.
  if (name && !(await saveAsNewLayout(name))) notKept()
}

async function choose({ id, name }: OutputLayoutPreset): Promise<void> {
  const question = `El mapeo actual no está guardado en ningún preset y se perdería. ¿Activar "${name}" igual?`
  // isMappingKept is asked first, so a mapping that is already in a preset is left without a
  // question.
  if (isMappingKept() || (await askConfirm(question))) applyOutputLayoutPreset(id)
}

async function rename({ id, name }: OutputLayoutPreset): Promise<void> {
  const typed = await askForName('Nuevo nombre para este Preset de Salida:', name)
  if (typed) renameLayout(id, typed)
}

async function remove({ id, name }: OutputLayoutPreset): Promise<void> {
  if (await askToDelete(`¿Eliminar el preset de salida "${name}"?`)) deleteLayout(id)
}

/**
 * The active pill is marked twice, by its class and by a dot before the name. Its delete button is
 * drawn only while there is more than one preset, so the last can't be removed from here.
 */
function pill(layout: OutputLayoutPreset) {
  const { id, name, screens } = layout
  const isActive = id === state.activeOutputLayoutId
  return html`
    <span class=${classMap({ pill: true, active: isActive })} data-id=${id}>
      <button
        class="pill-name"
        title=${`${name} (${screens.length} pantalla/s · ${sizeOf(layout)}) — Clic para activar`}
        @click=${() => choose(layout)}
      >
        ${isActive ? '● ' : ''}${name}
      </button>
      <button title="Renombrar este preset de salida" aria-label="Renombrar" @click=${() => rename(layout)}>✏</button>
      ${
        state.outputLayoutPresets.length > 1
          ? html`<button title="Eliminar este preset de salida" aria-label="Eliminar" @click=${() => remove(layout)}>✕</button>`
          : nothing
      }
    </span>
  `
}

/** Set-ups of screens by name: one press brings all of it back. */
export function layoutsBar() {
  // Read anew at each draw, which is why update raises 'setup' both when the message begins and
  // when it ends.
  const updateText = savedTimer ? '✅ Guardado' : '💾 Guardar{ Cambios}'
  return html`
    <div class="layout-pills" id="outputLayoutPresetsRow" aria-label="🖥 PRESETS DE SALIDA:">
      ${state.outputLayoutPresets.map(pill)}
    </div>
    <button
      class="btn small"
      id="updateActiveOutLayoutBtn"
      title="Sobrescribir el preset de salida activo con los recortes y pantallas actuales"
      @click=${update}
    >
      ${label(updateText)}
    </button>
    <button
      class="btn small"
      id="saveNewOutLayoutBtn"
      title="Crear un nuevo botón de preset con el mapeo de pantallas actual"
      @click=${saveNew}
    >
      ${label('+ Crear{ Preset}')}
    </button>
    ${filesMenu()}
  `
}
