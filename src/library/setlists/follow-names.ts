/*
 * Compares two lists of named records by id and carries each changed name into the setlist items
 * and favourites that hold a copy of it. Without a changed name it ends early, so nothing is
 * raised or stored.
 */
import { mapChanged, withFields } from '#model/basics/plain-data'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

interface Named {
  id: string
  name: string
}

const idOf = (item: Readonly<SetlistItem>): string | undefined => {
  if ('presetId' in item) return item.presetId
  return 'carouselId' in item ? item.carouselId : undefined
}

/** Brings the new names of scenes and carousels to setlists and favourites, where a sign may stand before them. */
export function followNames(before: readonly Named[], now: readonly Named[]): void {
  const former = new Map(before.map(({ id, name }) => [id, name]))
  // A record that is new, or had an empty name before, doesn't count as renamed: there is no old
  // text to look for.
  const renamed = new Map(
    now.filter(({ id, name }) => (former.get(id) || name) !== name).map((each) => [each.id, each]),
  )
  if (renamed.size === 0) return

  const follow = <Item extends { name: string }>(item: Item, id = ''): Item => {
    const record = renamed.get(id)
    // Only the first occurrence of the old name is replaced, so "🌌 Alba" becomes "🌌 Ocaso" and a
    // name without it keeps its text.
    const name = record && item.name.replace(former.get(id) ?? '', () => record.name)
    return name ? { ...item, name } : item
  }
  state.events = mapChanged(state.events, (event) =>
    withFields(event, { items: mapChanged(event.items, (item) => follow(item, idOf(item))) }),
  )
  state.quickFavoritesDock = mapChanged(state.quickFavoritesDock, (item) => follow(item, item.refId))
  raise('setlists', 'favourites')
  void save('events', 'quickFavoritesDock')
}
