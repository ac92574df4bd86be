import type { Ctx } from './drawing'

const reported = new Set<string>()

/** Once for each fault: a drawing that fails does so in every frame. */
export function reportFault(text: string, error: unknown): void {
  const fault = `${text} ${error}`
  if (reported.has(fault)) return
  reported.add(fault)
  console.warn(text, error)
}

/** Does one of several things of a frame. One that fails keeps nothing from the others, and not the next frame. */
export function guarded(what: string, work: () => void): void {
  try {
    work()
  } catch (error) {
    reportFault(`${what} failed:`, error)
  }
}

/** Draws a part of a picture. One that fails is missing from it and keeps nothing from the others. */
export function drawPart(ctx: Ctx, name: string, draw: () => void): void {
  ctx.save()
  guarded(name, draw)
  ctx.restore()
}
