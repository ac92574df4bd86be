/** What screens can listen for. Whoever changes something raises its topic and knows no screen. */
export type Topic =
  /** The view on screen. */
  | 'view'
  | 'presets'
  | 'folders'
  | 'preview'
  /** The scene whose six variants are offered. */
  | 'variants'
  | 'onAir'
  | 'overlays'
  | 'bank'
  | 'playlist'
  | 'setlists'
  | 'favourites'
  | 'worship'
  | 'decks'
  | 'carousel'
  | 'logo'
  | 'notices'
  | 'stage'
  | 'setup'
  | 'editor'
  | 'control'
  | 'storage'
  | 'status'

type Listener = () => void

const listeners = new Map<Topic, Set<Listener>>()
const raised = new Set<Topic>()

/** Listens to one topic or several; a listener of several runs once, whichever of them were raised. */
export function on(topics: Topic | readonly Topic[], listener: Listener): void {
  for (const topic of typeof topics === 'string' ? [topics] : topics) {
    const set = listeners.get(topic) ?? new Set()
    listeners.set(topic, set.add(listener))
  }
}

/** Tells the listeners at the end of the current task, once however often it was raised. */
export function raise(...topics: Topic[]): void {
  if (raised.size === 0) queueMicrotask(deliver)
  for (const topic of topics) raised.add(topic)
}

function deliver(): void {
  const due = new Set([...raised].flatMap((topic) => [...(listeners.get(topic) ?? [])]))
  raised.clear()
  for (const listener of due) {
    try {
      listener()
    } catch (error) {
      console.error('A screen failed to redraw:', error)
    }
  }
}
