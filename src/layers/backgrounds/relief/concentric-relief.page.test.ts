/*
 * Holds the relief against slow but plain reference drawings that paint each ring as a whole disc,
 * and allows only small differences. References and relief are given the same frame, and the
 * references take centre, ring width and positions from reliefRings, so what is compared is the
 * shading and not the layout. Further tests cover fields that must draw alike, the moment at which
 * the rings start over, areas outside the frame, and the drift of the grain.
 */
import { expect, test } from 'vitest'
import { shadeHexColor } from '#draw/colours'
import type { Drawing } from '#draw/drawing'
import { withStops } from '#draw/gradient'
import type { Layer } from '#model/scenes/layer'
import { difference, drawAlone, pixelAt } from '#testing/draw-alone'
import { concentricRelief } from './concentric-relief'
import { drawGrain } from './grain'
import { reliefRings } from './relief-rings'

/** Stepped arches as whole discs with a true shadow, one over the other. */
const discs: Drawing = (frame) => {
  const { ctx, w, h, layer, time, colour } = frame
  // The second argument matches the centerY that stepped arches without one are shown to use
  // further down. Each disc covers everything within it, so the rings stay visible only if the
  // positions come from the outermost inwards.
  const { x, y, ringWidth, positions } = reliefRings(frame, 0.92)
  const depth = layer.reliefDepth ?? 1
  ctx.fillStyle = colour(0)
  ctx.fillRect(0, 0, w, h)
  for (const position of positions) {
    const outer = position * ringWidth
    if (outer < 4) continue
    ctx.save()
    ctx.beginPath()
    ctx.arc(x, y, outer, 0, 2 * Math.PI)
    // Confines the shadow to this flat fill. The path is not part of the saved state, so the
    // circle is still there for the clip after restore.
    ctx.save()
    ctx.shadowColor = 'rgba(0,0,0,0.88)'
    ctx.shadowBlur = Math.max(12, 0.35 * ringWidth * depth)
    ctx.fillStyle = colour(0)
    ctx.fill()
    ctx.restore()
    // Keeps both shadings inside the disc although they are painted as full rectangles; the outer
    // restore lifts it before the next ring.
    ctx.clip()
    // The colours spread over little more than the outermost ring width. The inner radius is held
    // at 0 because a negative one throws: with a ring width of 50 and a disc of 40 it would be
    // -11.
    ctx.fillStyle = withStops(
      ctx.createRadialGradient(x, y, Math.max(0, outer - 1.02 * ringWidth), x, y, outer),
      [0, colour(0)],
      [0.22, shadeHexColor(colour(1), 0.55)],
      [0.68, colour(2)],
      [0.94, colour(3)],
      [1, '#ffffff'],
    )
    ctx.fillRect(0, 0, w, h)
    // As y grows downwards, -65 degrees points up and a little to the right. The dark end lies
    // there and the light one opposite, and both swing by up to 0.35 radians, each ring a little
    // behind or ahead of the next.
    const sweep = (-65 * Math.PI) / 180 + 0.35 * Math.sin(0.7 * time + 0.3 * position)
    const [dx, dy] = [outer * Math.cos(sweep), outer * Math.sin(sweep)]
    ctx.fillStyle = withStops(
      ctx.createLinearGradient(x - dx, y - dy, x + dx, y + dy),
      [0, 'rgba(255,255,255,0.16)'],
      [0.5, 'transparent'],
      [1, `rgba(0,0,0,${0.52 * depth})`],
    )
    ctx.fillRect(0, 0, w, h)
    ctx.restore()
  }
  // Painted last, so that the pit covers the middle of the innermost disc and fades out at 0.65 of
  // a ring width.
  const pit = 0.65 * ringWidth
  ctx.fillStyle = withStops(
    ctx.createRadialGradient(x, y, 0.1 * pit, x, y, pit),
    [0, '#000000'],
    [0.8, colour(0)],
    [1, 'transparent'],
  )
  ctx.beginPath()
  ctx.arc(x, y, pit, 0, 2 * Math.PI)
  ctx.fill()
}

/** Ripples as whole discs. */
const rippleDiscs: Drawing = (frame) => {
  const { ctx, time, colour } = frame
  const { x, y, ringWidth, positions } = reliefRings(frame, 0.5)
  const light = (-65 * Math.PI) / 180
  const fillDisc = (radius: number, shade: CanvasGradient, colours: [at: number, colour: string][]) => {
    ctx.fillStyle = withStops(shade, ...colours)
    ctx.beginPath()
    ctx.arc(x, y, radius, 0, 2 * Math.PI)
    ctx.fill()
  }
  for (const position of positions) {
    const outer = position * ringWidth
    if (outer < 2) continue
    // Shifting the inner circle towards the light makes the bands narrower on that side. For a
    // ring width of 50 and a disc of 150 the shift is 8 pixels and the inner radius 0.85 * (150 -
    // 54) = 81.6.
    const [litX, litY] = [x + 0.16 * ringWidth * Math.cos(light), y + 0.16 * ringWidth * Math.sin(light)]
    const shade = ctx.createRadialGradient(litX, litY, Math.max(0, 0.85 * (outer - 1.08 * ringWidth)), x, y, outer)
    fillDisc(outer, shade, [
      [0, colour(0)],
      [0.28, colour(1)],
      [0.56, colour(3)],
      [0.82, colour(2)],
      [1, colour(0)],
    ])
  }
  // The core swells and shrinks between 0.53 and 0.77 of a ring width.
  const core = ringWidth * (0.65 + 0.12 * Math.sin(4 * time))
  const shade = ctx.createRadialGradient(x - 0.15 * core, y - 0.15 * core, 0.06 * core, x, y, core)
  fillDisc(core, shade, [
    [0, colour(0)],
    [0.22, '#ffffff'],
    [0.6, colour(2)],
    [1, colour(0)],
  ])
}

test.each([0.1, 0.9, 1.7])('ripples look like whole discs after %s s', (time) => {
  const alone = { w: 768, h: 432, time }
  // The grain is turned off because the discs have none.
  const ripples = drawAlone(concentricRelief, { reliefStyle: 'sonic_grain', grainAmt: 0 }, alone)
  const apart = difference(ripples, drawAlone(rippleDiscs, {}, alone))
  // The mean catches a slight shift of the whole picture, the largest difference a single edge out
  // of place.
  expect(apart.mean).toBeLessThan(2)
  expect(apart.most).toBeLessThan(30)
})

test.each([{}, { ringCount: 18 }, { reliefDepth: 1.8, ringCount: 3 }, { centerX: 2, centerY: -0.5 }])(
  'rings look like whole discs with %j',
  (fields) => {
    for (const time of [0.1, 0.9, 1.7]) {
      const alone = { w: 960, h: 540, time }
      const apart = difference(drawAlone(concentricRelief, fields, alone), drawAlone(discs, fields, alone))
      expect(apart.mean).toBeLessThan(1)
      // Softer edges would be farther apart.
      expect(apart.most).toBeLessThan(90)
    }
  },
)

// Pairs that must match pixel for pixel. They pin down the defaults and limits: a ringCount of 1
// is raised to 3, 0 counts as absent and gives 8, and an unknown style is drawn as stepped arches
// but with its centre at half the height.
test.each<[Partial<Layer>, Partial<Layer>]>([
  [{ ringCount: 1 }, { ringCount: 3 }],
  [{ ringCount: 0 }, { ringCount: 8 }],
  [{ reliefStyle: 'ripples' }, { reliefStyle: 'stepped_arches', centerY: 0.5 }],
  [{}, { reliefStyle: 'stepped_arches', centerY: 0.92, grainAmt: 0.03 }],
  [{ reliefStyle: 'sonic_grain' }, { reliefStyle: 'sonic_grain', centerY: 0.5, grainAmt: 0.55 }],
])('%j draws as %j', (fields, same) => {
  expect(difference(drawAlone(concentricRelief, fields), drawAlone(concentricRelief, same)).most).toBe(0)
})

/** The layer shrunk about its middle, so that more than its frame shows. */
const shrunk: Drawing = (frame) => {
  // The middle stays in place: at a width of 320 it lands on 96 + 0.4 * 160 = 160. The canvas then
  // shows a stretch of the layer 800 wide.
  frame.ctx.translate(0.3 * frame.w, 0.3 * frame.h)
  frame.ctx.scale(0.4, 0.4)
  concentricRelief(frame)
}

test.each([
  ['stepped_arches', concentricRelief],
  ['sonic_grain', concentricRelief],
  ['stepped_arches', shrunk],
  ['sonic_grain', shrunk],
])('%s travel on without a jump, forwards and back: %#', (reliefStyle, drawing) => {
  const at = (time: number) => drawAlone(drawing, { reliefStyle, grainAmt: 0 }, { time })
  // The rings are taken to start over every 1 / 0.55, about 1.82 seconds. Two pictures just before
  // and after that moment must nearly agree, and the negative value checks the same for time
  // running backwards.
  for (const wrap of [1 / 0.55, -1 / 0.55]) {
    expect(difference(at(wrap - 0.001), at(wrap + 0.001)).mean).toBeLessThan(1)
  }
})

test('rings reach the far side of the frame from a centre outside it', () => {
  const picture = drawAlone(concentricRelief, { centerX: 2, ringCount: 18 }, { w: 640, h: 360 })
  // The centre lies at x = 1280, so these columns are at least 1191 pixels away from it. One
  // bright pixel among them shows that a lit ring gets that far.
  const farSide = Array.from({ length: 90 }, (_, x) => pixelAt(picture, x, 180)[0] ?? 0)
  expect(Math.max(...farSide)).toBeGreaterThan(150)
})

test('rings go on where a moved layer uncovers more than its frame', () => {
  const moved: Drawing = (frame) => {
    frame.ctx.translate(160, 0)
    concentricRelief(frame)
  }
  const picture = drawAlone(moved, { ringCount: 18 })
  // These columns lie left of the layer's own frame, from -160 to -11 in its coordinates.
  const uncovered = Array.from({ length: 150 }, (_, x) => pixelAt(picture, x, 90)[0] ?? 0)
  expect(Math.max(...uncovered)).toBeGreaterThan(150)
})

test('grain drifts 97 pixels a second across and 61 down, over the whole frame', () => {
  const onGrey: Drawing = (frame) => {
    frame.ctx.fillStyle = '#808080'
    frame.ctx.fillRect(0, 0, frame.w, frame.h)
    drawGrain(frame, 1)
  }
  const [before, after] = [0, 1].map((time) => drawAlone(onGrey, {}, { w: 640, h: 360, time })) as [
    ImageData,
    ImageData,
  ]
  // The remainders keep every spot inside the picture after the shift too: at most 542 + 97 = 639
  // and 298 + 61 = 359.
  const spots = Array.from({ length: 40 }, (_, i) => ({ x: (i * 97) % 543, y: (i * 61) % 299 }))
  expect(spots.map(({ x, y }) => pixelAt(after, x + 97, y + 61))).toEqual(
    spots.map(({ x, y }) => pixelAt(before, x, y)),
  )
  // Guards the comparison above, which an even grey without any grain would pass as well.
  expect(new Set(spots.map(({ x, y }) => pixelAt(before, x, y)[0])).size).toBeGreaterThan(20)
})
