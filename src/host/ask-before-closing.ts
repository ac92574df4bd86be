import type { Page } from 'puppeteer-core'

/** The browser would ask in its own words, and in its own language. A page that says nothing is closed. */
export function askBeforeClosing(page: Page): void {
  let isAsking = false
  page.on('dialog', async (dialog) => {
    if (dialog.type() !== 'beforeunload') return
    await dialog.dismiss()
    if (isAsking) return
    isAsking = true
    const mayClose = await page.evaluate(() => window.mayClose?.()).catch(() => true)
    isAsking = false
    if (mayClose !== false) await page.close().catch(() => {})
  })
}
