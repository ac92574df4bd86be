/*
 * Draws whole program pictures on a small canvas and reads single pixels, which is enough to tell
 * which layer lies on top and which way a transition moves. Every case starts from the same state,
 * a blue scene with nothing else on air, and changes a few fields of it. The later tests cover
 * blends that must not darken, a drawing step that throws, stored overlays that must stay
 * untouched, and the sharing of one picture between views within a frame.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { beginFrame, drawProgramPicture } from './frame-pictures'
import { withStreamFormat } from './overlays'
import { renderProgramComposite } from './program-picture'
import type { ProgramView } from './program-view'
import { renderLiveWorshipSlide } from './slide-text/live-slide'

const [W, H] = [160, 90]
const red = [255, 0, 0]
const blue = [0, 0, 255]
const green = [0, 255, 0]
const black = [0, 0, 0]
const white = [255, 255, 255]

const solid = (id: string, colour: string) => ({ id, name: id, layers: [createBaseSolidLayer(colour)] })

/** An overlay that covers the whole frame in green. */
const greenOverlay = {
  id: 'ov',
  name: 'ov',
  isOverlay: true,
  layers: [createBaseSolidLayer('#ff00ff'), { ...createBaseSolidLayer('#00ff00'), id: 'plate', isBase: false }],
}

/**
 * The spread is shallow: a nested object in the changes replaces the default one whole. That is
 * why the cases spread the default logoSource or liveWorshipState into their own before they
 * change a field.
 */
const shown = (changes: Partial<ProgramState>): ProgramState => ({
  ...nothingOnAir(),
  presets: [greenOverlay],
  programScene: solid('new', '#0000ff'),
  streamTextThemes: [{ id: 'sth_1', name: 'Open', bgMaskMode: 'full' }],
  ...changes,
})

const picture = (live: ProgramState, view?: ProgramView) => {
  const { ctx } = createSurface(W, H)
  renderProgramComposite(ctx, W, H, live, 0, view)
  // The place is a fraction of the width on the middle row: 0.25 reads x 40 and 0.75 reads x 120.
  // A 1 would give x 160, just outside the canvas, and is held to 159. Alpha is dropped.
  return (x: number) => [...ctx.getImageData(Math.min(W - 1, x * W), H / 2, 1, 1).data.slice(0, 3)]
}

/**
 * Half way, a push has moved the old scene by 80 of the 160 pixels, so x 40 still shows red and x
 * 120 already blue. A swipe has opened the new scene up to x 80, which gives the reverse.
 */
const half = { prevProgramScene: solid('old', '#ff0000'), programTransition: 0.5 } as const
const overlayHalf = { activeOverlayIds: ['ov'], overlayAlphas: new Map([['ov', 0.5]]) }
/**
 * With the same alpha of 0.5, only the id missing from activeOverlayIds tells an overlay that
 * leaves from one that comes in.
 */
const overlayLeaving = { overlayAlphas: new Map([['ov', 0.5]]) }

// The two colours of a row are those expected at a quarter and at three quarters of the width. The
// magenta base layer of the overlay is expected in no row: an overlay must let the scene through
// wherever its other layers don't paint.
test.each<[string, Partial<ProgramState>, ProgramView, number[], number[]]>([
  ['a push moves the old scene out to the left', { ...half, transitionType: 'push' }, {}, red, blue],
  ['a swipe opens from the left', { ...half, transitionType: 'swipe' }, {}, blue, red],
  ['a fade mixes', { ...half, transitionType: 'fade' }, {}, [127, 0, 128], [127, 0, 128]],
  ['a cut mixes nothing', { ...half, transitionType: 'cut' }, {}, blue, blue],
  [
    'the edited scene goes out without a transition',
    { ...half, editorLiveBroadcast: true, editorScene: solid('e', '#ffffff') },
    {},
    white,
    white,
  ],
  ['an overlay pushes in from the right', { ...overlayHalf, transitionType: 'push' }, {}, blue, green],
  ['an overlay pushes out to the left', { ...overlayLeaving, transitionType: 'push' }, {}, green, blue],
  ['an overlay is wiped away from its left edge', { ...overlayLeaving, transitionType: 'swipe' }, {}, blue, green],
  [
    'a muted group stays away from its screens',
    { busRouting: { program: { LED: false }, media: {}, overlays: {} } },
    { tag: 'LED' },
    black,
    black,
  ],
  ['blackout covers the hall', { blackoutAlpha: 1 }, {}, black, black],
  ['and not the stream', { blackoutAlpha: 1 }, { tag: 'STREAM' }, blue, blue],
  ['the flash shows over the blackout', { blackoutAlpha: 1, flashAlpha: 1 }, {}, white, white],
  ['a negative of the picture', { flashAlpha: 1, flashStyle: 'inverse' }, {}, [255, 255, 0], [255, 255, 0]],
  [
    'the logo scene covers the program',
    {
      logoModeAlpha: 1,
      isLogoMode: true,
      logoSource: { ...nothingOnAir().logoSource, type: 'preset', scene: solid('logo', '#ffffff') },
    },
    {},
    white,
    white,
  ],
  [
    'a logo that has yet to load its video leaves the program in sight',
    {
      logoModeAlpha: 1,
      isLogoMode: true,
      logoSource: { ...nothingOnAir().logoSource, type: 'video', videoEl: document.createElement('video') },
    },
    {},
    blue,
    blue,
  ],
])('%s', (_, changes, view, left, right) => {
  const at = picture(shown(changes), view)
  for (const [x, expected] of [
    [0.25, left],
    [0.75, right],
  ] as const) {
    // A channel may be off by up to 2, which leaves room for rounding in blends: half of 255 may
    // come out as 127 or 128.
    for (const [channel, value] of at(x).entries()) expect(Math.abs(value - (expected[channel] ?? 0))).toBeLessThan(3)
  }
})

test('white gives way to white without a shadow between', async () => {
  const { canvas, ctx } = createSurface(W, H)
  ctx.fillStyle = '#ffffff'
  ctx.fillRect(0, 0, W, H)
  const image = new Image()
  image.src = canvas.toDataURL()
  // Without this wait the image might not be ready, and drawImage paints nothing for an image that
  // is still loading.
  await image.decode()

  const { logoSource, carouselTransitionState } = nothingOnAir()
  const media = { isEventImageOnAir: true, activePgmImageEl: image }
  const halfWay = { ...carouselTransitionState, active: true, progress: 0.5, prevSnapshotCanvas: canvas }
  for (const changes of [
    { isLogoMode: true, logoModeAlpha: 0.5, logoSource: { ...logoSource, type: 'image', imageEl: image } } as const,
    { ...media, eventVideoAlpha: 0.5 },
    { ...media, eventVideoAlpha: 1, carouselTransitionState: halfWay },
  ]) {
    const [red = 0] = picture(shown({ programScene: solid('new', '#ffffff'), ...changes }))(0.5)
    // Two white pictures at half alpha, one over the other on black, would give only 0.5 + 0.5 ×
    // 0.5 = 0.75 of white, about 191. The limit of 250 catches such a dip in the logo, the media
    // and the carousel.
    expect(red).toBeGreaterThan(250)
  }
})

test('a step that fails leaves the rest of the picture in its place', () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => {})
  // The step throws with a save still open and the origin moved by the whole width. If that stayed
  // in force, the overlay drawn afterwards would land outside the canvas, and the blue of the
  // scene would be read instead of green.
  vi.mocked(renderLiveWorshipSlide).mockImplementationOnce((ctx) => {
    ctx.save()
    ctx.translate(W, 0)
    throw new Error('no theme')
  })
  const liveWorshipState = { ...nothingOnAir().liveWorshipState, active: true }
  expect(
    picture(shown({ liveWorshipState, activeOverlayIds: ['ov'], overlayAlphas: new Map([['ov', 1]]) }))(0.25),
  ).toEqual(green)
  expect(log).toHaveBeenCalledOnce()
  log.mockRestore()
})

test('drawing leaves the stored overlay as it is; its format reaches the plates in a step of its own', () => {
  const plate = { id: 'p', cat: 'placas', type: 'placa_text', name: 'p', visible: true } as const
  const overlay = {
    ...greenOverlay,
    streamFormatMode: 'corner_badge',
    layers: [{ ...plate }, { ...plate, visible: false }],
  }
  picture(shown({ presets: [overlay], ...overlayHalf }), { tag: 'STREAM' })
  // The stored overlay serves later frames and other outputs too, so a format written into its
  // layers while drawing for the stream would stay there.
  expect(overlay.layers[0]).toEqual(plate)
  const { layers } = withStreamFormat(overlay)
  // Only the visible plate takes over the format of its overlay; the hidden one is left without.
  expect(layers.map(({ streamFormatMode }) => streamFormatMode)).toEqual(['corner_badge', undefined])
})

test('one picture a frame serves every view that sees the same', () => {
  const live = shown({ busRouting: { program: { LATERALES: false }, media: {}, overlays: {} } })
  // Counts how often a picture is really composed: composing is expected to go through this map
  // once, while reusing a finished picture doesn't touch it.
  const compose = vi.spyOn(live.overlayAlphas, Symbol.iterator)
  const { ctx } = createSurface(W, H)
  const draw = (view: ProgramView) => drawProgramPicture(ctx, W, H, live, 0, view)

  beginFrame()
  draw({})
  draw({ tag: 'LED' })
  draw({ tag: 'LED', enabledLayers: { plate: true } })
  // The LED tag has nothing routed away and plate: true hides nothing, so all three views share
  // one picture.
  expect(compose).toHaveBeenCalledTimes(1)
  draw({ tag: 'LATERALES' })
  draw({ tag: 'STREAM' })
  draw({ enabledLayers: { plate: false } })
  // Three more pictures: one without the program group, one in the stream's look and one without
  // the plate layer.
  expect(compose).toHaveBeenCalledTimes(4)
  beginFrame()
  draw({})
  expect(compose).toHaveBeenCalledTimes(5)
})
