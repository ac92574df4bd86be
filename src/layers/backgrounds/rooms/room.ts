/*
 * Picks the drawing by the layer's room shape; a shape that is absent or unknown ends up as the
 * square room.
 */
import type { Drawing } from '#draw/drawing'
import { archHall } from './arch-hall'
import { squareRoom } from './square-room'
import { steppedCorridor } from './stepped-corridor'

/** A room seen through its open front. */
export const room: Drawing = (frame) => {
  if (frame.layer.roomShape === 'arch') archHall(frame)
  else if (frame.layer.roomShape === 'stepped_corridor') steppedCorridor(frame)
  else squareRoom(frame)
}
