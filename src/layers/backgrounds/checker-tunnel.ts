import type { Drawing } from '#core/draw/drawing'

export const checkerTunnel: Drawing = () => {}
