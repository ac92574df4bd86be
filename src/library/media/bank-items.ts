import { mapChanged, withFields } from '#model/basics/plain-data'
import type { MediaBankItem } from '#model/media/media-records'
import { raise } from '#state/hub'
import { state } from '#state/state'

/** Puts another list in place of the media bank. It is not stored: its files come in anew at each start. */
export function setBank(items: MediaBankItem[]): void {
  state.videoLoopsBank = items
  raise('bank')
}

/** Changes items in the bank alone: `changeBankItems` also remembers it and tells the scenes of loops. */
export const editBankItems = (ids: ReadonlySet<string>, changes: Partial<MediaBankItem>): void =>
  setBank(mapChanged(state.videoLoopsBank, (item) => (ids.has(item.id) ? withFields(item, changes) : item)))
