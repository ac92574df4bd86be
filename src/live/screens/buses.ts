import { mapGroups, withBus, withSoleBusOn } from '#model/screens/buses'
import type { BusGroup } from '#model/screens/output-records'
import { raise } from '#state/hub'
import { save, saveScreenTagsToStorage } from '#state/save'
import { state } from '#state/state'
import { setScreens } from './edit-screens'

/** Lets a group of the picture reach the screens of a bus, or no longer. */
export function toggleBus(group: BusGroup, tag: string): void {
  const entries = state.busRouting[group] ?? {}
  const routing = { ...state.busRouting, [group]: { ...entries, [tag]: entries[tag] === false } }
  // A key or a phone may ask for it where no button would bring the hall back.
  state.busRouting = withSoleBusOn(routing, state.screens)
  save('busRouting')
  raise('setup')
}

/** A bus that is there already stays as it is. */
export function addBus(tag: string): void {
  if (!tag || state.SCREEN_TAGS.includes(tag)) return
  state.SCREEN_TAGS = [...state.SCREEN_TAGS, tag]
  state.busRouting = withBus(state.busRouting, tag)
  save('SCREEN_TAGS', 'busRouting')
  raise('setup')
}

const moveScreens = (from: string, to: string) =>
  setScreens(state.screens.map((screen) => ((screen.tag ?? 'LED') === from ? { ...screen, tag: to } : screen)))

/** Its screens go along, and what was muted stays muted. */
export function renameBus(from: string, to: string): void {
  state.SCREEN_TAGS = state.SCREEN_TAGS.map((tag) => (tag === from ? to : tag))
  state.busRouting = mapGroups(state.busRouting, ({ [from]: isOn = true, ...entries }) => ({ ...entries, [to]: isOn }))
  save('SCREEN_TAGS', 'busRouting')
  moveScreens(from, to)
}

/** Its screens go to the first bus that is left. */
export function deleteBus(tag: string): void {
  const rest = state.SCREEN_TAGS.filter((each) => each !== tag)
  if (rest.length === 0) return
  state.SCREEN_TAGS = rest
  saveScreenTagsToStorage()
  moveScreens(tag, rest[0] ?? 'LED')
}
