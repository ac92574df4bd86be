import { chance } from '#model/basics/chance'
import { checkSize } from '#model/packs/pack'
import { PACK_ENDING } from '#model/packs/pack-catalogue'
import { state } from '#state/state'

/** What the operator puts into a pack. */
interface PackToExport {
  title: string
  category: string
  description: string
  /** Of scenes and text styles. */
  ids: ReadonlySet<string>
  withStream: boolean
}

/** Records of this desk as a file that other desks install. Fails when they are more than those take. */
export function stylePackFile({ title, category, description, ids, withStream }: PackToExport): File {
  const now = chance.wallClock()
  const name = (title || 'Pack Zolva VJ').trim()
  const id = `pack_${name.toLowerCase().replaceAll(/[^a-z0-9]+/g, '_')}_${String(now).slice(-4)}`
  const scenes = state.presets.filter((scene) => ids.has(scene.id) && !scene.isPinnedEmpty)
  const pack = {
    type: 'ZOLVAVJ_PACK_V63',
    id,
    title: name,
    category: (category || 'General').trim(),
    description: description.trim(),
    exportedAt: new Date(now).toISOString(),
    presets: scenes.filter(({ isOverlay }) => !isOverlay),
    overlays: scenes.filter(({ isOverlay }) => isOverlay),
    textThemes: state.worshipThemes.filter((theme) => ids.has(theme.id)),
    streamTextThemes: withStream ? state.streamTextThemes : [],
    streamStyle: withStream ? state.streamOutputConfig : null,
  }
  checkSize(pack.presets, pack.overlays, pack.textThemes, pack.streamTextThemes)
  return new File([JSON.stringify(pack, null, 2)], `${id}${PACK_ENDING}`, { type: 'application/json' })
}
