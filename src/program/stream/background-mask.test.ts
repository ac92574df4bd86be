/*
 * Checks which style masks the background of the stream and how far up the mask stands. `shown`
 * builds a state with four styles whose mask modes all differ, so the mode that comes back tells
 * which style was chosen. The table then varies what is on air, and the last test looks at the
 * height alone.
 */
import { expect, test } from 'vitest'
import { nothingShown, type ShownState } from '#model/desk/shown-state'
import type { Layer } from '#model/scenes/layer'
import { getActiveStreamBgMaskSettings } from './background-mask'

const style = (
  id: string,
  bgMaskMode: 'full' | 'bar_bottom' | 'pill_lower' | 'center_frame',
  onlyWhenText = false,
) => ({
  id,
  name: id,
  bgMaskMode,
  bgMaskOnlyWhenText: onlyWhenText,
})
/**
 * This layer names a style itself. The preset `plate` has no format of its own, so its style is
 * found through the layer.
 */
const plate = { type: 'placa_text', streamFormatMode: 'sth_plate' } as Layer
const usual = nothingShown()
const verse = { ...usual.liveWorshipState, active: true, masterFadeAlpha: 1, itemType: 'verse' } as const

const shown = (changes: Partial<ShownState>): ShownState => ({
  ...usual,
  streamTextThemes: [
    style('sth_song_sub', 'full'),
    style('sth_verse_lt', 'pill_lower', true),
    style('sth_overlay', 'bar_bottom'),
    style('sth_plate', 'center_frame'),
  ],
  presets: [
    { id: 'named', name: '', streamFormatMode: 'sth_overlay', layers: [plate] },
    { id: 'plate', name: '', layers: [plate] },
    { id: 'deleted style', name: '', streamFormatMode: 'sth_deleted', layers: [] },
  ],
  ...changes,
})

// The fade of 0.02 is exactly the limit, which has to be exceeded, so the passage no longer
// counts. Overlay ids are read from the last to the first: `plate` wins over `named`, and
// `sth_deleted`, which matches no style, lets the search go on to `named`.
test.each<[string, Partial<ShownState>, hasTextOrOverlay: boolean, mode: string]>([
  ['songs when nothing is on air', {}, false, 'full'],
  ['the passage on air', { liveWorshipState: verse }, true, 'pill_lower'],
  ['the passage, without anything to be seen', { liveWorshipState: verse }, false, 'none_transparent'],
  ['songs again while the passage fades out', { liveWorshipState: { ...verse, masterFadeAlpha: 0.02 } }, true, 'full'],
  ['an overlay before the text', { liveWorshipState: verse, activeOverlayIds: ['named'] }, true, 'bar_bottom'],
  ['the uppermost overlay', { activeOverlayIds: ['named', 'plate'] }, true, 'center_frame'],
  ['the next one below a style that is gone', { activeOverlayIds: ['named', 'deleted style'] }, true, 'bar_bottom'],
  ['no overlay while all are off', { activeOverlayIds: ['named'], masterOverlaysEnabled: false }, true, 'full'],
])('the background is masked as the style of %s says', (_, changes, hasTextOrOverlay, mode) => {
  expect(getActiveStreamBgMaskSettings(shown(changes), hasTextOrOverlay).mode).toBe(mode)
})

test('what lies behind a text goes up with it above a plate', () => {
  // `auto_zocalo` does not begin with `sth_`, so this plate names no style for the mask. It can
  // act on the height alone.
  const bar = { ...plate, visible: true, streamFormatMode: 'auto_zocalo', textItems: [{ id: 'a', text: 'Ofrendas' }] }
  const bottomWith = (alpha: number) => {
    const presets = [{ id: 'bar', name: '', layers: [bar as Layer] }]
    const live = shown({ liveWorshipState: verse, presets, overlayAlphas: new Map([['bar', alpha]]) })
    return getActiveStreamBgMaskSettings(live, true).bottomPct
  }
  expect(bottomWith(0)).toBe(usual.streamOutputConfig.bgMaskBottomPct)
  expect(bottomWith(1)).toBeGreaterThan(15)
})
