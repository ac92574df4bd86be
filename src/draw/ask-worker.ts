/** Asks a worker that stays for more, and hands on what it answers, or how it failed. */
export function askWorker<Answer>(worker: Worker, question: unknown, transfer: Transferable[] = []): Promise<Answer> {
  const { port1, port2 } = new MessageChannel()
  return new Promise((resolve, reject) => {
    worker.onerror = ({ message }) => reject(new Error(message))
    port1.onmessage = ({ data }: MessageEvent<{ answer: Answer } | { error: unknown }>) => {
      port1.close()
      if ('error' in data) reject(data.error)
      else resolve(data.answer)
    }
    worker.postMessage(question, [...transfer, port2])
  })
}

/** Large answers go over: copied, they would hold up the window. */
function partsToHandOver(answer: unknown): Transferable[] {
  if (answer instanceof Uint8ClampedArray) return [answer.buffer]
  return answer instanceof ImageBitmap ? [answer] : []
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
