/*
 * Renders whole scenes of a few layers at 320 x 180 and checks the colour of chosen pixels. In the
 * tables a row gives a scene or its layers together with the points to look at; draw makes the
 * picture and expectColours compares it with a small tolerance. The renderer also reads the shared
 * page object, so the values that tests change there are put back before each test. The tests
 * after the tables vary time, stream, overlay, brush strokes, a failing layer and extreme blurs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from '#draw/page'
import { createSurface } from '#draw/surface'
import type { Layer } from '#model/scenes/layer'
import type { ScenePreset } from '#model/scenes/scene'
import { layerOf, pixelAt } from '#testing/draw-alone'
import { renderSceneToContext, type SceneOptions } from './render-scene'

/**
 * A quarter of 1280 x 720 each way, so a position of 640 in a layer moves it by 160 pixels here.
 */
const [W, H] = [320, 180]
const centre = [160, 90] as const
const corner = [4, 4] as const

type Point = readonly [x: number, y: number]
type Seen = [at: Point, colour: string]

const solid = (customColor: string, fields: Partial<Layer> = {}) => layerOf({ customColor, ...fields })
/** A white square of 86 pixels in the middle. */
const square = (fields: Partial<Layer> = {}) =>
  layerOf({
    type: 'mod_shape',
    cat: 'modificadores',
    shapeType: 'square',
    maskFillMode: 'filled',
    size: 270,
    ...fields,
  })
const base = solid('#0000ff', { isBase: true })

/**
 * Every call gets a fresh surface, so nothing of an earlier picture can show through. The fields
 * of the scene come last and replace the defaults, the empty list of layers included.
 */
const draw = (scene: Partial<ScenePreset>, time = 0, options?: SceneOptions) => {
  const { ctx } = createSurface(W, H)
  const palette = ['#000000', '#404040', '#808080', '#ffffff']
  renderSceneToContext(ctx, W, H, { id: 's', name: '', palette, layers: [], ...scene }, time, options)
  return ctx.getImageData(0, 0, W, H)
}

function expectColours(picture: ImageData, seen: Seen[]): void {
  for (const [at, colour] of seen) {
    // Only the channels that are named get compared: three numbers leave the opacity open, while
    // '0 0 0 255' also asks for an opaque pixel.
    const wanted = colour.split(' ').map(Number)
    const found = pixelAt(picture, ...at)
    const isNear = wanted.every((value, i) => Math.abs(value - (found[i] ?? 0)) <= 4)
    expect(isNear, `${found.join(' ')} at ${at.join(',')}, not ${colour}`).toBe(true)
  }
}

// Tests below leave a render scale of 0.5 and a brush stroke behind on the shared page; without
// this they would leak into the next test.
beforeEach(() => Object.assign(page, { renderScale: 1, brushStrokes: [] }))

/**
 * Grey is white at half strength over black: 255 x 0.5 = 127.5.
 */
const [white, blue, black, grey] = ['255 255 255', '0 0 255', '0 0 0', '128 128 128']

// Cuts are fractions of the frame: cropL 0.25 removes x 0 to 79 and cropB 0.5 removes y 90 to 179,
// hence the pairs of points right beside each edge. The moved and turned solid still fills the
// corner because a plain solid is painted as one rectangle over the whole frame, without regard to
// its position, scale, rotation or blur.
test.each<[string, Partial<ScenePreset>, Seen[]]>([
  ['no layers: black', {}, [[centre, '0 0 0 255']]],
  [
    'a solid fills the frame wherever it is moved',
    { layers: [solid('#ffffff', { opacity: 0.5, posX: 900, scale: 0.2, rotation: 30, blur: 20 })] },
    [
      [centre, grey],
      [corner, grey],
    ],
  ],
  ['the intensity counts for every layer', { intensity: 0.5, layers: [solid('#ffffff')] }, [[centre, grey]]],
  ['hidden layers stay away', { layers: [base, solid('#ffffff', { visible: false })] }, [[centre, blue]]],
  [
    'a solo layer stands alone, hidden or not',
    { layers: [base, solid('#ffffff', { solo: true, visible: false }), solid('#ff0000')] },
    [[centre, white]],
  ],
  ['layers mix as they are told', { layers: [base, solid('#ff0000', { blend: 'lighter' })] }, [[centre, '255 0 255']]],
  [
    'a position counts in a frame of 1280 x 720',
    { layers: [square({ posX: 640 })] },
    [
      [centre, black],
      [[300, 90], white],
    ],
  ],
  [
    'cut sides, in fractions of the frame',
    { layers: [solid('#ffffff', { cropL: 0.25, cropB: 0.5 })] },
    [
      [[79, 45], black],
      [[80, 45], white],
      [[80, 89], white],
      [[80, 90], black],
    ],
  ],
  [
    'a soft edge lies around the cut',
    { layers: [solid('#ffffff', { cropL: 0.5, cropFeather: 20 })] },
    [
      [[100, 90], black],
      [[170, 90], grey],
      [[235, 90], white],
    ],
  ],
  [
    'an oval fades the layer, and never the base',
    { layers: [base, solid('#ffffff', { layerVignette: 0.5 })] },
    [
      [centre, white],
      [corner, blue],
    ],
  ],
  [
    'sides cut beyond each other leave a strip',
    { layers: [solid('#ffffff', { cropL: 0.5, cropR: 0.6 })] },
    [[[160, 90], white]],
  ],
])('%s', (_, scene, seen) => expectColours(draw(scene), seen))

/**
 * The square covers about x 117 to 203, so this point lies left of it.
 */
const outside = [100, 90] as const
const mask = (fields: Partial<Layer> = {}) => square({ isMask: true, ...fields })

// A mask cuts the layers beneath it, but not the base. Moved by -160 and 160, two masks shift 40
// pixels to either side and share only about x 157 to 163; the points 125 and 195 each lie in one
// of them and so stay black. In the last row the layer fills only the right half, so white at x
// 150 must come from the copy turned by 180 degrees.
test.each<[string, Layer[], SceneOptions, Seen[]]>([
  [
    'keeps its shape',
    [solid('#ffffff'), mask()],
    {},
    [
      [centre, white],
      [outside, black],
    ],
  ],
  [
    'cuts its shape out',
    [solid('#ffffff'), mask({ maskInvert: true })],
    {},
    [
      [centre, black],
      [outside, white],
    ],
  ],
  [
    'leaves the base and what lies above it',
    [base, mask(), solid('#ffffff', { cropR: 0.6 })],
    {},
    [
      [centre, blue],
      [outside, white],
    ],
  ],
  [
    'cuts with others to what they share',
    [solid('#ffffff'), mask({ posX: -160 }), mask({ posX: 160 })],
    {},
    [
      [centre, white],
      [[125, 90], black],
      [[195, 90], black],
    ],
  ],
  [
    'works when a screen leaves it out',
    [solid('#ffffff'), mask()],
    { layerFilter: ({ isMask }) => !isMask },
    [[outside, black]],
  ],
  ['needs to be solo beside a solo layer', [solid('#ffffff', { solo: true }), mask()], {}, [[outside, white]]],
  [
    'shows a turned copy inside its shape',
    [solid('#ffffff', { cropL: 0.5 }), mask({ maskEffectType: 'adjust', adjRot: 180, adjScale: 1 })],
    {},
    [
      [[150, 90], white],
      [[170, 90], white],
      [outside, black],
    ],
  ],
])('a mask %s', (_, layers, options, seen) => {
  // At 0.5 the layers are drawn into buffers of 160 x 90 and enlarged, which must not move the
  // edge of a mask as far as these points.
  for (const renderScale of [1, 0.5]) {
    page.renderScale = renderScale
    expectColours(draw({ layers }, 0, options), seen)
  }
})

// All rows start from 128 64 32. Contrast of 200% doubles the distance from the middle: 64 becomes
// (64 - 127.5) x 2 + 127.5 = 0.5, so it ends at black. A glow of 47.5 adds the picture at 145%
// brightness and an opacity of 47.5 / 95 = 0.5, so 128 becomes 128 + 128 x 1.45 x 0.5 = 221.
test.each<[string, Partial<ScenePreset>, Seen[]]>([
  ['brightness', { masterBright: 50 }, [[centre, '64 32 16']]],
  ['contrast, around the middle grey', { masterContrast: 200 }, [[centre, '128 0 0']]],
  ['no colour', { masterSat: 0 }, [[centre, '75 75 75']]],
  [
    'a blur leaves one colour as it is, up to the edge',
    { masterBlur: 20 },
    [
      [centre, '128 64 32'],
      [[0, 0], '128 64 32'],
    ],
  ],
  ['a glow adds light', { masterGlow: 95 * 0.5 }, [[centre, '221 110 55']]],
  [
    'a dark edge, over the layers',
    { darkVig: 1 },
    [
      [centre, '128 64 32'],
      [[0, 90], '61 31 15'],
    ],
  ],
  [
    'scan lines darken two rows of four',
    { texType: 'scanlines', texAmt: 1 },
    [
      [[9, 4], '54 27 14'],
      [[9, 5], '54 27 14'],
      [[9, 7], '128 64 32'],
    ],
  ],
  ['hardly any texture is none', { texType: 'scanlines', texAmt: 0.01 }, [[[9, 4], '128 64 32']]],
  [
    'cinema bars',
    { vignette: { type: 'cinema' } },
    [
      [[160, 21], black],
      [[160, 26], '128 64 32'],
      [[160, 154], '128 64 32'],
      [[160, 159], black],
    ],
  ],
  [
    'a frame with a moved opening',
    { vignette: { type: 'super8', x: 320 } },
    [
      [[90, 90], '5 5 5'],
      [[110, 90], '128 64 32'],
      [[318, 90], '128 64 32'],
    ],
  ],
  [
    'a soft frame has no gap at the edge',
    { vignette: { type: 'polaroid', blur: 8 } },
    [
      [[0, 0], '245 245 244'],
      [centre, '128 64 32'],
    ],
  ],
])('%s', (_, scene, seen) => {
  expectColours(draw({ layers: [solid('#804020')], ...scene }), seen)
})

test('a layer pulses with the scene time, and vanishes at full depth', () => {
  // The pulse follows sin(1.5 x pi x time): at 1/3 the sine is 1 and the layer shows in full, at 1
  // it is -1 and full depth leaves nothing. Its speed of 0 must not stop the pulse.
  const layers = [solid('#ffffff', { pulseAmt: 1, pulseSpeed: 1, speed: 0 })]
  expectColours(draw({ layers }, 1 / 3), [[centre, white]])
  expectColours(draw({ layers }, 1), [[centre, black]])
})

test('a layer glows around its shape, a base never', () => {
  // The square begins at about y 47, so this point is a few pixels above it and gets light only
  // from the glow.
  const around = [160, 40] as const
  const brightness = (fields: Partial<Layer>) => pixelAt(draw({ layers: [square(fields)] }), ...around)[0] ?? 0
  expect(brightness({ glow: 100 })).toBeGreaterThan(brightness({ glow: 52 }))
  expect(brightness({ glow: 52 })).toBeGreaterThan(30)
  expect(brightness({ glow: 100, isBase: true })).toBe(0)
})

test('the stream places, sizes and fades a layer on its own', () => {
  // Moved by 160 pixels, the square is centred on the right edge of the frame, so x 300 is inside
  // it and the old centre is empty.
  const streamOverride = { enabled: true, posX: 640, opacity: 0.5 }
  const layers = [square({ streamOverride })]
  expectColours(draw({ layers }), [[centre, white]])
  expectColours(draw({ layers }, 0, { isStream: true }), [
    [centre, black],
    [[300, 90], grey],
  ])
})

test('an overlay is clear where nothing stands', () => {
  // The surface is cleared instead of painted black, so the corner has to keep an opacity of 0.
  const picture = draw({ layers: [square()] }, 0, { transparent: true })
  expect(pixelAt(picture, ...centre)).toEqual([255, 255, 255, 255])
  expect(pixelAt(picture, ...corner)).toEqual([0, 0, 0, 0])
})

test('brush strokes shine only where they are asked for', () => {
  // A radius of 1280 is the full width of the frame, 320 pixels here, so the middle of the stroke
  // lies on the centre.
  page.brushStrokes = [{ nx: 0.5, ny: 0.5, r: 1280, color: '#ffffff', opacity: 1 }]
  expectColours(draw({ layers: [base] }), [[centre, blue]])
  expectColours(draw({ layers: [base] }, 0, { withBrush: true }), [[centre, white]])
})

test('a layer that fails shows what it had drawn, and the others go on', () => {
  // The first read of the colour succeeds and the next one throws, which breaks the layer off
  // halfway through its drawing.
  let reads = 0
  const layerColors = Object.defineProperty(['#ffffff'], 0, {
    get() {
      if (reads++ > 0) throw new Error('broken on purpose')
      return '#ffffff'
    },
  })
  // Its dashed frame comes first, then its text.
  const failing = layerOf({ type: 'gen_videoloop', useCustomPalette: true, layerColors })
  // Keeps the expected warning out of the output and records it for the check below.
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expectColours(draw({ layers: [failing, solid('#ffffff', { cropL: 0.75 })] }, 0, { withNotes: true }), [
    [[52, 32], '115 115 115'],
    [[300, 90], white],
  ])
  // Comparing the whole list also proves that the layer failed just once and that the second layer
  // did not fail.
  expect(warn.mock.calls).toEqual([['Layer render error: gen_videoloop', expect.any(Error)]])
})

// The sizes lie on both sides of 6, from where a layer is drawn at half the size. A blur that
// mixed in the emptiness beyond the frame would make the half-transparent white darker at the
// edges.
test.each([1, 3, 5, 6, 10, 30])('a blur of %d leaves one colour as it is, up to the edge', (blur) => {
  const veil = layerOf({ type: 'bg_gradient', useCustomPalette: true, layerColors: ['rgba(255,255,255,0.5)'], blur })
  const edges = [[0, 0] as const, [2, 90] as const, [317, 90] as const, [319, 179] as const]
  expectColours(
    draw({ layers: [veil] }),
    edges.map((at) => [at, grey]),
  )
  // The cut keeps the solid from being painted as a plain rectangle, so it really passes through
  // the blur.
  expectColours(draw({ layers: [solid('#ffffff', { cropL: 0.5, blur })] }), [[[319, 179], white]])
})

test('a blur beyond all bounds leaves a picture', () => {
  // Cut for the same reason: an uncut solid would skip the layer's blur altogether.
  const layers = [solid('#ffffff', { blur: 1e9, cropL: 0.1 })]
  expectColours(draw({ layers }), [[centre, white]])
  expectColours(draw({ layers, masterBlur: 1e9, masterGlow: 1e9 }), [[centre, white]])
})
