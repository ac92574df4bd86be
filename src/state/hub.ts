import type { Topic } from '#model/desk/topics'

export type { Topic }

/**
 * May answer with a next step, for when all others have done theirs. So screens first look at the page and then draw:
 * else the browser would lay it out anew for each of them.
 */
type Listener = () => unknown

const listeners: { topics: readonly Topic[]; listener: Listener }[] = []
const raised = new Set<Topic>()

/**
 * Listens to one topic or several; a listener of several runs once, whichever of them were raised.
 * Listeners run in the order in which they came, so that what a screen draws can be worked out before.
 */
export function on(topics: Topic | readonly Topic[], listener: Listener): void {
  listeners.push({ topics: typeof topics === 'string' ? [topics] : topics, listener })
}

/** Tells the listeners at the end of the current task, once however often it was raised. */
export function raise(...topics: Topic[]): void {
  if (raised.size === 0) queueMicrotask(deliver)
  for (const topic of topics) raised.add(topic)
}

function deliver(): void {
  const due = listeners.filter(({ topics }) => topics.some((topic) => raised.has(topic)))
  raised.clear()
  let steps = due.map(({ listener }) => listener)
  while (steps.length > 0) steps = steps.map(guarded).filter((next): next is Listener => typeof next === 'function')
}

function guarded(step: Listener): unknown {
  try {
    return step()
  } catch (error) {
    console.error('A screen failed to redraw:', error)
  }
}
