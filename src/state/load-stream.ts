/*
 * Restores the stream's settings, text themes and picture-in-picture templates, and puts the
 * defaults where nothing usable is stored. Three independent readers each take one storage key;
 * the exported loader gathers their results into the part of the state that concerns the stream.
 */
import { or } from '#model/basics/arithmetic'
import { withOwnIds } from '#model/basics/sound'
import { stateFields } from '#model/desk/state-fields'
import { readStreamConfig } from '#model/stream/read-stream-config'
import { readPipTemplates } from '#model/stream/read-stream-theme'
import {
  DEFAULT_STREAM_OUTPUT_CONFIG,
  DEFAULT_STREAM_PIP_TEMPLATES,
  type PipTemplate,
  type StreamOutputConfig,
  type StreamTextTheme,
} from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES, normalizeStreamThemeWithBgMask } from '#model/stream/stream-themes'
import { readRecord, type Stored } from './stored-values'

/** Fields that can't be empty. */
const needed = [
  'defaultSongStreamThemeId',
  'defaultVerseStreamThemeId',
  'defaultTextStreamThemeId',
  'activeEditStreamThemeId',
  'presStreamMode',
  'mediaStreamMode',
  'carouselStreamMode',
  'studioBackdropMode',
] as const

function loadConfig(stored: Stored): StreamOutputConfig {
  const usual = DEFAULT_STREAM_OUTPUT_CONFIG
  const kept = readStreamConfig(readRecord(stored, stateFields.streamOutputConfig.key), usual)
  // Spread last, so that the repaired fields win over the kept ones. An empty theme id gets the
  // default, while a 0 in a field outside the list, such as bugX, stays as it was stored.
  return { ...kept, ...Object.fromEntries(needed.map((field) => [field, or(kept[field], usual[field])])) }
}

/** Older lists lack the masks: songs had none, texts a low band. */
function loadThemes(stored: Stored): StreamTextTheme[] {
  const themes = stored.list(stateFields.streamTextThemes.key)
  // An emptied list counts as none, so there is at least one theme after a start. The array is
  // new, but the themes in it are the shared defaults.
  if (!themes?.length) return [...DEFAULT_STREAM_TEXT_THEMES]
  // The mask goes by the place in the stored list: the first theme gets none, all later ones the
  // band.
  return withOwnIds(
    themes.map((theme, index) =>
      normalizeStreamThemeWithBgMask(theme, index === 0 ? 'none_transparent' : 'pill_lower'),
    ),
  )
}

function loadPipTemplates(stored: Stored): PipTemplate[] {
  const templates = readPipTemplates(stored.list(stateFields.streamPipTemplates.key))
  return templates?.length ? templates : [...DEFAULT_STREAM_PIP_TEMPLATES]
}

/** How the stream looks, and what stands where on it. */
export const loadStream = (stored: Stored) => ({
  streamOutputConfig: loadConfig(stored),
  streamTextThemes: loadThemes(stored),
  streamPipTemplates: loadPipTemplates(stored),
})
