import type { MediaBankItem } from '#model/media/media-records'
import { tabKeyToKind } from '#model/media/media-types'
import { state } from '#state/state'
import { showStatusHint } from '#state/status-hint'
import { generateAudioThumbDataUrl } from './audio-card'
import { setBank } from './bank-items'
import { recallClips, rememberedClip } from './clip-memory'
import { takeNewKind } from './clip-settings'
import { removeScenesOfLoops, syncLoopsIntoCatalog } from './loop-scenes'
import { pictureThumbnail } from './picture-thumbnail'
import { lengthOfClip, posterOf } from './poster'

/** Milliseconds from one to the next: a folder of hundreds must not take all decoders from what is on air. */
const REST = 10

/** Milliseconds for a file to open, since others wait. A 4K film on a busy machine needs the second, once they are done. */
const PATIENCE = { first: 2800, last: 60_000 }

let waiting: MediaBankItem[] = []
let isBusy = false
const grids: (() => readonly (string | undefined)[])[] = []

/** Whoever shows files of the bank tells the ids of those in sight. */
export const beginWithCardsInSight = (ids: () => readonly (string | undefined)[]): void => void grids.push(ids)

export function enqueueMediaThumbnail(item: MediaBankItem): void {
  waiting.push(item)
  if (!isBusy) void work()
}

/** Loops stand in the catalogue, too, where each would say that it loads until a whole folder has been looked at. */
function next(): MediaBankItem | undefined {
  const inSight = new Set(grids.flatMap((ids) => ids()))
  const item = waiting.find(({ id }) => inSight.has(id)) ?? waiting.find(({ kind }) => kind === 'loop') ?? waiting[0]
  waiting = waiting.filter((each) => each !== item)
  return item
}

async function work(): Promise<void> {
  isBusy = true
  for (let item = next(); item; item = next()) {
    const { id } = item
    // What was removed meanwhile costs nothing.
    if (!state.videoLoopsBank.some((each) => each.id === id)) continue
    note(id, await look(item).catch((reason) => whyNot(reason, item)))
    await new Promise((rested) => setTimeout(rested, REST))
  }
  isBusy = false
}

const late = new WeakSet<MediaBankItem>()

/** A slow disk or a busy start is no broken file: what took too long has its turn again after all others, once. */
function whyNot(reason: unknown, item: MediaBankItem): Partial<MediaBankItem> {
  const isUnreadable = reason instanceof MediaError || (reason as Error).name === 'EncodingError'
  if (!isUnreadable && !late.has(item)) {
    late.add(item)
    waiting.push(item)
  }
  return { isUnreadable }
}

async function look(item: MediaBankItem): Promise<Partial<MediaBankItem>> {
  const { url, name, mediaType, thumbDataUrl } = item
  const patience = late.has(item) ? PATIENCE.last : PATIENCE.first
  if (mediaType === 'image') return pictureThumbnail(url, patience)
  if (mediaType === 'audio') return ofSound(name, await lengthOfClip(url, patience))
  const poster = await posterOf(url, patience, thumbDataUrl)
  if (poster.thumbDataUrl) return poster
  showStatusHint(`🎵 "${name}" está en Audio: no tiene una imagen que este equipo pueda mostrar.`)
  return becomesSound(item, poster.duration)
}

const ofSound = (name: string, duration: number) => ({ thumbDataUrl: generateAudioThumbDataUrl(name), duration })

function becomesSound({ name, url }: MediaBankItem, duration: number): Partial<MediaBankItem> {
  const track = { name, url, mediaType: 'audio' } as const
  recallClips([track])
  return {
    ...ofSound(name, duration),
    audioEnabled: true,
    visualEnabled: false,
    loopItem: false,
    ...rememberedClip(track),
    kind: 'audio',
    mediaType: 'audio',
  }
}

function note(id: string, seen: Partial<MediaBankItem>): void {
  const before = state.videoLoopsBank.find((each) => each.id === id)
  if (!before) return
  const item = { ...before, ...seen }
  setBank(state.videoLoopsBank.map((each) => (each === before ? item : each)))
  if (item.kind === 'loop') {
    syncLoopsIntoCatalog([item])
  } else if (item.kind !== before.kind) {
    removeScenesOfLoops([item])
    takeNewKind()
    followSound()
  }
}

/** The tab that would be empty now gives way to the one where the file is. */
function followSound(): void {
  const kind = tabKeyToKind(state.activeMediaBankTab)
  if (kind !== 'loop' && kind !== 'media') return
  if (!state.videoLoopsBank.some((item) => item.kind === kind)) state.activeMediaBankTab = 'audio'
}
