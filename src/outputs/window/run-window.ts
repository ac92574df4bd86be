import type { Ctx } from '#draw/drawing'
import { guarded } from '#draw/faults'
import { prepareNextSurface, prepareSurfaces, resetSurface } from '#draw/surface'
import { prepareVideoPictures } from '#draw/video-picture'
import type { ShownState } from '#model/desk/shown-state'
import { surfaceSize } from '#outputs/master-size'
import { stepFades } from '#program/fades'
import { beginFrame } from '#program/frame-pictures'
import { countFrame } from '#program/new-scene'
import { awaitFirstPicture } from './first-picture'
import type { OnAir } from './follow-console'
import { isAwaited } from './media-on-air'
import { createRehearsal } from './rehearse'
import { sceneSeconds } from './scene-clock'
import { stepMedia } from './take-media'
import { leaveUnderCover } from './under-cover'

export type DrawOutput = (ctx: Ctx, w: number, h: number, onAir: Readonly<OnAir>, time: number) => void

/** Nobody touches the desk during a sermon: the system would darken the hall. */
function keepDisplayOn(): void {
  const ask = () => navigator.wakeLock?.request('screen').catch(() => {})
  ask()
  // A window that was covered for a moment has to ask anew.
  document.addEventListener('visibilitychange', ask)
}

export interface Output {
  draw: DrawOutput
  /** The pixels it is drawn with; the master's shape unless it has one of its own. */
  size?: (live: Readonly<ShownState>) => [w: number, h: number]
}

/** Milliseconds for which a blackout or logo waits at the most. */
const LONGEST_WAIT = 1000

/** Moves the fades on. What lies over the program stays until this window has loaded what comes under it: else the scene would flash up. */
export function createFades(onAir: OnAir): (elapsed: number) => void {
  const { live, media } = onAir
  let waited = 0
  return (elapsed) => {
    const { blackoutAlpha, logoModeAlpha } = live
    stepFades(live, elapsed)
    leaveUnderCover(onAir)
    waited = isAwaited(media) ? waited + elapsed : 0
    if (waited === 0 || waited > LONGEST_WAIT) return
    live.blackoutAlpha = Math.max(blackoutAlpha, live.blackoutAlpha)
    live.logoModeAlpha = Math.max(logoModeAlpha, live.logoModeAlpha)
  }
}

/** Draws with every display frame for the life of the window. */
export function runWindow(canvas: HTMLCanvasElement, onAir: OnAir, { draw, size = surfaceSize }: Output): void {
  const ctx = canvas.getContext('2d', { alpha: false })
  if (!ctx) throw new Error('This browser offers no 2D drawing')
  // The browser's menu would open before the whole hall.
  addEventListener('contextmenu', (event) => event.preventDefault())
  keepDisplayOn()
  void prepareVideoPictures()

  const fade = createFades(onAir)
  const hasFirstPicture = awaitFirstPicture(onAir)
  const rehearse = createRehearsal(draw, onAir)
  let drawnAt = performance.now()
  const drawFrame = (now: number) => {
    // Asked for first, so that no failure stops the picture.
    requestAnimationFrame(drawFrame)
    const elapsed = Math.max(1, now - drawnAt)
    drawnAt = now
    guarded('A fade', () => fade(elapsed))
    guarded('What plays', () => stepMedia(onAir.media))
    beginFrame()
    countFrame()
    const [w, h] = size(onAir.live)
    if (w !== canvas.width || h !== canvas.height) prepareSurfaces(w, h)
    resetSurface({ canvas, ctx }, w, h)
    const isReady = hasFirstPicture(elapsed)
    const time = sceneSeconds(now)
    if (isReady) guarded('The picture', () => draw(ctx, canvas.width, canvas.height, onAir, time))
    if (!prepareNextSurface() && isReady) rehearse(canvas.width, canvas.height, time)
  }
  requestAnimationFrame(drawFrame)
}
