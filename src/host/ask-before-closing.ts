import type { Page } from 'puppeteer-core'
import { savePages } from './save-pages'

/** Pages that load anew by the host's own wish. */
const loading = new WeakSet<Page>()

/** Lets a page go to another one without a question. */
export async function loadUnasked(page: Page, load: () => Promise<unknown>): Promise<void> {
  loading.add(page)
  try {
    await load()
  } finally {
    loading.delete(page)
  }
}

/** The browser would ask in its own words, and in its own language. A page that says nothing is closed. */
export function askBeforeClosing(page: Page): void {
  let isAsking = false
  page.on('dialog', async (dialog) => {
    if (dialog.type() !== 'beforeunload') return
    if (loading.has(page)) return dialog.accept()
    await dialog.dismiss()
    if (isAsking) return
    isAsking = true
    const mayClose = await page.evaluate(() => window.mayClose?.()).catch(() => true)
    isAsking = false
    if (mayClose === false) return
    await savePages([page])
    await page.close().catch(() => {})
  })
}
