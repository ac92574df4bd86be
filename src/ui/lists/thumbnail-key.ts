import { loadsSoFar } from '#draw/loads'
import { keepLatest } from '#model/basics/keep-latest'
import type { ScenePreset } from '#model/scenes/scene'
import type { WorshipTheme } from '#model/songs/text-theme'

/** A still picture of a scene. An overlay has no ground: it stands over its linked background, or over nothing. */
export interface Thumbnail {
  scene: ScenePreset
  time: number
  background?: ScenePreset
  /** Stands over all of it, in this style. */
  text?: string
  theme?: WorshipTheme
}

interface Look {
  /** A short name for all that the picture depends on. */
  name: number
  /** Pictures and videos arrive later than the record that names them. */
  namesPictures: boolean
}

/** Records are replaced, not changed, so the look of each is worked out once. */
const looks = new WeakMap<ScenePreset | WorshipTheme, Look>()
/** Records that say the same share a look: another window may have sent a scene anew. */
const looksByText = new Map<string, Look>()
let lastName = 0

function lookOf(scene: ScenePreset | WorshipTheme): Look {
  let look = looks.get(scene)
  if (!look) {
    const text = JSON.stringify({
      ...scene,
      name: undefined,
      folder: undefined,
      favorite: undefined,
      savedAt: undefined,
    })
    const namesPictures = /Url":"./.test(text)
    look = looksByText.get(text) ?? { name: ++lastName, namesPictures }
    keepLatest(looksByText, text, look)
    looks.set(scene, look)
  }
  return look
}

/** Thumbnails with the same key are the same picture. */
export function keyOf(
  { scene, time, background, text = '', theme }: Thumbnail,
  { width, height }: HTMLCanvasElement,
): string {
  const look = lookOf(scene)
  const under = background && lookOf(background)
  const loads = look.namesPictures || under?.namesPictures ? loadsSoFar() : ''
  const words = text && `${theme && lookOf(theme).name} ${text}`
  return `${width}x${height} ${time} ${loads} ${look.name} ${under?.name} ${words}`
}
