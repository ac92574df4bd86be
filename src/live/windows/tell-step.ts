import { chance } from '#model/basics/chance'
import type { DragStep } from '#model/desk/messages'
import { stateFields } from '#model/desk/state-fields'
import { actions } from '#state/actions'
import { mergeRecords } from '#state/merge'
import { state } from '#state/state'
import { scheduleLightBroadcastState } from './live-sync'

type Fields = Readonly<Record<string, unknown>>

interface Step extends DragStep {
  /** The next one of this console may join it. */
  isOpen: boolean
  until: number
}

/** Milliseconds in which the store brings what was written before a step. */
const LATE = 1000

/** What is dragged or typed in either console and may not be stored yet, in its order. */
let steps: Step[] = []

const dropOld = () => {
  steps = steps.filter(({ until }) => until > chance.monotonic())
}

function remember(step: DragStep, isOpen: boolean, until: number): void {
  dropOld()
  const last = steps.at(-1)
  const joins = isOpen && last?.isOpen && last.field === step.field && last.id === step.id
  if (joins) steps.pop()
  const [was, is] = joins
    ? [
        { ...step.was, ...last.was },
        { ...last.is, ...step.is },
      ]
    : [step.was, step.is]
  steps.push({ ...step, was, is, isOpen, until })
}

/** For each step of a drag and each letter: the hall follows, and it is stored when it is let go. */
export function tellStep(field: DragStep['field'], id: string, before: object = {}, now: object = {}): void {
  const [was, is] = [before as Fields, now as Fields]
  const changed = Object.keys({ ...was, ...is }).filter((name) => is[name] !== was[name])
  const pick = (record: Fields) => Object.fromEntries(changed.map((name) => [name, record[name]]))
  const step: DragStep = { field, id, was: pick(was), is: pick(is) }
  remember(step, true, Number.POSITIVE_INFINITY)
  if (state.IS_COMPANION_CONTROL_WIN) actions.takeStep?.(step)
  else scheduleLightBroadcastState()
}

/** Beside what else has changed of the same record. */
function apply({ field, id, was, is }: DragStep): void {
  const change = <T extends object>(record: T) => mergeRecords(was, record, is) as T
  const changed =
    field === 'streamOutputConfig'
      ? change(state[field])
      : state[field].map((record) => (record.id === id ? change(record) : record))
  Object.assign(state, { [field]: changed })
}

/** In the main console: shows the hall what moves in the second one. */
export function takeStep(step: DragStep): void {
  remember(step, false, chance.monotonic() + LATE)
  apply(step)
  scheduleLightBroadcastState()
}

/** What the store has just brought is older. */
export function keepSteps(): void {
  dropOld()
  steps = steps.map((step) => ({ ...step, isOpen: false }))
  steps.forEach(apply)
}

/** This console has stored what stands under these keys. */
export function stepsAreStored(keys: readonly string[]): void {
  const until = chance.monotonic() + LATE
  const isStored = ({ field }: Step) => keys.includes(stateFields[field].key)
  steps = steps.map((step) => (isStored(step) ? { ...step, isOpen: false, until: Math.min(step.until, until) } : step))
}
