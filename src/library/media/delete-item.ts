import type { MediaBankItem } from '#model/media/media-records'
import { removeBankItems, takeOutOfBank } from './bank'
import { markAsGone } from './running-order-files'

/** Deletes one item with the scene of a loop. */
export function deleteBankItem(item: MediaBankItem): void {
  removeBankItems([item])
  markAsGone(item)
}

/** Deletes what is open in preview. The scene of a loop stays in the catalogue. */
export function deleteOpenItem(item: MediaBankItem): void {
  takeOutOfBank([item])
  markAsGone(item)
}
