import { ANNOUNCEMENT, files, others, things } from './things.js'

/** @typedef {import('./things.js').Air} Air */
/** @typedef {import('./things.js').What} What */
/** A step, and what stood on air for whoever did it. @typedef {Step & { seen: Air }} Pressed */

/**
 * What a course is played on.
 * @typedef {object} Desk
 * @property {(milliseconds: number) => Promise<unknown>} wait
 * @property {() => Promise<void> | void} clear takes everything off the air
 * @property {(addresses: Record<string, string>) => Promise<void> | void} prepare
 * @property {(what: What, who: import('./things.js').Who, before?: Air) => Promise<Air | undefined> | Air | undefined} press
 * @property {() => Promise<Seen> | Seen} read
 */
/** `there` is what the second console shows, `came` what has been on air. @typedef {{ air: Air, there?: Air, came: unknown[], isSilent: boolean }} Seen */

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
const gaps = [10, 50, 150, 300, 600, 1000]

/** @returns {Course} */
function courseOf(/** @type {number} */ seed) {
  const number = numbersOf(seed)
  const one = /** @type {<T>(among: readonly T[]) => T} */ (
    (among) => /** @type {any} */ (among[Math.floor(number() * among.length)])
  )
  const steps = Array.from({ length: 3 + Math.floor(number() * 5) }, () => ({
    what: number() < 0.65 ? one(launches) : one(others),
    who: one(whos),
    after: one(gaps),
  }))
  return { steps, delays: Object.fromEntries(files.map((name) => [name, one(delays)])) }
}

/** Milliseconds in which two people who press the same mean the same. */
const TOGETHER = 700
/** In which a file that is there comes on air. */
const LOADING = 250
/** For fades, and for the end of the short film. */
const REST = 1200

const begun = Date.now()
let courses = 0

/** Plays a course as it is, then the same presses with all files at once, and tells how the hall differs in the end. */
async function play(/** @type {Desk} */ desk, /** @type {Course} */ { steps, delays }) {
  const late = await endOf(desk, steps, delays)
  const fault =
    (late.there && differences(late.there, late.air, 'the second console shows')) ||
    (late.isSilent ? 'the track is silent' : '')
  if (fault) return fault
  const atOnce = await endOf(desk, late.pressed, {})
  const difference = differences(late.air, atOnce.air, 'the hall has')
  if (!difference) return ''
  // What was called off before it came may have taken off nothing. A carousel may run on without its announcement.
  for (const nameOf of [fileOf, (/** @type {What} */ what) => what]) {
    const seen = [...late.came, ...Object.values(atOnce.air)]
    const others = late.pressed.filter(({ what }) => !(what in things) || seen.includes(nameOf(what)))
    if (others.length === late.pressed.length) continue
    if (!differences(late.air, (await endOf(desk, others, {})).air, '')) return ''
  }
  return difference
}

/** What the hall has in the end. Steps that were seen before are done with the same aim. */
export async function endOf(
  /** @type {Desk} */ desk,
  /** @type {readonly (Step & { seen?: Air })[]} */ steps,
  /** @type {Record<string, number>} */ delays,
) {
  const course = `${begun}-${++courses}`
  const addresses = files.map((name, index) => {
    const file = name === ANNOUNCEMENT || /photo/.test(name) ? 'picture.svg' : 'clip.webm'
    return [name, `/late/${delays[name] ?? 0}/${course}-${index}/${file}`]
  })
  await desk.clear()
  await desk.wait(900)
  await desk.prepare(Object.fromEntries(addresses))

  /** @type {Pressed[]} */
  const pressed = []
  /** @type {Map<What, number>} */
  const latest = new Map()
  for (const step of steps) {
    const { what, who, after, seen } = step
    await desk.wait(seen ? Math.max(after, LOADING) : after)
    // Each thing goes on air once: a second press would take it off, or call it off.
    const isAgain = what in things ? latest.has(what) : performance.now() - (latest.get(what) ?? -TOGETHER) < TOGETHER
    if (isAgain && !seen) continue
    const saw = await desk.press(what, who, seen)
    if (!saw) continue
    latest.set(what, performance.now())
    pressed.push({ ...step, seen: saw })
  }
  await desk.wait(Math.max(...pressed.map(({ what }) => delayOf(what, delays)), 0) + REST)

  // A busy machine may need longer.
  for (let before = ''; ; await desk.wait(400)) {
    const seen = await desk.read()
    const now = JSON.stringify(seen)
    if (now === before) return { ...seen, pressed }
    before = now
  }
}

const fileOf = (/** @type {What} */ what) => (what === 'carousel' ? ANNOUNCEMENT : what)

const delayOf = (/** @type {What} */ what, /** @type {Record<string, number>} */ delays) => delays[fileOf(what)] ?? 0

const differences = (/** @type {Air} */ is, /** @type {Air} */ should, /** @type {string} */ words) => {
  const fields = /** @type {(keyof Air)[]} */ (Object.keys(should)).filter((field) => is[field] !== should[field])
  return fields.length === 0
    ? ''
    : `${words} ${fields.map((field) => `${field} "${is[field]}" instead of "${should[field]}"`).join(', ')}`
}

/** Leaves out presses for as long as it still fails. */
async function shrink(/** @type {Desk} */ desk, /** @type {Course} */ course) {
  let least = course
  for (let at = course.steps.length - 1; at >= 0; at--) {
    const steps = least.steps.flatMap((step, index) => {
      if (index === at) return []
      // What follows comes when it came before.
      return index === at + 1 ? { ...step, after: step.after + Number(least.steps[at]?.after) } : step
    })
    const fewer = { ...least, steps }
    if (await play(desk, fewer)) least = fewer
  }
  return least
}

/** @typedef {{ seed: number, fault: string, course: string }} Fault */

/** Plays the course of a number, and tells what is left of it if it fails. @returns {Promise<Fault | undefined>} */
export async function faultOf(/** @type {Desk} */ desk, /** @type {number} */ seed) {
  const course = courseOf(seed)
  // Once may be the machine.
  for (let time = 0; time < 2; time++) if (!(await play(desk, course))) return undefined
  const least = await shrink(desk, course)
  return { seed, fault: await play(desk, least), course: inWords(least) }
}

/** A course in a line. */
const inWords = (/** @type {Course} */ { steps, delays }) =>
  steps
    .map(({ what, who, after }) => {
      const delay = delayOf(what, delays)
      return `+${after} ${who}: ${what}${delay ? ` (loads ${delay})` : ''}`
    })
    .join(' | ')
