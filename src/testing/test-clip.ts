import { createSurface } from '#draw/surface'

/** The address of a short red clip, recorded by the browser itself. */
export async function recordTestClip(): Promise<string> {
  const { canvas, ctx } = createSurface(160, 90)
  const recorder = new MediaRecorder(canvas.captureStream(30), { mimeType: 'video/webm' })
  const parts: Blob[] = []
  recorder.ondataavailable = ({ data }) => parts.push(data)
  const isDone = new Promise((resolve) => {
    recorder.onstop = resolve
  })
  recorder.start()
  for (let frame = 0; frame < 10; frame++) {
    ctx.fillStyle = frame % 2 ? '#ff0000' : '#fe0000'
    ctx.fillRect(0, 0, 160, 90)
    await new Promise((resolve) => setTimeout(resolve, 33))
  }
  recorder.stop()
  await isDone
  return URL.createObjectURL(new Blob(parts, { type: 'video/webm' }))
}
