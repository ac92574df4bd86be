/*
 * Checks that taking a data folder closes it to other users, and that of several processes after
 * the same folder one alone gets it. The second test needs real processes: they are killed without
 * warning, and the next round starts on what they left.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { chmodSync, mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'
import { expect, test } from 'vitest'
import { takeDataFolder } from './one-desk'

test.skipIf(process.platform === 'win32')('other users of the computer cannot read what the desk stores', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'zolva-owner-'))
  // As earlier versions left it
  chmodSync(folder, 0o755)
  const door = await takeDataFolder(folder, () => {})
  expect(statSync(folder).mode & 0o777).toBe(0o700)
  door?.close()
  rmSync(folder, { recursive: true })
})

test('of desks that start at once after a crash only one takes the data', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'zolva-crash-'))
  const data = join(folder, 'data')
  // Forked processes import the bundle, which is plain JavaScript.
  await build({
    configFile: false,
    logLevel: 'error',
    build: {
      ssr: join(import.meta.dirname, 'one-desk.ts'),
      outDir: folder,
      emptyOutDir: false,
      rolldownOptions: { output: { entryFileNames: 'one-desk.mjs' } },
    },
  })
  const starter = join(folder, 'start.mjs')
  writeFileSync(
    starter,
    `import { takeDataFolder } from './one-desk.mjs'
    process.on('message', async () => process.send(Boolean(await takeDataFolder(${JSON.stringify(data)}, () => {}))))
    process.send('ready')`,
  )
  for (let crash = 0; crash < 12; crash++) {
    const desks = Array.from({ length: 4 }, () => fork(starter))
    // All are loaded and waiting before the start, so that they reach for the folder together.
    await Promise.all(desks.map((desk) => once(desk, 'message')))
    // Listens before the start is sent, so that no answer is missed.
    const answers = Promise.all(desks.map(async (desk) => (await once(desk, 'message'))[0]))
    for (const desk of desks) desk.send('start')
    expect((await answers).filter(Boolean)).toHaveLength(1)
    const gone = Promise.all(desks.map((desk) => once(desk, 'exit')))
    // SIGKILL can't be caught, so the winner cleans nothing up, as in a crash.
    for (const desk of desks) desk.kill('SIGKILL')
    await gone
  }
  rmSync(folder, { recursive: true })
}, 60_000)
