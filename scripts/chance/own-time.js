// Runs in a page. From its import on, time passes only by `pass`, and files load by a timer.

/** @typedef {{ at: number, run: (now: number) => void, every?: number }} Timer */

let now = 0
let ids = 0
/** @type {Map<number, Timer>} */
const timers = new Map()

/** Frames of a slow machine. */
const FRAME = 40

const add = (/** @type {Timer} */ timer) => {
  timers.set(++ids, timer)
  return ids
}
const remove = (/** @type {number} */ id) => void timers.delete(id)

const turn = new MessageChannel()
/** @type {(() => void)[]} */
const waiting = []
turn.port1.onmessage = () => waiting.shift()?.()

/** Lets everything run that waits for no time. */
const settle = () =>
  new Promise((/** @type {(value?: unknown) => void} */ resolve) => {
    waiting.push(resolve)
    turn.port2.postMessage(0)
  })

/** @type {any} */
const globals = window
const begin = Date.now()
Date.now = () => begin + now
performance.now = () => now
Object.assign(globals, {
  setTimeout: (/** @type {(...args: unknown[]) => void} */ run, delay = 0, /** @type {unknown[]} */ ...args) =>
    add({ at: now + Math.max(1, delay), run: () => run(...args) }),
  setInterval: (/** @type {(...args: unknown[]) => void} */ run, delay = 0, /** @type {unknown[]} */ ...args) =>
    add({ at: now + Math.max(1, delay), run: () => run(...args), every: Math.max(1, delay) }),
  clearTimeout: remove,
  clearInterval: remove,
  requestAnimationFrame: (/** @type {(now: number) => void} */ run) => add({ at: now + FRAME, run }),
  cancelAnimationFrame: remove,
})

export async function pass(/** @type {number} */ milliseconds) {
  const end = now + milliseconds
  await settle()
  for (;;) {
    const next = [...timers].reduce(
      (/** @type {[number, Timer] | undefined} */ first, each) => (!first || each[1].at < first[1].at ? each : first),
      undefined,
    )
    if (!next || next[1].at > end) break
    const [id, timer] = next
    now = Math.max(now, timer.at)
    if (timer.every) timers.set(id, { ...timer, at: now + timer.every })
    else timers.delete(id)
    timer.run(now)
    await settle()
  }
  now = end
}

/** Addresses such as /late/1500/… tell how long the file takes. */
const delayOf = (/** @type {string} */ address) => Number(/\/late\/(\d+)/.exec(address)?.[1] ?? 0) + 30

/** Seconds of each film and track. */
const LENGTH = 20

/** What a player does, without a file. */
class Player {
  src = ''
  isPaused = true
  from = 0
  since = 0
  loads = 0
  isLoaded = false
}
/** @type {WeakMap<object, Player>} */
const players = new WeakMap()
const of = (/** @type {object} */ element) => {
  const player = players.get(element) ?? new Player()
  players.set(element, player)
  return player
}
const timeOf = (/** @type {Player} */ { isPaused, from, since }) =>
  Math.min(LENGTH, from + (isPaused ? 0 : (now - since) / 1000))

const tell = (/** @type {HTMLMediaElement} */ element, /** @type {string} */ event, delay = 1) =>
  setTimeout(() => element.dispatchEvent(new Event(event)), delay)

function load(/** @type {HTMLMediaElement} */ element) {
  const player = of(element)
  const number = ++player.loads
  Object.assign(player, { isLoaded: false, from: 0, since: now })
  if (!player.src) return
  setTimeout(() => {
    if (number !== player.loads) return
    player.isLoaded = true
    player.since = now
    for (const event of ['loadedmetadata', 'loadeddata', 'canplay']) element.dispatchEvent(new Event(event))
  }, delayOf(player.src))
}

/** @type {any} */
const played = {
  src: {
    get: /** @this {HTMLMediaElement} */ function () {
      return of(this).src
    },
    set: /** @this {HTMLMediaElement} */ function (/** @type {string} */ address) {
      of(this).src = address
      load(this)
    },
  },
  // As attributes the browser would load them itself.
  getAttribute: {
    value: /** @this {HTMLMediaElement} */ function () {
      return of(this).src || null
    },
  },
  hasAttribute: {
    value: /** @this {HTMLMediaElement} */ function () {
      return of(this).src !== ''
    },
  },
  removeAttribute: {
    value: /** @this {HTMLMediaElement} */ function () {
      of(this).src = ''
    },
  },
  currentTime: {
    get: /** @this {HTMLMediaElement} */ function () {
      return timeOf(of(this))
    },
    set: /** @this {HTMLMediaElement} */ function (/** @type {number} */ from) {
      Object.assign(of(this), { from, since: now })
      tell(this, 'seeked', 20)
    },
  },
  duration: {
    get: /** @this {object} */ function () {
      return of(this).isLoaded ? LENGTH : Number.NaN
    },
  },
  paused: {
    get: /** @this {object} */ function () {
      return of(this).isPaused
    },
  },
  ended: {
    get: /** @this {object} */ function () {
      return timeOf(of(this)) >= LENGTH
    },
  },
  readyState: {
    get: /** @this {object} */ function () {
      return of(this).isLoaded ? 4 : 0
    },
  },
  webkitAudioDecodedByteCount: { get: () => 1 },
  load: {
    value: /** @this {HTMLMediaElement} */ function () {
      load(this)
    },
  },
  play: {
    value: /** @this {HTMLMediaElement} */ async function () {
      Object.assign(of(this), { from: timeOf(of(this)), since: now, isPaused: false })
      tell(this, 'play')
    },
  },
  pause: {
    value: /** @this {HTMLMediaElement} */ function () {
      Object.assign(of(this), { from: timeOf(of(this)), isPaused: true })
      tell(this, 'pause')
    },
  },
}
for (const [name, property] of Object.entries(played)) {
  Object.defineProperty(HTMLMediaElement.prototype, name, { configurable: true, ...property })
}

globals.fetch = async () => Response.error()

globals.Image = function Picture() {
  const image = document.createElement('img')
  let isLoaded = false
  let source = ''
  Object.defineProperties(image, {
    src: {
      get: () => source,
      set(address) {
        source = address
        setTimeout(() => {
          isLoaded = true
          image.dispatchEvent(new Event('load'))
        }, delayOf(address))
      },
    },
    complete: { get: () => isLoaded },
    naturalWidth: { get: () => (isLoaded ? 16 : 0) },
    naturalHeight: { get: () => (isLoaded ? 9 : 0) },
    decode: { value: async () => {} },
  })
  return image
}
