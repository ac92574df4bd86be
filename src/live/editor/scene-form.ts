import { mapChanged, withFields } from '#model/basics/plain-data'
import { state } from '#state/state'
import { editScene } from './edit-scene'

/** An overlay has a base that is never seen. */
export function setIsOverlay(isOverlay: boolean): void {
  const { layers } = state.editorScene
  const base = layers.find(({ isBase }) => isBase) ?? layers.find(({ type }) => type === 'bg_solid')
  const changes = isOverlay ? { visible: false, opacity: 0 } : { visible: true, opacity: 1 }
  editScene({ isOverlay, layers: mapChanged(layers, (layer) => (layer === base ? withFields(layer, changes) : layer)) })
}

/** Shows and edits the scene as the stream has it, where each plate gets a form of its own. */
export function editStreamForm(isStream: boolean): void {
  state.editorStreamPreviewMode = isStream
  const layers = mapChanged(state.editorScene.layers, (layer) =>
    isStream && layer.type === 'placa_text' && !layer.streamOverride
      ? withFields(layer, { streamOverride: { enabled: true } })
      : layer,
  )
  editScene({ layers })
}
