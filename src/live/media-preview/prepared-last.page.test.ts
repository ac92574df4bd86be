/*
 * Follows one operator through scenes and a clip, to check which of them counts as prepared last.
 * The steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { comingScene, takePreviewToProgram } from '#live/switcher/take'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openBankItem } from './open'
import { isClipPrepared } from './prepared-last'

test('what was prepared last is next: a scene, a clip, and no scene that a take has left', () => {
  const scene = (id: string) => ({ id, name: id, layers: [createBaseSolidLayer()] })
  const clip = { id: 'clip', name: 'Clip', url: '/clip.webm', mediaType: 'video' as const }
  Object.assign(state, { presets: [scene('Alba'), scene('Mar')], videoLoopsBank: [clip] })
  preparePresetInPreview('Alba')
  takePreviewToProgram(pressedHere())
  expect(comingScene()?.isPrepared).toBe(false)

  preparePresetInPreview('Mar')
  expect(comingScene()).toEqual({ name: 'Mar', isPrepared: true })
  // Opening the clip notes Mar as the scene that already waited, so Mar doesn't count as newer
  // than the clip.
  openBankItem(clip)
  expect(isClipPrepared()).toBe(true)
  takePreviewToProgram(pressedHere())
  // The take has changed the waiting scene to Alba, but isLeftByTake keeps that from counting as
  // prepared.
  expect([comingScene(), isClipPrepared()]).toEqual([{ name: 'Alba', isPrepared: false }, true])
  preparePresetInPreview('Mar')
  preparePresetInPreview('Alba')
  // Alba differs from the noted Mar and was put there by the operator, so the clip is no longer
  // last.
  expect(isClipPrepared()).toBe(false)
})
