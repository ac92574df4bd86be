/*
 * Measures the longest gaps in the output and console windows, first at rest and then during an
 * update. The bundle is made from the desk's own pages, signed with a key made for this run, and
 * served by a local HTTPS server. The quiet run comes first, as the measure for the second.
 */
import { generateKeyPairSync } from 'node:crypto'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { runSource, startDesk } from '../started-desk.js'
import { longestGaps } from '../watch-windows.js'

export const title = 'A new version is installed while the hall watches, in milliseconds'

export async function measure() {
  /** @type {typeof import('../../src/testing/https-server')} */
  const { openHttps } = await runSource('testing/https-server.ts')
  /** @type {typeof import('../../src/host/updates/make-bundle')} */
  const { makeBundle } = await runSource('host/updates/make-bundle.ts')
  /** @type {typeof import('../../src/host/updates/install')} */
  const { installBundle } = await runSource('host/updates/install.ts')
  /** @type {typeof import('../../src/host/updates/page-folders')} */
  const { openPageFolders } = await runSource('host/updates/page-folders.ts')
  const desk = await startDesk()
  const { privateKey, publicKey } = generateKeyPairSync('ed25519')
  const pages = join(desk.dataFolder, 'pages')
  // The version here and the one expected at the install have to be the same.
  const bundle = JSON.stringify(makeBundle(pages, '7.6.0', privateKey))
  const server = await openHttps((_, response) => response.end(bundle))
  try {
    const output = await desk.openOutput()
    await wait(5000)
    const windows = { output, console: desk.main }
    const folders = openPageFolders(desk.dataFolder, pages)
    // Set inside install, because longestGaps hands back the gaps and not the time of the work.
    let took = 0
    const install = async () => {
      const startedAt = performance.now()
      await installBundle({ bundleUrl: server.address, expectedVersion: '7.6.0' }, folders, publicKey)
      took = performance.now() - startedAt
    }
    const idle = await longestGaps(windows, () => wait(3000))
    // Lasts as long as the slower of the two, so a quick install is still watched for the same
    // three seconds as the quiet run.
    const installing = await longestGaps(windows, () => Promise.all([install(), wait(3000)]))
    return { rows: { idle, installing }, summary: `The install took ${Math.round(took)} ms.` }
  } finally {
    server.close()
    await desk.close()
  }
}
