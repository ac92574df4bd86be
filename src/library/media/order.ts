import { movedTo } from '#model/basics/lists'
import type { MediaBankItem } from '#model/media/media-records'
import { state } from '#state/state'
import { store } from '#state/store'
import { readTexts } from '#state/stored-values'
import { setBank } from './bank-items'
import { lastingAddress } from './same-clip'

const KEY = 'zolvavj_media_custom_order_v74'

const nameOf = ({ kind = 'loop', name }: MediaBankItem) => `${kind}::${name}`

/** Ids may be new after a start. On another computer the name has to do. */
const keyOf = (item: MediaBankItem) => [nameOf(item), lastingAddress(item)].filter(Boolean).join('\n')

function reorder(items: MediaBankItem[]): void {
  if (items === state.videoLoopsBank) return
  setBank(items)
  void store.write({ [KEY]: items.map(keyOf) })
}

/** Sorts the bank as the operator did; what came later stands behind. */
export function applySavedMediaBankCustomOrder(): void {
  const places = new Map(
    readTexts(store, KEY)?.flatMap((key, place) => [key, key.split('\n')[0]].map((each) => [each, place])),
  )
  if (places.size === 0) return
  const placeOf = (item: MediaBankItem) =>
    places.get(keyOf(item)) ?? places.get(nameOf(item)) ?? places.size + state.videoLoopsBank.length
  setBank(state.videoLoopsBank.toSorted((a, b) => placeOf(a) - placeOf(b)))
}

export const moveMediaBankAssetRelative = (id: string, targetId: string): void =>
  reorder(movedTo(state.videoLoopsBank, id, targetId))

/** Swaps an item with its neighbour among those shown; what is hidden between them stays where it is. */
export function stepMediaBankAssetInFiltered(shown: readonly MediaBankItem[], id: string, step: -1 | 1): void {
  const neighbour = shown[shown.findIndex((item) => item.id === id) + step]
  const places = [id, neighbour?.id].map((each) => state.videoLoopsBank.findIndex((item) => item.id === each))
  const [item, other] = places.map((place) => state.videoLoopsBank[place])
  if (!item || !other) return
  reorder(state.videoLoopsBank.with(places[0] ?? 0, other).with(places[1] ?? 0, item))
}
