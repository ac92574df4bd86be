/*
 * Sends 3,000 songs to a Drive service run by this script and fetches them back, watching for the
 * longest gaps between frames. The account has to be linked before anything is carried, and the
 * way up comes first because it leaves the file that the way down needs. Going down reloads the
 * console, so only the output window is watched then.
 */
import { setTimeout as wait } from 'node:timers/promises'
import { runSource, startDesk } from '../started-desk.js'
import { longestGaps } from '../watch-windows.js'
import { storeSongs } from './songs.js'

export const title = 'Carrying 3,000 songs to the Drive and back while a scene is on air, in milliseconds'

/** @typedef {import('puppeteer-core').Page} Page */

export async function measure() {
  /** @type {typeof import('../../src/testing/google-stand-in')} */
  const { openGoogle } = await runSource('testing/google-stand-in.ts')
  const google = await openGoogle('/nowhere')
  // Fetches the address instead of opening a browser, so linking the account needs nobody to
  // click.
  const openOutside = async (/** @type {string} */ address) => (await fetch(address)).text()
  const desk = await startDesk(undefined, [], { google: google.service, openOutside })
  try {
    const { main } = desk
    await storeSongs(main, 3000)
    await main.reload()
    await main.waitForSelector('#blackoutBtn')
    const output = await desk.openOutput()
    await press(main, '#openDriveSyncMenuBtn')
    await press(main, '#gdConnectOAuthBtn')
    await says(main, 'Cuenta vinculada')
    await wait(3000)
    const windows = { console: main, 'output window': output }
    const rest = await longestGaps(windows, () => wait(4000))
    const up = await timed(() => longestGaps(windows, () => carry(main, '#gdPushOverwriteDriveBtn', 'Sincronizado')))
    // Read between the two ways, from the file listed last; it is 0 if none has arrived.
    const size = google.files.at(-1)?.content.length ?? 0
    // The console itself starts anew at its end.
    const down = await timed(() =>
      longestGaps({ 'output window': output }, async () => {
        // `waitForNavigation` sees only a load that comes after it is called, so this relies on
        // the message appearing ahead of the reload.
        await carry(main, '#gdPullOverwriteLocalBtn', 'Recargando')
        await main.waitForNavigation()
        await main.waitForSelector('#blackoutBtn')
        // Keeps the watch open while the console starts up again. The five seconds are part of `in
        // all` for `down`.
        await wait(5000)
      }),
    )
    return { rows: { 'nothing, for comparison': rest, up, down }, summary: `${Math.round(size / 1e6)} MB` }
  } finally {
    await desk.close()
    await google.close()
  }
}

/**
 * The time covers the watch as well as the work inside it, and the gaps join it in one row.
 */
async function timed(/** @type {() => Promise<object>} */ work) {
  const start = performance.now()
  const gaps = await work()
  return { 'in all': Math.round(performance.now() - start), ...gaps }
}

async function press(/** @type {Page} */ main, /** @type {string} */ selector) {
  await main.waitForSelector(selector)
  // Clicks from inside the page, so the button need not be in view or free of what lies over it.
  await main.$eval(selector, (button) => /** @type {HTMLElement} */ (button).click())
}

/**
 * Part of the message is enough, and a missing element just means waiting on, for up to a minute.
 * The text goes in as an argument because the check runs in the page.
 */
const says = (/** @type {Page} */ main, /** @type {string} */ text) =>
  main.waitForFunction(
    (words) => document.getElementById('gdSyncFeedbackMsg')?.textContent?.includes(words),
    { timeout: 60_000 },
    text,
  )

/**
 * Both ways ask for confirmation first, so a second press answers the open dialog before the wait
 * for the closing message.
 */
async function carry(/** @type {Page} */ main, /** @type {string} */ button, /** @type {string} */ done) {
  await press(main, button)
  await press(main, '#zolvaMessageModal[open] .btn-primary')
  await says(main, done)
}
