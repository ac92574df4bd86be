import { applyDepthOfField } from '#draw/depth-of-field'
import type { Drawing } from '#draw/drawing'
import { lowPolySea } from './low-poly-sea'
import { silkSea } from './silk-sea'

/** A moving sea that recedes to a horizon, as facets or as dark silk. */
export const oceanMesh: Drawing = (frame) => {
  if (frame.layer.surfaceStyle === 'smooth_silk') silkSea(frame)
  else lowPolySea(frame)
  applyDepthOfField(frame)
}
