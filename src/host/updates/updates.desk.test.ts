/*
 * Drives the built desk through two updates and a rollback, with bundles that a local https server
 * hands out by version. The main window installs through the same bridge that the pages use, and
 * stands waits until a version shows in it. Version 7.6.0 works and marks its output page; 7.7.0
 * hangs, so the desk has to return to 7.6.0 by itself; the rollback then leads to the shipped
 * 7.5.7. The picture on air is compared after each change, and the unsaved scenes of both consoles
 * after the first update and the rollback.
 */
import { generateKeyPairSync } from 'node:crypto'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, inject, test } from 'vitest'
import { type MorvaneDesktop, SECOND_CONSOLE } from '#model/desk/bridge'
import { type OpenDesk, openBuiltDesk } from '#testing/built-desk'
import { openHttps } from '#testing/https-server'
import { beginScene, nameInEditor } from '#testing/unsaved-scene'
import { type Bundle, signatureOf } from './bundle'
import { makeBundle } from './make-bundle'

const folder = mkdtempSync(join(tmpdir(), 'zolva-updates-'))
const pagesFolder = inject('pagesFolder')
const updateKeyFile = join(folder, 'key.pem')
const maker = generateKeyPairSync('ed25519')
/**
 * By version, which is also the path that the server is asked for.
 */
const published = new Map<string, Bundle>()
let server: Awaited<ReturnType<typeof openHttps>>
let host: OpenDesk
let main: Page

beforeAll(async () => {
  writeFileSync(updateKeyFile, maker.publicKey.export({ type: 'spki', format: 'pem' }))
  server = await openHttps(({ url = '' }, response) => response.end(JSON.stringify(published.get(url.slice(1)))))
  host = await openBuiltDesk({ dataFolder: join(folder, 'data'), updateKeyFile, startPatience: 30_000 })
  main = host.windows.main
})

afterAll(async () => {
  // Either may be unset when the setup failed halfway.
  server?.close()
  await host?.close()
  rmSync(folder, { recursive: true, maxRetries: 5 })
})

/**
 * The function runs inside the page and can't see variables of this file, so both values are
 * handed over as arguments.
 */
const install = (version: string) =>
  main.evaluate(
    (bundleUrl, expectedVersion) =>
      (window.morvaneDesktop as MorvaneDesktop).otaDownloadAndApply({ bundleUrl, expectedVersion }),
    `${server.address}/${version}`,
    version,
  )

const stands = (version: string) =>
  main.waitForFunction(
    (version) =>
      document.title.endsWith(version) &&
      document.querySelector('#versionBadge')?.textContent === version &&
      document.querySelector('#pgmSceneName'),
    { timeout: 60_000 },
    `v${version}`,
  )

const bundleWith = (version: string, changes: Bundle['files']): Bundle => {
  // The pages serve as their own base, so all fonts stay out and the installation has to copy them
  // from the shipped pages.
  const { files, ...bundle } = makeBundle(pagesFolder, version, maker.privateKey, pagesFolder)
  const changed = { version, files: { ...files, ...changes } }
  // The signature from makeBundle covers the unchanged files only; the changed ones need a new
  // one.
  return { ...bundle, ...changed, signature: signatureOf(changed, maker.privateKey) }
}

test('an update of the built pages takes over hall and console, and goes when it fails or is unwanted', async () => {
  const outputPage = readFileSync(join(pagesFolder, 'output.html'), 'utf8')
  // The id tells the new output page from the shipped one, which is otherwise the same.
  published.set('7.6.0', bundleWith('7.6.0', { 'output.html': outputPage.replace('<head>', '<head id="new">') }))
  published.set(
    '7.7.0',
    bundleWith('7.7.0', { 'app.html': '<head><script src="hang.js"></script></head>', 'hang.js': 'for (;;);' }),
  )
  await stands('7.5.7')
  await main.waitForSelector('.pinned-empty')
  await main.click('.pinned-empty', { count: 2 })
  const onAir = () => main.$eval('#pgmSceneName', (caption) => caption.textContent)
  const shown = await onAir()
  expect(shown).toContain('VACÍO')
  await host.windows.openOutput({ name: 'hall', address: '/output.html', width: 640, height: 360 })
  // Looked up before the second console opens, while the output is the only page besides the main
  // one.
  const hall = (await host.browser.pages()).find((page) => page !== main) as Page
  await main.click('#openSecondControlWindowBtn')
  await expect.poll(() => host.windows.pageOf(SECOND_CONSOLE)).toBeDefined()
  const second = (await host.windows.pageOf(SECOND_CONSOLE)) as Page
  await beginScene(main, 'Alba')
  await beginScene(second, 'Ocaso')
  async function scenesStand(): Promise<void> {
    expect(await nameInEditor(main)).toBe('Alba')
    // The second console may be loading just then, and a look at it fails; the poll tries again.
    await expect.poll(() => nameInEditor(second).catch(() => {})).toBe('Ocaso')
  }

  expect(await install('7.6.0')).toEqual({ ok: true, version: '7.6.0' })
  // The installation answers before the pages are loaded anew, so its answer alone does not show
  // that they run.
  await stands('7.6.0')
  expect(await onAir()).toBe(shown)
  await hall.waitForSelector('#new', { timeout: 20_000 })
  await scenesStand()

  // Its console hangs.
  expect(await install('7.7.0')).toEqual({ ok: true, version: '7.7.0' })
  const failedVersion = () => main.evaluate(async () => (await window.morvaneDesktop?.otaGetLocalInfo())?.failedVersion)
  // A page in an endless loop never answers. The race gives up after a second, so that the poll
  // can ask again once the former version is back.
  await expect
    .poll(() => Promise.race([failedVersion().catch(() => {}), wait(1000)]), { timeout: 90_000 })
    .toBe('7.7.0')
  await stands('7.6.0')
  expect(await onAir()).toBe(shown)

  await main.evaluate(() => window.morvaneDesktop?.otaRollbackToFactory())
  await stands('7.5.7')
  // A page that is still empty has no #new either; the canvas shows that the output has really
  // loaded.
  await hall.waitForFunction(() => document.querySelector('canvas') && !document.querySelector('#new'))
  expect(await onAir()).toBe(shown)
  await scenesStand()
}, 300_000)
