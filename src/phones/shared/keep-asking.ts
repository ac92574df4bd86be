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
  let asked = 0
  let answered = 0
  let waiting = 0

  async function askNow(): Promise<void> {
    const turn = ++asked
    waiting++
    const answer = await ask().catch(() => undefined)
    waiting--
    if (turn < answered) return
    answered = turn
    take(answer)
  }

  setInterval(() => waiting < MOST_WAITING && void askNow(), period)
  void askNow()
  return askNow
}
