import type { QuickFavoriteItem } from '#model/setlists/running-order-records'
import { state } from '#state/state'
import { showContext } from '#state/views'

type Kind = QuickFavoriteItem['kind'] | 'video'

/** Whether such things are at home in the text view, where the setlist is out of reach. */
export const isText = (kind: Kind = 'preset'): boolean => kind === 'song' || kind === 'text' || kind === 'verse'

/** The preview of the media view shows what belongs to its open tabs, and VIVO takes what it shows: they open for what was just prepared. */
export function showPrepared(kind: Kind): void {
  const isDeck = kind === 'presentation'
  if (isDeck !== (state.homeCenterSubTab === 'presentations')) {
    state.homeCenterSubTab = isDeck ? 'presentations' : 'presets'
  }
  showContext(isText(kind) ? 'worship' : 'presets')
}
