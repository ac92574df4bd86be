import { noFrame } from '#model/scenes/blank-scene'
import type { Layer, LayerCategory } from '#model/scenes/layer'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'

type SceneFields = Required<Pick<ScenePreset, 'id' | 'name' | 'folder' | 'palette'>> &
  Pick<ScenePreset, 'speed' | 'intensity' | 'darkVig' | 'isOverlay' | 'isPinnedEmpty'>

/** A layer as the catalogue writes it: its type, its name, and only what makes its look. */
type BuiltInLayer = Omit<Layer, 'id' | 'cat' | 'visible'> & { id?: string }

const families: Record<string, LayerCategory> = {
  bg: 'fondos',
  gen: 'generadores',
  mod: 'modificadores',
  placa: 'placas',
}

/** A scene over a solid of its darkest colour. Every scene gets records of its own, so that a copied list shares none. */
export const builtInScene = ({ layers, ...scene }: SceneFields & { layers: BuiltInLayer[] }): ScenePreset =>
  sceneOver(createBaseSolidLayer(scene.palette[0]), scene, layers)

/** A scene that is laid over others: its base is never seen. */
export const builtInOverlay = ({ layers, ...scene }: SceneFields & { layers: BuiltInLayer[] }): ScenePreset =>
  sceneOver(
    {
      id: 'base_solid',
      cat: 'fondos',
      type: 'bg_solid',
      name: 'Transparente',
      isBase: true,
      visible: false,
      opacity: 0,
      customColor: '#000000',
    },
    { ...scene, isOverlay: true },
    layers,
  )

const sceneOver = (base: Layer, scene: SceneFields, layers: BuiltInLayer[]): ScenePreset => ({
  favorite: true,
  speed: 1,
  intensity: 1,
  darkVig: 0,
  vignette: noFrame(),
  ...scene,
  layers: [base, ...layers.map(completeLayer)],
})

const completeLayer = (layer: BuiltInLayer, index: number): Layer => ({
  id: `l${index + 1}`,
  cat: families[layer.type.split('_')[0]],
  visible: true,
  opacity: 1,
  speed: 1,
  scale: 1,
  posX: 0,
  posY: 0,
  blur: 0,
  glow: 0,
  rotation: 0,
  blend: 'source-over',
  ...layer,
})
