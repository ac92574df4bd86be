/*
 * Builds the pages, starts the host on them, downloads the standalone page as an operator would
 * and opens it in a second browser that can resolve no host name. The test passes if the page
 * draws something, the picture moves, and neither a script error, a failed font nor a request
 * outside the file turns up. One temporary folder holds the build, the host's data and the
 * download.
 */
import { mkdtempSync, readdirSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import puppeteer from 'puppeteer-core'
import { type BuildEnvironment, createBuilder } from 'vite'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { findBrowser } from '#host/find-browser.js'
import { startHost } from '#host/start-host'

const folder = mkdtempSync(join(tmpdir(), 'zolva-standalone-'))
const downloads = join(folder, 'for the other machine')
let host: NonNullable<Awaited<ReturnType<typeof startHost>>>

beforeAll(async () => {
  const outDir = join(folder, 'pages')
  const settings = {
    logLevel: 'error',
    build: { outDir },
    environments: { standalone: { build: { outDir } } },
  } as const
  const builder = await createBuilder(settings)
  // One after the other, both into the folder that the host gets as pagesFolder.
  for (const name of ['client', 'standalone']) await builder.build(builder.environments[name] as BuildEnvironment)
  const started = await startHost({
    dataFolder: folder,
    pagesFolder: outDir,
    isHeadless: true,
    chooseFolder: async () => undefined,
    openOutside: async () => {},
  })
  if (!started) throw new Error('Another desk runs on this data')
  host = started
})

afterAll(async () => {
  // The host may be missing if the setup failed. It is closed before its data folder is deleted.
  await host?.close()
  rmSync(folder, { recursive: true })
})

/** The page that the operator gets, with a screen of this name. */
async function downloadPage(screenName: string): Promise<string> {
  const { main } = host.windows
  const session = await host.browser.target().createCDPSession()
  await session.send('Browser.setDownloadBehavior', { behavior: 'allow', downloadPath: downloads })
  await main.waitForSelector('#presetGrid [data-id]')
  await main.evaluate(() => document.querySelector<HTMLElement>('[data-view="setup"]')?.click())
  await main.locator('[aria-label="Nombre de la pantalla"]').fill(screenName)
  await main.locator('[aria-label="Descargar HTML Autónomo OBS"]').click()
  return vi.waitFor(() => {
    // Throws as long as the folder does not exist, and the expectation fails while the file has
    // another name; waitFor tries again in both cases.
    const [file = ''] = readdirSync(downloads)
    expect(file).toBe('zolvavj-obs-source-v7.4.html')
    return join(downloads, file)
  }, 20_000)
}

test('the downloaded page animates the scene on a machine without the desk and without a network', async () => {
  // A name that would end the script early and change the title if it were put into the page as it
  // is. The title check below would then fail.
  const file = await downloadPage('</script><script>document.title = "Atril"</script>')
  const other = await puppeteer.launch({
    executablePath: findBrowser(),
    args: ['--no-sandbox', '--host-resolver-rules=MAP * ~NOTFOUND'],
  })
  try {
    const page = await other.newPage()
    const faults: string[] = []
    page.on('pageerror', (error) => faults.push(String(error)))
    const address = pathToFileURL(file).href
    // Only the page itself and data addresses may be loaded; any other request counts as a fault,
    // even one that fails.
    page.on('request', (request) => {
      if (request.url() !== address && !request.url().startsWith('data:')) faults.push(request.url())
    })
    await page.goto(address)
    expect(await page.title()).toBe('ZOLVA VJ OBS v7.4')
    // One row of pixels through the middle, as four numbers for each pixel: red, green, blue and
    // opacity.
    const middleRow = () =>
      page.$eval('canvas', (canvas) => [
        ...(canvas.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, 1).data ?? []),
      ])
    // The fourth number of each pixel is skipped, since an opaque black picture would otherwise
    // count as bright.
    const isBright = (row: number[]) => row.some((value, index) => index % 4 < 3 && value > 200)
    // Waits for a picture first, so that the change tested below is not merely the step from an
    // empty canvas to the first frame.
    const first = await vi.waitFor(async () => {
      const row = await middleRow()
      expect(row).toSatisfy(isBright)
      return row
    }, 20_000)
    await vi.waitFor(async () => expect(await middleRow()).not.toEqual(first))
    expect(await page.evaluate(() => [...document.fonts].filter(({ status }) => status === 'error'))).toEqual([])
    expect(faults).toEqual([])
  } finally {
    await other.close()
  }
})
