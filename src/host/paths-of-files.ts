import type { Page } from 'puppeteer-core'

/** Where the files lie that a page holds in `pickedFiles[pick]`, in their order; empty for what never lay on a disk. */
export async function pathsOfFiles(page: Page, pick: number): Promise<string[]> {
  // What one session finds, another one doesn't know.
  const session = await page.createCDPSession()
  try {
    const { result } = await session.send('Runtime.evaluate', { expression: `pickedFiles[${Number(pick)}]` })
    const { result: entries } = await session.send('Runtime.getProperties', {
      objectId: result.objectId ?? '',
      ownProperties: true,
    })
    const files = entries.flatMap(({ name, value }) => (/^\d+$/.test(name) && value?.objectId ? [value.objectId] : []))
    const paths = files.map((objectId) => session.send('DOM.getFileInfo', { objectId }).then(({ path }) => path))
    return await Promise.all(paths)
  } finally {
    await session.detach()
  }
}
