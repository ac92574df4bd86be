import type { Ctx } from '#draw/drawing'
import { borrowSurface, giveBack } from '#draw/surface'
import { programTelemetry } from '#live/media/what-plays'
import { outputKeys } from '#live/outputs/network'
import { chance } from '#model/basics/chance'
import { NO_OUTPUT } from '#model/desk/bridge'
import { placeOf, wholePixels } from '#outputs/areas'
import { masterSize } from '#outputs/master-size'
import { renderRealOutputCrop, renderSingleScreenSlice } from '#outputs/screen-slices'
import { renderSecondaryOutputCanvas } from '#outputs/stage/secondary-output'
import { drawProgramPicture } from '#program/frame-pictures'
import { state } from '#state/state'
import type { EncodedFrame, FrameToEncode } from './frame-encoder'
import type { Moment } from './frame-loop'

/** Milliseconds from one frame to the next. */
const PAUSE = 50
/** A viewer that has not asked for so long is gone. */
const PATIENCE = 5000

let pushedAt = 0
const encoders = new Map<string, Worker>()
/** An output whose last frame is still being encoded sits out. */
const beingEncoded = new Set<string>()

/** Hands the outputs that somebody on the network watches to the host, as encoded pictures. A job of the frame loop. */
export function pushActiveBrowserAndNdiFrames({ now, time }: Pick<Moment, 'now' | 'time'>): void {
  if (!window.morvaneDesktop || now - pushedAt < PAUSE) return
  const watched = watchedOutputs()
  endEncodersBut(watched)
  const due = watched.filter((outKey) => !beingEncoded.has(outKey))
  if (due.length === 0) return
  pushedAt = now
  for (const outKey of due) pushFrame(outKey, time)
}

let toldKeys = ''

/** The host shows black at all other addresses. */
function tellOutputs(keys: string[]): void {
  const names = keys.join('\n')
  if (names === toldKeys) return
  toldKeys = names
  window.morvaneDesktop?.tellOutputs(keys)
}

function watchedOutputs(): string[] {
  const { ndiEnabledState, browserOutActiveSubscribers } = state
  const now = chance.monotonic()
  const keys = outputKeys()
  tellOutputs(keys)
  return [...keys, NO_OUTPUT].filter(
    (key) => ndiEnabledState[key] || now - (browserOutActiveSubscribers[key] ?? -Infinity) < PATIENCE,
  )
}

function endEncodersBut(watched: string[]): void {
  for (const [outKey, encoder] of encoders) {
    if (watched.includes(outKey)) continue
    encoder.terminate()
    forgetEncoder(outKey)
  }
}

function forgetEncoder(outKey: string): void {
  encoders.delete(outKey)
  beingEncoded.delete(outKey)
}

/** The whole picture of an output. Those on the platform and at home have the usual shape, however wide the hall's wall is. */
function sizeOf(outKey: string): [w: number, h: number] {
  const isOfHall = outKey !== 'stream' && !outKey.startsWith('sec/')
  const [masterWidth, masterHeight] = isOfHall ? masterSize(state) : [1920, 1080]
  const w = Math.min(1920, Math.max(1280, masterWidth))
  return [w, Math.round((w * masterHeight) / masterWidth)]
}

function pushFrame(outKey: string, time: number): void {
  const [w, h] = sizeOf(outKey)
  const screen = state.screens.find(({ id }) => outKey === `screen/${id}`)
  const shown = screen ? wholePixels(placeOf(screen, w, h)) : { x: 0, y: 0, w, h }
  const surface = borrowSurface(shown.w, shown.h)
  surface.ctx.translate(-shown.x, -shown.y)
  if (screen) renderSingleScreenSlice(surface.ctx, w, h, state, screen, time)
  else drawOutput(surface.ctx, w, h, outKey, time)
  beingEncoded.add(outKey)
  createImageBitmap(surface.canvas).then(
    (picture) => encode({ outKey, picture, mime: outKey === 'stream' ? 'image/png' : 'image/jpeg' }),
    () => beingEncoded.delete(outKey),
  )
  giveBack(surface)
}

/** What a key names; `NO_OUTPUT` stays black. */
function drawOutput(ctx: Ctx, w: number, h: number, outKey: string, time: number): void {
  if (outKey === 'main') renderRealOutputCrop(ctx, w, h, state, time)
  if (outKey === 'stream') drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' })
  if (outKey.startsWith('sec/')) {
    renderSecondaryOutputCanvas(ctx, w, h, outKey.slice('sec/'.length), state, time, programTelemetry())
  }
}

function encode(frame: FrameToEncode): void {
  const encoder = encoders.get(frame.outKey) ?? startEncoder(frame.outKey)
  encoders.set(frame.outKey, encoder)
  encoder.postMessage(frame, [frame.picture])
}

function startEncoder(outKey: string): Worker {
  const encoder = new Worker(new URL('./frame-encoder.ts', import.meta.url), { type: 'module' })
  // One that did not start answers nothing: the next frame gets another.
  encoder.onerror = () => forgetEncoder(outKey)
  encoder.onmessage = ({ data: { imgBuf, ...frame } }: MessageEvent<EncodedFrame>) => {
    beingEncoded.delete(frame.outKey)
    if (imgBuf) window.morvaneDesktop?.pushOutputFrame({ ...frame, imgBuf, rgbaBuf: null })
  }
  return encoder
}
