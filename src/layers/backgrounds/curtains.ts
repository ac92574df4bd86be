/*
 * Draws nothing: the function takes no frame and touches no canvas.
 */
import type { Drawing } from '#core/draw/drawing'

export const curtains: Drawing = () => {}
