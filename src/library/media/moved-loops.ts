import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MediaBankItem } from '#model/media/media-records'
import { state } from '#state/state'
import { editPresetsLightly } from '../scenes/presets'
import { endOfAddress, lastingAddress } from './same-clip'

type File = Pick<MediaBankItem, 'url'>

/** Where loops lie now that scenes know at another place, by that place. */
function movedLoops(files: readonly File[]): Map<string | undefined, string> {
  const loops = state.presets.filter((scene) => scene.isMediaLoopPreset && lastingAddress({ url: scene.loopUrl }))
  const known = new Set(loops.map(({ loopUrl }) => loopUrl))
  const here = new Set([...state.videoLoopsBank, ...files].map(({ url }) => url))
  const strangers = new Map(
    files.flatMap(({ url }) => (known.has(url) || !lastingAddress({ url }) ? [] : [[endOfAddress(url), url]])),
  )
  const moved = new Map<string | undefined, string>()
  for (const { loopUrl = '' } of loops) {
    const end = endOfAddress(loopUrl)
    const url = strangers.get(end)
    if (!url || here.has(loopUrl)) continue
    moved.set(loopUrl, url)
    strangers.delete(end)
  }
  return moved
}

/**
 * Loops may lie elsewhere on each of the church's computers: all scenes play those that are here. That alone is not
 * stored, since it would be news for the other computers at each start.
 */
export function followMovedLoops(files: readonly File[] = state.videoLoopsBank): void {
  const moved = movedLoops(files)
  if (moved.size === 0) return
  const follow = <T extends { loopUrl?: string }>(record: T): T => {
    const loopUrl = moved.get(record.loopUrl)
    return loopUrl ? { ...record, loopUrl } : record
  }
  editPresetsLightly((scene) => withFields(follow(scene), { layers: mapChanged(scene.layers, follow) }))
}
