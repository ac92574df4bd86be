import { createSurface } from '#draw/surface'
import type { ScenePreset } from '#model/scenes/scene'
import { renderSceneToContext } from '#scene/render-scene'
import { state } from '#state/state'
import { download } from './download'

/** More bytes than those of a clip without a picture. */
const HEAD = 250

/** Films a scene from its beginning for so many milliseconds, and gives the operator the clip. Fails where the browser can't film. */
export async function recordSceneVideo(
  scene: Readonly<ScenePreset>,
  duration: number,
  fileName: string,
): Promise<void> {
  const { canvas, ctx } = createSurface(1280, 720)
  const recorder = new MediaRecorder(canvas.captureStream(state.targetFPS), { mimeType: 'video/webm;codecs=vp9' })
  const parts: Blob[] = []
  let size = 0
  recorder.ondataavailable = ({ data }) => {
    if (data.size > 0) parts.push(data)
    size += data.size
  }
  const isDone = new Promise((resolve, reject) => {
    recorder.onstop = resolve
    recorder.onerror = ({ error }: Event & { error?: DOMException }) => reject(error)
  })
  recorder.start(250)
  const startedAt = performance.now()
  const timer = setInterval(() => {
    const elapsed = performance.now() - startedAt
    renderSceneToContext(ctx, 1280, 720, scene, elapsed / 1000, { withBrush: true })
    // On a busy machine the first picture may take seconds: without it the clip could not be opened.
    if (elapsed < duration || size < HEAD) return
    clearInterval(timer)
    if (recorder.state !== 'inactive') recorder.stop()
  }, 1000 / state.targetFPS)
  await isDone.finally(() => clearInterval(timer))
  download(new File(parts, fileName, { type: 'video/webm' }))
}
