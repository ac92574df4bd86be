/*
 * Imports a PDF of 60 photo pages while an output window is watched, then steps through it and
 * times each slide. The photo is painted in the console, comes back as plain numbers and is
 * wrapped into pages here. Neighbouring pages differ in a strip at the bottom edge, and the output
 * window watches one pixel of it to see that a slide has changed.
 */
import { rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { rounds, runSource, startDesk } from '../started-desk.js'
import { longestGap } from '../watch-windows.js'

export const title =
  'A PDF of 60 full-screen photos, imported and stepped beside an output window of 1920 x 1080, in milliseconds'

const PAGES = 60

export async function measure() {
  const desk = await startDesk()
  const file = join(tmpdir(), `zolva-bench-${process.pid}.pdf`)
  try {
    const { main } = desk
    const output = await desk.openOutput()
    writeFileSync(file, await photosAsPdf(await main.evaluate(takePhoto)))
    await main.click('[data-home-sub="presentations"]')
    // The same window with nothing going on, against which the gap during the import can be read.
    const restingGap = await longestGap(output, () => wait(5000))
    const start = performance.now()
    const gap = await longestGap(output, () => importDeck(main, file))
    const imported = Math.round(performance.now() - start)

    await main.evaluate(press, 'presGoLiveToggleBtn')
    // The first page has to be on air before a step is timed, since the watch compares with the
    // strip it finds.
    await wait(2000)
    // Answers a function, because `rounds` runs the step again and again. Each round moves one
    // page on, and the rounds with the other button walk back over the same pages.
    const stepTo = (/** @type {string} */ button) => async () => {
      await output.evaluate(watchForChange)
      const pressed = await main.evaluate(press, button)
      const seen = await output.evaluate(() => /** @type {any} */ (window).changedAt)
      await wait(700)
      return seen - pressed
    }
    return {
      rows: {
        'import (goal: below 15000)': { median: imported },
        'longest gap between two frames of the output meanwhile (goal: below 34)': { median: Math.round(gap) },
        'the same in 5 s before': { median: Math.round(restingGap) },
        'from a press on the next slide to the first changed pixel (goal: below 100)': await rounds(
          stepTo('presNextSlideBtn'),
        ),
        'the same back': await rounds(stepTo('presPrevSlideBtn')),
      },
    }
  } finally {
    // With `force` a file that was never written is no error, so a failure before that point is
    // not hidden by another one here.
    rmSync(file, { force: true })
    await desk.close()
  }
}

async function importDeck(/** @type {import('puppeteer-core').Page} */ main, /** @type {string} */ file) {
  const input = await main.$('#importPresentationFileInput')
  await /** @type {import('puppeteer-core').ElementHandle<HTMLInputElement>} */ (input).uploadFile(file)
  // The badge counts presentations, so `1` means done only on a desk that began with none.
  // Puppeteer would otherwise give up after 30 seconds.
  await main.waitForFunction(() => document.getElementById('presCountBadge')?.textContent === '1', {
    timeout: 120_000,
  })
}

/** Runs in the console: a picture with as much in it as a photo has. */
async function takePhoto() {
  const canvas = new OffscreenCanvas(1920, 1080)
  const ctx = /** @type {OffscreenCanvasRenderingContext2D} */ (canvas.getContext('2d'))
  ctx.globalAlpha = 0.4
  // Thousands of half-clear spots leave detail everywhere. A plain picture would shrink to a tiny
  // JPEG and be quick to decode.
  for (let spot = 0; spot < 20_000; spot++) {
    ctx.fillStyle = `hsl(${Math.random() * 360} 60% ${Math.random() * 100}%)`
    ctx.fillRect(Math.random() * 1920, Math.random() * 1080, 60 * Math.random(), 60 * Math.random())
  }
  const bytes = new Uint8Array(await (await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.9 })).arrayBuffer())
  // `evaluate` hands results over as JSON, in which a typed array would not arrive as an array.
  return Array.from(bytes)
}

/** Each page has the photo, and a bright or dark strip by which it is told from the next. */
async function photosAsPdf(/** @type {number[]} */ photo) {
  /** @type {typeof import('../../src/testing/made-pdf')} */
  const { pdfOf } = await runSource('testing/made-pdf.ts')
  const jpeg = { bytes: Uint8Array.from(photo), size: /** @type {[number, number]} */ ([1920, 1080]) }
  // PDF measures from the bottom left, so the strip fills the lowest 60 of 540 units. `page % 2`
  // is its grey: 0 is black on the first page, 1 is white on the second, and so on in turn.
  return pdfOf(
    Array.from({ length: PAGES }, (_, page) => ({
      size: [960, 540],
      drawing: `q 960 0 0 540 0 0 cm /Photo Do Q ${page % 2} g 0 0 960 60 re f`,
      jpeg,
    })),
  )
}

/** Runs in the output window. */
function watchForChange() {
  const ctx = document.querySelector('canvas')?.getContext('2d')
  // At 1920 x 1080 a page is doubled in size, so the strip covers rows 960 to 1079 and row 1050
  // lies well inside it.
  const strip = () => ctx?.getImageData(960, 1050, 1, 1).data[0] ?? 0
  const before = strip()
  // Kept on the window instead of being returned: `evaluate` would wait for a returned promise,
  // and the press could never follow.
  const changedAt = new Promise((resolve) => {
    // Black to white moves the value by about 255, so 100 passes over small differences in colour
    // but not a new page.
    const look = () =>
      Math.abs(strip() - before) > 100
        ? resolve(performance.timeOrigin + performance.now())
        : requestAnimationFrame(look)
    requestAnimationFrame(look)
  })
  Object.assign(window, { changedAt })
}

/** Runs in the console, and answers when it pressed. */
function press(/** @type {string} */ id) {
  // Taken before the click, so the work of its handlers counts too.
  const now = performance.timeOrigin + performance.now()
  document.getElementById(id)?.click()
  return now
}
