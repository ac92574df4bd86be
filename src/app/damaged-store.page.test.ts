/*
 * Starts a whole console on a store of damaged records and expects it to open, draw and complain
 * of nothing. A desk with something of each kind is damaged by chance from a fixed seed and
 * written to IndexedDB; only then does an iframe load the console's modules and boot them. The
 * test goes through views, scenes, text themes and outputs, while errors, warnings and rejections
 * of that window gather in one list, which has to be empty at the end.
 */
import { expect, test } from 'vitest'
import { createSurface } from '#draw/surface'
import { stateFields } from '#model/desk/state-fields'
import { loadState } from '#state/load-state'
import { pressedHere } from '#state/press'
import type { View } from '#state/state'
import { storing } from '#testing/storing'

const verse = { book: 'Rut', ch: 1, v: 1, NTV: 'En los días de los jueces' }
const clip = { id: 'clip', name: 'Clip', url: 'data:,', mediaType: 'video', kind: 'media', volume: 1, speed: 1 }
const slides = [{ tag: 'CORO', text: 'Luz del día', isBlank: false, metaTags: { CUE: 'Suave' }, bars: 4 }]
const song = { id: 'luz', title: 'Luz', author: 'Nosotros', key: 'G', bpm: 90, slides, slideFadeMs: 300 }
const verses = { type: 'verse', title: 'Rut 1:1', verseList: [verse], version: 'NTV' }
const worshipPlaylist = [
  { id: 'wp', type: 'song', refId: 'luz', title: 'Luz' },
  { id: 'wp2', ...verses },
]
const carousel = { id: 'car', name: 'Anuncios', folder: 'Todas', imgDurationSec: 7, transType: 'fade', transMs: 300 }
const items = [
  { kind: 'preset', presetId: 'x' },
  { kind: 'song', refId: 'luz' },
  { kind: 'verse', verseList: [verse], version: 'NTV' },
  { kind: 'video', videoData: clip },
  { kind: 'carousel', carouselId: 'car', carouselSnapshot: carousel },
  { kind: 'presentation', presId: 'deck' },
].map((item) => ({ ...item, id: item.kind, name: item.kind }))
const favourites = ['preset', 'overlay', 'media', 'carousel', 'presentation', 'song', 'verse']

/** A desk on which somebody has made something of each kind. */
const made: Record<string, unknown> = {
  ...loadState(storing({})),
  songsDb: [song],
  freeTextsDb: [song],
  worshipPlaylist,
  events: [{ id: 'ev', name: 'Hoy', date: '', time: '', items, worshipPlaylist, mediaPlaylist: [clip, carousel] }],
  quickFavoritesDock: favourites.map((kind) => ({ uid: kind, kind, name: kind, refId: 'x', verseList: [verse] })),
  savedCarousels: [carousel],
  mediaLoopMeta: { Clip: { folder: 'General', kind: 'loop', volume: 1, trimIn: 0 } },
  presentationsDb: [{ id: 'deck', title: 'Clase', kindBadge: 'PDF', createdAt: 1, slideCount: 3, slides: [] }],
  savedOpenOutputs: { hall: { winKey: 'hall', kind: 'sec', profileKey: 'x', updatedAt: 1 } },
  customPresetTriggers: { x: { note: 4, key: 'KeyA' } },
}

/**
 * Would run if it were put into the page as HTML: the picture fails to load and its handler sets
 * the title to 1. The test looks at the title for that.
 */
const markup = '<img src=x onerror="document.title=1"><b>'
/**
 * Values of the wrong type, empty, huge or very long ones, and 'constructor', which a plain object
 * answers to by inheritance when it is used as a key. All of them survive being written as JSON;
 * undefined or NaN would not.
 */
const wrong = [null, '', markup, 'constructor', 7, -1e300, 1e300, true, {}, [], [null], { id: null }, 'a'.repeat(9999)]

/** The same numbers from 0 to 1 for the same seed. */
function chanceOf(seed: number): () => number {
  // Must not begin at 0, from which the sequence would never get away; the seeds therefore start
  // at 1.
  let last = seed * 1_000_003
  return () => {
    // For seed 1 this is 1,000,003 × 48,271 = 48,271,144,813, whose remainder is 1,026,504,579, so
    // the first number is about 0.478. The product stays near 10^14 at most, well within what a
    // number holds exactly.
    last = (last * 48_271) % 2_147_483_647
    return last / 2_147_483_647
  }
}

/** The value with one in twelve of its parts replaced by something that does not belong there. */
function damaged(value: unknown, chance: () => number): unknown {
  // Asked anew at every level, so a whole library may be replaced or a single number deep in a
  // record. The second draw picks the replacement: of 13 values, 0.5 gives place 6, which is
  // 1e300.
  if (chance() < 1 / 12) return wrong[Math.floor(chance() * wrong.length)]
  if (Array.isArray(value)) return value.map((each) => damaged(each, chance))
  if (typeof value !== 'object' || value === null) return value
  // Names of fields stay as they are and only values change. The result is a copy, so the next
  // seed starts from an undamaged desk.
  return Object.fromEntries(Object.entries(value).map(([name, each]) => [name, damaged(each, chance)]))
}

async function store(seed: number): Promise<void> {
  const chance = chanceOf(seed)
  const opening = indexedDB.open('zolvavj_store')
  // Called only when the database is new. Where it is there already, the puts below replace what
  // stands under the same keys.
  opening.onupgradeneeded = () => opening.result.createObjectStore('kv')
  await new Promise((resolve) => {
    opening.onsuccess = resolve
  })
  const writing = opening.result.transaction('kv', 'readwrite')
  // No await may come between these puts, since a transaction with nothing left to do commits by
  // itself. Fields without a key are passed over.
  for (const [field, reach] of Object.entries(stateFields)) {
    if ('key' in reach) writing.objectStore('kv').put(JSON.stringify(damaged(made[field], chance)), reach.key)
  }
  // Waits for the transaction and not just for the puts, so that the console opened next finds
  // everything written.
  await new Promise((resolve) => {
    writing.oncomplete = resolve
  })
  // An open connection would hold up whoever wants to upgrade the database.
  opening.result.close()
}

/** What the test uses of the console in the other window. */
interface Desk {
  boot: typeof import('./boot')
  views: typeof import('../state/views')
  state: typeof import('../state/state')
  song: typeof import('../live/worship/go-live')
  overlays: typeof import('../live/switcher/overlays')
  picture: typeof import('../program/program-picture')
  stage: typeof import('../outputs/stage/secondary-output')
  telemetry: typeof import('../live/media/what-plays')
}
/**
 * The keys are tied to Desk, so a module missing here does not compile. The paths are plain
 * strings and have to be kept in step with the types above by hand.
 */
const modules: Record<keyof Desk, string> = {
  boot: './boot.ts',
  views: '../state/views.ts',
  state: '../state/state.ts',
  song: '../live/worship/go-live.ts',
  overlays: '../live/switcher/overlays.ts',
  picture: '../program/program-picture.ts',
  stage: '../outputs/stage/secondary-output.ts',
  telemetry: '../live/media/what-plays.ts',
}

/** A console in a window of its own, and what it complains of. */
async function openDesk() {
  // A frame has modules of its own, so every seed starts with a fresh state and not with what the
  // test before it left.
  const frame = document.createElement('iframe')
  // Without a size of its own a frame is 300 by 150 pixels, too little for a console to be laid
  // out in.
  frame.style.cssText = 'position: fixed; inset: 0; width: 1280px; height: 720px'
  document.body.append(frame)
  // From here on window means that of the frame, while document is still that of the test.
  const window = frame.contentWindow as Window & typeof globalThis
  const faults: string[] = []
  const complain = (...said: unknown[]) => {
    const text = said.map((each) => (each as Error)?.stack ?? String(each)).join(' ')
    // A machine without a sound device is no damage.
    if (!/^(Lit is in dev mode|The metronome has no sound)/.test(text)) faults.push(text)
  }
  // Set before any module is loaded, so that complaints made during loading are heard as well.
  Object.assign(window.console, { error: complain, warn: complain })
  window.addEventListener('error', ({ error }) => complain(error))
  window.addEventListener('unhandledrejection', ({ reason }) => complain(reason))
  const desk = await new Promise<Desk>((resolve) => {
    const script = window.document.createElement('script')
    script.type = 'module'
    // Written as text for a script inside the frame. An import() in this function would load the
    // modules into the window of the test instead.
    const imports = Object.entries(modules).map(
      ([name, file]) => `import * as ${name} from '${new URL(file, import.meta.url)}'`,
    )
    script.textContent = `import '${new URL('../styles/console.css', import.meta.url)}'
      ${imports.join('\n')}
      resolve({ ${Object.keys(modules)} })`
    // Has to be there before the script runs, which calls resolve as a global name. That is how
    // the modules get out of the frame.
    Object.assign(window, { resolve })
    window.document.head.append(script)
  })
  return { page: window.document, desk, faults, close: () => frame.remove() }
}

const views: View[] = ['worship', 'alerts', 'editor', 'ministry', 'setup', 'external', 'home']
test.each([1, 2])('whatever stands in the store (%d), all views open and all outputs are drawn', async (seed) => {
  await store(seed)
  const { page, desk, faults, close } = await openDesk()
  desk.boot.boot()
  const { state } = desk.state
  desk.overlays.showOverlays(state.presets.flatMap(({ id, isOverlay }) => (isOverlay ? [id] : [])))
  for (const song of state.songsDb) desk.song.goLiveWithSlideItem(pressedHere(), song, 'song')
  for (const view of views) {
    desk.views.showView(view)
    // Leaves time for frames and timers that a view sets off; what fails meanwhile still lands in
    // faults.
    await new Promise((resolve) => setTimeout(resolve, 300))
  }

  const { ctx } = createSurface(320, 180)
  // Every drawing gets a copy of the state with one thing changed, so the running console does not
  // notice.
  const draw = (changes: Partial<typeof state>, tag = 'LED') =>
    desk.picture.renderProgramComposite(ctx, 320, 180, { ...state, ...changes }, 1, { tag })
  for (const programScene of state.presets) for (const tag of ['LED', 'STREAM']) draw({ programScene }, tag)
  // Taken after the songs have gone live, so the themes below are tried on that text.
  const { liveWorshipState: text } = state
  for (const { id } of state.worshipThemes) draw({ liveWorshipState: { ...text, themeId: id } })
  for (const { id } of state.streamTextThemes) draw({ liveWorshipState: { ...text, streamThemeId: id } }, 'STREAM')
  for (const key of Object.keys(state.secondaryOutputsConfig)) {
    desk.stage.renderSecondaryOutputCanvas(ctx, 320, 180, key, state, 1, desk.telemetry.programTelemetry())
  }

  // Compares ids and not a count, so that a failure names the elements.
  expect([...page.querySelectorAll('[data-fault]')].map(({ id }) => id)).toEqual([])
  expect(page.querySelector('#blackoutBtn')?.checkVisibility()).toBe(true)
  expect(page.querySelector<HTMLCanvasElement>('#programPgmCanvas')?.width).toBeGreaterThan(300)
  expect(page.title).not.toBe('1')
  expect(faults).toEqual([])
  close()
})
