/*
 * Chooses the picture for a flag layer, hands it to one of three painters and applies depth of
 * field to the result.
 */
import { applyDepthOfField } from '#draw/depth-of-field'
import type { Drawing } from '#draw/drawing'
import { graphics } from '#draw/graphics-card'
import { keptPicture } from '#draw/pictures'
import { or } from '#model/basics/arithmetic'
import { renderFlagHardwareGPU } from './cloth'
import { paintCloth } from './painted-cloth'
import { getFlagTexture } from './painted-flag'
import { drawFlagSlices } from './slices'

/** A flag, or the operator's own picture, as a cloth in the wind. */
export const flagMesh: Drawing = (frame) => {
  const { layer } = frame
  const ownPicture = layer.countryCode === 'CUSTOM' ? keptPicture(layer.id, layer.flagDataUrl) : undefined
  const picture = ownPicture ?? getFlagTexture(or(layer.countryCode, 'AR'))
  // The slices are the last resort: they are drawn only if the attempt on the card reports that it
  // failed.
  if (graphics() === 'browser') paintCloth(frame, picture)
  else if (!renderFlagHardwareGPU(frame, picture)) drawFlagSlices(frame, picture)
  applyDepthOfField(frame)
}
