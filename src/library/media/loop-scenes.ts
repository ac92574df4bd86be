import type { Layer } from '#model/layer'
import { createBaseSolidLayer } from '#model/layer-factory'
import type { MediaBankItem } from '#model/media-records'
import { mapChanged, withFields } from '#model/plain-data'
import type { ScenePreset } from '#model/scene'
import { raise } from '#state/hub'
import { saveToStorage } from '#state/save'
import { state } from '#state/state'
import { saveMediaLoopMetaEntry } from './clip-memory'

const loopLayer = ({ id, name, url, thumbDataUrl = '', ...clip }: MediaBankItem): Layer => ({
  id: `layer_vl_${id}`,
  cat: 'video',
  type: 'gen_videoloop',
  name: `Loop · ${name}`,
  visible: true,
  solo: false,
  isMask: false,
  opacity: 1,
  speed: clip.speed || 1,
  scale: clip.scale || 1,
  posX: clip.posX ?? 0,
  posY: clip.posY ?? 0,
  blur: 0,
  glow: 0,
  rotation: clip.rot ?? 0,
  blend: 'source-over',
  loopId: id,
  loopUrl: url,
  thumbDataUrl,
  trimIn: clip.trimIn ?? 0,
  trimOut: clip.trimOut ?? 1,
  videoFit: clip.fitMode === 'contain' ? 'contain' : 'cover',
  tintBlend: 0,
})

/** What the scene takes from its loop each time. */
const followed = ({ id, name, url, folder = 'General', favorite = false }: MediaBankItem) => ({
  name: `🔁 ${name}`,
  folder,
  favorite,
  loopUrl: url,
  linkedMediaLoopId: id,
})

const newScene = (item: MediaBankItem): ScenePreset => ({
  id: `vloop_${item.id}`,
  isMediaLoopPreset: true,
  ...followed(item),
  thumbDataUrl: item.thumbDataUrl ?? '',
  isOverlay: false,
  palette: ['#050814', '#0c4a6e', '#38bdf8', '#e0f2fe'],
  speed: 1,
  intensity: 1,
  masterGlow: 0,
  darkVig: 0,
  vignette: { type: 'none', scale: 1, x: 0, y: 0, blur: 0 },
  layers: [createBaseSolidLayer(), loopLayer(item)],
})

/** The loop's own place in its scene stays as the operator set it. */
function followLoop(scene: ScenePreset, item: MediaBankItem): ScenePreset {
  const thumbDataUrl = item.thumbDataUrl || scene.thumbDataUrl || ''
  const layers = mapChanged(scene.layers, (layer) =>
    layer.type === 'gen_videoloop' ? withFields(layer, { loopId: item.id, loopUrl: item.url, thumbDataUrl }) : layer,
  )
  return withFields(scene, { ...followed(item), thumbDataUrl, layers })
}

type Loop = Pick<MediaBankItem, 'id' | 'url'>

/** A loop's id may be new after a start, but its file is the same. */
const mirrors = (scene: ScenePreset, { id, url }: Loop) =>
  scene.isMediaLoopPreset && (scene.linkedMediaLoopId === id || scene.loopUrl === url)

export const sceneOfLoop = (loop: Loop): ScenePreset | undefined => state.presets.find((scene) => mirrors(scene, loop))

export function removeScenesOfLoops(loops: readonly Loop[]): void {
  const presets = state.presets.filter((scene) => !loops.some((loop) => mirrors(scene, loop)))
  if (presets.length === state.presets.length) return
  state.presets = presets
  saveToStorage()
  raise('presets')
}

/** Every loop of the bank has one scene in the catalogue, however often the desk starts. The next save stores it. */
export function syncMediaLoopPresetIntoCatalog(item: MediaBankItem): void {
  if (item.kind !== 'loop' || item.mediaType !== 'video') return
  const { folder = 'General' } = item
  if (!['Todas', 'Todos', ...state.folders].includes(folder)) {
    state.folders = [...state.folders, folder]
    raise('folders')
  }
  saveMediaLoopMetaEntry(item)
  const scene = sceneOfLoop(item)
  const next = scene ? followLoop(scene, item) : newScene(item)
  if (next === scene) return
  if (scene) {
    state.presets = state.presets.map((each) => (each === scene ? next : each))
  } else {
    const afterEmpty = state.presets.findIndex(({ isPinnedEmpty }) => isPinnedEmpty) + 1
    state.presets = state.presets.toSpliced(afterEmpty, 0, next)
  }
  raise('presets')
}
