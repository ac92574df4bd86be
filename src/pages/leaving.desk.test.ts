/*
 * Checks what becomes of unsaved scenes when console windows crash, hang, are loaded anew or are
 * closed. The first test takes one desk with two consoles through these cases in a fixed order,
 * each step building on the scenes the former left, and then starts a second desk on the same data
 * folder. Crashes and hangs are real ones, caused in the browser, so the steps wait for the page
 * to come back before they look into its editor.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import type { Page } from 'puppeteer-core'
import { expect, onTestFinished, test, vi } from 'vitest'
import { SECOND_CONSOLE } from '#model/desk/bridge'
import { beginScene, nameInEditor, questionIn } from '#testing/unsaved-scene'

/**
 * Shared by the starts in this file, so that a later desk finds what an earlier one has stored.
 */
const dataFolder = mkdtempSync(join(tmpdir(), 'zolva-leaving-'))

/** Each start has a host of its own. */
async function openDesk() {
  // Without this the import would return the module instance of the desk before, with its state.
  vi.resetModules()
  const { openBuiltDesk } = await import('#testing/built-desk')
  const host = await openBuiltDesk({ dataFolder })
  onTestFinished(host.close)
  return { host, main: host.windows.main }
}

/** With the window's ✕. */
const close = (page: Page) => page.close({ runBeforeUnload: true })

/** Covers the hall in a page that comes to nothing else before it is loaded anew. */
function coverWhileBusy(): void {
  // The callback is dropped and never run, so work that the page puts off until it is idle stays
  // undone.
  window.requestIdleCallback = () => 0
  document.querySelector<HTMLElement>('#blackoutBtn')?.click()
}

async function breakDown(page: Page): Promise<void> {
  // Listening begins before the crash, or a quick reload could be missed.
  const loaded = page.waitForNavigation()
  const session = await page.createCDPSession()
  // Not awaited, since a crashed page may never answer; a rejection is swallowed for the same
  // reason.
  session.send('Page.crash').catch(() => {})
  await loaded
}

/** Waits for a page as nobody has used it: the other ways of asking count as a press. */
async function standsUntouched(page: Page): Promise<void> {
  // A bare protocol call carries no user gesture, while page.evaluate of puppeteer sends one
  // along.
  const session = await page.createCDPSession()
  const expression = 'Boolean(document.querySelector("#pgmSceneName"))'
  await expect.poll(async () => (await session.send('Runtime.evaluate', { expression })).result.value).toBe(true)
  await wait(2000)
}

test('unsaved scenes outlive all but a window that is closed knowingly, and no lost question closes the desk', async () => {
  const { host, main } = await openDesk()
  onTestFinished(() => rmSync(dataFolder, { recursive: true, maxRetries: 5 }))
  await beginScene(main, 'Alba')
  await host.windows.openOutput({ name: 'hall', address: '/output.html', width: 640, height: 360 })
  async function openSecond(): Promise<Page> {
    // The window before must be gone first, or its page would be taken for the new one.
    await expect.poll(() => host.windows.pageOf(SECOND_CONSOLE)).toBeUndefined()
    await main.locator('#openSecondControlWindowBtn').click()
    await expect.poll(() => host.windows.pageOf(SECOND_CONSOLE)).toBeDefined()
    return (await host.windows.pageOf(SECOND_CONSOLE)) as Page
  }
  const second = await openSecond()
  await beginScene(second, 'Ocaso')

  // The host has a scene half a second after its last change.
  await wait(2000)
  const told: string[][] = []
  // While the second console comes back, the host is asked again and again what is unsaved there.
  // An answer without "Ocaso" at any moment of the reload would end up in the filtered list and
  // fail the test.
  let isLoading = true
  const loaded = breakDown(second).then(async () => {
    await second.waitForFunction(() => window.unsavedWork)
    isLoading = false
  })
  while (isLoading) told.push(await host.windows.unsavedInSecond())
  await loaded
  expect(told.filter((unsaved) => !unsaved.includes('Escena "Ocaso" del editor'))).toEqual([])

  await close(main)
  // The s flag lets the dot run across line breaks, as the question lists one scene per line.
  const both = /apagan.*• Escena "Alba" del editor\n• Escena "Ocaso" del editor \(2ª ventana\)/s
  await expect.poll(() => questionIn(main)).toMatch(both)
  await breakDown(main)
  await standsUntouched(main)
  await close(main)
  await expect.poll(() => questionIn(main)).toMatch(both)
  await main.locator('#zolvaMessageModal .btn').click()
  expect(await nameInEditor(main)).toBe('Alba')

  await close(main)
  await expect.poll(() => questionIn(main)).toMatch(both)
  // The question is still open when the windows start anew, and the blackout was pressed just
  // before: both the button's state and the two scenes have to come back.
  await main.evaluate(coverWhileBusy)
  await host.windows.startAnew()
  await expect.poll(() => main.$('#blackoutBtn.on-air')).not.toBeNull()
  expect(await nameInEditor(main)).toBe('Alba')
  expect(await nameInEditor(second)).toBe('Ocaso')

  await second.locator('#saveAsNewPresetBtn').click()
  await expect.poll(() => questionIn(second)).toContain('Guardado como nuevo')
  await second.locator('#zolvaMessageModal .btn-primary').click()
  await breakDown(second)
  await nameInEditor(second)
  // Once the scene is saved, a crash must not bring it back as an unsaved change.
  expect(await second.$('#overwritePresetBtn.next')).toBeNull()
  await beginScene(second, 'Bruma')
  await close(second)
  await expect.poll(() => questionIn(second)).toContain('¿Cerrar esta ventana?')
  await second.locator('#zolvaMessageModal .btn-danger').click()
  expect(await nameInEditor(await openSecond())).not.toBe('Bruma')

  await close(main)
  // Cancelar follows "Alba" directly, so neither the saved "Ocaso" nor the discarded "Bruma" is
  // listed any more.
  await expect.poll(() => questionIn(main)).toMatch(/"Alba" del editor\s*Cancelar/)
  await main.locator('#zolvaMessageModal .btn-danger').click()
  await host.closed

  // The new desk has the saved scene, but not the one that was given up knowingly.
  const { main: next } = await openDesk()
  await next.waitForSelector('::-p-text(Ocaso)')
  expect(await nameInEditor(next)).not.toBe('Alba')
}, 240_000)

test('a page that hangs is loaded anew, with the scene that stood in its editor', async () => {
  const { main } = await openDesk()
  await beginScene(main, 'Alba')
  await wait(2000)
  const loaded = main.waitForNavigation({ timeout: 60_000 })
  // Not awaited, as the endless loop never returns; the promise is rejected when the page goes
  // away.
  main
    .evaluate(() => {
      for (;;);
    })
    .catch(() => {})
  await loaded
  expect(await nameInEditor(main)).toBe('Alba')
}, 120_000)
