import { asText, isRecord, records } from '#model/basics/plain-data'
import type { PipTemplate, StreamOutputConfig, StreamTextTheme } from '#model/stream/stream-records'
import { normalizeStreamThemeWithBgMask } from '#model/stream/stream-themes'
import { packFile, withFreeIds } from './pack'

interface StreamPresetsPack {
  streamPresets: readonly StreamTextTheme[]
  pipTemplates: readonly PipTemplate[]
  streamOutputConfig: Readonly<StreamOutputConfig>
}

/** The looks of the stream as a file that other desks read. */
export const streamPresetsPack = ({ streamPresets, pipTemplates, streamOutputConfig }: StreamPresetsPack): File =>
  packFile('presets_stream_zolvavj', 'zolvastream', 'ZOLVAVJ_STREAM_PRESETS_PACK_V61', {
    streamPresets,
    pipTemplates,
    streamOutputConfig,
  })

function listIn(pack: unknown): unknown {
  if (!isRecord(pack)) return pack
  return pack.streamPresets ?? pack.streamTextThemes ?? (pack.id && pack.font ? [pack] : [])
}

/** The presets of a pack, of a bare list, or the one that stands alone. Whatever names no font is none. Fails where no list can be found. */
export function presetsInPack(pack: unknown): StreamTextTheme[] {
  const list = listIn(pack)
  if (!Array.isArray(list)) throw new Error('el archivo no tiene una lista de presets')
  return records(list)
    .filter((preset) => 'font' in preset && asText(preset.font))
    .map((preset) => normalizeStreamThemeWithBgMask(preset))
}

export const asNewPresets = (
  added: readonly StreamTextTheme[],
  present: readonly StreamTextTheme[],
): StreamTextTheme[] =>
  withFreeIds(
    added.map((preset) => ({ ...preset, name: preset.name || 'Preset Stream' })),
    present,
    'sth_imp',
  )

/** The places for the small window that are not there yet. */
export function newTemplatesInPack(pack: unknown, present: readonly PipTemplate[]): PipTemplate[] {
  const taken = new Set(present.map(({ id }) => id))
  return records<PipTemplate>(isRecord(pack) ? pack.pipTemplates : undefined).filter(({ id, name }) => {
    const isNew = typeof id === 'string' && typeof name === 'string' && !taken.has(id)
    taken.add(id)
    return isNew
  })
}
