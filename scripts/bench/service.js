/*
 * Plays a whole service three times on a desk with several displays, watches all its windows, and
 * then breaks five things and times the recovery. measure prepares the files, the outputs and the
 * crew, in that order. playRounds returns a row for each window and remarks for the summary, and
 * breakThings adds its own lines to them. Gaps are traced to what was going on by comparing clock
 * times: each step of the service is noted with its start.
 */
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { callCrew } from '../service/crew.js'
import * as faults from '../service/faults.js'
import { handOn } from '../service/hand.js'
import { makeFiles } from '../service/made-files.js'
import { readMemory } from '../service/memory.js'
import { playService } from '../service/play-service.js'
import { openOutputs, prepareService } from '../service/prepare-service.js'
import { windowsOf } from '../service/windows.js'
import { startDesk } from '../started-desk.js'
import { watchWindows } from '../watch-windows.js'

export const title =
  'A whole service on three displays, with the stream and two stage windows open (goals: no gap above 50 ms, memory within a tenth, a picture 3 s after a fault)'

const ROUNDS = 3
/** Milliseconds in which the windows rehearse what they are to draw. */
const REHEARSAL = 10_000
/**
 * The first switch gives the browser a made-up camera, the second answers its question for access,
 * as nobody is there to click.
 */
const CAMERA = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream']

export async function measure() {
  // The desk gets a function that reads this variable only when it is called. The folder can't be
  // known earlier: the files are made with the help of the desk's own window and data folder.
  let chosenFolder = ''
  const desk = await startDesk(async () => chosenFolder, CAMERA)
  try {
    const { host, dataFolder } = desk
    // 3840 is twice 1920, so this display stands to the right of two of that width.
    await host.browser.addScreen({ left: 3840, top: 0, width: 1920, height: 1080 })
    const files = await makeFiles(host.windows.main, join(dataFolder, 'files'))
    chosenFolder = files.media
    const hand = handOn(host.windows.main)
    await prepareService(hand, files)
    await openOutputs(hand)
    await wait(REHEARSAL)
    const crew = await callCrew(host.windows.main, hand, files.write)
    const played = await playRounds(host, crew)
    // The crew leaves before anything is broken, so the faults meet a desk without it.
    await crew.leave()
    return { rows: played.rows, summary: [...played.remarks, ...(await breakThings(host, files.clip))].join('\n') }
  } finally {
    await desk.close()
  }
}

/** @typedef {Record<string, number>} Row */

async function playRounds(
  /** @type {faults.Host} */ { browser },
  /** @type {import('../service/crew.js').Crew} */ crew,
) {
  const windows = await windowsOf(browser)
  /** @type {Record<string, Row>} */
  const rows = {}
  /** @type {{ at: number, name: string }[]} */
  const steps = []
  /** @type {{ name: string, time: number | undefined }[]} */
  const clicks = []
  // One watch runs through all the rounds, so its gaps and missed frames are sums over the whole
  // time.
  const endWatch = await watchWindows(windows)
  for (let round = 1; round <= ROUNDS; round++) {
    // Each step is noted as it begins, by the clock that the gaps are compared with below.
    clicks.push(...(await playService(windows, crew, (name) => steps.push({ at: Date.now(), name }))))
    // Memory is read after the first and the last round only, which is enough to see whether it
    // grows. With three rounds, the second is passed over.
    if (round > 1 && round < ROUNDS) continue
    // Ends the last step of the round, so that gaps during the reading of memory aren't laid to
    // it.
    steps.push({ at: Date.now(), name: '' })
    for (const [name, megabytes] of Object.entries(await readMemory(browser, windows))) {
      rows[name] = { ...rows[name], [`MB after round ${round}`]: megabytes }
    }
  }

  /** @type {{ text: string, length: number }[]} */
  const gaps = []
  for (const [name, { missed, stutters }] of Object.entries(await endWatch())) {
    // Looking at the memory takes its time, too.
    const seen = stutters.flatMap(({ at, length }) => {
      // The latest step that had begun when the gap ended. With steps at 1000 and 2000, a gap at
      // 1900 of 150 ms ends at 2050 and belongs to the second. A gap before the first step finds
      // none and is dropped.
      const step = steps.findLast((each) => each.at <= at + length)?.name
      return step ? { length: Math.round(length), text: `${Math.round(length)} ms in the ${name} at ${step}` } : []
    })
    gaps.push(...seen)
    // The 0 covers a window without gaps, for which Math.max would give minus infinity.
    const longest = Math.max(0, ...seen.map(({ length }) => length))
    // The memory values noted earlier are spread in last, so they follow the gaps in the row.
    rows[name] = { 'longest gap': longest, 'gaps above 50 ms': seen.length, 'frames missed': missed, ...rows[name] }
  }
  // Gaps of all windows together, the longest first, as the remark names only the first eight.
  gaps.sort((a, b) => b.length - a.length)
  return {
    rows,
    remarks: [
      `Longest gaps: ${gaps
        .slice(0, 8)
        .map(({ text }) => text)
        .join(', ')}`,
      summaryOf(clicks),
      `Cues that the lights have heard: ${crew.cuesHeard()}`,
    ],
  }
}

/**
 * Clicks without a time are left out of the median and the maximum and counted at the end instead.
 * With four times, 4 >> 1 is 2, so the third is given as the median.
 */
function summaryOf(/** @type {{ name: string, time: number | undefined }[]} */ clicks) {
  const seen = clicks.flatMap(({ name, time }) => (time === undefined ? [] : { name, time }))
  seen.sort((a, b) => a.time - b.time)
  const slowest = seen.at(-1)
  return `From click to picture: ${seen[seen.length >> 1]?.time} ms, ${slowest?.time} at the most (${slowest?.name}); ${clicks.length - seen.length} of ${clicks.length} clicks changed too little or too late to be measured`
}

/** What goes wrong on the way, one after the other. */
async function breakThings(/** @type {faults.Host} */ host, /** @type {string} */ clip) {
  // The entries are awaited in turn, so each fault is over before the next begins. The order
  // counts, as they all share one host and the last one kills its browser.
  return [
    `The projector is back: ${await faults.unplugProjector(host)} ms until the hall's window fills it`,
    `A clip loses its file while it plays: the hall's longest gap is ${await faults.deletePlayingFile(host, clip)} ms`,
    `The disk has room again: ${await faults.fillDisk(host)} ms until all is stored`,
    `A click in the second console: ${await faults.openSecondConsole(host)} ms until the hall sees it`,
    `The browser is killed: ${await faults.killBrowser(host)} ms until the hall has a picture again`,
  ]
}
