/*
 * Checks the frame push in a real page by the colours, sizes and number of pictures that reach a
 * desktop object which only records. A test marks outputs as watched in the state, calls
 * `runFrame`, and waits with `arrived` or `settle`, since encoding happens in workers and ends
 * later. The pushing module keeps its last push time, encoders and pending outputs from one test
 * to the next, so order and timing matter across tests.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { chance } from '#model/basics/chance'
import { type MorvaneDesktop, NO_OUTPUT, type OutputFrame } from '#model/desk/bridge'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { secondaryOutputsAtStart } from '#model/stage/secondary-outputs'
import { beginFrame } from '#program/frame-pictures'
import { state } from '#state/state'
import { pushActiveBrowserAndNdiFrames } from './frame-push'

const NOW = 1_000_000
const pushed: OutputFrame[] = []
const told: string[][] = []
/**
 * Never reset between tests: the module remembers when it pushed last, and a clock set back would
 * lie before that and hold frames off.
 */
let callback = 0

const runFrame = (milliseconds = 50) => {
  beginFrame()
  callback += milliseconds
  pushActiveBrowserAndNdiFrames({ now: callback, time: 0 })
}

const arrived = (count: number) => vi.waitFor(() => expect(pushed).toHaveLength(count))

/** Long enough for a frame that should not come. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 150))

beforeEach(async () => {
  // A frame of the test before may still be on its way from its encoder.
  await settle()
  pushed.length = 0
  // Viewers' ages are measured on this clock, so standing still makes them exact to the
  // millisecond.
  vi.spyOn(chance, 'monotonic').mockReturnValue(NOW)
  const desktop: Partial<MorvaneDesktop> = {
    tellOutputs: (keys) => told.push(keys),
    pushOutputFrame: (frame) => pushed.push(frame),
  }
  Object.assign(window, { morvaneDesktop: desktop })
  // The programme is switched off for the tag of the left screen, so the left half is black and
  // the untagged right half blue.
  Object.assign(state, nothingOnAir(), {
    programScene: { id: 'p', name: 'p', layers: [createBaseSolidLayer('#0000ff')] },
    screens: [
      { id: 'left', name: '', tag: 'LATERALES', x: 0, y: 0, w: 0.5, h: 1 },
      { id: 'right', name: '', x: 0.5, y: 0, w: 0.5, h: 1 },
    ],
    busRouting: { program: { LATERALES: false }, media: {}, overlays: {} },
    // The stream's usual styles hide the background.
    streamTextThemes: [{ id: 'sth_1', name: '', bgMaskMode: 'full' }],
    ndiEnabledState: {},
    browserOutActiveSubscribers: {},
    secondaryOutputsConfig: secondaryOutputsAtStart(),
    IS_COMPANION_CONTROL_WIN: false,
  })
})

afterEach(() => {
  vi.restoreAllMocks()
  delete window.morvaneDesktop
})

/** Left and right of the middle. */
async function coloursOf({ imgBuf, mime }: OutputFrame): Promise<string[]> {
  const picture = await createImageBitmap(new Blob([imgBuf], { type: mime }))
  const { ctx } = createSurface(picture.width, picture.height)
  ctx.drawImage(picture, 0, 0)
  return [0.25, 0.75].map((x) => {
    const [red = 0, green = 0, blue = 0] = ctx.getImageData(x * picture.width, picture.height / 2, 1, 1).data
    // JPEG shifts colours slightly, hence thresholds instead of exact values.
    if (red + green > 20) return 'other'
    return blue > 200 ? 'blue' : 'black'
  })
}

test.each([
  ['main', 'image/jpeg', ['black', 'blue']],
  ['stream', 'image/png', ['blue', 'blue']],
  ['screen/left', 'image/jpeg', ['black', 'black']],
  ['screen/right', 'image/jpeg', ['blue', 'blue']],
  [NO_OUTPUT, 'image/jpeg', ['black', 'black']],
])('%s goes out as %s', async (outKey, mime, colours) => {
  state.ndiEnabledState = { [outKey]: true }
  runFrame()
  await arrived(1)
  const frame = pushed[0] as OutputFrame
  expect(frame).toMatchObject({ outKey, mime, rgbaBuf: null })
  expect(await coloursOf(frame)).toEqual(colours)
})

test('who watches one screen sees its slice alone', async () => {
  // Red covers the right half only. Were the whole picture sent, the sample at a quarter would be
  // blue.
  const right = { ...createBaseSolidLayer('#ff0000'), id: 'right', isBase: false, cropL: 0.5 }
  state.programScene = { id: 'p', name: 'p', layers: [createBaseSolidLayer('#0000ff'), right] }
  state.ndiEnabledState = { 'screen/right': true }
  runFrame()
  await arrived(1)
  expect(await coloursOf(pushed[0] as OutputFrame)).toEqual(['other', 'other'])
})

// Width is held between 1280 and 1920 and height follows the master's shape: 800 x 600 gives 1280
// and 1280 * 600 / 800 = 960. The left screen gets half of 1920. Stream and stage outputs ignore
// the master.
test.each([
  [3840, 2160, 'main', 1920, 1080],
  [800, 600, 'main', 1280, 960],
  [3240, 1080, 'main', 1920, 640],
  [3240, 1080, 'screen/left', 960, 640],
  [3240, 1080, 'stream', 1920, 1080],
  [3240, 1080, 'sec/stage_band', 1920, 1080],
])('of a master of %d x %d, %s goes out at %d x %d', async (masterWidth, masterHeight, outKey, width, height) => {
  Object.assign(state, { masterWidth, masterHeight, ndiEnabledState: { [outKey]: true } })
  runFrame()
  await arrived(1)
  expect(pushed[0]).toMatchObject({ width, height })
})

test('a viewer is forgotten after five seconds, and keeps nothing from the next', async () => {
  state.browserOutActiveSubscribers = { main: NOW - 5000 }
  runFrame()
  state.browserOutActiveSubscribers = { main: NOW - 4999 }
  // One millisecond is enough, because a round without viewers does not start the pause.
  runFrame(1)
  await arrived(1)
})

test('an output waits for its last frame and for its turn', async () => {
  state.ndiEnabledState = { main: true }
  // Nothing is awaited in this loop, so the first frame is still being encoded when the other four
  // are asked for, and they are skipped.
  for (let frame = 0; frame < 5; frame++) runFrame()
  await arrived(1)
  await settle()
  expect(pushed).toHaveLength(1)
  runFrame()
  await arrived(2)
  // A refused call leaves the push time alone, so 49 and 1 add up to the 50 that are needed.
  runFrame(49)
  await settle()
  expect(pushed).toHaveLength(2)
  runFrame(1)
  await arrived(3)
})

test('a frame that can not be encoded keeps no viewer waiting', async () => {
  state.ndiEnabledState = { main: true }
  vi.spyOn(Worker.prototype, 'postMessage').mockImplementationOnce(() => {
    throw new DOMException('The picture can not be read', 'DataCloneError')
  })
  runFrame()
  await settle()
  expect(pushed).toEqual([])
  runFrame()
  await arrived(1)
})

test('the host hears which outputs there are, and an output that is gone is drawn no more', async () => {
  state.screens = [{ id: 'balcón', name: '', x: 0, y: 0, w: 1, h: 1 }]
  state.ndiEnabledState = { 'screen/left': true }
  runFrame()
  await settle()
  expect(pushed).toEqual([])
  // The host is told only when the list changes, so the last entry is the current one.
  expect(told.at(-1)).toContain('screen/balcón')
})

test('an encoder ends with its last viewer', async () => {
  const end = vi.spyOn(Worker.prototype, 'terminate')
  state.ndiEnabledState = { main: true }
  runFrame()
  await arrived(1)
  // The first frame may have ended encoders left by earlier tests; those calls must not count.
  end.mockClear()
  state.ndiEnabledState = {}
  runFrame()
  expect(end).toHaveBeenCalledOnce()
})
