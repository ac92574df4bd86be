import { setTimeout as wait } from 'node:timers/promises'
import { clickToPicture } from './click-to-picture.js'
import { handOn } from './hand.js'

const ITEMS = '#setlistContainer [data-id]'
/** Milliseconds for what takes minutes in a service: longer than the fades, so that the next click meets a calm picture. */
const PAUSE = 900

/** Plays the setlist from top to bottom, then logo and black; the crew joins in at the first song. `tell` hears what comes next; the answer is the time of each launch. */
export async function playService(
  /** @type {Awaited<ReturnType<typeof import('./windows.js').windowsOf>>} */ { console: main, hall },
  /** @type {import('./crew.js').Crew} */ crew,
  /** @type {(step: string) => void} */ tell,
) {
  const hand = handOn(main)
  /** @type {{ name: string, time: number | undefined }[]} */
  const clicks = []
  const launch = async (/** @type {string} */ name, /** @type {string} */ button) => {
    tell(name)
    clicks.push({ name, time: await clickToPicture(main, hall, () => hand.press(button)) })
  }
  const stop = async (/** @type {string} */ name, /** @type {string} */ button) => {
    tell(`${name}, off air`)
    await hand.press(button)
    await wait(PAUSE)
  }

  const names = await main.$$eval(`${ITEMS} .row-name`, (items) => items.map((item) => item.textContent?.trim() ?? ''))
  for (const [index, name] of names.entries()) {
    const button = `${ITEMS}:nth-child(${index + 1}) .launch`
    await launch(name, button)
    for (let slide = 0; slide < 2; slide++) {
      tell(`${name}, next slide`)
      await main.keyboard.press('ArrowRight')
      await wait(PAUSE)
    }
    for (const [step, act] of index === 1 ? Object.entries(crew.steps) : []) {
      tell(`${name}, ${step}`)
      await act()
      await wait(PAUSE)
    }
    // A scene stays until the next one comes.
    if (index > 0) await stop(name, button)
  }
  for (const [name, button] of /** @type {const} */ ([
    ['logo', '#irALogoBtn'],
    ['black', '#blackoutBtn'],
  ])) {
    await launch(name, button)
    await stop(name, button)
  }
  return clicks
}
