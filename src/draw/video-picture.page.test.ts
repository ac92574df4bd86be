import { expect, test } from 'vitest'
import clip from '#testing/clip-1080p.webm?url'
import { createSurface } from './surface'
import { loadVideoPicture, videoPicture } from './video-picture'

const nextFrame = () => new Promise(requestAnimationFrame)

/** Every 40th pixel of a row. In the clip a blue ground comes in from the left. */
function row(source: CanvasImageSource): number[] {
  const { ctx } = createSurface(1920, 1)
  ctx.drawImage(source, 0, -540)
  return [...ctx.getImageData(0, 0, 1920, 1).data].filter((_, index) => index % 160 < 3)
}

/** Whether the copy shows what the video does, and goes on doing so: a frame that was on its way must not come back. */
async function staysUpToDate(video: HTMLVideoElement): Promise<boolean> {
  for (let frame = 0; frame < 15; frame++) {
    await nextFrame()
    if (row(videoPicture(video) ?? video).join() !== row(video).join()) return false
  }
  return true
}

test('a video is copied frame by frame while it runs, and shows what it stopped at', async () => {
  const video = Object.assign(document.createElement('video'), { src: clip, muted: true })
  await video.play()
  // Enough to tell a machine without a graphics card.
  const seen = new Set<string>()
  while (seen.size < 12) {
    await nextFrame()
    const picture = videoPicture(video)
    if (picture) seen.add(row(picture).join())
  }

  for (const act of [() => video.pause(), () => Object.assign(video, { currentTime: 4 })]) {
    act()
    await expect.poll(() => staysUpToDate(video)).toBe(true)
  }
})

test('the first picture is there before a video plays', async () => {
  const video = Object.assign(document.createElement('video'), { src: clip, muted: true, preload: 'auto' })
  await new Promise((resolve) => video.requestVideoFrameCallback(resolve))
  await loadVideoPicture(video)
  expect(row(videoPicture(video) ?? new OffscreenCanvas(1, 1))).toEqual(row(video))
})
