import { uniqueStamp } from '#model/basics/chance'
import type { MediaBankItem } from '#model/media/media-records'
import type { Layer } from '#model/scenes/layer'
import { state } from '#state/state'
import { addMediaBankItems, removeBankItems } from './bank'
import { posterOf } from './poster'

/** Names what was chosen for a layer; the operator's own files in the bank stay there. */
const PREFIX = 'vl_'

/** Milliseconds; a large film on a slow disk needs them. */
const PATIENCE = 20_000

/** What a layer keeps of its loop. Other windows know no bank: they play the address. */
export const loopFields = (item?: MediaBankItem): Partial<Layer> => ({
  loopId: item?.id ?? '',
  loopUrl: item?.url ?? '',
  thumbDataUrl: item?.thumbDataUrl ?? '',
})

/** Takes in a video for a layer and answers what the layer keeps of it. It serves until the desk closes. */
export async function addLayerVideo(file: File): Promise<Partial<Layer>> {
  const url = URL.createObjectURL(file)
  try {
    const { thumbDataUrl } = await posterOf(url, PATIENCE)
    if (!thumbDataUrl) throw new Error('There is nothing to see in this file')
    const id = `${PREFIX}${uniqueStamp()}`
    const [item] = addMediaBankItems([{ id, name: file.name, url, mimeType: file.type, kind: 'loop' }])
    return { ...loopFields(item), thumbDataUrl, name: `Loop · ${file.name.slice(0, 14)}` }
  } catch (reason) {
    URL.revokeObjectURL(url)
    throw reason
  }
}

function isUsed({ id, url }: MediaBankItem): boolean {
  const scenes = [...state.presets, state.previewScene, state.programScene, state.editorScene]
  return (
    scenes.some((scene) => scene.linkedMediaLoopId !== id && scene.layers.some(({ loopId }) => loopId === id)) ||
    JSON.stringify([state.eventVideosPlaylist, state.events]).includes(url)
  )
}

/** Takes a video that was chosen for a layer out of the bank once nothing shows it. */
export function dropLayerVideo(loopId = ''): void {
  const item = loopId.startsWith(PREFIX) && state.videoLoopsBank.find(({ id }) => id === loopId)
  // Its address stays: it holds no memory, and the hall may still be fading the video out.
  if (item && !isUsed(item)) removeBankItems([item])
}
