import type { DragStep } from '#model/desk/messages'
import { state } from '#state/state'
import { send } from './channel'
import { scheduleLightBroadcastState } from './live-sync'

type Fields = Readonly<Record<string, unknown>>

const changedFields = (before: Fields, now: Fields): Fields =>
  Object.fromEntries(Object.entries(now).filter(([field, value]) => value !== before[field]))

/** The hall follows each step of a drag, in the second console, too: what is stored there reaches it four times a second. */
export function tellStep(field: DragStep['field'], id: string, before: object = {}, now: object = {}): void {
  const changes = changedFields(before as Fields, now as Fields)
  if (state.IS_COMPANION_CONTROL_WIN) send({ type: 'COMPANION_CMD', cmd: 'drag', field, id, changes })
  else scheduleLightBroadcastState()
}

function apply({ field, id, changes }: DragStep): void {
  const change = <T extends object>(record: T): T => ({ ...record, ...changes })
  const changed =
    field === 'streamOutputConfig'
      ? change(state[field])
      : state[field].map((record) => (record.id === id ? change(record) : record))
  Object.assign(state, { [field]: changed })
}

/** Milliseconds after which the store has brought the last step. */
const STORED = 1000

const recent = new Map<string, DragStep>()
let timer: ReturnType<typeof setTimeout> | undefined

/** In the main console: the hall sees the step. */
export function takeStep(step: DragStep): void {
  const record = `${step.field} ${step.id}`
  recent.set(record, { ...step, changes: { ...recent.get(record)?.changes, ...step.changes } })
  clearTimeout(timer)
  timer = setTimeout(() => recent.clear(), STORED)
  apply(step)
  scheduleLightBroadcastState()
}

/** What the store brings meanwhile is older. */
export const keepSteps = (): void => recent.forEach(apply)
