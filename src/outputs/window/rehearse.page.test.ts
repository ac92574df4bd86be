/*
 * Checks the rehearsal without a running window, by calling it for many frames in a loop. One test
 * records the drawing calls to see which scenes came and that the live state stayed as it was; the
 * other draws real pictures through a single screen and counts how many differ.
 */
import { expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingShown } from '#model/desk/shown-state'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { beginFrame } from '#program/frame-pictures'
import type { OnAir } from './follow-console'
import { nothingPlays } from './media-on-air'
import { oneScreen } from './one-screen'
import { createRehearsal } from './rehearse'
import type { DrawOutput } from './run-window'

test('a window that opens under a logo draws every scene once, and nothing that is on air changes', () => {
  const onAir: OnAir = { live: { ...nothingShown(), logoModeAlpha: 1 }, media: nothingPlays(), isTold: true }
  const before = structuredClone(onAir.live.programScene)
  const draw = vi.fn<DrawOutput>()
  const rehearse = createRehearsal(draw, onAir)
  // Only each fifth call draws, so 1000 frames leave room for 200 steps; once the steps run out,
  // further calls draw nothing.
  for (let frame = 0; frame < 1000; frame++) rehearse(320, 180, frame)

  const shown = draw.mock.calls.map(([, , , { live }]) => live)
  expect(shown.map(({ programScene }) => programScene)).toEqual(expect.arrayContaining([...DEFAULT_PRESETS]))
  expect(shown.some(({ logoModeAlpha }) => logoModeAlpha > 0)).toBe(false)
  expect(onAir.live).toMatchObject({ logoModeAlpha: 1, programScene: before })
})

test('the window of a single screen rehearses, too, though it has the picture of this frame already', () => {
  const live = { ...nothingShown(), screens: [{ id: 's', name: '', x: 0, y: 0, w: 0.5, h: 1 }] }
  const onAir: OnAir = { live, media: nothingPlays(), isTold: true }
  const { draw } = oneScreen('s')
  const { ctx } = createSurface(320, 180)
  const pictures = new Set<string>()
  const rehearse = createRehearsal((on, ...frame) => {
    draw(on, ...frame)
    pictures.add(on.canvas.toDataURL())
  }, onAir)
  for (let frame = 0; frame < 250; frame++) {
    // Starts a frame as a window does. The draw after it gives the frame its shared picture, which
    // the rehearsal would repeat if it didn't begin a frame of its own.
    beginFrame()
    draw(ctx, 320, 180, onAir, 0)
    rehearse(320, 180, 0)
  }
  expect(pictures.size).toBeGreaterThan(DEFAULT_PRESETS.length / 2)
})
