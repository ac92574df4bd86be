import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from 'puppeteer-core'

/** For pages that no longer answer. */
export const LONGEST_SAVING = 5000

/** Has them store what is due, before they close or load anew. */
export const savePages = (pages: readonly Page[]) =>
  Promise.race([Promise.all(pages.map((page) => page.evaluate(() => window.saveAll?.()))), wait(LONGEST_SAVING)]).catch(
    () => {},
  )
