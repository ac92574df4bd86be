import type { Layer } from '#model/scenes/layer'

/** How far something is from its place; lengths count in a frame of 1280 x 720. */
export interface Motion {
  x: number
  y: number
  scale: number
  opacity: number
}

const atRest: Motion = { x: 0, y: 0, scale: 1, opacity: 1 }

/** Short beats with rests between them, 0 to 1. */
const beat = (phase: number): number => (0.5 + 0.5 * Math.sin(phase)) ** 4

const blockMotions: Record<string, (time: number) => Partial<Motion>> = {
  breathe: (time) => ({ scale: 1 + 0.025 * Math.sin(time * 1.5) }),
  float: (time) => ({ y: 10 * Math.sin(time * 1.7) }),
  sway: (time) => ({ x: 14 * Math.sin(time * 1.3) }),
  pulse: (time) => ({ scale: 1 + 0.048 * beat(time * 3) }),
}

const itemMotions: Record<string, (time: number, index: number) => Partial<Motion>> = {
  breathe: (time, index) => ({ scale: 1 + 0.03 * Math.sin(time * 1.6 + index) }),
  float: (time, index) => ({ y: 9 * Math.sin(time * 1.8 + index) }),
  pulse: (time) => ({ scale: 1 + 0.06 * beat(time * 3.14) }),
  shimmer: (time, index) => ({ opacity: 0.72 + 0.28 * Math.sin(time * 3.4 + index) }),
}

export const blockMotion = (name = 'none', time: number): Motion => ({ ...atRest, ...blockMotions[name]?.(time) })

export const itemMotion = (name = 'none', time: number, index: number): Motion => ({
  ...atRest,
  ...itemMotions[name]?.(time, index),
})

/** Whether the plate looks different from one frame to the next. Its clock changes but once a second. */
export const isMovingPlate = ({ blockAnim = 'none', textItems = [] }: Readonly<Layer>): boolean =>
  blockAnim in blockMotions || textItems.some(({ anim = 'none' }) => anim in itemMotions)
