import type { Drawing } from '#core/draw/drawing'

export const horizon: Drawing = () => {}
