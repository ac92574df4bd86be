/*
 * Checks what the previews hand on to the drawing functions instead of what ends up on the canvas.
 * One test looks at the caption and the slide text of the worship preview, the other at the notice
 * state that the notice preview passes on. Both read the recorded calls of mocked functions, so
 * the records are cleared after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { nothingOnAir } from '#model/media/program-media'
import { createBaseSolidLayer } from '#model/scenes/layer-factory'
import type { PreviewWorshipItem, Slide } from '#model/songs/worship-records'
import { renderNoticePreviewComposite } from './notice-preview'
import { drawMainScreenLiveNotices } from './notices/notices'
import { drawSlideTextWithTheme } from './slide-text/slide-text'
import { renderWorshipPreviewComposite } from './worship-preview'

const { ctx } = createSurface(64, 36)
const scene = { id: 'bg', name: 'bg', layers: [createBaseSolidLayer()] }
const slide = (text: string): Slide => ({ tag: '', text, isBlank: text === '', metaTags: {} })

afterEach(() => vi.clearAllMocks())

test.each([
  ['a blank slide gives way to the first with text', false, ['Primera']],
  ['unless the operator picked it', true, []],
])('%s', (_, _explicitBlankSelected, expected) => {
  const item = { title: 'Himno', slides: [slide(''), slide('Primera')], slideIdx: 0, _explicitBlankSelected }
  const live = { ...nothingOnAir(), worshipThemes: [{ id: 't', name: 'Océano' }] }
  const caption = renderWorshipPreviewComposite(ctx, 64, 36, live, 0, {
    previewWorshipItem: item as PreviewWorshipItem,
    previewScene: scene,
    selectedPreviewPresetId: '',
    liveProgramPresetId: '',
  })
  expect(caption).toBe('Previo: Himno · Slide #1 · Estilo: Océano')
  // An empty list means that the text function isn't called at all; a call with the blank slide
  // would give a list with one empty text. The caption says Slide #1 in both rows, even where the
  // text of the second slide is drawn.
  expect(vi.mocked(drawSlideTextWithTheme).mock.calls.map((call) => call[3]?.text)).toEqual(expected)
})

test('the prepared notice shows with a sample text, those on air stay as they are', () => {
  const live = nothingOnAir()
  live.mainNoticesState.vehicles.visible = true
  live.mainNoticesState.kids.text = ''
  renderNoticePreviewComposite(ctx, 64, 36, live, 0, 'kids')
  expect(drawMainScreenLiveNotices).toHaveBeenCalledOnce()
  expect(vi.mocked(drawMainScreenLiveNotices).mock.calls[0]?.[3].mainNoticesState).toMatchObject({
    vehicles: { visible: false },
    kids: { visible: true, text: 'Kids #142 acercarse a 1er piso' },
  })
  // The vehicles notice is hidden for the preview's drawing alone. The same change in the live
  // state would also reach the program.
  expect(live.mainNoticesState.vehicles.visible).toBe(true)
})
