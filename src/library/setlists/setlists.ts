import { chance, newId } from '#model/basics/chance'
import { movedBy, movedTo } from '#model/basics/lists'
import { twoDigits } from '#model/scenes/clock-text'
import type { MasterEvent, SetlistItem } from '#model/setlists/running-order-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

export const getActiveEvent = (): MasterEvent | undefined =>
  state.events.find(({ id }) => id === state.activeEventId) ?? state.events[0]

/** Stores the setlists, and which of them is in use. */
export function setEvents(events: MasterEvent[], activeId = state.activeEventId): void {
  state.events = events
  state.activeEventId = activeId
  void save('events', 'activeEventId')
  raise('setlists')
}

/** Puts another record of the active setlist in the place of this one. */
export function editActiveEvent(changes: Partial<MasterEvent>): void {
  const active = getActiveEvent()
  if (active) setEvents(state.events.map((event) => (event === active ? { ...event, ...changes } : event)))
}

/** "2026-12-20", by the clock on the wall here. */
export function today(now = new Date(chance.wallClock())): string {
  return [now.getFullYear(), now.getMonth() + 1, now.getDate()].map(twoDigits).join('-')
}

type Playlists = Pick<MasterEvent, 'worshipPlaylist' | 'mediaPlaylist'>

/** A setlist without items, before all others and in use. Without playlists of its own it takes those that are there. */
export function addEvent(name: string, playlists: Playlists = {}): void {
  const now = new Date(chance.wallClock())
  const event: MasterEvent = {
    id: newId('ev'),
    name,
    date: today(now),
    time: `${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`,
    items: [],
    ...playlists,
  }
  setEvents([event, ...state.events], event.id)
}

/** Makes a setlist for today, "Setlist 20/12/2026", if there is none at all. */
export function needEvent(): void {
  if (!getActiveEvent()) addEvent(`Setlist ${new Date(chance.wallClock()).toLocaleDateString('es-AR')}`)
}

/** Puts something at the end of the active setlist. */
export function addMasterEventItem(item: SetlistItem): void {
  needEvent()
  const id = item.id ?? newId('evi')
  editActiveEvent({ items: [...itemsNow(), { ...item, id }] })
}

export const itemsNow = (): SetlistItem[] => getActiveEvent()?.items ?? []

export const removeSetlistItem = (id: string): void =>
  editActiveEvent({ items: itemsNow().filter((item) => item.id !== id) })

type Item = SetlistItem & { id: string }

/** Puts an item where another one stands. */
export const moveSetlistItem = (id: string, targetId?: string): void =>
  editActiveEvent({ items: movedTo(itemsNow() as Item[], id, targetId) })

/** One place up or down. */
export const stepSetlistItem = (id: string, by: -1 | 1): void =>
  editActiveEvent({ items: movedBy(itemsNow() as Item[], id, by) })
