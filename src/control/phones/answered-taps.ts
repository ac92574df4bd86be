/** Phones ask every second. So many taps are more than a church full of them makes until then. */
const MOST = 100
/** Milliseconds in which a track that was taken off is still heard. */
const FADE = 500

let answered: readonly string[] = []

/** The last taps after which the desk is as it will be: phones wait for theirs. */
export const answeredTaps = (): readonly string[] => answered

const note = (tap: string) => {
  answered = [...answered.slice(1 - MOST), tap]
}

/** What loads has its answer once it is on air, or will not come. */
export function answerTap(tap: unknown, done: unknown): void {
  if (typeof tap !== 'string') return
  if (done instanceof Promise) void done.finally(() => setTimeout(note, FADE, tap))
  else note(tap)
}
