import { borrowSurface, giveBack, type Surface } from '#draw/surface'
import type { ShownState } from '#model/shown-state'
import type { PaintAt } from './moves'

interface Transition {
  live: Readonly<ShownState>
  progress: number
  before: Surface
  /** Missing until it can be seen. */
  after?: Surface
  next: 'before' | 'after'
  drawnIn: number
}

/** By size and kind of output. */
const running = new Map<string, Transition>()
let frame = 0

function forget(key: string, { before, after }: Transition): void {
  running.delete(key)
  giveBack(before)
  if (after) giveBack(after)
}

/** To be called before each frame. Forgets the transitions that have ended. */
export function nextTurn(): void {
  for (const [key, transition] of running) if (transition.drawnIn < frame) forget(key, transition)
  frame++
}

/** A scene that has come in no further than this can't be seen yet. */
const UNSEEN = 0.12

/**
 * The pictures of the scene that goes and of the one that comes. Both drawn in one frame would take twice as long, and the
 * hall would see it stutter: so each is drawn anew in every second frame.
 */
export function scenesInTurn(
  kind: string,
  [w, h]: readonly [w: number, h: number],
  live: Readonly<ShownState>,
  scenes: Readonly<Record<'before' | 'after', PaintAt>>,
): [before: HTMLCanvasElement, after: HTMLCanvasElement] {
  const draw = (which: 'before' | 'after'): Surface => {
    const picture = borrowSurface(Math.ceil(w), Math.ceil(h))
    scenes[which](picture.ctx, w, h)
    return picture
  }
  const key = `${kind} ${w}x${h}`
  const progress = live.programTransition
  let transition = running.get(key)
  // In another take in the middle of this one, what was coming now goes.
  if (transition && (transition.live !== live || progress < transition.progress)) {
    forget(key, transition)
    transition = undefined
  }
  if (!transition) {
    const after = progress > UNSEEN ? draw('after') : undefined
    transition = { live, progress, before: draw('before'), after, next: 'after', drawnIn: frame }
    running.set(key, transition)
  } else if (transition.drawnIn < frame) {
    const { next } = transition
    const former = transition[next]
    transition[next] = draw(next)
    if (former) giveBack(former)
    Object.assign(transition, { progress, next: next === 'after' ? 'before' : 'after', drawnIn: frame })
  }
  const { before, after = before } = transition
  return [before.canvas, after.canvas]
}
