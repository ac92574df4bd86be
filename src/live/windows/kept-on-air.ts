import { loopingVideo } from '#draw/looping-video'
import { loadPicture } from '#draw/pictures'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { type KeptField, keptFields } from '#model/desk/state-fields'
import type { LivePresentationState } from '#model/media/media-records'
import { type CountdownSync, countdownSyncOf, followCountdown } from '#model/scenes/countdown'
import { type LogoSource, noLogo } from '#model/scenes/logo-source'
import { stepProgramFades } from '#program/media-fades'
import { type State, state } from '#state/state'

type OnAir = Pick<State, KeptField> & { countdown: CountdownSync }

/** Its pictures are stored with the deck: each step would send megabytes. */
const withoutPictures = (deck: LivePresentationState): LivePresentationState => ({
  ...deck,
  prevSlideUrl: '',
  curSlideUrl: '',
  nextSlideUrl: '',
})

const onAirNow = (): OnAir => ({
  ...(Object.fromEntries(keptFields.map((field) => [field, state[field]])) as Pick<State, KeptField>),
  programScene: getEffectiveProgramScene(state),
  livePresentationState: withoutPictures(state.livePresentationState),
  countdown: countdownSyncOf(state),
})

const partsOf = (value: unknown): unknown[] => (value instanceof Object ? Object.values(value) : [value])

const told = new Map<string, unknown[]>()

/** The deck and the countdown are put together anew each time, so a record is compared by its parts. */
function hasChanged([name, value]: [string, unknown]): boolean {
  const before = told.get(name)
  const parts = partsOf(value)
  told.set(name, parts)
  return parts.length !== before?.length || parts.some((part, index) => part !== before[index])
}

/** Gives the host, which outlives this window and its browser, what has changed on air. */
export function keepOnAir(): void {
  window.morvaneDesktop?.keepOnAir(Object.fromEntries(Object.entries(onAirNow()).filter(hasChanged)))
}

/** Pictures and players don't travel: only their address does. A picked film is gone, and the stored logo takes its place. */
const withMedia = (logo: LogoSource): LogoSource =>
  logo.url.startsWith('blob:')
    ? noLogo()
    : {
        ...logo,
        imageEl: logo.type === 'image' ? loadPicture(logo.url) : null,
        videoEl: logo.type === 'video' ? loopingVideo(logo.url) : null,
      }

/** What was on air when the console broke down. The host has nothing for one that was opened anew. */
export const onAirBefore = await recall().catch((error) => {
  console.error('What was on air is lost:', error)
  return undefined
})

async function recall(): Promise<OnAir | undefined> {
  if (!window.morvaneDesktop || state.IS_COMPANION_CONTROL_WIN) return undefined
  const before = (await window.morvaneDesktop.recallOnAir()) as Partial<OnAir>
  // After too many breakdowns the desk begins fresh, but what was covered stays so.
  if (!before.programScene && before.isBlackout) Object.assign(state, { isBlackout: true, blackoutAlpha: 1 })
  return before.programScene && (before as OnAir)
}

/** The console goes on where it was. */
export function bringBackOnAir({ countdown, logoSource, ...shown }: OnAir): void {
  // Until the next take or toggle nothing fades, here or in a window that opens now: all of it was on air already.
  const { stageControlState, mainNoticesState } = state
  Object.assign(state, shown, { logoSource: withMedia(logoSource), transitionType: 'cut' })
  // Such lists are stored with each change, and may have come from another computer since.
  state.stageControlState = { ...state.stageControlState, rundown: stageControlState.rundown }
  const { ticker } = state.mainNoticesState
  state.mainNoticesState = {
    ...state.mainNoticesState,
    ticker: { ...ticker, presets: mainNoticesState.ticker.presets },
  }
  followCountdown(state, countdown)
  stepProgramFades(state, Infinity, Infinity)
}
