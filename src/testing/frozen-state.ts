import type { State } from '#state/state'

/** The fades move these from frame to frame. */
const moving = new Set(['noticeMotions', 'stageMessageMotion'])

function freeze(value: unknown): void {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return
  const form = Object.getPrototypeOf(value)
  // Pictures, players and maps have lives of their own.
  if (form !== Object.prototype && form !== Array.prototype) return
  Object.freeze(value)
  for (const each of Object.values(value)) freeze(each)
}

function freezeField<F extends keyof State>(state: State, field: F): void {
  let value = state[field]
  freeze(value)
  Object.defineProperty(state, field, {
    enumerable: true,
    get: () => value,
    set(next: State[F]) {
      freeze(next)
      value = next
    },
  })
}

/** Freezes what stands in the state and what is put there. */
export function freezeState(state: State): void {
  for (const field of Object.keys(state) as (keyof State)[]) if (!moving.has(field)) freezeField(state, field)
}
