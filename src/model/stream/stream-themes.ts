/*
 * Holds the built-in text styles of the stream, completes foreign ones and picks the style for
 * what is shown. A foreign style is first read through its form, which leaves gaps, and then gets
 * the mask fields it lacks. Numbers and flags are filled only where they are null or undefined, so
 * 0 and false stay, while an empty mode or colour is replaced as well. Picking a style goes by id
 * and falls back step by step, so a deleted style still leads to one that can be drawn.
 */
import { isRecord } from '#model/basics/plain-data'
import type { ShownState } from '#model/desk/shown-state'
import type { BackgroundMask } from '#model/songs/text-theme'
import type { WorshipItemType } from '#model/songs/worship-records'
import { readStreamTheme } from './read-stream-theme'
import type { StreamTextTheme } from './stream-records'

/** The first one serves where there is no other. */
export const DEFAULT_STREAM_TEXT_THEMES: readonly [StreamTextTheme, ...StreamTextTheme[]] = [
  {
    id: 'sth_song_sub',
    name: '🎵 Subtítulo Limpio Cine',
    font: 'Montserrat',
    fontWeight: '800',
    styleMode: 'ALL_CAPS',
    align: 'center',
    size: 32,
    yPct: 87,
    maxWidthPct: 88,
    compactLines: true,
    maxLines: 2,
    textColor: '#ffffff',
    strokeColor: '#000000',
    strokeW: 2.2,
    shadowBlur: 18,
    boxStyle: 'none',
    boxColor: '#050814',
    boxOp: 0,
    accentColor: '#38bdf8',
    refPos: 'bottom_center',
    refStyle: 'clean_bold',
    refFont: '',
    refSize: 20,
    refColor: '#7dd3fc',
    refBgColor: '#070b16',
    refOffsetY: 0,
    bgMaskMode: 'none_transparent',
    bgMaskOnlyWhenText: false,
    bgMaskHeightPct: 22,
    bgMaskBottomPct: 4,
    bgMaskMarginXPct: 5,
    bgMaskRadius: 18,
    bgMaskOpacity: 0.9,
    bgMaskBorderW: 0,
    bgMaskBorderColor: '#38bdf8',
  },
  {
    id: 'sth_verse_lt',
    name: '📖 Zócalo Broadcast Cita',
    font: 'Inter',
    fontWeight: '800',
    styleMode: 'SENTENCE_CLEAN',
    align: 'left',
    size: 28,
    yPct: 84,
    maxWidthPct: 88,
    compactLines: false,
    maxLines: 3,
    textColor: '#ffffff',
    strokeColor: '#000000',
    strokeW: 0,
    shadowBlur: 8,
    boxStyle: 'lower_pill',
    boxColor: '#050914',
    boxOp: 0.88,
    accentColor: '#38bdf8',
    refPos: 'box_top_left',
    refStyle: 'pill_badge',
    refFont: 'Montserrat',
    refSize: 19,
    refColor: '#04131c',
    refBgColor: '#38bdf8',
    refOffsetY: 0,
    bgMaskMode: 'pill_lower',
    bgMaskOnlyWhenText: true,
    bgMaskHeightPct: 22,
    bgMaskBottomPct: 5,
    bgMaskMarginXPct: 5,
    bgMaskRadius: 20,
    bgMaskOpacity: 0.85,
    bgMaskBorderW: 2,
    bgMaskBorderColor: '#38bdf8',
  },
  {
    id: 'sth_text_ed',
    name: '📝 Placa Editorial Predicación',
    font: 'Plus Jakarta Sans',
    fontWeight: '800',
    styleMode: 'ALL_CAPS',
    align: 'left',
    size: 29,
    yPct: 85,
    maxWidthPct: 86,
    compactLines: false,
    maxLines: 3,
    textColor: '#f8fafc',
    strokeColor: '#000000',
    strokeW: 0,
    shadowBlur: 10,
    boxStyle: 'lower_full_bar',
    boxColor: '#080c18',
    boxOp: 0.9,
    accentColor: '#f59e0b',
    refPos: 'bottom_right',
    refStyle: 'dash_accent',
    refFont: '',
    refSize: 19,
    refColor: '#fde047',
    refBgColor: '#090d16',
    refOffsetY: 0,
    bgMaskMode: 'bar_bottom',
    bgMaskOnlyWhenText: true,
    bgMaskHeightPct: 24,
    bgMaskBottomPct: 4,
    bgMaskMarginXPct: 4,
    bgMaskRadius: 12,
    bgMaskOpacity: 0.88,
    bgMaskBorderW: 2,
    bgMaskBorderColor: '#f59e0b',
  },
]

/** The style with the mask fields that it lacks. */
export const withBackgroundMask = (theme: StreamTextTheme, usual: BackgroundMask = 'none_transparent') => ({
  ...theme,
  bgMaskMode: theme.bgMaskMode || usual,
  bgMaskOnlyWhenText: theme.bgMaskOnlyWhenText ?? false,
  bgMaskHeightPct: theme.bgMaskHeightPct ?? 24,
  bgMaskBottomPct: theme.bgMaskBottomPct ?? 4,
  bgMaskMarginXPct: theme.bgMaskMarginXPct ?? 5,
  bgMaskRadius: theme.bgMaskRadius ?? 18,
  bgMaskOpacity: theme.bgMaskOpacity ?? 0.9,
  bgMaskBorderW: theme.bgMaskBorderW ?? 2,
  bgMaskBorderColor: theme.bgMaskBorderColor || theme.accentColor || '#38bdf8',
})

/** A style from the store, a pack or a file; the first built-in one in place of what is none. */
export function normalizeStreamThemeWithBgMask(
  theme: unknown,
  fallbackMask: BackgroundMask = 'none_transparent',
): StreamTextTheme {
  // Spread into a new object so that a caller who edits the result doesn't change the built-in
  // style; its fields are all plain values, so one level is enough. The fallback mask plays no
  // part here, because the built-in style brings its own mode.
  if (!isRecord(theme)) return { ...DEFAULT_STREAM_TEXT_THEMES[0] }
  // Reading must come before filling. A mask field with a value that can't be used is dropped
  // first and then counts as missing; in the other order it would pass as present and leave a gap
  // once it is dropped.
  return withBackgroundMask(readStreamTheme(theme), fallbackMask)
}

type StreamStyles = Pick<ShownState, 'streamTextThemes' | 'streamOutputConfig'>

/** The style in which the stream shows a song, a passage or a text: its own one, else the one for its kind. */
export function getEffectiveStreamTextTheme(
  { streamTextThemes, streamOutputConfig: config }: Readonly<StreamStyles>,
  itemType: WorshipItemType = 'song',
  ownThemeId = '',
): StreamTextTheme {
  // An empty list would leave nothing to fall back on, so the built-in styles take its place.
  const themes = streamTextThemes.length > 0 ? streamTextThemes : DEFAULT_STREAM_TEXT_THEMES
  // An empty id means that nothing was chosen, so it must not match even a style whose own id is
  // empty. An unknown id gives undefined, which lets the next choice have its turn.
  const themeOf = (id: string) => themes.find((theme) => id !== '' && theme.id === id)
  // Songs are the starting point, and any kind other than a verse or a text keeps this id.
  let usualId = config.defaultSongStreamThemeId
  if (itemType === 'verse') usualId = config.defaultVerseStreamThemeId
  if (itemType === 'text') usualId = config.defaultTextStreamThemeId
  // With 'sth_deleted' as its own style, a verse goes on to the usual one for verses,
  // 'sth_verse_lt' by default. If that is gone too, it takes the first of the list, even when that
  // one is meant for songs. The order of the list therefore matters.
  return themeOf(ownThemeId) ?? themeOf(usualId) ?? themes[0] ?? DEFAULT_STREAM_TEXT_THEMES[0]
}
