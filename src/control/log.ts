import { chance } from '#model/basics/chance'
import type { Topic } from '#model/desk/topics'
import { twoDigits } from '#model/scenes/clock-text'
import { raise } from '#state/hub'

/** "19:30:05", by the clock on the wall here. */
function wallTime(): string {
  const now = new Date(chance.wallClock())
  return [now.getHours(), now.getMinutes(), now.getSeconds()].map(twoDigits).join(':')
}

/** A log that the operator can read and clear, the newest entry first. */
export function createLog<Entry>(topic: Topic, most: number) {
  let entries: readonly (Entry & { ts: string })[] = []
  let isCleared = false
  return {
    entries: () => entries,
    isCleared: () => isCleared,
    add(entry: Entry): void {
      entries = [{ ts: wallTime(), ...entry }, ...entries].slice(0, most)
      raise(topic)
    },
    clear(): void {
      entries = []
      isCleared = true
      raise(topic)
    },
  }
}
