import { chance, uniqueStamp } from '#model/basics/chance'
import type { ProductionCue, ProductionRundownState } from './production-records'
import { stoppedAt } from './production-timers'
import { withSeconds } from './time-texts'
import { selectCue, withBlockTimer } from './timer-operations'

type Before = ProductionRundownState

/** A block as it is typed into a form. */
export interface TypedCue {
  title: string
  hours: string
  minutes: string
  seconds: string
  isFixed: boolean
  time: string
}

/** Two phones may press in the same millisecond. */
const ownStamp = () => `${uniqueStamp()}-${Math.floor(chance.random() * 1e6)}`

/** Made once for each press: the same block keeps its id when it is added anew. */
export const newCueId = () => `cue-${ownStamp()}`
export const newColumnId = () => `col-${ownStamp()}`

const placeOf = ({ rundown }: Before, id: string): number => rundown.findIndex((cue) => cue.id === id)

function timesOf({ hours, minutes, seconds, isFixed, time }: TypedCue) {
  const durationSec = (Number(hours) || 0) * 3600 + (Number(minutes) || 0) * 60 + (Number(seconds) || 0)
  return {
    durationSec: Math.max(0, Math.round(durationSec)),
    hasFixedTime: isFixed,
    fixedTime: isFixed ? withSeconds(time) : '',
  }
}

const titleOf = ({ title }: TypedCue) => title.trim().toUpperCase()

export function updateEventStartTime(before: Before, time: string): Before {
  return time ? { ...before, eventStartTime: withSeconds(time) } : before
}

/** The first block becomes the current one. */
export function addRundownItem(
  before: Before,
  id: string,
  typed: TypedCue,
  cells: Readonly<Record<string, string>>,
): Before {
  const title = titleOf(typed)
  if (!title) return before
  const filled = Object.entries(cells).flatMap(([column, text]) => (text.trim() ? [[column, text.trim()]] : []))
  const cue: ProductionCue = {
    id,
    title,
    ...timesOf(typed),
    customFields: Object.fromEntries(filled),
  }
  const added = { ...before, rundown: [...before.rundown, cue] }
  return added.rundown.length === 1 ? selectCue(added, 0) : added
}

/** What was typed over. The rest may have been changed by others since the form was opened. */
function editsOf(opened: ProductionCue, typed: TypedCue): Partial<ProductionCue> {
  const { title, durationSec = 0, hasFixedTime = false, fixedTime = '' } = opened
  const now = { ...timesOf(typed), title: titleOf(typed) || title }
  return {
    ...(now.title !== title && { title: now.title }),
    ...(now.durationSec !== durationSec && { durationSec: now.durationSec }),
    ...((now.hasFixedTime !== hasFixedTime || now.fixedTime !== fixedTime) && {
      hasFixedTime: now.hasFixedTime,
      fixedTime: now.fixedTime,
    }),
  }
}

/** A new length reaches a timer that has not begun. */
export function saveEditedCue(before: Before, opened: ProductionCue, typed: TypedCue): Before {
  const index = placeOf(before, opened.id)
  const cue = before.rundown[index]
  if (!cue) return before
  const next = { ...cue, ...editsOf(opened, typed) }
  const saved = { ...before, rundown: before.rundown.with(index, next) }
  const isReady = index === before.activeIndex && before.timer.status === 'stopped'
  return isReady && next.durationSec !== cue.durationSec ? { ...saved, timer: stoppedAt(next.durationSec ?? 0) } : saved
}

/** Swaps a block with its neighbour. The current block stays the current one. */
export function moveRundownItem(before: Before, id: string, direction: -1 | 1): Before {
  const from = placeOf(before, id)
  const to = from + direction
  const [cue, neighbour] = [before.rundown[from], before.rundown[to]]
  if (!cue || !neighbour) return before
  const { activeIndex: active } = before
  return {
    ...before,
    rundown: before.rundown.with(from, neighbour).with(to, cue),
    activeIndex: active === from ? to : active === to ? from : active,
  }
}

/** The current block stays the current one and goes on counting; in place of itself the next one gets ready. */
export function deleteRundownItem(before: Before, id: string): Before {
  const index = placeOf(before, id)
  if (index < 0) return before
  const { activeIndex: active } = before
  const rundown = before.rundown.toSpliced(index, 1)
  if (index !== active) return { ...before, rundown, activeIndex: active - Number(index < active) }
  return withBlockTimer({ ...before, rundown, activeIndex: Math.max(0, Math.min(active, rundown.length - 1)) })
}

export function updateRundownCustomField(before: Before, id: string, column: string, text: string): Before {
  const rundown = before.rundown.map((cue) =>
    cue.id === id ? { ...cue, customFields: { ...cue.customFields, [column]: text } } : cue,
  )
  return { ...before, rundown }
}

export function addCustomColumn(before: Before, id: string, typed: string): Before {
  const name = typed.trim()
  if (!name) return before
  return { ...before, customColumns: [...before.customColumns, { id, name }] }
}

export function quickAddPresetColumn(before: Before, id: string, name: string): Before {
  const isThere = before.customColumns.some((column) => column.name.toLowerCase() === name.toLowerCase())
  return isThere ? before : addCustomColumn(before, id, name)
}

/** With what stands in it. */
export function deleteCustomColumn(before: Before, id: string): Before {
  const rundown = before.rundown.map((cue) => {
    const { [id]: _, ...customFields } = cue.customFields ?? {}
    return { ...cue, customFields }
  })
  return { ...before, rundown, customColumns: before.customColumns.filter((column) => column.id !== id) }
}
