// A worker: whatever runs in a thread waits while it converts a frame, and the first one takes as long as three pictures.
import { answerQuestions } from './ask-worker'

export interface FrameToConvert {
  frame: VideoFrame
  /** Room for its colours, which come back in it. */
  pixels: Uint8ClampedArray<ArrayBuffer>
}

answerQuestions(async ({ frame, pixels }: FrameToConvert) => {
  try {
    await frame.copyTo(pixels, { format: 'RGBA' })
    return pixels
  } finally {
    frame.close()
  }
})
