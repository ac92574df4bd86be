import type { Page } from 'puppeteer-core'

/** Opens the scene editor as its operator does, and answers the name of the scene there. */
export async function nameInEditor(page: Page): Promise<string> {
  for (const button of ['#studioDropdownBtn', '[data-view="editor"]', '[data-ed-sub="fondos"]']) {
    await page.waitForSelector(button, { visible: true })
    await page.click(button)
  }
  const field = await page.waitForSelector('#sceneNameInput', { visible: true })
  return field?.evaluate((field) => (field as HTMLInputElement).value) ?? ''
}

/** Changes the scene in the editor and saves it nowhere. */
export async function beginScene(page: Page, name: string): Promise<void> {
  await nameInEditor(page)
  await page.click('#sceneNameInput', { count: 3 })
  await page.keyboard.type(name)
}

/** What the desk asks its operator. */
export const questionIn = (page: Page): Promise<string> =>
  page.$eval('#zolvaMessageModal[open]', (dialog) => dialog.textContent).catch(() => '')
