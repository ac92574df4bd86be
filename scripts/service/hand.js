/** @typedef {import('puppeteer-core').Page} Page */

/** The operator's hand: it waits until something can be seen, and presses it there. */
export function handOn(/** @type {Page} */ page) {
  async function reach(
    /** @type {string} */ selector,
    /** @type {(field: import('puppeteer-core').Locator<Element>) => Promise<void>} */ act,
  ) {
    try {
      await act(page.locator(selector).setTimeout(20_000))
    } catch (cause) {
      throw new Error(`Nobody can reach ${selector}`, { cause })
    }
  }
  const press = (/** @type {string} */ selector) => reach(selector, (field) => field.click())

  return {
    press,
    write: (/** @type {string} */ selector, /** @type {string} */ text) => reach(selector, (field) => field.fill(text)),

    /** What is only there while the hand is over its row or card. */
    async pressOf(/** @type {string} */ whole, /** @type {string} */ part) {
      await reach(whole, (field) => field.hover())
      await press(`[data-id]:hover ${part}`)
    },

    /** Brings files in by one of the buttons that ask for them. */
    async bring(/** @type {string} */ selector, /** @type {string[]} */ ...files) {
      const input = await page.waitForSelector(selector)
      await /** @type {import('puppeteer-core').ElementHandle<HTMLInputElement>} */ (input).uploadFile(...files)
    },

    /** Waits until an element says this. */
    seen: (/** @type {string} */ selector, /** @type {string} */ text) =>
      page.waitForSelector(`${selector} ::-p-text(${text})`),
  }
}

/** @typedef {ReturnType<typeof handOn>} Hand */
