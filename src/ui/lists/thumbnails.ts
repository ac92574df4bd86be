import type { Ctx } from '#draw/drawing'
import { loadsSoFar } from '#draw/loads'
import { onCanvasesLost } from '#draw/lost-canvases'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import { addFrameJob } from '#live/frames/frame-loop'
import { keepLatest } from '#model/basics/keep-latest'
import { layOverlay } from '#program/overlays'
import { drawSlideTextWithTheme } from '#program/slide-text/slide-text'
import { renderSceneToContext } from '#scene/render-scene'
import { keyOf, type Thumbnail } from './thumbnail-key'

/** Thumbnails are drawn until a frame has taken so many milliseconds, and one in any case. */
const BUSY = 20

/** Finished pictures by what they show, the last used at the end. */
const finished = new Map<string, HTMLCanvasElement>()
/** What each canvas is to show, and the key of the picture that it holds. */
const asked = new WeakMap<HTMLCanvasElement, Thumbnail>()
let shown = new WeakMap<HTMLCanvasElement, string>()
const inSight = new Set<HTMLCanvasElement>()
const due = new Set<HTMLCanvasElement>()

const watcher = new IntersectionObserver(
  (entries) => {
    for (const { target, isIntersecting } of entries as (IntersectionObserverEntry & { target: HTMLCanvasElement })[]) {
      if (isIntersecting) {
        inSight.add(target)
        showStill(target)
      } else {
        inSight.delete(target)
        due.delete(target)
      }
    }
  },
  { rootMargin: '200px', scrollMargin: '200px' },
)

/**
 * Keeps the canvas showing this thumbnail: at once when the picture is known,
 * else within the next frames, and only when the canvas is in sight, so that the page never stops.
 */
export function showThumbnail(canvas: HTMLCanvasElement, thumbnail: Thumbnail): void {
  const before = asked.get(canvas)
  if (before?.scene.id !== thumbnail.scene.id) wipe(canvas)
  asked.set(canvas, thumbnail)
  if (!before) watcher.observe(canvas)
  showStill(canvas)
}

/** Under the name of another scene the old picture would be a wrong one. */
function wipe(canvas: HTMLCanvasElement): void {
  if (shown.delete(canvas)) canvas.getContext('2d')?.clearRect(0, 0, canvas.width, canvas.height)
}

/** Brings back the still picture. */
export function showStill(canvas: HTMLCanvasElement): void {
  const thumbnail = asked.get(canvas)
  if (!thumbnail || canvas === page.hoveredCard) return
  const key = keyOf(thumbnail, canvas)
  const picture = finished.get(key)
  if (picture) {
    put(canvas, key, picture)
  } else if (shown.get(canvas) !== key && inSight.has(canvas)) {
    due.add(canvas)
  }
}

/** Lets the picture move, until its still picture is asked for again. */
export function drawLive(canvas: HTMLCanvasElement, time: number): void {
  const thumbnail = asked.get(canvas)
  if (!thumbnail) return
  shown.set(canvas, 'moving')
  paint(canvas, { ...thumbnail, time })
}

function put(canvas: HTMLCanvasElement, key: string, picture: HTMLCanvasElement): void {
  due.delete(canvas)
  keepLatest(finished, key, picture)
  if (shown.get(canvas) === key) return
  const ctx = canvas.getContext('2d')
  ctx?.clearRect(0, 0, canvas.width, canvas.height)
  ctx?.drawImage(picture, 0, 0)
  shown.set(canvas, key)
}

function paint(canvas: HTMLCanvasElement, thumbnail: Thumbnail): void {
  const { width: w, height: h } = canvas
  const ctx = canvas.getContext('2d')
  if (!ctx) return
  const { scene, time, text, theme } = thumbnail
  if (scene.isOverlay) paintOverlay(ctx, w, h, thumbnail)
  else renderSceneToContext(ctx, w, h, scene, time, { withNotes: true })
  if (text) drawSlideTextWithTheme(ctx, w, h, { text, isBlank: false }, { theme })
}

function paintOverlay(ctx: Ctx, w: number, h: number, { scene, time, background }: Thumbnail): void {
  if (background) renderSceneToContext(ctx, w, h, background, time, { withNotes: true })
  else ctx.clearRect(0, 0, w, h)
  layOverlay(ctx, w, h, scene, time, { withNotes: true })
}

function drawDue(until: number): void {
  for (const canvas of due) {
    due.delete(canvas)
    const thumbnail = asked.get(canvas)
    if (!thumbnail) continue
    const { canvas: picture } = createSurface(canvas.width, canvas.height)
    paint(picture, thumbnail)
    put(canvas, keyOf(thumbnail, canvas), picture)
    if (performance.now() > until) return
  }
}

onCanvasesLost(() => {
  finished.clear()
  shown = new WeakMap()
  for (const canvas of inSight) showStill(canvas)
})

let loads = 0

addFrameJob(({ startedAt }) => {
  // What was drawn before its pictures arrived is drawn again with them.
  if (loads !== loadsSoFar()) {
    loads = loadsSoFar()
    for (const canvas of inSight) showStill(canvas)
  }
  // Texts drawn before their type families arrive would stay in another one.
  if (document.fonts.status === 'loaded') drawDue(startedAt + BUSY)
})
