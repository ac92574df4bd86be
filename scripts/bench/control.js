/*
 * Asks for a blackout by web request, OSC and MIDI, and times each until the output window turns
 * dark. Every way works as a switch: a second press brings the scene back for the next round. At
 * the end it counts the frames of the same window while ten viewers read a stream.
 */
import { fork } from 'node:child_process'
import { createSocket } from 'node:dgram'
import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import { choosePorts, rounds, startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'
import { chooseDarkLogo, watchForDark } from './covers.js'

/**
 * `choosePorts` sets the desk to these, and `ways` sends to them.
 */
const PORTS = { http: 18390, osc: 18391 }

export const title =
  'From a blackout asked for from outside to the first changed pixel of an output window, in milliseconds (goal: below 100)'

/** @typedef {import('puppeteer-core').Page} Page */

/** @type {Record<string, (main: Page) => Promise<unknown>>} */
const ways = {
  'web request': () => fetch(`http://127.0.0.1:${PORTS.http}/api/blackout`),
  'OSC message': () =>
    new Promise((resolve) => {
      // OSC fills each text with zeros to a multiple of four bytes: the 17 characters of the
      // address get three, and so does the lone comma, which says that no arguments follow.
      const socket = createSocket('udp4')
      socket.send(Buffer.from('/zolvavj/blackout\0\0\0,\0\0\0'), PORTS.osc, '127.0.0.1', () => resolve(socket.close()))
    }),
  'MIDI note': (main) => main.evaluate(() => /** @type {any} */ (window).pad.onmidimessage({ data: [0x90, 39, 127] })),
}

export async function measure() {
  const desk = await startDesk()
  try {
    const { main } = desk
    // Takes effect only from the next load on, hence the reload before anything else.
    await main.evaluateOnNewDocument(plugInPad)
    await main.reload()
    await main.waitForSelector('#presetGrid [data-id]')
    await choosePorts(main, PORTS)
    const output = await desk.openOutput()
    await main.evaluate(chooseDarkLogo)
    // In the first seconds the desk still prepares what may come.
    await wait(6000)
    /** @type {Record<string, Awaited<ReturnType<typeof rounds>>>} */
    const rows = {}
    for (const [name, press] of Object.entries(ways)) {
      rows[name] = await rounds(async () => {
        // Has to come before the press, or the dark frame could pass unseen. It throws if the
        // picture is already dark, so each round must begin with the scene back on air.
        await output.evaluate(watchForDark)
        // `timeOrigin` plus `now` is time since the epoch, which makes the clock of this process
        // comparable with that of the window.
        const pressed = performance.timeOrigin + performance.now()
        await press(main)
        const seen = await output.evaluate(() => /** @type {any} */ (window).darkAt)
        await wait(700)
        await press(main)
        await wait(700)
        return seen - pressed
      })
    }
    return {
      rows,
      summary: `Frames a second there with ten viewers of one stream (goal: 30): ${await withViewers(output)}`,
    }
  } finally {
    await desk.close()
  }
}

async function withViewers(/** @type {Page} */ output) {
  const paths = Array.from({ length: 10 }, () => '/out/main')
  // The viewers run in a process of their own, so their reading does not hold up the measuring
  // here.
  const viewers = fork(new URL('../network-viewers.js', import.meta.url), [String(PORTS.http), ...paths])
  // The first message from the viewers has to arrive before the count begins; two more seconds let
  // the streams settle.
  await once(viewers, 'message')
  await wait(2000)
  const endWatch = await watchWindows({ output })
  await wait(6000)
  const { output: frames } = await endWatch()
  viewers.kill()
  return Math.round(frames?.rate ?? 0)
}

/** Runs in the console before its own scripts: this machine has no MIDI. */
function plugInPad() {
  const pad = { name: 'Pad', manufacturer: '' }
  const access = { inputs: new Map([['pad', pad]]), outputs: new Map() }
  Object.defineProperty(navigator, 'requestMIDIAccess', { value: async () => access })
  // The MIDI way presses through this object, calling the handler that the console has put on it.
  Object.assign(window, { pad })
}
