import { setTimeout as wait } from 'node:timers/promises'
import { endOf } from './rule.js'
import { ANNOUNCEMENT, files, others, things } from './things.js'

/** @typedef {import('./things.js').Air} Air */
/** @typedef {import('./things.js').What} What */
/** @typedef {import('./rule.js').Pressed} Pressed */
/** @typedef {import('./two-consoles.js').Consoles} Consoles */

/** `after` so many milliseconds. @typedef {{ what: What, who: import('./things.js').Who, after: number }} Step */
/** @typedef {{ steps: Step[], delays: Record<string, number> }} Course */

/** Numbers from 0 to 1, the same for each seed. */
function numbersOf(/** @type {number} */ seed) {
  let last = seed * 2654435761
  return () => {
    last = (last + 0x6d2b79f5) | 0
    let mixed = Math.imul(last ^ (last >>> 15), 1 | last)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
}

const launches = /** @type {What[]} */ (Object.keys(things))
const whos = /** @type {const} */ (['operator', 'operator', 'second', 'second', 'phone', 'network'])
const delays = [0, 0, 200, 400, 800, 1500, 3000]
const gaps = [0, 50, 150, 300, 600, 1000]

/** @returns {Course} */
export function courseOf(/** @type {number} */ seed) {
  const number = numbersOf(seed)
  const one = /** @type {<T>(among: readonly T[]) => T} */ (
    (among) => /** @type {any} */ (among[Math.floor(number() * among.length)])
  )
  // A few things in each course, so that they meet again.
  const known = Array.from({ length: 5 }, () => one(launches))
  const steps = Array.from({ length: 3 + Math.floor(number() * 7) }, () => ({
    what: number() < 0.65 ? one(known) : one(others),
    who: one(whos),
    after: one(gaps),
  }))
  return { steps, delays: Object.fromEntries(files.map((name) => [name, one(delays)])) }
}

/** Milliseconds in which two people who press the same mean the same. */
const TOGETHER = 700
/** For fades, and for a busy machine. */
const REST = 1500
/** In which the short film is over. */
const SHORT = 1800

let courses = 0

/** @type {(page: import('puppeteer-core').Page, name: string, ...args: unknown[]) => Promise<any>} */
const ask = (page, name, ...args) =>
  page.evaluate((name, args) => /** @type {any} */ (window).chanceConsole[name](...args), name, args)

/**
 * Plays a course and tells what the hall had in the end, and what it should have had.
 */
export async function play(/** @type {Consoles} */ { main, second }, /** @type {Course} */ { steps, delays }) {
  const course = `${process.pid}-${++courses}`
  const addresses = Object.fromEntries(
    files.map((name, index) => {
      const isPicture = name === ANNOUNCEMENT || /photo/.test(name)
      return [name, `/late/${delays[name]}/${course}-${index}/${isPicture ? 'picture.svg' : 'clip.webm'}`]
    }),
  )
  await ask(main, 'clear')
  await wait(900)
  for (const page of [main, second]) await ask(page, 'prepare', addresses)
  const { air: start } = await ask(main, 'read')

  /** @type {Pressed[]} */
  const pressed = []
  /** @type {Map<What, number>} */
  const latest = new Map()
  for (const { what, who, after } of steps) {
    await wait(after)
    if (performance.now() - (latest.get(what) ?? -TOGETHER) < TOGETHER) continue
    const done = await ask(who === 'second' ? second : main, 'press', what, who)
    if (!done) continue
    latest.set(what, performance.now())
    pressed.push(done)
  }
  await wait(Math.max(...pressed.map(({ what }) => delays[what === 'carousel' ? ANNOUNCEMENT : what] ?? 0), 0) + REST)
  if (latest.has('short film')) await wait(SHORT)

  let fault = ''
  // What a busy machine has not done yet it may do now.
  for (let look = 0; look < 3; look++) {
    const [{ air, arrivals, isSilent }, { air: there }] = await Promise.all([ask(main, 'read'), ask(second, 'read')])
    fault =
      differences(there, air, 'the second console shows') ||
      (isSilent ? 'the track is silent' : '') ||
      faultOf(air, start, pressed, arrivals)
    if (!fault) return { fault, pressed }
    await wait(REST)
  }
  return { fault, pressed }
}

const differences = (/** @type {Air} */ is, /** @type {Air} */ should, /** @type {string} */ words) => {
  const fields = /** @type {(keyof Air)[]} */ (Object.keys(should)).filter((field) => is[field] !== should[field])
  return fields.length === 0
    ? ''
    : `${words} ${fields.map((field) => `${field} "${is[field]}" instead of "${should[field]}"`).join(', ')}`
}

/** What was called off before it came may count as pressed, or as never pressed. */
function faultOf(
  /** @type {Air} */ air,
  /** @type {Air} */ start,
  /** @type {readonly Pressed[]} */ pressed,
  /** @type {readonly { name: string, at: number }[]} */ arrivals,
) {
  const full = endOf(start, pressed)
  const isThere = (/** @type {string} */ what) => Object.values(full).includes(what)
  const hasCome = ({ /** @type {string} */ what, /** @type {number} */ at }) =>
    arrivals.some((arrival) => arrival.name === (what === 'carousel' ? ANNOUNCEMENT : what) && arrival.at >= at)
  const calledOff = pressed.flatMap((press, index) => {
    const name = press.what === 'carousel' ? ANNOUNCEMENT : press.what
    return files.includes(name) && !isThere(name) && !hasCome(press) ? [index] : []
  })
  const ways = Array.from({ length: 2 ** calledOff.length }, (_, way) =>
    endOf(start, pressed, new Set(calledOff.filter((_, bit) => way & (2 ** bit)))),
  )
  return ways.some((way) => !differences(air, way, '')) ? '' : differences(air, full, 'the hall has')
}

/** Leaves out presses for as long as it still fails. */
export async function shrink(/** @type {Consoles} */ consoles, /** @type {Course} */ course) {
  let least = course
  for (let at = course.steps.length - 1; at >= 0; at--) {
    const steps = least.steps.flatMap((step, index) => {
      if (index === at) return []
      // What follows comes when it came before.
      return index === at + 1 ? { ...step, after: step.after + Number(least.steps[at]?.after) } : step
    })
    const fewer = { ...least, steps }
    if ((await play(consoles, fewer)).fault) least = fewer
  }
  return least
}

/** A course in a line. */
export const inWords = (/** @type {Course} */ { steps, delays }) =>
  steps
    .map(({ what, who, after }) => {
      const delay = delays[what === 'carousel' ? ANNOUNCEMENT : what]
      return `+${after} ${who}: ${what}${delay ? ` (loads ${delay})` : ''}`
    })
    .join(' | ')
