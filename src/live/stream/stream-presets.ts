import { asNewPresets } from '#library/packs/stream-presets'
import { tellStep } from '#live/windows/tell-step'
import { uniqueStamp } from '#model/basics/chance'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { setStreamSettings } from './stream-settings'

/** There is always one. */
export const streamPresets = (): readonly StreamTextTheme[] =>
  state.streamTextThemes.length > 0 ? state.streamTextThemes : DEFAULT_STREAM_TEXT_THEMES

/** The preset that the studio shows; there is always one. */
export function getActiveEditedStreamTheme(): StreamTextTheme {
  const { activeEditStreamThemeId: id } = state.streamOutputConfig
  return streamPresets().find((preset) => preset.id === id) ?? streamPresets()[0] ?? DEFAULT_STREAM_TEXT_THEMES[0]
}

function setPresets(changed: StreamTextTheme[]): Promise<boolean> {
  state.streamTextThemes = changed
  raise('stream')
  return save('streamTextThemes')
}

/** Changes the preset in the studio, also while the stream shows it. */
export function editStreamPreset(changes: Partial<StreamTextTheme>): void {
  const before = getActiveEditedStreamTheme()
  const { id } = before
  setPresets(streamPresets().map((preset) => (preset.id === id ? { ...preset, ...changes } : preset)))
  tellStep('streamTextThemes', id, before, getActiveEditedStreamTheme())
}

/** Opens a copy of the preset in the studio. */
export function copyStreamPreset(name: string): void {
  const copy = { ...getActiveEditedStreamTheme(), id: `sth_${uniqueStamp()}`, name }
  setPresets([...streamPresets(), copy])
  setStreamSettings({ activeEditStreamThemeId: copy.id })
}

const defaults = ['defaultSongStreamThemeId', 'defaultVerseStreamThemeId', 'defaultTextStreamThemeId'] as const

/** The first of the others takes its place in the studio, and wherever it was the usual one. The last one stays. */
export function deleteStreamPreset(id: string): void {
  const others = streamPresets().filter((preset) => preset.id !== id)
  const [next] = others
  if (!next) return
  setPresets(others)
  const led = defaults.filter((field) => state.streamOutputConfig[field] === id)
  setStreamSettings({
    activeEditStreamThemeId: next.id,
    ...Object.fromEntries(led.map((field) => [field, next.id])),
  })
}

/** Adds presets from elsewhere and opens the last one; none of those that are there is replaced. Answers whether the store kept them. */
export async function addStreamPresets(added: readonly StreamTextTheme[]): Promise<boolean> {
  const whole = asNewPresets(added, streamPresets())
  const last = whole.at(-1)
  if (!last) return true
  const kept = setPresets([...streamPresets(), ...whole])
  setStreamSettings({ activeEditStreamThemeId: last.id })
  return kept
}
