import { expect, test, vi } from 'vitest'
import { DEFAULT_PRESETS } from '#model/default-scenes'
import { nothingShown } from '#model/shown-state'
import type { OnAir } from './follow-console'
import { nothingPlays } from './media-on-air'
import { createRehearsal } from './rehearse'
import type { DrawOutput } from './run-window'

test('a window that opens under a logo draws every scene once, and nothing that is on air changes', () => {
  const onAir: OnAir = { live: { ...nothingShown(), logoModeAlpha: 1 }, media: nothingPlays(), isTold: true }
  const before = structuredClone(onAir.live.programScene)
  const draw = vi.fn<DrawOutput>()
  const rehearse = createRehearsal(draw, onAir)
  for (let frame = 0; frame < 1000; frame++) rehearse(320, 180, frame)

  const shown = draw.mock.calls.map(([, , , { live }]) => live)
  expect(shown.map(({ programScene }) => programScene)).toEqual(expect.arrayContaining([...DEFAULT_PRESETS]))
  expect(shown.some(({ logoModeAlpha }) => logoModeAlpha > 0)).toBe(false)
  expect(onAir.live).toMatchObject({ logoModeAlpha: 1, programScene: before })
})
