import { chmodSync, mkdtempSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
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
