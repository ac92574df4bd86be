import type { Ctx } from '#draw/drawing'
import { page } from '#draw/page'
import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import type { ShownState } from '#model/desk/shown-state'
import type { ProgramState } from '#model/media/program-media'
import { renderProgramComposite } from './program-picture'
import type { ProgramView } from './program-view'
import { reaches } from './routing'

/** The program pictures of this frame. Monitors, outputs and viewers ask for the same one many times. */
const pictures = new Map<string, Surface>()

/** Forgets the pictures of the last frame. */
export function beginFrame(): void {
  for (const picture of pictures.values()) giveBack(picture)
  pictures.clear()
}

/** Two views with the same key see the same picture. */
function keyOf(w: number, h: number, { busRouting }: Readonly<ShownState>, view: ProgramView): string {
  const groups = (['program', 'media', 'overlays'] as const).map((group) => reaches(busRouting, group, view.tag))
  const hidden = Object.entries(view.enabledLayers ?? {}).filter(([, enabled]) => enabled === false)
  return JSON.stringify([w, h, view.isStream || view.tag === 'STREAM', groups, hidden, view.forcedTheme?.id])
}

/** Copies the picture that this view sees, composing it only when nobody asked for it in this frame. */
export function drawSharedPicture(
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ShownState>,
  view: ProgramView,
  compose: (on: Ctx) => void,
): void {
  const key = keyOf(w, h, live, view)
  let picture = pictures.get(key)
  if (!picture) {
    picture = borrowSurface(w, h)
    compose(picture.ctx)
    pictures.set(key, picture)
  }
  ctx.drawImage(picture.canvas, 0, 0, w, h)
}

export const drawProgramPicture = (
  ctx: Ctx,
  w: number,
  h: number,
  live: Readonly<ProgramState>,
  time: number,
  view: ProgramView = {},
): void =>
  drawSharedPicture(ctx, w, h, live, view, (on) =>
    (page.drawProgram ?? renderProgramComposite)(on, w, h, live, time, view),
  )
