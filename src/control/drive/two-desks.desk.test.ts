import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'puppeteer-core'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'

import { SECOND_CONSOLE } from '#model/desk/bridge'
import { openGoogle } from '#testing/google-stand-in'
import { beginScene, nameInEditor, questionIn } from '#testing/unsaved-scene'

/** The systems' protected storages, which outlive each host. */
const secrets = vi.hoisted(() => new Map<string, string>())
// The mock is moved above the imports, which is why `secrets` has to come from vi.hoisted. The map
// stays in this test file, so a sign-in survives the module reset of the next start.
vi.mock('#host/drive/vault', () => ({
  openVault: (name: string) => ({
    read: async () => secrets.get(name),
    write: async (secret: string) => Boolean(secrets.set(name, secret)),
    clear: async () => secrets.delete(name),
  }),
}))

const folder = mkdtempSync(join(tmpdir(), 'zolva-two-desks-'))
let google: Awaited<ReturnType<typeof openGoogle>>

/** Each start has a host of its own, which remembers nothing but what the folder holds. */
async function startAt(place: string) {
  // Has to come before the import below: otherwise a second start would get the modules, and their
  // state, of the first.
  vi.resetModules()
  const { openBuiltDesk } = await import('#testing/built-desk')
  const host = await openBuiltDesk({
    dataFolder: join(folder, place),
    openOutside: async (address) => (await fetch(address)).text(),
    google: google.service,
  })
  const page = host.windows.main
  const press = async (id: string) => {
    await page.waitForSelector(`#${id}`, { timeout: 30_000 })
    // Clicked from within the page, so the button need not be in view or uncovered.
    await page.$eval(`#${id}`, (button) => (button as HTMLElement).click())
  }
  // Answers '' while the element is missing or the page is reloading, so a poll goes on instead of
  // failing.
  const textOf = (selector: string) => page.$eval(selector, (element) => element.textContent).catch(() => '')

  return {
    page,
    press,
    outputs: async () => host.windows.listOutputs(),
    pageOf: async (name: string) => (await host.windows.pageOf(name)) as Page,
    onAir: () => textOf('#pgmSceneName'),
    close: host.close,
    /** With the window's ✕, of which the browser tells a page only when somebody has used it. */
    async closeByHand() {
      await page.mouse.click(700, 5)
      await page.close({ runBeforeUnload: true })
      // Waits for the host as well as the page, since the host sends the last changes once the
      // windows are gone.
      await host.closed
    },
    status: () => textOf('#zolvaTopDriveSyncPill'),
    setlists: () => textOf('#eventSelect'),
    async addSetlist(name: string) {
      await press('newEventBtn')
      await page.waitForSelector('#zolvaPromptInputEl')
      await page.$eval('#zolvaPromptInputEl', (field, text) => Object.assign(field, { value: text }), name)
      await press('zolvaPromptOkBtn')
    },
    async link() {
      await press('openDriveSyncMenuBtn')
      await press('gdConnectOAuthBtn')
      await expect.poll(() => textOf('#gdSyncFeedbackMsg')).toContain('✅ Cuenta vinculada')
    },
    async choose(way: 'gdPushOverwriteDriveBtn' | 'gdPullOverwriteLocalBtn') {
      await press(way)
      await page.waitForSelector('#zolvaMessageModal[open] .btn-primary')
      await page.$eval('#zolvaMessageModal .btn-primary', (button) => (button as HTMLElement).click())
      await expect.poll(() => textOf('#gdSyncFeedbackMsg')).toContain('✅')
    },
  }
}

beforeAll(async () => {
  google = await openGoogle(join(folder, 'relay'))
}, 120_000)
afterAll(async () => {
  await google?.close()
  rmSync(folder, { recursive: true, maxRetries: 5 })
})

test('what is prepared at home stands ready in church, and work of both sides waits for the operator', async () => {
  const home = await startAt('home')
  await home.link()
  await home.addSetlist('Sábado')
  await home.choose('gdPushOverwriteDriveBtn')

  let church = await startAt('church')
  await church.link()
  await church.choose('gdPullOverwriteLocalBtn')
  await expect.poll(church.setlists).toContain('Sábado')
  await expect.poll(church.status).toContain('☁️ Drive')
  await church.close()

  await home.addSetlist('Domingo')
  await expect.poll(() => google.files.at(-1)?.content).toContain('Domingo')
  await expect.poll(home.status).toContain('Drive OK')

  // Church has changed nothing since its download and the copy is still the same file, only newer,
  // so the start takes it without asking.
  church = await startAt('church')
  await expect.poll(church.setlists).toContain('Domingo')

  google.goOnline(false)
  // This change fails to go up and stays only in church, while home sends 'Lunes' below. Now both
  // sides differ from the version church knows.
  await church.addSetlist('Sin internet')
  await expect.poll(church.status).toContain('⚠️ Error')
  await church.close()
  google.goOnline(true)
  await home.addSetlist('Lunes')
  await expect.poll(() => google.files.at(-1)?.content).toContain('Lunes')
  await home.close()

  church = await startAt('church')
  await expect.poll(church.status).toContain('Elegí qué vale')
  // Neither side has given way: the local setlist is still here, and Drive still holds what home
  // sent.
  expect(await church.setlists()).toContain('Sin internet')
  expect(google.files.at(-1)?.content).toContain('Lunes')
  await church.close()
}, 240_000)

test('what was done a moment before closing, or while the copies rested, reaches Drive', async () => {
  let desk = await startAt('late')
  await desk.link()
  await desk.choose('gdPushOverwriteDriveBtn')
  await desk.press('closeDriveSyncModalBtn')
  const copy = google.files.at(-1)
  await desk.addSetlist('Último momento')
  // Closes within the 2800 ms of quiet, before the timer has sent anything, so the setlist can
  // reach Drive only through the parcel left with the host.
  await desk.closeByHand()
  expect(copy?.content).toContain('Último momento')

  desk = await startAt('late')
  await expect.poll(desk.status).toContain('☁️ Drive ·')
  await desk.press('openDriveSyncMenuBtn')
  expect(await desk.page.$eval('#gdSyncHistoryList', (list) => list.textContent)).toContain('Al cerrar')
  await desk.press('gdAutoSyncToggleChk')
  await desk.addSetlist('En pausa')
  // Longer than the 2800 ms of quiet: a change that was going up by itself would have started by
  // now.
  await new Promise((resolve) => setTimeout(resolve, 4000))
  expect(copy?.content).not.toContain('En pausa')
  // Switching on again compares the work with the known copy and sends the difference at once,
  // with no new change needed.
  await desk.press('gdAutoSyncToggleChk')
  await expect.poll(() => copy?.content).toContain('En pausa')

  google.goOnline(false)
  await desk.addSetlist('Sin red')
  await desk.closeByHand()
  desk = await startAt('late')
  // The label is set before Drive is asked, and a failed look only plans a retry a minute later,
  // so it stays while offline.
  await expect.poll(desk.status).toContain('copia atrasada')
  google.goOnline(true)
  await desk.close()
}, 240_000)

test('a copy from Drive takes over both consoles, while the hall keeps its picture, and what is made then is stored', async () => {
  const home = await startAt('house')
  await home.link()
  await home.choose('gdPushOverwriteDriveBtn')
  let church = await startAt('hall')
  await church.link()
  await church.choose('gdPullOverwriteLocalBtn')
  const output = '[title="Abrir ventana dedicada Output 1 Master"]'
  await church.page.waitForFunction(() => !document.querySelector('dialog[open]'))
  for (const button of ['#studioDropdownBtn', '[data-view="setup"]', output]) await church.page.locator(button).click()
  await expect.poll(church.outputs).toHaveLength(1)
  await church.close()
  await home.addSetlist('Martes')
  await expect.poll(() => google.files.at(-1)?.content).toContain('Martes')
  await home.close()

  church = await startAt('hall')
  await expect.poll(church.outputs).toHaveLength(1)
  const hall = await church.pageOf('MorvaneCleanOutput')
  await hall.waitForSelector('canvas')
  const hallIsLoaded = vi.fn()
  // Listens before the console takes over 'Martes', so a reload of the hall's page at either
  // takeover would be counted.
  hall.on('framenavigated', hallIsLoaded)
  await expect.poll(church.setlists).toContain('Martes')
  await church.page.locator('.pinned-empty').click({ count: 2 })
  await expect.poll(church.onAir).toContain('VACÍO')
  await church.addSetlist('Después')

  await church.page.locator('#openSecondControlWindowBtn').click()
  await expect.poll(church.outputs).toHaveLength(2)
  const second = await church.pageOf(SECOND_CONSOLE)
  await beginScene(second, 'Ocaso')
  // 'Después' has to be on Drive before the download below, which replaces all that is stored here
  // and would otherwise drop it.
  await expect.poll(() => google.files.at(-1)?.content).toContain('Después')
  await church.press('openDriveSyncMenuBtn')
  await church.page.locator('#gdPullOverwriteLocalBtn').click()
  await expect.poll(() => questionIn(church.page)).toContain('• Escena "Ocaso" del editor (2ª ventana)')
  // The waits are set up before the click, or a quick reload could be over before anyone listened.
  const loaded = [church.page, second].map((page) => page.waitForNavigation())
  await church.page.locator('#zolvaMessageModal .btn-primary').click()
  await Promise.all(loaded)
  expect(await nameInEditor(second)).toBe('Ocaso')
  expect(await church.onAir()).toContain('VACÍO')
  expect(hallIsLoaded).not.toHaveBeenCalled()
  await church.addSetlist('Al final')
  await church.close()

  church = await startAt('hall')
  // Newest first, with the s flag letting the dots cross line breaks. 'Al final' was made after
  // the takeover, so finding it here shows that the restarted console still stores its work.
  await expect.poll(church.setlists).toMatch(/Al final.*Después.*Martes/s)
  await church.close()
}, 240_000)
