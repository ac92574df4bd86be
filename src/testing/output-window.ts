import { afterAll, afterEach, beforeEach, expect, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { snapshotOf } from '#live/windows/live-sync'
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage } from '#model/desk/messages'
import type { ShownState } from '#model/desk/shown-state'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { followConsole, listen, type OnAir } from '#outputs/window/follow-console'
import { drawMasterOutput } from '#outputs/window/master-output'
import { createFades } from '#outputs/window/run-window'
import { stepMedia } from '#outputs/window/take-media'
import { beginFrame } from '#program/frame-pictures'

/** The window's size. */
export const [W, H] = [160, 90]
export const red = [255, 0, 0]
export const green = [0, 255, 0]
export const blue = [0, 0, 255]
export const black = [0, 0, 0]

/** The console's end of the channel. */
export const desk = new BroadcastChannel(LIVE_SYNC_CHANNEL)
const heard: LiveSyncMessage[] = []
desk.onmessage = ({ data }) => heard.push(data)
afterAll(() => desk.close())

/** The window's end. */
let line: Worker
export let onAir: OnAir
let fade: (elapsed: number) => void
beforeEach(async () => {
  heard.length = 0
  line = listen()
  onAir = followConsole(line)
  fade = createFades(onAir)
  await vi.waitFor(() => expect(heard).toEqual([{ type: 'REQUEST_FULL_SYNC' }]), 20_000)
})
afterEach(() => {
  line.terminate()
  onAir.media.player.element.src = ''
  vi.resetAllMocks()
  vi.restoreAllMocks()
})

export const happens = (target: EventTarget, event: string) =>
  new Promise((resolve) => target.addEventListener(event, resolve, { once: true }))

/** Answers when the window has taken in every message. */
export const tell = async (...messages: LiveSyncMessage[]) => {
  for (const message of messages) {
    const isTaken = happens(line, 'message')
    desk.postMessage(message)
    await isTaken
  }
}

export const solid = (id: string, colour: string) => ({ id, name: id, layers: [createBaseSolidLayer(colour)] })
export const presets = [
  { ...solid('green', ''), isOverlay: true, layers: [{ ...createBaseSolidLayer('#00ff00'), isBase: false }] },
]
export const update = (changes: Partial<ShownState>) =>
  snapshotOf({ ...nothingOnAir(), presets, programScene: solid('blue', '#0000ff'), ...changes })

/** The colour at a place of the window, its middle as a rule, after so many milliseconds. */
export const seenAfter = (elapsed: number, x = 0.5, y = 0.5): number[] => {
  fade(elapsed)
  stepMedia(onAir.media)
  beginFrame()
  const { ctx } = createSurface(W, H)
  drawMasterOutput(ctx, W, H, onAir, 0)
  return [...ctx.getImageData(x * W, y * H, 1, 1).data.slice(0, 3)]
}
