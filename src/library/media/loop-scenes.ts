/*
 * Keeps one-loop scenes in the catalogue in step with the videos of the media bank. A sync looks
 * up the scene of each loop by id, then by address, and either refreshes what the scene takes from
 * its loop or builds a new scene. The result goes back through setPresets in one write, and only
 * if something differs. Removal matches scenes by the same two marks.
 */
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MediaBankItem } from '#model/media/media-records'
import type { Layer } from '#model/scenes/layer'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { state } from '#state/state'
import { addFolders } from '../scenes/folders'
import { setPresets, withFirst } from '../scenes/presets'
import { rememberClips } from './clip-memory'

/**
 * Where 0 would stop or hide the video, as with speed and scale, it counts as missing and becomes
 * 1. Positions and trims keep a 0 and fall back only when absent.
 */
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

/**
 * Used just for a loop without a scene. Later syncs go through followLoop, so palette, speed and
 * the other values set here are starting values that an operator's change outlives.
 */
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

type Loop = Pick<MediaBankItem, 'id' | 'url'>

/** The loop's own place in its scene stays as the operator set it, and so do other videos in it. */
function followLoop(scene: ScenePreset, item: MediaBankItem): ScenePreset {
  // A loop whose picture is not drawn yet has an empty one, which must not wipe the picture that
  // the scene already has.
  const thumbDataUrl = item.thumbDataUrl || scene.thumbDataUrl || ''
  // Compares with the id and address that the scene held so far, not with the item's: after a
  // start the item may be "b" while scene and layer still say "a".
  const isLoop = ({ type, loopId, loopUrl }: Layer) =>
    type === 'gen_videoloop' && (loopId === scene.linkedMediaLoopId || loopUrl === scene.loopUrl)
  const layers = mapChanged(scene.layers, (layer) =>
    isLoop(layer) ? withFields(layer, { loopId: item.id, loopUrl: item.url, thumbDataUrl }) : layer,
  )
  return withFields(scene, { ...followed(item), thumbDataUrl, layers })
}

/** Finds the scenes of loops, also among thousands. A loop's id may be new after a start, but its file is the same. */
export function sceneFinder(): (loop: Loop) => ScenePreset | undefined {
  // A Map keeps the last entry of a key, so with the order reversed the foremost scene wins among
  // duplicates. The filter has made a copy, so state.presets is not turned round.
  const scenes = state.presets.filter(({ isMediaLoopPreset }) => isMediaLoopPreset).reverse()
  const byId = new Map(scenes.map((scene) => [scene.linkedMediaLoopId, scene]))
  const byUrl = new Map(scenes.map((scene) => [scene.loopUrl, scene]))
  return ({ id, url }) => byId.get(id) ?? byUrl.get(url)
}

export function removeScenesOfLoops(loops: readonly Loop[]): void {
  const ids = new Set<string | undefined>(loops.map(({ id }) => id))
  const urls = new Set<string | undefined>(loops.map(({ url }) => url))
  const presets = state.presets.filter(
    (scene) => !scene.isMediaLoopPreset || !(ids.has(scene.linkedMediaLoopId) || urls.has(scene.loopUrl)),
  )
  if (presets.length < state.presets.length) void setPresets(presets)
}

/** Every loop of the bank has one scene in the catalogue, however often the desk starts. */
export function syncLoopsIntoCatalog(items: readonly MediaBankItem[]): void {
  const loops = items.filter(({ kind, mediaType }) => kind === 'loop' && mediaType === 'video')
  if (loops.length === 0) return
  addFolders(loops.map(({ folder = 'General' }) => folder))
  rememberClips(loops)

  const sceneOf = sceneFinder()
  const changed = new Map<ScenePreset, ScenePreset>()
  const added: ScenePreset[] = []
  for (const loop of loops) {
    const scene = sceneOf(loop)
    if (scene) changed.set(scene, followLoop(scene, loop))
    else added.push(newScene(loop))
  }
  // Looks scenes up by object identity, which works because the finder took them from this same
  // state.presets.
  const presets = mapChanged(state.presets, (scene) => changed.get(scene) ?? scene)
  // Loops a, b without scenes are put in front as b, a.
  if (presets !== state.presets || added.length > 0) void setPresets(withFirst(added.reverse(), presets))
}
