import type { Ctx } from './drawing'

const reported = new Set<string>()

/** Once for each fault: a drawing that fails does so in every frame. */
export function reportFault(text: string, error: unknown): void {
  const fault = `${text} ${error}`
  if (reported.has(fault)) return
  reported.add(fault)
  console.warn(text, error)
}

/** Draws a part of a picture. One that fails is missing from it and keeps nothing from the others. */
export function drawPart(ctx: Ctx, name: string, draw: () => void): void {
  ctx.save()
  try {
    draw()
  } catch (error) {
    reportFault(`${name} failed:`, error)
  }
  ctx.restore()
}
