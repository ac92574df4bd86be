import { type Bounds, withinBounds } from '#model/basics/bounds'
import { asText, isRecord, type Plain, records } from '#model/basics/plain-data'
import { withOwnIds } from '#model/basics/sound'
import { readScene } from '#model/scenes/read-scene'
import type { ScenePreset } from '#model/scenes/scene'
import { normalizeSingleWorshipTheme } from '#model/songs/normalize-text-theme'
import type { WorshipTheme } from '#model/songs/text-theme'
import type { StreamTextTheme } from '#model/stream/stream-records'
import { normalizeStreamThemeWithBgMask } from '#model/stream/stream-themes'

/** Looks that go from one desk to another, each record as a library keeps it. */
export interface StylePack {
  id: string
  title: string
  category: string
  presets: ScenePreset[]
  overlays: ScenePreset[]
  textThemes: WorshipTheme[]
  streamTextThemes: StreamTextTheme[]
  /** Settings of the stream that take the place of the desk's own. */
  streamStyle?: Plain
}

/** More than any church has, and few enough for a catalogue that still answers at once. */
const MOST_RECORDS = 2000

/** Fails when these are more than a desk installs. */
export function checkSize(...sections: unknown[]): void {
  const count = sections.reduce<number>((sum, section) => sum + (Array.isArray(section) ? section.length : 0), 0)
  if (count > MOST_RECORDS) throw new Error(`El paquete trae ${count} elementos y el máximo es ${MOST_RECORDS}`)
}

/** What belongs to one scene of one desk: on another one its deletion would take a clip along, or fail. */
const withoutMarks = ({
  isPinnedEmpty,
  isMediaLoopPreset,
  linkedMediaLoopId,
  variantName,
  ...scene
}: ScenePreset): ScenePreset => scene

const bounds: Bounds = { text: (text) => text.slice(0, 1000) }

/** Whatever has no name is none. One without an id gets the same one each time, so that it replaces itself. */
const named = (section: unknown, kind: string): Plain[] =>
  withOwnIds(
    records<Plain>(section)
      .filter(({ name }) => asText(name).trim())
      .map((record) => ({ ...record, id: asText(record.id) || `${kind}_${asText(record.name).trim()}` })),
  )

const scenesIn = (section: unknown, isOverlay: boolean, folder: string): ScenePreset[] =>
  named(section, isOverlay ? 'ov' : 'p').flatMap((record) => {
    const scene = readScene({ ...record, isOverlay, folder: asText(record.folder).trim() || folder })
    return scene ? [withoutMarks(scene)] : []
  })

/** Reads all of a pack before anything of it is used, or fails. Sections that it lacks, or that are no lists, hold nothing. */
export function readPack(foreign: unknown): StylePack {
  if (!isRecord(foreign)) throw new Error('Formato .zolvapack.json inválido')
  const { presets, overlays, textThemes, styles, streamTextThemes, streamPresets, streamStyle } = foreign
  const textSection = Array.isArray(textThemes) ? textThemes : styles
  const streamSection = Array.isArray(streamTextThemes) ? streamTextThemes : streamPresets
  checkSize(presets, overlays, textSection, streamSection)

  const category = asText(foreign.category).trim().slice(0, 200)
  const scenes = withOwnIds([
    ...scenesIn(presets, false, category || 'Packs Web'),
    ...scenesIn(overlays, true, 'Overlays Web'),
  ])
  return {
    id: asText(foreign.id).slice(0, 200),
    title: asText(foreign.title).slice(0, 200),
    category,
    presets: scenes.filter(({ isOverlay }) => !isOverlay),
    overlays: scenes.filter(({ isOverlay }) => isOverlay),
    textThemes: named(textSection, 'th').map((theme) =>
      normalizeSingleWorshipTheme(withinBounds(theme, bounds) as unknown as WorshipTheme),
    ),
    streamTextThemes: named(streamSection, 'sth').map((theme) =>
      normalizeStreamThemeWithBgMask(withinBounds(theme, bounds)),
    ),
    ...(isRecord(streamStyle) && { streamStyle }),
  }
}

/** One record of a pack, as a preview lists it. */
export type PackItem =
  | { kind: 'preset' | 'overlay'; data: ScenePreset }
  | { kind: 'style'; data: WorshipTheme }
  | { kind: 'stream'; data: StreamTextTheme }

export const itemSigns: Record<PackItem['kind'], string> = { preset: '🌌', overlay: '💬', style: '🔤', stream: '📡' }

export const itemsIn = ({ presets, overlays, textThemes, streamTextThemes }: StylePack): PackItem[] => [
  ...presets.map((data): PackItem => ({ kind: 'preset', data })),
  ...overlays.map((data): PackItem => ({ kind: 'overlay', data })),
  ...textThemes.map((data): PackItem => ({ kind: 'style', data })),
  ...streamTextThemes.map((data): PackItem => ({ kind: 'stream', data })),
]

/** A pack of this record alone. Without an id it counts as none that was installed. */
export const packOfItem = ({ kind, data }: PackItem, { category }: StylePack): StylePack => ({
  id: '',
  title: '',
  category,
  presets: kind === 'preset' ? [data] : [],
  overlays: kind === 'overlay' ? [data] : [],
  textThemes: kind === 'style' ? [data] : [],
  streamTextThemes: kind === 'stream' ? [data] : [],
})
