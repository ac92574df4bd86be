/*
 * Puts real workers through a failed start and the restart after it.
 */
import { expect, test } from 'vitest'
import { askWorker, lastingWorker } from './ask-worker'

const echo = 'onmessage = ({ data, ports }) => ports[0].postMessage({ answer: data })'

test('a worker that does not start fails all that it was asked, and another one takes its place', async () => {
  const scripts = ['data:text/javascript,(', URL.createObjectURL(new Blob([echo]))]
  const worker = lastingWorker(() => new Worker(scripts.shift() ?? ''))
  // Both questions reach the same worker, since its error can't arrive before the await.
  const questions = [1, 2].map((question) => askWorker(worker(), question))
  expect(await Promise.allSettled(questions)).toMatchObject([{ status: 'rejected' }, { status: 'rejected' }])
  // The error has cleared the kept worker, so the second script starts here.
  expect(await askWorker(worker(), 3)).toBe(3)
  expect(await askWorker(worker(), 4)).toBe(4)
})
