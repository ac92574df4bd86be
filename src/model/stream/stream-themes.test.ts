/*
 * Checks which style an item gets on the stream, and how a foreign style is completed. The first
 * table goes through the fallbacks from the item's own style to the first in the list; the second
 * test looks at kept, converted and filled fields.
 */
import { expect, test } from 'vitest'
import { nothingShown } from '#model/desk/shown-state'
import type { WorshipItemType } from '#model/songs/worship-records'
import {
  DEFAULT_STREAM_TEXT_THEMES,
  getEffectiveStreamTextTheme,
  normalizeStreamThemeWithBgMask,
} from './stream-themes'

/**
 * The added style has only the two required fields, which is enough to be found by its id.
 */
const themes = [...DEFAULT_STREAM_TEXT_THEMES, { id: 'sth_own', name: 'Propio' }]

test.each<[WorshipItemType, own: string, usual: object, expected: string]>([
  ['verse', '', {}, 'sth_verse_lt'],
  ['text', '', {}, 'sth_text_ed'],
  ['song', '', {}, 'sth_song_sub'],
  ['verse', 'sth_own', {}, 'sth_own'],
  ['verse', 'sth_deleted', {}, 'sth_verse_lt'],
  ['verse', '', { defaultVerseStreamThemeId: 'sth_deleted' }, 'sth_song_sub'],
])('a %s with its own style "%s" and %o takes %s', (itemType, own, usual, expected) => {
  const { streamOutputConfig } = nothingShown()
  const styles = { streamTextThemes: themes, streamOutputConfig: { ...streamOutputConfig, ...usual } }
  expect(getEffectiveStreamTextTheme(styles, itemType, own).id).toBe(expected)
})

test('a style takes the mask fields that it lacks, and stays as it was given', () => {
  // Frozen, so that a write to it would throw. The bottom distance of 0 is there to show that it
  // isn't taken for a gap.
  const given = Object.freeze({
    id: 'sth_1',
    name: 'x',
    accentColor: '#ff0000',
    bgMaskBottomPct: 0,
    extra: 1,
    size: '31',
  })
  // The border takes the accent colour because the style has none of its own, and the unknown
  // field survives.
  expect(normalizeStreamThemeWithBgMask({ ...given, lineSpacing: 'x' }, 'bar_bottom')).toEqual({
    ...given,
    size: 31,
    bgMaskMode: 'bar_bottom',
    bgMaskOnlyWhenText: false,
    bgMaskHeightPct: 24,
    bgMaskMarginXPct: 5,
    bgMaskRadius: 18,
    bgMaskOpacity: 0.9,
    bgMaskBorderW: 2,
    bgMaskBorderColor: '#ff0000',
  })
  expect(normalizeStreamThemeWithBgMask('x')).toEqual(DEFAULT_STREAM_TEXT_THEMES[0])
})
