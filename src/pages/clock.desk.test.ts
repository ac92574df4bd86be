/*
 * Checks that a countdown keeps its remaining time when the computer's clock jumps ten minutes
 * back or forth. The jump is imitated in two places: in the test's own process by a spy on
 * Date.now, and in the pages by setClock. The time left is then read in the running window, in a
 * second console and after reloads.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'puppeteer-core'
import { expect, onTestFinished, test, vi } from 'vitest'
import { SECOND_CONSOLE } from '#model/desk/bridge'
import { openBuiltDesk } from '#testing/built-desk'

/** Runs in a page. */
function setClock(milliseconds: number): void {
  // Taken out first, so that the new function calls the built-in one and not itself.
  const { now } = Date
  Date.now = () => now() + milliseconds
  Object.defineProperty(performance, 'timeOrigin', { value: performance.timeOrigin + milliseconds })
}

/** Seconds that are left on the stage timer. */
async function secondsLeft(page: Page): Promise<number> {
  await page.locator('[data-view="alerts"]').click()
  const text = await page.waitForSelector('#stTimerLiveReadout ::-p-text(:)')
  // A readout of 45:10 gives 2710, and a missing text gives 0.
  const [minutes = 0, seconds = 0] = ((await text?.evaluate((shown) => shown.textContent)) ?? '').split(':').map(Number)
  return 60 * minutes + seconds
}

test.each([-600_000, 600_000])(
  'the clock is set by %d ms: a timer runs on in all windows, also in later ones',
  async (by) => {
    const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-clock-'))
    const host = await openBuiltDesk({ dataFolder })
    onTestFinished(async () => {
      vi.restoreAllMocks()
      await host.close()
      rmSync(dataFolder, { recursive: true, maxRetries: 5 })
    })
    const { main } = host.windows
    await main.locator('[data-view="alerts"]').click()
    await main.locator('#stStartCountdownModeBtn').click()
    const before = await secondsLeft(main)
    expect(before).toBeGreaterThan(2000)

    const { now } = Date
    vi.spyOn(Date, 'now').mockImplementation(() => now() + by)
    await main.evaluate(setClock, by)
    // With 2700 seconds before, 2641 to 2700 pass; a jump of 600 seconds falls outside in either
    // direction.
    const isRunningOn = (seconds: number) => seconds <= before && seconds > before - 60
    expect(await secondsLeft(main)).toSatisfy(isRunningOn)

    const address = '/app.html?companion=1'
    await host.windows.openOutput({ name: SECOND_CONSOLE, address, width: 1420, height: 880 })
    const second = (await host.browser.pages()).find((page) => page.url().endsWith(address)) as Page
    main.removeAllListeners('dialog')
    main.on('dialog', (dialog) => dialog.accept())
    for (const page of [second, main]) {
      // A reload brings a fresh Date, so the shift has to be set again before the page's scripts
      // run.
      await page.evaluateOnNewDocument(setClock, by)
      await page.reload()
      expect(await secondsLeft(page)).toSatisfy(isRunningOn)
    }
  },
)
