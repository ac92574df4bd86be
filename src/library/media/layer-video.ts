import type { MediaBankItem } from '#model/media/media-records'
import type { Layer } from '#model/scenes/layer'
import { state } from '#state/state'
import { addMediaBankItems, removeBankItems } from './bank'
import { isForToday, keepPicked } from './picked-files'
import { posterOf } from './poster'

/** Loops that were picked for a layer and nowhere else. */
const pickedForLayers = new Set<string>()

/** Milliseconds; a large film on a slow disk needs them. */
const PATIENCE = 20_000

/** What a layer keeps of its loop. Other windows know no bank: they play the address. */
export const loopFields = (item?: MediaBankItem): Partial<Layer> => ({
  loopId: item?.id ?? '',
  loopUrl: item?.url ?? '',
  thumbDataUrl: item?.thumbDataUrl ?? '',
})

/** Takes in a video for a layer and answers what the layer keeps of it. Fails where there is nothing to see. */
export async function addLayerVideo(file: File): Promise<Partial<Layer>> {
  const address = URL.createObjectURL(file)
  const { thumbDataUrl } = await posterOf(address, PATIENCE).finally(() => URL.revokeObjectURL(address))
  if (!thumbDataUrl) throw new Error('This file has no picture')

  const picked = await keepPicked([file], 'loop', 'General')
  const [added] = addMediaBankItems(picked)
  if (added) pickedForLayers.add(added.id)
  const item = added ?? state.videoLoopsBank.find(({ url }) => url === picked[0]?.url)
  return { ...loopFields(item), thumbDataUrl, name: `Loop · ${file.name.slice(0, 14)}` }
}

function isUsed({ id, url }: MediaBankItem): boolean {
  const scenes = [...state.presets, state.previewScene, state.programScene, state.editorScene]
  return (
    scenes.some((scene) => scene.linkedMediaLoopId !== id && scene.layers.some(({ loopId }) => loopId === id)) ||
    JSON.stringify([state.eventVideosPlaylist, state.events]).includes(url)
  )
}

/** Takes a video that was picked for a layer out of the bank, once nothing shows it and when it would be gone tomorrow. */
export function dropLayerVideo(loopId = ''): void {
  const item = pickedForLayers.has(loopId) && state.videoLoopsBank.find(({ id }) => id === loopId)
  // Its address stays: it holds no memory, and the hall may still be fading the video out.
  if (item && isForToday(item) && !isUsed(item)) removeBankItems([item])
}
