import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { build, runnerImport } from 'vite'

/** The whole desk as it is delivered, with an empty store: host, console and output windows, without a graphics card. */
export async function startDesk() {
  const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-bench-'))
  const pagesFolder = join(dataFolder, 'pages')
  await build({ logLevel: 'error', build: { outDir: pagesFolder } })
  const file = fileURLToPath(new URL('../src/host/start-host.ts', import.meta.url))
  /** @type {{ module: typeof import('../src/host/start-host') }} */
  const { module } = await runnerImport(file, { configFile: false, logLevel: 'error' })
  const host = await module.startHost({
    dataFolder,
    pagesFolder,
    isHeadless: true,
    chooseFolder: async () => undefined,
    openOutside: async () => {},
  })
  if (!host) throw new Error('Another desk runs on this data')
  const { windows, browser } = host

  return {
    main: windows.main,

    async openOutput() {
      await windows.openOutput({ name: 'bench', address: '/output.html', width: 1920, height: 1080, displayIndex: 1 })
      const output = (await browser.pages()).find((page) => page.url().endsWith('/output.html'))
      if (!output) throw new Error('The host opened no output window')
      await wait(1500)
      return output
    },

    async close() {
      await host.close()
      rmSync(dataFolder, { recursive: true })
    },
  }
}

/** Other work on the machine costs a frame now and then: the median tells of the desk, the worst of both. */
export async function rounds(/** @type {(round: number) => Promise<number>} */ measureOnce) {
  const values = []
  for (let round = 0; round < 8; round++) values.push(Math.round(await measureOnce(round)))
  values.sort((a, b) => a - b)
  return { median: values[4], worst: values.at(-1) }
}
