/*
 * Runs the metronome against a made-up clock and fake sound nodes, and checks when slides step,
 * when clicks sound and which tempo results. Each test moves the clock with `play`, which lets the
 * real 25 ms tick run, while the fakes write steps and clicks into arrays shared by the tests. The
 * metronome starts once and keeps its count between tests, so the state is set anew and the count
 * restarted before each one. At 130 a beat lasts about 461.5 ms, so a slide of 4 bars lasts about
 * 7385 ms and one of 2 bars about 3692 ms.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { chance } from '#model/basics/chance'
import { autoBarsAtStart, liveWorshipAtStart } from '#model/songs/worship-records'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { resetAutoBarsPhaseOnSlideChange, setWorshipAutoBpm, shownBeat, startMetronome } from './metronome'
import { switchAutoBars } from './settings'
import { tapTempo } from './tap-tempo'

let now = 0
/** When each click sounds, in milliseconds, with its first frequency and its device. */
let clicks: [time: number, frequency: number, device: string][] = []
let steps: number[] = []
let isRefused = false

class FakeSound {
  state = 'running'
  destination = {}
  device = ''
  /**
   * Runs 5 seconds ahead of the page's clock, less up to 20 ms within a block: at 39 ms it reads
   * 5.02.
   */
  get currentTime() {
    // In blocks, as the real one
    return 5 + Math.floor(now / 20) / 50
  }
  async setSinkId(id: string) {
    if (isRefused) throw new Error('Unplugged')
    this.device = id
  }
}

class FakeNode {
  gain = { setValueAtTime() {}, exponentialRampToValueAtTime() {} }
  frequency = {
    setValueAtTime: (frequency: number, at: number) =>
      clicks.push([Math.round((at - 5) * 1000), frequency, this.context.device]),
    exponentialRampToValueAtTime() {},
  }
  constructor(readonly context: FakeSound) {}
  connect = (to: unknown) => to
  /**
   * `dropNextClick` calls this on the oscillator that was set last, so the newest entry is the one
   * to take back.
   */
  disconnect() {
    clicks.pop()
  }
  start() {}
  stop() {}
}

async function play(milliseconds: number): Promise<void> {
  for (const end = now + milliseconds; now < end; ) {
    // The clock moves before the timers fire, so that the tick already reads the new time.
    now += 25
    await vi.advanceTimersByTimeAsync(25)
  }
}

const slide = (bars?: number) => ({ tag: '', text: 'a', isBlank: false, metaTags: {}, bars })

beforeAll(() => {
  // Must come before `startMetronome`, or its interval would run on real time.
  vi.useFakeTimers()
  chance.monotonic = () => now
  vi.stubGlobal('AudioContext', FakeSound)
  vi.stubGlobal('OscillatorNode', FakeNode)
  vi.stubGlobal('GainNode', FakeNode)
  startMetronome()
  actions.stepWorshipSlide = (delta) => {
    steps.push(now)
    state.liveWorshipState = { ...state.liveWorshipState, slideIdx: state.liveWorshipState.slideIdx + delta }
    // Does nothing while the metronome itself steps, which is what keeps the beat going across
    // slides.
    resetAutoBarsPhaseOnSlideChange()
  }
})

beforeEach(() => {
  now = 0
  steps = []
  clicks = []
  isRefused = false
  state.IS_COMPANION_CONTROL_WIN = false
  state.previewAudioSinkId = ''
  state.worshipAutoBarsState = { ...autoBarsAtStart(), metronomeAudio: true, enabled: true, bpm: 130 }
  state.liveWorshipState = { ...liveWorshipAtStart(), active: true, refId: 'a', slides: [slide(), slide(2), slide()] }
  // Comes after the state is set, because it takes the slide and the length of a beat from there.
  resetAutoBarsPhaseOnSlideChange()
})

test('slides follow the band, one click a beat, until the last one has had its bars', async () => {
  const beat = 60_000 / 130
  await play(41 * beat)
  expect(steps.map((time) => Math.floor(time / beat))).toEqual([16, 24])
  expect(state.worshipAutoBarsState.enabled).toBe(false)
  expect(state.liveWorshipState.slideIdx).toBe(2)

  // The click that first wakes the sound is lost, so the last 40 are taken; ten of them are
  // downbeats.
  const heard = clicks.slice(-40)
  const gaps = heard.slice(1).map(([time], index) => time - (heard[index]?.[0] ?? 0))
  expect(Math.min(...gaps)).toBeGreaterThan(beat - 2)
  expect(Math.max(...gaps)).toBeLessThan(beat + 2)
  expect(heard.filter(([, frequency]) => frequency === 1560)).toHaveLength(10)
})

test('a slide changed by hand or by the other console counts from its first bar', async () => {
  await play(7000)
  state.liveWorshipState = { ...state.liveWorshipState, slideIdx: 1 }
  await play(50)
  expect(shownBeat).toEqual({ inBar: 0, bar: 0, bars: 2 })
  await play(3000)
  expect(steps).toEqual([])
  await play(1000)
  expect(steps).toHaveLength(1)
})

test('a tempo set in the other console leaves the beat where it is', async () => {
  await play(7000)
  // About 15.2 of 16 beats are over, so the rest takes some 180 ms at 260. Counting from the start
  // at the new tempo would step at once.
  state.worshipAutoBarsState = { ...state.worshipAutoBarsState, bpm: 260 }
  await play(100)
  expect(steps).toEqual([])
  await play(200)
  expect(steps).toHaveLength(1)
})

test('the second console does not start what runs in the main one, nor switch it off there', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  await play(9000)
  expect([steps, clicks]).toEqual([[], []])
  switchAutoBars({ enabled: true })
  // Without this the 9 seconds already past would count, and the slide would step at once.
  resetAutoBarsPhaseOnSlideChange()
  await play(9000)
  expect(steps).toHaveLength(1)
  switchAutoBars({ enabled: false })
  setWorshipAutoBpm(80)
  expect(state.worshipAutoBarsState).toMatchObject({ enabled: true, metronomeAudio: true, bpm: 80 })
})

test('a slide that comes by its bars and shows a moment later leaves the beat where it is', async () => {
  const stepNow = actions.stepWorshipSlide
  actions.stepWorshipSlide = () => {
    steps.push(now)
    setTimeout(() => {
      state.liveWorshipState = { ...state.liveWorshipState, slideIdx: state.liveWorshipState.slideIdx + 1 }
    }, 500)
  }
  await play(24.5 * (60_000 / 130))
  actions.stepWorshipSlide = stepNow
  expect(steps.map((time) => Math.floor(time / (60_000 / 130)))).toEqual([16, 24])
})

test('after a sleep the slides are not made up for', async () => {
  // Only the clock jumps, no ticks run: the time would cover several slides, yet one step follows
  // and the count restarts.
  now += 60_000
  await play(1000)
  expect(steps).toHaveLength(1)
})

test('the click sounds on the device for cues, or not at all', async () => {
  isRefused = true
  state.previewAudioSinkId = 'cue'
  await play(2000)
  expect(clicks).toEqual([])
  isRefused = false
  // A click that finds the device not reached tries again and stays silent itself; later ones
  // sound.
  await play(2000)
  expect(new Set(clicks.map(([, , device]) => device))).toEqual(new Set(['cue']))
})

test.each([
  [[0, 500], 120],
  [[0, 100, 1000, 1500, 2000, 2500, 3000], 120],
  [[0, 200], 260],
  [[0, 2400], 35],
  [[0, 2401], 77],
])('taps at %j give %d', (times, bpm) => {
  setWorshipAutoBpm(77)
  // Keeps the taps of one case far from those of another; the number of taps separates the two
  // cases that give 120.
  now += 10_000_000 + bpm * 10_000 + times.length * 100_000
  for (const time of times) tapTempo(now + time)
  expect(state.worshipAutoBarsState.bpm).toBe(bpm)
})

test.each([
  ['', 120],
  ['x', 120],
  [300, 260],
  [72.5, 73],
])('%j typed as a tempo is %d', (typed, bpm) => {
  setWorshipAutoBpm(typed)
  expect(state.worshipAutoBarsState.bpm).toBe(bpm)
})

test('a passage waits for the operator, and the next song goes on by its bars', async () => {
  const song = state.liveWorshipState
  state.liveWorshipState = { ...song, itemType: 'verse', refId: 'verse_a' }
  await play(30_000)
  expect([steps, state.worshipAutoBarsState.enabled]).toEqual([[], true])
  // The song counts from its return, not from before the passage, so its first step comes after
  // about 7.4 seconds.
  state.liveWorshipState = song
  await play(8000)
  expect(steps).toHaveLength(1)
})
