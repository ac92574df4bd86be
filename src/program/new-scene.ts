import type { ScenePreset } from '#model/scene'

/** The scenes of the frame before, once somebody counts frames, and those of this one. */
let before: ReadonlySet<string> | undefined
let shown = new Set<string>()
let isNew = false

/** To be called before each frame by a window that shows one picture after the other. */
export function countFrame(): void {
  before = shown
  shown = new Set()
  isNew = false
}

/**
 * Notes that this frame shows the scene, and answers whether it comes into view with it. Such a frame costs
 * the most, and nobody sees how sharp it is: after a cut the eye needs longer than that.
 */
export function comesIntoView({ id }: Readonly<ScenePreset>): boolean {
  if (!before) return false
  shown.add(id)
  const comes = !before.has(id)
  isNew ||= comes
  return comes
}

/** Whether a scene came into view with this frame, so that all else that can wait is better drawn in the next one. */
export const hasNewScene = (): boolean => isNew
