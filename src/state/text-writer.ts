import { clamp } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'

/** Milliseconds. */
const shortestRest = 500
const longestRest = 8000
/** A slider may set a large text at every step: no more than a tenth of the time goes into writing. */
const restPerWrite = 9

/** On a thread of its own: the console would stand still for most of a second. */
const writeTexts = (name: string) =>
  new Promise((resolve) => {
    const worker = new Worker(new URL('./write-texts.ts', import.meta.url), { type: 'module', name })
    worker.onmessage = worker.onerror = resolve
  })

/** Answers a function that has the changes of a store written into its texts soon after. */
export function textWriter(name: string): () => void {
  let isDue = false
  let isBusy = false
  let rest = shortestRest

  async function work(): Promise<void> {
    isBusy = true
    while (isDue) {
      await new Promise((resolve) => setTimeout(resolve, rest))
      isDue = false
      const start = chance.monotonic()
      await writeTexts(name)
      rest = clamp(restPerWrite * (chance.monotonic() - start), shortestRest, longestRest)
    }
    isBusy = false
  }

  return () => {
    isDue = true
    if (!isBusy) work()
  }
}
