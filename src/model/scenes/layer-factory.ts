import { newId } from '#model/basics/chance'
import type { Layer, LayerCategory, LayerType } from './layer'
import { layerParameters } from './layer-parameters'
import type { ScenePreset } from './scene'

/** Where a layer stands, and how it looks, until somebody changes it. */
const untouched = {
  visible: true,
  solo: false,
  isMask: false,
  speed: 1,
  scale: 1,
  posX: 0,
  posY: 0,
  rotation: 0,
  blur: 0,
  glow: 0,
  cropL: 0,
  cropR: 0,
  cropT: 0,
  cropB: 0,
  cropFeather: 0,
  pulseAmt: 0,
  transformOpen: false,
  effectsOpen: false,
  cropOpen: false,
}

/** A new layer with every parameter of every type at its first value. */
export function createLayerObject(cat: LayerCategory, type: LayerType, label: string): Layer {
  return {
    id: newId('layer'),
    cat,
    type,
    name: label.replace('+ ', ''),
    ...untouched,
    maskInvert: false,
    maskEffectType: 'clip',
    adjRot: 15,
    adjScale: 1.15,
    adjBlur: 10,
    adjGlow: 30,
    opacity: 0.95,
    blend: cat === 'fondos' || cat === 'placas' ? 'source-over' : 'screen',
    useCustomPalette: false,
    layerColors: ['#1e3a8a', '#3b82f6', '#fef3c7'],
    pulseSpeed: 1,
    ...structuredClone(layerParameters),
  }
}

export function createBaseSolidLayer(color = '#000000'): Layer {
  return {
    id: 'base_solid',
    cat: 'fondos',
    type: 'bg_solid',
    name: 'Fondo Pleno Base',
    isBase: true,
    ...untouched,
    opacity: 1,
    blend: 'source-over',
    customColor: color,
    pulseSpeed: 0,
  }
}

/** An overlay has a base that is never seen. */
export const hiddenBase = (): Layer => ({
  ...createBaseSolidLayer(),
  name: 'Transparente',
  visible: false,
  opacity: 0,
})

/** Puts a base at the bottom of the stack when no layer serves as one; an overlay's base is there but never seen. */
export function ensureBaseLayer<S extends Omit<ScenePreset, 'layers'> & { layers?: Layer[] }>(
  scene: S,
): S & ScenePreset {
  const layers = Array.isArray(scene.layers) ? scene.layers : []
  scene.layers = layers
  if (!layers.some((layer) => layer.type === 'bg_solid' || layer.isBase)) {
    const base = createBaseSolidLayer()
    if (scene.isOverlay) Object.assign(base, { visible: false, opacity: 0 })
    layers.unshift(base)
  }
  return scene as S & ScenePreset
}

/** A deep copy that shares nothing with the scene. */
export const cloneScene = (scene: ScenePreset): ScenePreset => JSON.parse(JSON.stringify(scene))
