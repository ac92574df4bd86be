// Runs all tests. Now and then a page of the browser never answers, and the runner waits for ever: then they run once more.
import { spawn } from 'node:child_process'

/** Milliseconds; the longest tests of the whole desk say nothing for about one minute. */
const SILENCE = 5 * 60_000
const COULD_NOT_END = 124

/** Answers the exit code. */
function runTests() {
  const runner = spawn(process.execPath, ['node_modules/vitest/vitest.mjs', 'run', ...process.argv.slice(2)], {
    stdio: ['ignore', 'pipe', 'pipe'],
    env: { ...(process.stdout.isTTY && { FORCE_COLOR: '1' }), ...process.env },
  })
  return new Promise((resolve) => {
    let hangs = false
    const giveUp = setTimeout(() => {
      hangs = true
      // Asked first, it takes its browsers along.
      runner.kill()
      setTimeout(() => runner.kill('SIGKILL'), 10_000).unref()
    }, SILENCE)
    for (const [from, to] of /** @type {const} */ ([
      [runner.stdout, process.stdout],
      [runner.stderr, process.stderr],
    ])) {
      from.on('data', () => giveUp.refresh())
      from.pipe(to, { end: false })
    }
    runner.on('exit', (code) => {
      clearTimeout(giveUp)
      resolve(hangs ? COULD_NOT_END : (code ?? 1))
    })
  })
}

let code = await runTests()
if (code === COULD_NOT_END) {
  console.error('\nThe tests said nothing for five minutes and were stopped. They run once more.\n')
  code = await runTests()
  if (code === COULD_NOT_END) console.error('\nThe tests hang: what has not been named above never ended.')
}
process.exit(code)
