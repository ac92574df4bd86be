/*
 * Checks that a video without a frame draws nothing, that one which is seeking still shows its
 * last frame, and that this frame does not turn up for another element.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { recordTestClip } from '#testing/test-clip'
import { drawVideoWithZeroGlitchCache } from './steady-video'

test('a video that jumps keeps showing its last frame, at any size, and no other video does', async () => {
  let video = document.createElement('video')
  const redAt = (w: number, h: number) => {
    const { ctx } = createSurface(w, h)
    const hasDrawn = drawVideoWithZeroGlitchCache(ctx, w, h, video, {})
    return [hasDrawn, (ctx.getImageData(w / 2, h / 2, 1, 1).data[0] ?? 0) > 200]
  }
  expect(redAt(64, 36)).toEqual([false, false])

  Object.assign(video, { src: await recordTestClip(), muted: true, loop: true })
  video.play()
  await vi.waitUntil(() => redAt(64, 36)[1])

  // Makes the element claim to be seeking for good, without a real jump.
  Object.defineProperty(video, 'seeking', { value: true })
  expect(redAt(320, 180)).toEqual([true, true])
  // The helper reads this variable anew on each call, so it now draws the empty element.
  video = document.createElement('video')
  expect(redAt(320, 180)).toEqual([false, false])
})
