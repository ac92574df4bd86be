/*
 * Renders a scene of two colours through the master output, the stage picture and the cropped
 * preview of a scene, and compares single pixels. Blue on the left and red on the right tell which
 * part of the program arrived at a place. Black, amber or a clear pixel tells that something else,
 * or nothing, was drawn there.
 */
import { beforeEach, expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { OutputScreen } from '#model/screens/output-records'
import { beginFrame } from '#program/frame-pictures'
import { pixelAt } from '#testing/draw-alone'
import { renderRealOutputCrop } from './screen-slices'
import { renderCroppedScenePreview } from './sliced-scene'
import { renderStageArrangementPreview } from './stage-arrangement'

const [W, H] = [320, 180]
const blue = [0, 0, 255, 255]
const red = [255, 0, 0, 255]
const black = [0, 0, 0, 255]
const amber = [245, 158, 11, 255]
const none = [0, 0, 0, 0]

// The cases all paint at time 0 but with different programs, so each one begins a frame of its
// own.
beforeEach(beginFrame)

/** Blue, its right half red. */
const right = { ...createBaseSolidLayer('#ff0000'), id: 'right', isBase: false, cropL: 0.5 }
const programScene = { id: 's', name: '', layers: [createBaseSolidLayer('#0000ff'), right] }
const screen = (changes: Partial<OutputScreen>): OutputScreen => ({
  id: 'a',
  name: 'A',
  x: 0,
  y: 0,
  w: 1,
  h: 0.5,
  ...changes,
})
const live = (changes: Partial<ProgramState>) => ({ ...nothingOnAir(), programScene, targetFPS: 30, ...changes })

type Places = [x: number, y: number][]

function seen(paint: (ctx: CanvasRenderingContext2D) => void, places: Places): number[][] {
  const { ctx } = createSurface(W, H)
  paint(ctx)
  const pixels = ctx.getImageData(0, 0, W, H)
  // Places are parts of the picture from 0 to 1; W - 1 and H - 1 keep a place of 1 on the last
  // pixel.
  return places.map(([x, y]) => pixelAt(pixels, x * (W - 1), y * (H - 1)))
}

// Turned by 90 degrees, the slice of 160 by 180 pixels covers 180 by 160 about the same middle: x
// from 70 to 250, y from 10 to 170. The height of 0.03 thus falls outside, while the picture
// itself stays upright. Squeezed to half, the picture fills x from 80 to 240, so 0.1 is black and
// 0.4 is blue. On a master 1920 wide, an offset of 960 moves the picture by half the width,
// whatever the size of the surface.
test.each<[string, Partial<ProgramState>, Places, number[][]]>([
  [
    'without screens it is the whole program',
    { screens: [] },
    [
      [0.2, 0.9],
      [0.8, 0.9],
    ],
    [blue, red],
  ],
  [
    'a screen shows its part, and black is around it',
    { screens: [screen({})] },
    [
      [0.2, 0.2],
      [0.8, 0.2],
      [0.8, 0.9],
    ],
    [blue, red, black],
  ],
  [
    'a turned screen cuts another part of an upright picture',
    { screens: [screen({ x: 0.25, w: 0.5, y: 0, h: 1, outRot: 90 })] },
    [
      [0.25, 0.5],
      [0.5, 0.03],
    ],
    [blue, black],
  ],
  [
    'a squeezed picture leaves black beside it',
    { screens: [screen({ outScaleX: 0.5 })] },
    [
      [0.1, 0.2],
      [0.4, 0.2],
    ],
    [black, blue],
  ],
  [
    'a picture is moved by pixels of the master',
    { screens: [screen({ outOffsetX: 960 })] },
    [
      [0.2, 0.2],
      [0.8, 0.2],
    ],
    [black, blue],
  ],
  [
    'the screen further down the list lies above',
    { screens: [screen({}), screen({ enabledLayers: { right: false } })] },
    [[0.8, 0.2]],
    [blue],
  ],
  [
    'a screen under test shows its own card',
    { screens: [screen({ showTestCard: true })] },
    [
      [0.997, 0.3],
      [0.5, 0.9],
    ],
    [amber, black],
  ],
  ['the master test card covers all screens', { screens: [screen({})], showTestCard: true }, [[0.997, 0.8]], [amber]],
  [
    'half opaque is half as bright',
    { screens: [], outputColor: { opacity: 0.5, brightness: 100, contrast: 100, hue: 0 } },
    [[0.2, 0.2]],
    [[0, 0, expect.closeTo(128, -1), 255]],
  ],
])('the master output: %s', (_, changes, places, colours) => {
  expect(seen((ctx) => renderRealOutputCrop(ctx, W, H, live(changes), 0), places)).toEqual(colours)
})

test('the stage shows each slice in its place, size and direction', () => {
  // The first slice is blue, half as wide and half as high as the picture; at a scale of 0.5 it
  // covers 0.5 to 0.75 both ways, so 0.8 stays clear. The second takes 0.4 to 0.6 of the program,
  // across the border of the colours, and its half turn puts red on the left and blue on the
  // right.
  const screens = [
    screen({ w: 0.5, stageX: 0.5, stageY: 0.5, stageScale: 0.5 }),
    screen({ x: 0.4, w: 0.2, stageX: 0, stageY: 0, stageRot: 180 }),
  ]
  const places: Places = [
    [0.6, 0.6],
    [0.8, 0.6],
    [0.05, 0.2],
    [0.15, 0.2],
  ]
  expect(seen((ctx) => renderStageArrangementPreview(ctx, W, H, live({ screens }), 0), places)).toEqual([
    blue,
    none,
    red,
    blue,
  ])
})

test('a scene is cut as its screens and their buses would', () => {
  // The upper screen leaves out the red layer, so blue shows in its right half. The lower one
  // hangs on a bus that is switched off for the program and gets the flat dark fill instead of the
  // scene.
  const screens = [screen({ enabledLayers: { right: false } }), screen({ y: 0.5, tag: 'LATERALES' })]
  const shown = live({ screens, busRouting: { program: { LATERALES: false }, media: {}, overlays: {} } })
  expect(
    seen(
      (ctx) => renderCroppedScenePreview(ctx, W, H, shown, programScene, 0),
      [
        [0.8, 0.2],
        [0.8, 0.8],
      ],
    ),
  ).toEqual([blue, [9, 9, 13, 255]])
})
