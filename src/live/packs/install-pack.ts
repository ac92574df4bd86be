import { markPackAsInstalled } from '#library/packs/pack-stamps'
import { readStylePack } from '#library/packs/read-pack'
import { addFolders } from '#library/scenes/folders'
import { putPresets } from '#library/scenes/presets'
import { streamPresets } from '#live/stream/stream-presets'
import { dropFormerOverlays } from '#live/switcher/overlays'
import type { StylePack } from '#model/packs/pack'
import type { ScenePreset } from '#model/scenes/scene'
import { readStreamConfig } from '#model/stream/read-stream-config'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { ensureWorshipStyleFolder } from '#state/style-folders'

interface InstalledPack {
  countP: number
  countO: number
  countT: number
  countS: number
  appliedStream: boolean
  /** Whether the store kept all of it. */
  isKept: boolean
}

export const sumOf = ({ countP, countO, countT, countS }: InstalledPack): number => countP + countO + countT + countS

/** A record takes the place of the one with its id, or the last one. */
function putLast<R extends { id: string }>(list: readonly R[], record: R): R[] {
  const at = list.findIndex(({ id }) => id === record.id)
  return at < 0 ? [...list, record] : list.with(at, record)
}

/** The scene that clears the picture, and those of the church's own clips, give way to no pack. */
function replaceable(scenes: readonly ScenePreset[]): ScenePreset[] {
  const fixed = state.presets.filter(({ isPinnedEmpty, isMediaLoopPreset }) => isPinnedEmpty || isMediaLoopPreset)
  const ids = new Set(fixed.map(({ id }) => id))
  return scenes.filter(({ id }) => !ids.has(id))
}

/** Brings all of a pack into the libraries, and remembers it under this name as of this time. */
export async function installPack(pack: StylePack, key = pack.id, updatedAt = 0): Promise<InstalledPack> {
  const { textThemes, streamTextThemes, streamStyle } = pack
  const [presets, overlays] = [replaceable(pack.presets), replaceable(pack.overlays)]
  const scenes = [...presets, ...overlays]

  addFolders(scenes.flatMap(({ folder }) => folder ?? []))
  const scenesAreKept = putPresets(scenes)
  state.worshipThemes = textThemes
    .map((theme) => ({ ...theme, folder: ensureWorshipStyleFolder(theme.folder) }))
    .reduce(putLast, state.worshipThemes)
  if (streamTextThemes.length > 0) state.streamTextThemes = streamTextThemes.reduce(putLast, [...streamPresets()])
  if (streamStyle) state.streamOutputConfig = readStreamConfig(streamStyle, state.streamOutputConfig)

  dropFormerOverlays()
  raise('catalogue', 'worship', 'stream', 'editor')
  const stylesAreKept = await save('worshipThemes', 'streamTextThemes', 'streamOutputConfig')
  const isKept = (await scenesAreKept) && stylesAreKept
  if (isKept) markPackAsInstalled(key, updatedAt)
  return {
    countP: presets.length,
    countO: overlays.length,
    countT: textThemes.length,
    countS: streamTextThemes.length,
    appliedStream: streamStyle !== undefined,
    isKept,
  }
}

/** The same for what another program hands over. Fails, and changes nothing, when it is no pack. */
export const installParsedZolvapackObject = async (pack: unknown): Promise<InstalledPack> =>
  installPack(await readStylePack(pack))
