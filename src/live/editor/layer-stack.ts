import type { Layer } from '#model/scenes/layer'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { editScene } from './edit-scene'

export const openLayer = (): Layer | undefined => state.editorScene.layers[state.openLayerIndex]

/** Opens the settings of a layer, or folds them away. */
export function toggleLayer(id: string): void {
  const index = state.editorScene.layers.findIndex((layer) => layer.id === id)
  state.openLayerIndex = index === state.openLayerIndex ? -1 : index
  raise('editor')
}

export function addLayer(layer: Layer): void {
  const layers = [...state.editorScene.layers, layer]
  state.openLayerIndex = layers.length - 1
  editScene({ layers })
}

/** Swaps a layer with the one above or below it, and keeps its settings open. Nothing goes below the base. */
export function stepLayer(id: string, step: 1 | -1): void {
  const { layers } = state.editorScene
  const from = layers.findIndex((layer) => layer.id === id)
  const to = from + step
  const [layer, neighbour] = [layers[from], layers[to]]
  if (!layer || !neighbour || to < 1) return
  state.openLayerIndex = to
  editScene({ layers: layers.with(from, neighbour).with(to, layer) })
}

/** The place that is open stays open, with whatever stands there now. */
export const removeLayer = (id: string): void =>
  editScene({ layers: state.editorScene.layers.filter((layer) => layer.id !== id) })
