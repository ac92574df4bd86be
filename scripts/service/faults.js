import { rmSync } from 'node:fs'
import { setTimeout as wait } from 'node:timers/promises'
import { longestGap } from '../watch-windows.js'
import { clickToPicture } from './click-to-picture.js'
import { handOn } from './hand.js'
import { windowsOf } from './windows.js'

/** @typedef {Awaited<ReturnType<typeof import('../started-desk.js').startDesk>>['host']} Host */

/** What a song is called since the disk was full. */
const NEW_NAME = 'Firme hasta el fin'

/** Waits for a condition, and answers the milliseconds that it took. */
async function timeUntil(/** @type {() => Promise<unknown>} */ isTrue) {
  const start = performance.now()
  while (!(await isTrue())) {
    if (performance.now() - start > 60_000) throw new Error(`Never came true: ${isTrue}`)
    await wait(20)
  }
  return Math.round(performance.now() - start)
}

/** Runs in an output window. */
function isLit() {
  const canvas = document.querySelector('canvas')
  const row = canvas?.getContext('2d')?.getImageData(0, canvas.height / 2, canvas.width, 1).data
  return row?.some((value, index) => index % 4 < 3 && value > 60)
}

/** Until the hall's window fills its display again, once that is back. */
export async function unplugProjector(/** @type {Host} */ { browser }) {
  const { hall } = await windowsOf(browser)
  const windowId = await hall.windowId()
  const place = await browser.getWindowBounds(windowId)
  const display = (await browser.screens()).find(({ left }) => left === place.left)
  if (!display) throw new Error('The hall has no display')
  await browser.removeScreen(display.id)
  await wait(3000)
  const { left, top, width, height } = display
  await browser.addScreen({ left, top, width, height })
  return timeUntil(async () => {
    const bounds = await browser.getWindowBounds(windowId)
    return bounds.windowState === 'fullscreen' && bounds.left === left
  })
}

/** The hall's longest gap after a clip has lost its file while it plays. */
export async function deletePlayingFile(/** @type {Host} */ { browser }, /** @type {string} */ clip) {
  const { console: main, hall } = await windowsOf(browser)
  const hand = handOn(main)
  const launch = () => hand.pressOf('#setlistContainer ::-p-text(testimonio)', '.launch')
  await launch()
  await wait(2000)
  const gap = await longestGap(hall, async () => {
    rmSync(clip)
    await wait(4000)
  })
  if (!(await hall.evaluate(isLit))) throw new Error('The hall went dark')
  await launch()
  return Math.round(gap)
}

/** From the moment at which a full disk has room again until nothing is left to store. */
export async function fillDisk(/** @type {Host} */ { browser }) {
  const { console: main } = await windowsOf(browser)
  const hand = handOn(main)
  const session = await main.createCDPSession()
  const { origin } = new URL(main.url())
  const isTold = () => main.$('#statusBar ::-p-text(No se pudieron guardar)')
  // To a page a full disk is a store that takes nothing more.
  await session.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1 })
  await hand.press('[data-view="worship"]')
  await hand.press('[data-wlib="songs"]')
  await hand.press('#worshipLibraryList ::-p-text(Firme)')
  await hand.write('#edSongTitle', NEW_NAME)
  await timeUntil(isTold)
  await session.send('Storage.overrideQuotaForOrigin', { origin })
  const time = await timeUntil(async () => !(await isTold()))
  await hand.press('[data-view="home"]')
  return time
}

/** From a click in a second console to the picture in the hall. */
export async function openSecondConsole(/** @type {Host} */ { browser, windows }) {
  const name = 'ZOLVAVJ_SecondControlWin'
  await windows.openOutput({ name, address: '/app.html?companion=1&view=home', width: 1280, height: 720 })
  const second = (await browser.pages()).find((page) => page.url().includes('companion=1'))
  if (!second) throw new Error('There is no second console')
  const { hall } = await windowsOf(browser)
  const hand = handOn(second)
  await hand.seen('#setlistContainer [data-id]', 'Del otro')
  const time = await clickToPicture(second, hall, () => hand.pressOf('#setlistContainer ::-p-text(prédica)', '.launch'))
  await windows.closeOutput(name)
  return time
}

/** Until the hall sees a picture again. What was made before is still there. */
export async function killBrowser(/** @type {Host} */ host) {
  const { browser } = host
  browser.process()?.kill('SIGKILL')
  const isLitAgain = async () => host.browser !== browser && (await windowsOf(host.browser)).hall.evaluate(isLit)
  // Its window is not there at first, and then changes its page.
  const time = await timeUntil(() => isLitAgain().catch(() => false))
  const hand = handOn(host.windows.main)
  await hand.seen('#setlistContainer', 'Del otro')
  await hand.press('[data-view="worship"]')
  await hand.seen('#worshipLibraryList', NEW_NAME)
  return time
}
