/** Milliseconds of silence after which a worker is lost in what it reads. The slowest machine needs some seconds for a whole Bible. */
const PATIENCE = 60_000

const TOO_LONG = 'Tardó demasiado en leerse.'

/** Ends a worker that says nothing for so long, and tells that it failed. */
export function endWhenSilent(worker: Worker, fail: (error: Error) => void): void {
  let timer = 0
  const wait = () => {
    clearTimeout(timer)
    timer = window.setTimeout(() => {
      worker.terminate()
      fail(new Error(TOO_LONG))
    }, PATIENCE)
  }
  worker.addEventListener('message', wait)
  wait()
}

/** Asks a worker that stays for more, and hands on what it answers, or how it failed. One that needs longer than `patience` is ended. */
export function askWorker<Answer>(
  worker: Worker,
  question: unknown,
  transfer: Transferable[] = [],
  patience?: number,
): Promise<Answer> {
  const { port1, port2 } = new MessageChannel()
  return new Promise((resolve, reject) => {
    const fail = ({ message }: ErrorEvent) => reject(new Error(message))
    worker.addEventListener('error', fail)
    const end = () => {
      worker.terminate()
      reject(new Error(TOO_LONG))
    }
    const timer = patience && setTimeout(end, patience)
    port1.onmessage = ({ data }: MessageEvent<{ answer: Answer } | { error: unknown }>) => {
      port1.close()
      worker.removeEventListener('error', fail)
      clearTimeout(timer)
      if ('error' in data) reject(data.error)
      else resolve(data.answer)
    }
    worker.postMessage(question, [...transfer, port2])
  })
}

/** Large answers go over: copied, they would hold up the window. */
function partsToHandOver(answer: unknown): Transferable[] {
  if (answer instanceof Uint8ClampedArray) return [answer.buffer]
  return answer instanceof ImageBitmap || answer instanceof ArrayBuffer ? [answer] : []
}

/** A worker that stays for more. One that did not start never answers: the next question gets another. */
export function lastingWorker(start: () => Worker): () => Worker {
  let worker: Worker | undefined
  return () => {
    if (worker) return worker
    worker = start()
    worker.addEventListener('error', () => {
      worker = undefined
    })
    return worker
  }
}

/** The worker's side. */
export function answerQuestions<Question>(work: (question: Question) => Promise<unknown>): void {
  addEventListener('message', async ({ data, ports: [port] }: MessageEvent<Question>) => {
    try {
      const answer = await work(data)
      port?.postMessage({ answer }, partsToHandOver(answer))
    } catch (error) {
      port?.postMessage({ error })
    }
  })
}
