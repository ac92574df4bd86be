/*
 * Renders whole stage displays on real canvases and checks the texts written, their places and
 * sometimes the pixels. A spy on `fillText` records each text in `written` and still draws it.
 * `live` is built anew before each test, so tests may change it freely, and `textsOf` renders one
 * display and answers its texts in the order of drawing. The later tests call the text fitting
 * directly.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createSurface } from '#draw/surface'
import { chance } from '#model/basics/chance'
import { nothingOnAir, type ProgramState } from '#model/media/program-media'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import type { Slide } from '#model/songs/worship-records'
import { secondaryOutputsAtStart } from '#model/stage/secondary-outputs'
import { DEFAULT_CUSTOM_SLIDE_TAGS } from '#model/stage/slide-tags'
import { drawFittedMultilineSector } from './fitted-text'
import { renderSecondaryOutputCanvas } from './secondary-output'
import type { ProgramTelemetry } from './what-plays'

let live: ProgramState
/** All texts that the canvas was given. */
let written: { text: string; x: number; y: number; size: number; family: string }[] = []

beforeEach(() => {
  written = []
  // Taken before the spy is set, since the mock calls it to draw; read afterwards, it would be the
  // mock itself and recurse without end.
  const { fillText } = CanvasRenderingContext2D.prototype
  vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText').mockImplementation(function (
    this: CanvasRenderingContext2D,
    ...args
  ) {
    // Reads size and family out of the CSS font: `800 26px "Space Mono"` gives 26 and Space Mono.
    // A font that does not match is recorded as 0 and an empty family.
    const [, size = 0, family = ''] = /([\d.]+)px "?([^",]+)/.exec(this.font) ?? []
    written.push({ text: args[0], x: args[1], y: args[2], size: Number(size), family })
    fillText.apply(this, args)
  })
  // A date and time without an offset is read as local time, so the clock shows 20:15:07 in
  // whatever time zone the tests run.
  vi.spyOn(chance, 'wallClock').mockReturnValue(new Date('2026-05-03T20:15:07').getTime())
  live = nothingOnAir()
  live.secondaryOutputsConfig = secondaryOutputsAtStart()
  live.customSlideTags = [...DEFAULT_CUSTOM_SLIDE_TAGS]
})
// Puts the real `fillText` back; otherwise the next `beforeEach` would wrap the spy of the test
// before.
afterEach(() => vi.restoreAllMocks())

const slides: Slide[] = [
  {
    tag: 'CORO',
    text: 'Santo',
    isBlank: false,
    metaTags: { ACORDES: 'G  D', CUE: 'Suave', TAB: 'e|-3-' },
    interleavedLines: [
      { kind: 'chords_plain', text: 'G  D' },
      { kind: 'lyric', text: 'Santo' },
    ],
  },
  { tag: 'VERSO', text: 'Digno\nEs él', isBlank: false, metaTags: {} },
]

interface Case {
  profile?: Partial<SecondaryOutputProfile>
  state?: Partial<ProgramState>
  playing?: ProgramTelemetry
}

let shown = 0
/** What the display says. Each call is one of its own: kept texts are not written again. */
const textsOf = (key: string, { profile, state, playing = {} }: Case = {}) => {
  // The width grows by one with each call, so a drawing kept for an earlier size cannot be reused;
  // reusing it would leave its texts out of `written`.
  const { ctx } = createSurface(1280 + ++shown, 720)
  const profiles = live.secondaryOutputsConfig
  // The profile is changed in a copy, so `live` keeps its own. `state` is spread last in the call
  // below and wins over both.
  const changed = { ...profiles, [key]: { ...(profiles[key] as SecondaryOutputProfile), ...profile } }
  written = []
  renderSecondaryOutputCanvas(
    ctx,
    1280 + shown,
    720,
    key,
    { ...live, secondaryOutputsConfig: changed, ...state },
    0,
    playing,
  )
  return written.map(({ text }) => text)
}
/**
 * A function, because `live` does not exist until `beforeEach` has run.
 */
const song = (): Partial<ProgramState> => ({
  liveWorshipState: { ...live.liveWorshipState, active: true, title: 'Himno', key: 'G', slides },
})
const film = {
  name: 'Clip',
  elapsedSec: 5,
  effectiveDur: 65,
  remSec: 60,
  progressPct: 8,
  paused: false,
  loopItem: false,
}
const video = { ...film, isLiveStream: false, audioEnabled: true, vuLevel: 0 }
const deck = { title: 'Prédica', slideIdx: 0, totalSlides: 9, notes: 'Leer Lucas 5' }

// The lists follow the order of drawing, not the order on the display: the clock before the title,
// the next slide before the notes and words of the current one. The TAB note is missing even for
// the band, because chords set above the words replace it.
test.each<[string, string, Case, string[]]>([
  [
    'the band sings with chords',
    'stage_band',
    {},
    ['20:15:07', 'Himno [CORO] · Tono G', '⏭ SIGUIENTE [VERSO]:', 'Digno', 'Es él', '[CUE] Suave', 'G  D', 'Santo'],
  ],
  [
    'the preacher reads the words alone',
    'stage_pastor',
    {},
    ['20:15:07', 'Himno [CORO] · Tono G', '⏭ SIGUIENTE [VERSO]:', 'Digno', 'Es él', '[CUE] Suave', 'Santo'],
  ],
  [
    'one line of what follows',
    'stage_pastor',
    { profile: { slideMode: 'current_and_first_line', showClock: false, enabledTags: {} } },
    ['Himno [CORO] · Tono G', '⏭ SIGUIENTE [VERSO]:', 'Digno', 'Santo'],
  ],
  [
    'side by side',
    'stage_pastor',
    { profile: { slideMode: 'side_by_side', showHeaderTitle: false, showClock: false, enabledTags: {} } },
    ['● ACTUAL [CORO]', 'Santo', '⏭ SIGUIENTE [VERSO]', 'Digno', 'Es él'],
  ],
])('%s', (_, key, { profile }, expected) => {
  expect(textsOf(key, { profile, state: song() })).toEqual(expected)
})

test('each chord stands above its syllable', () => {
  textsOf('stage_band', { state: song() })
  // The order of `written` puts the chords first. The filter matches whole texts, so the "[CUE]
  // Suave" note does not get in.
  const [chords, words] = written.filter(({ text }) => text === 'G  D' || text === 'Santo')
  // In a monospaced face, equal size and equal start are enough to keep every column aligned.
  expect(chords).toMatchObject({ family: 'Space Mono', size: words?.size, x: words?.x })
})

test('each part of a line that is too long for the display keeps its chords', () => {
  // Both strings are 25 characters long, so a break at one column cuts both at the same place.
  const [chords, words] = ['G     D/F#      Em7     D', 'Santo santo santo es Dios']
  const common = { preserveSpaces: true, font: 'Space Mono', basePx: 40 }
  const blocks = [
    { ...common, text: chords, isAbove: true },
    { ...common, text: words },
  ]
  drawFittedMultilineSector(createSurface(300, 300).ctx, blocks, { x: 0, y: 0, w: 290, h: 290 })
  const lines = written.map(({ text }) => text)
  // More than two lines proves that the pair was broken at least once; otherwise the checks below
  // would pass without testing anything.
  expect(lines.length).toBeGreaterThan(2)
  // Parts alternate between chords and words, so even places are chords and odd ones words. Joined
  // again, they must give the full strings, spaces included.
  expect(lines.filter((_, index) => index % 2 === 0).join('')).toBe(chords)
  expect(lines.filter((_, index) => index % 2 === 1).join('')).toBe(words)
  // No chord or word may be split: each piece between spaces has to occur in the original text.
  const whole = `${chords} ${words}`.split(/ +/)
  expect(lines.flatMap((line) => line.trim().split(/ +/)).filter((word) => !whole.includes(word))).toEqual([])
})

test.each([
  ['a track', { audio: { ...film, name: 'Pista de oración, versión extendida de diez minutos' } }],
  ['a film', { video: { ...video, effectiveDur: 7700 } }],
])('on an upright display the remaining time of %s covers nothing else in its line', (_, playing) => {
  const profile = live.secondaryOutputsConfig.stage_band as SecondaryOutputProfile
  // Large letters on a narrow display are the tight case, and the long name and the long duration
  // in the table make it tighter.
  live.secondaryOutputsConfig = { stage_band: { ...profile, scale: 1.5, mediaOverlayInfo: true } }
  const { ctx } = createSurface(720, 1280)
  renderSecondaryOutputCanvas(ctx, 720, 1280, 'stage_band', live, 0, playing)
  // Keeps the lower half of the display without the percentage, then sorts from left to right, so
  // the first two are the texts that could collide.
  const [left, right] = written.filter(({ text, y }) => y > 640 && !text.endsWith('%')).sort((a, b) => a.x - b.x)
  const widthOf = ({ text = '', size = 0, family = '' } = {}) => {
    ctx.font = `900 ${size}px "${family}"`
    return ctx.measureText(text).width
  }
  // The right text is aligned to its right edge, so its width is subtracted to find where it
  // begins. If either text were missing, its `x` would become NaN and the comparison would fail.
  expect(Number(left?.x) + widthOf(left)).toBeLessThan(Number(right?.x) - widthOf(right))
})

test.each<[string, Case, string]>([
  ['nothing', {}, 'Teleprompter / Púlpito Pastor · EN ESPERA'],
  ['a film', { playing: { video } }, '🎬 VIDEO EN AIRE: Clip'],
  ['a camera', { playing: { video: { ...video, isLiveStream: true } } }, '📹 EN VIVO: Clip'],
  ['a deck', { playing: { presentation: deck } }, '📊 PRESENTACIÓN: Prédica (1/9)'],
  ['music', { playing: { audio: film } }, '🎵 AUDIO EN AIRE: Clip'],
  [
    'a film that it does not follow',
    { profile: { showVideoMonitor: false }, playing: { video } },
    'Teleprompter / Púlpito Pastor · EN ESPERA',
  ],
  ['a film beside a song', { state: { liveWorshipState: undefined }, playing: { video } }, 'Himno [CORO] · Tono G'],
])('with %s on air it is titled so', (_, { state, ...rest }, expected) => {
  // In this table `state` only marks that a song is wanted; the song is made here, because the
  // table is built before `live` exists.
  expect(textsOf('stage_pastor', { ...rest, state: state && song() })).toContain(expected)
})

test.each([
  ['QUEDAN 2 MINUTOS', 1],
  ['HAY UNA EMERGENCIA EN EL SECTOR IZQUIERDO, POR FAVOR HACER UNA PAUSA Y ORAR TODOS JUNTOS POR LA FAMILIA NÚÑEZ', 2],
])('the message "%s" stands on %i line(s) of its band', (text, lines) => {
  const { message } = live.stageControlState
  live.stageControlState = { ...live.stageControlState, message: { ...message, visible: true, blink: false, text } }
  live.stageMessageMotion.progress = 1
  // Leaves only the banner's lines by dropping the idle title and whatever contains a colon, such
  // as the clock. The messages in the table must therefore contain no colon.
  const said = textsOf('stage_band').filter((line) => !/EN ESPERA|:/.test(line))
  expect(said).toHaveLength(lines)
  // Joining the lines with a space must restore the message, so no word was lost at the break.
  expect(said.join(' ')).toBe(`💬 ${text}`)
})

test.each([false, true])('large letters leave the label of the next slide readable: %s', (mediaOverlayInfo) => {
  const slide = createSurface(160, 90)
  // A plain red picture stands in as the next slide, so red under the label means that the picture
  // covers it.
  slide.ctx.fillStyle = '#ff0000'
  slide.ctx.fillRect(0, 0, 160, 90)
  const { ctx } = createSurface(1920, 1080)
  const profile = live.secondaryOutputsConfig.stage_pastor as SecondaryOutputProfile
  live.secondaryOutputsConfig = { stage_pastor: { ...profile, scale: 1.8, mediaOverlayInfo } }
  const presentation = { ...deck, nextImg: slide.canvas }
  renderSecondaryOutputCanvas(ctx, 1920, 1080, 'stage_pastor', live, 0, { presentation })
  const label = written.find(({ text }) => text.startsWith('⏭ SIGUIENTE'))
  if (!label) throw new Error('No label')
  // One pixel near the foot of the label, a little in from its start; the comparison below leaves
  // out alpha.
  const foot = ctx.getImageData(label.x + 20, label.y + 0.35 * label.size, 1, 1).data
  expect([...foot.slice(0, 3)]).not.toEqual([255, 0, 0])
})

test('a deck ends with its last slide, not while the next one loads, and its notes are larger there', () => {
  const notes = 'Leer Lucas 5 '.repeat(60)
  const sizeOfNotes = (slideIdx: number, label: string) => {
    // `deck` has no `nextImg`, so the first slide is the case of a next picture that has not
    // loaded. Index 8 of 9 is the last slide.
    expect(textsOf('stage_pastor', { playing: { presentation: { ...deck, notes, slideIdx } } })).toContain(label)
    return Number(written.find(({ text }) => text.startsWith('Leer'))?.size)
  }
  expect(sizeOfNotes(0, '⏭ SIGUIENTE (2/9)')).toBeLessThan(sizeOfNotes(8, '⏭ FIN DE PRESENTACIÓN'))
})

test('an upright display has room for long notes below the slides', () => {
  // The notes are numbered 0 to 13, so finding "13." shows that the last of them was written.
  const notes = Array.from({ length: 14 }, (_, i) => `${i}. ${'Leer Lucas 5 y esperar '.repeat(4)}`).join('\n')
  const { ctx } = createSurface(1080, 1920)
  renderSecondaryOutputCanvas(ctx, 1080, 1920, 'stage_pastor', live, 0, { presentation: { ...deck, notes } })
  expect(written.some(({ text }) => text.startsWith('13.'))).toBe(true)
})

test('the stage control takes over the display, the sample song shows only when asked for', () => {
  const { timer, message, ...control } = live.stageControlState
  const countdown = {
    ...control,
    message,
    timer: { ...timer, active: true, remainingSec: 61 },
    takeoverMode: 'countdown',
  } as const
  // A song is active too, yet only the takeover's three texts appear. 61 seconds read as 01:01.
  expect(textsOf('stage_band', { state: { ...song(), stageControlState: countdown } })).toEqual([
    'TIEMPO PREDICACIÓN',
    '01:01',
    '🕒 20:15:07',
  ])
  const { ctx } = createSurface(640, 360)
  // No profile is called "gone", so the first one configured is used.
  renderSecondaryOutputCanvas(ctx, 640, 360, 'gone', live, 0, {}, { showSampleWhenIdle: true })
  expect(written.map(({ text }) => text)).toContain('CANCIÓN DE MUESTRA [VERSO 1] · Tono G')
})

test.each([
  [1280, 720],
  [1080, 1920],
])('a countdown of more than an hour fits a display of %i x %i', (w, h) => {
  const { timer } = live.stageControlState
  // 4000 seconds are 1 hour, 6 minutes and 40 seconds, which needs a longer text than minutes and
  // seconds alone.
  Object.assign(live.stageControlState, {
    takeoverMode: 'countdown',
    timer: { ...timer, active: true, remainingSec: 4000, label: 'Tiempo de predicación del pastor invitado' },
  })
  const { ctx } = createSurface(w, h)
  renderSecondaryOutputCanvas(ctx, w, h, 'stage_pastor', live, 0, {})
  const widths = written.map(({ text, size, family }) => {
    ctx.font = `900 ${size}px "${family}"`
    return ctx.measureText(text).width
  })
  // Without this count, a label or clock that was left out would go unnoticed.
  expect(widths).toHaveLength(3)
  expect(Math.max(...widths)).toBeLessThan(w)
})

test.each([
  ['fits as it is', 'Santo', 40, 40],
  ['shrinks until all of it fits', 'Santo santo santo santo santo santo santo santo santo santo santo', 40, 20],
])('a text %s', (_, text, basePx, least) => {
  const { ctx } = createSurface(300, 200)
  drawFittedMultilineSector(ctx, [{ text, basePx }], { x: 0, y: 0, w: 300, h: 90 })
  expect(written.map((line) => line.text).join(' ')).toBe(text)
  expect(written[0]?.size).toBeGreaterThanOrEqual(least)
  // The foot of the lowest line may pass the 90 pixels of the sector by 2 at most.
  expect(Math.max(...written.map(({ y, size }) => y + size))).toBeLessThanOrEqual(92)
})

test('a long word shrinks the text before it is broken', () => {
  const { ctx } = createSurface(300, 200)
  drawFittedMultilineSector(ctx, [{ text: 'Dos rompecabezas', basePx: 50 }], { x: 0, y: 0, w: 250, h: 190 })
  // At 50 pixels the long word is too wide for 250, so seeing it whole means that the size gave
  // way first.
  expect(written.map(({ text }) => text)).toEqual(['Dos', 'rompecabezas'])
})

test('the first line keeps its accents', () => {
  const heightOf = (text: string) => {
    const { ctx } = createSurface(300, 200)
    drawFittedMultilineSector(ctx, [{ text, basePx: 100 }], { x: 10, y: 50, w: 280, h: 150 })
    const { data } = ctx.getImageData(0, 0, 300, 200)
    // The first byte that is not 0 marks the topmost ink on a blank canvas. At 4 bytes a pixel a
    // row has 1200 bytes, so byte 60000 lies in row 50.
    return data.findIndex((value) => value > 0) / (4 * 300)
  }
  // A few pixels of it would be left where it is cut.
  expect(heightOf('O') - heightOf('Ó')).toBeGreaterThan(12)
})
