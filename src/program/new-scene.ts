import type { ScenePreset } from '#model/scenes/scene'

/** So many frames: the first one costs the most, and a text that comes in with the scene is painted in those after it. */
const GLIMPSES = 2

/** For how many frames each scene has been seen, once somebody counts frames: up to the one before, and with this one. */
let before: ReadonlyMap<string, number> | undefined
let shown = new Map<string, number>()
let isNew = false

/** To be called before each frame by a window that shows one picture after the other. */
export function countFrame(): void {
  before = shown
  shown = new Map()
  isNew = false
}

/**
 * Notes that this frame shows the scene, and answers whether it has only just come into view. Nobody sees how sharp it
 * is then: after a cut the eye needs longer than that.
 */
export function comesIntoView({ id }: Readonly<ScenePreset>): boolean {
  if (!before) return false
  const frames = (before.get(id) ?? 0) + 1
  shown.set(id, frames)
  isNew ||= frames === 1
  return frames <= GLIMPSES
}

/** Whether a scene came into view with this frame, so that all else that can wait is better drawn in the next one. */
export const hasNewScene = (): boolean => isNew
