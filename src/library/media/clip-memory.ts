import { withFields } from '#model/basics/plain-data'
import { clipSettingsAtStart, type MediaBankItem, type RememberedClip } from '#model/media/media-records'
import { save } from '#state/save'
import { state } from '#state/state'
import { type Clip, keyOf, type Memory, ownKeyOf, pairWithElsewhere, twinFinder } from './clip-places'
import { lastingAddress } from './same-clip'

export const rememberedClip = (clip: Clip): RememberedClip | undefined =>
  state.mediaLoopMeta[keyOf(state.mediaLoopMeta, clip)]

const { pinAsOverlay: _, ...settings } = clipSettingsAtStart()
const fields = Object.keys({ ...settings, folder: '', kind: '', favorite: '' }) as Exclude<
  keyof RememberedClip,
  'sameAs'
>[]

function setMemory(memory: Memory): void {
  state.mediaLoopMeta = memory
  void save('mediaLoopMeta')
}

/** Many at once: what is remembered of thousands takes a millisecond to copy. */
export function rememberClips(items: readonly MediaBankItem[]): void {
  let memory = state.mediaLoopMeta
  let twinOf: ReturnType<typeof twinFinder> | undefined
  for (const item of items) {
    if (!item.name) continue
    const key = keyOf(memory, item)
    const set = Object.fromEntries(fields.flatMap((field) => (item[field] === undefined ? [] : [[field, item[field]]])))
    const before = memory[key]
    const entry = withFields(before ?? {}, { folder: 'General', kind: 'loop', ...settings, ...before, ...set })
    if (entry === before) continue
    if (memory === state.mediaLoopMeta) memory = { ...memory }
    memory[key] = entry
    const isNewer = fields.some((field) => before?.[field] !== undefined && before[field] !== entry[field])
    if (!isNewer || !lastingAddress(item)) continue
    twinOf ??= twinFinder(memory, items)
    const twin = twinOf(item, key)
    if (twin) memory[twin] = { sameAs: key }
  }
  if (memory !== state.mediaLoopMeta) setMemory(memory)
}

/**
 * Files that are new where they lie share what is remembered of them on another computer, each that of one file. Others
 * take over what is remembered by their name alone: the one in the folder that is remembered, else the first.
 */
export function recallClips(files: readonly (Clip & { directory?: string })[]): void {
  const before = state.mediaLoopMeta
  const strangers = files.filter((file) => lastingAddress(file) && !rememberedClip(file))
  if (strangers.length === 0) return
  const memory = { ...before, ...pairWithElsewhere(before, strangers, files) }
  const ownKey = ({ url, mediaType }: Clip) => ownKeyOf(before, url, mediaType)
  const byName = ({ name, mediaType }: Clip) => ownKeyOf(before, name, mediaType)
  const isAtHome = (file: (typeof files)[number]) => before[byName(file)]?.folder === file.directory
  for (const file of [...strangers.filter(isAtHome), ...strangers.filter((each) => !isAtHome(each))]) {
    const clip = memory[byName(file)]
    if (!clip || memory[ownKey(file)]) continue
    memory[ownKey(file)] = clip
    delete memory[byName(file)]
  }
  if (Object.keys(memory).some((key) => !before[key])) setMemory(memory)
}

/** Whatever these videos were before, they are loops with the usual settings now. */
export function rememberAsNewLoops(videos: readonly Clip[]): void {
  recallClips(videos)
  const memory = { ...state.mediaLoopMeta }
  for (const video of videos) memory[keyOf(memory, { ...video, mediaType: 'video' })] = { kind: 'loop' }
  setMemory(memory)
}
