/*
 * Draws the bar above the edited scene: name, folder, overlay tick, output switches and the two
 * save buttons. It keeps no state of its own; each drawing reads the shared state, and each
 * control calls an action of the live editor. The save buttons wait for the outcome and tell it in
 * an alert.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { sceneFolders } from '#library/scenes/folders'
import { editScene, hasUnsavedChanges } from '#live/editor/edit-scene'
import { setEditorLive } from '#live/editor/live-output'
import { saveScene, saveSceneAsNew } from '#live/editor/save-scene'
import { editStreamForm, setIsOverlay } from '#live/editor/scene-form'
import { state } from '#state/state'
import { store } from '#state/store'
import { check } from '#ui/controls/check'
import { label, titleOf } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { select } from '#ui/controls/select'
import { textTo } from '#ui/controls/typed'
import { showAlert } from '#ui/dialogs/messages'

/** One that was deleted since stays the scene's own. */
function folderOptions(folder: string) {
  const offered = sceneFolders().filter((name) => name !== 'Todos' && name !== 'Favoritos')
  // The scene's own folder is added last, and the Set drops it if it was offered already. With
  // 'General' and 'Navidad' on offer, a scene in 'Verano' gets three choices, and one in 'Navidad'
  // gets two.
  return [...new Set([...offered, folder])].map((name) => [name, `📁 ${name}`] as const)
}

/**
 * The message is put together after the save has ended, so store.trouble is the reason of this
 * attempt. A save that gives false leads to the warning.
 */
const saveButton = (save: () => Promise<boolean>, success: string) =>
  pressOnce(async () => void showAlert((await save()) ? success : `⚠️ Todavía no está guardado. ${store.trouble}`))

/**
 * Made once while the module loads, so every drawing of the bar uses the same handler.
 */
const save = saveButton(saveScene, 'Guardado y actualizado en Previo.')
const saveAsNew = saveButton(saveSceneAsNew, 'Guardado como nuevo preset y cargado en Previo.')

/**
 * A press asks for the opposite of what was drawn, so the button does what its label suggests.
 */
const streamToggle = () => {
  const isStream = state.editorStreamPreviewMode
  return html`
    <button
      class=${classMap({ btn: true, small: true, active: isStream })}
      id="editorStreamFormatToggle"
      title="Alternar vista y edición entre Pantalla Principal (Output 1) y Zócalo de Streaming (Output 2)"
      @click=${() => editStreamForm(!isStream)}
    >
      ${label(isStream ? '📡 {Editando: }Output 2{ (Stream / Zócalo)}' : '🖥 {Editando: }Output 1{ (Principal)}')}
    </button>
  `
}

/**
 * Unlike the stream switch, this one reads the state again at the press and reverses what holds
 * then, not what was drawn.
 */
const liveToggle = () => {
  const isLive = state.editorLiveBroadcast
  // The braces mark parts of the label for label and titleOf. Where titleOf gives nothing, the
  // text itself is the title.
  const text = isLive ? '🔴 Salida{ VIVO}: ON' : '⚪ Salida: OFF'
  return html`
    <button
      class=${classMap({ btn: true, small: true, 'on-air': isLive })}
      id="editorLiveMonitorToggle"
      title=${titleOf(text) ?? text}
      aria-pressed=${isLive}
      ?hidden=${state.IS_COMPANION_CONTROL_WIN}
      @click=${pressOnce(() => setEditorLive(!state.editorLiveBroadcast))}
    >
      ${label(text)}
    </button>
  `
}

/** What the scene is called, where it is filed, who sees it, and how it is kept. */
export const sceneBar = () => {
  // The defaults are only for display. A scene without a folder shows 'General', but nothing is
  // written to it until a choice is made.
  const { name, folder = 'General', isOverlay = false } = state.editorScene
  return html`
    <input
      class="field small"
      id="sceneNameInput"
      aria-label="Nombre de la escena"
      autocomplete="off"
      .value=${name}
      @input=${textTo((text) => editScene({ name: text }))}
    />
    ${select({
      id: 'sceneFolderSelect',
      title: 'Carpeta',
      options: folderOptions(folder),
      chosen: folder,
      choose: (chosen) => editScene({ folder: chosen }),
    })}
    ${check({ id: 'sceneIsOverlayChk', text: '💬{ Es Overlay}', title: '💬 Es Overlay', isOn: isOverlay, set: setIsOverlay })}
    ${streamToggle()} ${liveToggle()}
    <button class="btn small" id="saveAsNewPresetBtn" @click=${saveAsNew}>${label('＋ Nuevo')}</button>
    <button
      class=${classMap({ btn: true, small: true, next: hasUnsavedChanges() })}
      id="overwritePresetBtn"
      @click=${save}
    >
      ${label('💾 Guardar')}
    </button>
  `
}
