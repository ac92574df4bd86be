/** @typedef {'film' | 'track' | 'photo' | 'pinned' | 'carousel' | 'song' | 'deck' | 'scene'} Kind */

/** What can go on air. Films and tracks play on and on, but for the short one. */
export const things = /** @type {const} */ ({
  film: { kind: 'film', sounds: true },
  'other film': { kind: 'film', sounds: true },
  'silent film': { kind: 'film', sounds: false },
  'short film': { kind: 'film', sounds: true },
  track: { kind: 'track' },
  'other track': { kind: 'track' },
  photo: { kind: 'photo' },
  'other photo': { kind: 'photo' },
  'pinned photo': { kind: 'pinned' },
  carousel: { kind: 'carousel' },
  song: { kind: 'song' },
  'other song': { kind: 'song' },
  deck: { kind: 'deck' },
  'other deck': { kind: 'deck' },
  scene: { kind: 'scene' },
  'other scene': { kind: 'scene' },
})

/** @typedef {keyof typeof things} Thing */

/** What the carousel shows. */
export const ANNOUNCEMENT = 'announcement'

/** These have to load. */
export const files = /** @type {string[]} */ (
  Object.entries(things).flatMap(([name, { kind }]) =>
    ['film', 'track', 'photo', 'pinned'].includes(kind) ? name : [],
  )
).concat(ANNOUNCEMENT)

/** What else can be pressed. */
export const others = /** @type {const} */ ([
  'slide',
  'next slide',
  'blackout',
  'logo',
  'overlay',
  'panic',
  'stop film',
  'stop track',
  'stop picture',
  'stop carousel',
  'stop all media',
  'close song',
  'close deck',
])

/** @typedef {Thing | typeof others[number]} What */

/**
 * The hall, by the names of things; '' where there is none.
 * @typedef {object} Air
 * @property {string} scene
 * @property {boolean} black
 * @property {boolean} logo
 * @property {boolean} overlay
 * @property {string} text
 * @property {string} deck
 * @property {string} film
 * @property {boolean} isHeard of the film
 * @property {string} picture
 * @property {string} track
 * @property {string} carousel
 */

/** Who presses. @typedef {'operator' | 'second' | 'phone' | 'network'} Who */
