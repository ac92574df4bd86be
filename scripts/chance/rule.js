import { ANNOUNCEMENT, things } from './things.js'

/** @typedef {import('./things.js').Air} Air */
/** What was pressed when, and what stood on air for whoever did. @typedef {{ what: import('./things.js').What, at: number, seen: Air }} Pressed */

/** Who takes whom off the air. */
const leaves = /** @type {const} */ ({
  scene: ['black', 'deck', 'film', 'loose picture', 'run', 'logo'],
  song: ['black', 'deck', 'loose picture', 'run', 'logo'],
  deck: ['text', 'film', 'loose picture', 'run'],
  photo: ['black', 'text', 'deck', 'film', 'carousel', 'logo'],
  pinned: [],
  film: ['black', 'text', 'deck', 'loose picture', 'carousel', 'logo'],
  track: ['isHeard'],
  carousel: ['black', 'logo'],
  announcement: ['text', 'deck', 'film'],
  slide: ['black', 'logo'],
  logo: ['text', 'deck', 'film', 'loose picture', 'run'],
  blackout: ['text', 'deck'],
  panic: ['text', 'deck', 'film', 'picture', 'track', 'run', 'overlay'],
})

const nothing = { text: '', deck: '', film: '', picture: '', track: '', carousel: '' }
const off = { ...nothing, black: false, logo: false, overlay: false, isHeard: false }

/** @returns {Air} */
function without(/** @type {Air} */ air, /** @type {keyof typeof leaves} */ what) {
  const left = { ...air }
  for (const part of leaves[what]) {
    // Whoever ends a carousel takes along what it shows, and what was pinned over that.
    if (part === 'run') Object.assign(left, air.carousel && { carousel: '', film: '', picture: '' })
    else if (part === 'loose picture') left.picture = air.picture === 'pinned photo' ? air.picture : ''
    else Object.assign(left, { [part]: off[part] })
  }
  return left
}

const places = /** @type {const} */ ({
  film: 'film',
  track: 'track',
  photo: 'picture',
  pinned: 'picture',
  carousel: 'carousel',
})

/** Where a thing that can be taken off by a second press stands. */
export const placeOf = (/** @type {string} */ what) =>
  what in things
    ? places[/** @type {keyof typeof places} */ (things[/** @type {keyof typeof things} */ (what)].kind)]
    : undefined

/** @type {Record<string, (air: Air, seen: Air) => Air>} */
const acts = {
  slide: (air) => without(air, 'slide'),
  'next slide': (air) => air,
  blackout: (air, { black }) => (black ? { ...air, black: false } : { ...without(air, 'blackout'), black: true }),
  logo: (air, { logo }) => (logo ? { ...air, logo: false } : { ...without(air, 'logo'), logo: true }),
  overlay: (air, { overlay }) => ({ ...air, overlay: !overlay }),
  panic: (air) => ({ ...without(air, 'panic'), logo: true }),
  'stop film': (air) => ({ ...air, film: '' }),
  'stop track': (air) => ({ ...air, track: '' }),
  'stop picture': (air) => ({ ...air, picture: '', carousel: '' }),
  'stop carousel': (air) => ({ ...air, ...(air.carousel && { carousel: '', film: '', picture: '' }) }),
  'stop all media': (air) => ({ ...air, film: '', picture: '', track: '', carousel: '' }),
  'close song': (air) => ({ ...air, text: '' }),
  'close deck': (air) => ({ ...air, deck: '' }),
}

/** @returns {Air} */
function launched(/** @type {Air} */ air, /** @type {import('./things.js').Thing} */ what, hasCome = true) {
  const thing = things[what]
  if (thing.kind === 'carousel') {
    const running = { ...without(air, 'carousel'), carousel: what }
    return hasCome ? { ...without(running, 'announcement'), picture: ANNOUNCEMENT } : running
  }
  if (!hasCome) return air
  const left = without(air, thing.kind)
  if (thing.kind === 'film')
    return { ...left, film: what, isHeard: thing.sounds, track: thing.sounds ? '' : left.track }
  const place = { ...places, song: 'text', deck: 'deck', scene: 'scene' }[thing.kind]
  return { ...left, [place]: what }
}

/**
 * What the hall has in the end, as if each file had been there at once. Those of `never` were called off before they came.
 * @param {Air} start
 * @param {readonly Pressed[]} presses
 * @param {ReadonlySet<number>} [never]
 * @param {ReadonlySet<number>} [stays] presses that only keep what is there
 * @returns {Air}
 */
export function endOf(start, presses, never = new Set(), stays = new Set()) {
  let air = start
  /** Which press has brought what stands in a place. @type {Record<string, number>} */
  const broughtBy = {}
  for (const [index, { what, seen }] of presses.entries()) {
    if (stays.has(index)) {
      if (placeOf(what) !== 'carousel') air = { ...air, carousel: '' }
      continue
    }
    const act = acts[what]
    if (act) {
      air = act(air, seen)
      continue
    }
    const thing = /** @type {import('./things.js').Thing} */ (what)
    const place = placeOf(thing)
    const isSeen = place && seen[place] === thing
    if (isSeen && air[place] === thing) {
      air = acts[`stop ${place}`]?.(air, seen) ?? air
      continue
    }
    if (isSeen) {
      // Back to what is still there: what was to take its place is called off.
      const rivals = place === 'track' ? ['track'] : ['film', 'picture', 'carousel']
      const rival = Math.max(
        ...rivals.map((each) => (air[/** @type {'film'} */ (each)] ? (broughtBy[each] ?? -1) : -1)),
      )
      if (rival >= 0) return endOf(start, presses, new Set([...never, rival]), new Set([...stays, index]))
      continue
    }
    // A hand that goes on clicking.
    if (place && air[place] === thing) continue
    air = launched(air, thing, !never.has(index))
    if (place && !never.has(index)) broughtBy[place] = index
    if (thing === 'carousel') broughtBy.picture = index
  }
  const film = air.film === 'short film' ? '' : air.film
  return { ...air, film, isHeard: film !== '' && air.isHeard }
}
