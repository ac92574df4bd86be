import { ref } from 'lit-html/directives/ref.js'
import { countQuickClicks } from './double-click'

/** Milliseconds before a press in which nobody has seen yet what changes. */
const REACTION = 400

const countPresses = countQuickClicks()
const shown = new WeakMap<EventTarget, { isOn: boolean; at: number }>()

/**
 * Stands in a button for `pressOnce` that switches something on and off. Two people who press at once mean the same:
 * who had not seen yet what is on air would take it off again.
 */
export const showsWhether = (isOn: boolean) =>
  ref((button) => {
    if (!button) return
    const before = shown.get(button)
    if (before?.isOn !== isOn) shown.set(button, { isOn, at: before ? performance.now() : Number.NEGATIVE_INFINITY })
  })

const isAsSeen = ({ currentTarget, timeStamp }: Event): boolean =>
  timeStamp - (shown.get(currentTarget as EventTarget)?.at ?? Number.NEGATIVE_INFINITY) > REACTION

/**
 * For buttons that turn what the hall sees into something else and back. Many people double-click everything,
 * and the second half would undo the first.
 */
export const pressOnce =
  (act: (event: Event) => void) =>
  (event: Event): void => {
    if (countPresses(event.currentTarget, event) === 1 && isAsSeen(event)) act(event)
  }
