import { newestSoFar } from '#model/basics/newest'

/** So many questions wait for their answer at once. */
const MOST_WAITING = 3

interface Poll<Answer> {
  period: number
  ask: () => Promise<Answer>
  /** Gets nothing when there was no answer. */
  take: (answer: Answer | undefined) => void
}

/** Asks now and every so many milliseconds. An answer that comes after a newer one is old, and left out. Answers how to ask at once. */
export function keepAsking<Answer>({ period, ask, take }: Poll<Answer>): () => Promise<void> {
  const begin = newestSoFar()
  let waiting = 0

  async function askNow(): Promise<void> {
    const counts = begin()
    waiting++
    const answer = await ask().catch(() => undefined)
    waiting--
    if (counts()) take(answer)
  }

  setInterval(() => waiting < MOST_WAITING && void askNow(), period)
  void askNow()
  return askNow
}
