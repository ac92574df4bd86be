/** @typedef {import('puppeteer-core').Page} Page */

const addresses = {
  console: '/app.html',
  hall: '/output.html',
  'second display': '/output.html?screen=scr_1',
  stream: '/output.html?stream',
  band: '/output.html?stage=stage_band',
  preacher: '/output.html?stage=stage_pastor',
}

/** The desk's windows by who looks at them. */
export async function windowsOf(/** @type {import('puppeteer-core').Browser} */ browser) {
  const pages = await browser.pages()
  const find = (/** @type {string} */ address) => pages.find((page) => page.url().endsWith(address))
  const found = Object.entries(addresses).map(([name, address]) => [name, find(address)])
  return /** @type {Record<keyof typeof addresses, Page>} */ (Object.fromEntries(found))
}
