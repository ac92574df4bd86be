/*
 * Turns a verb, given as text with an optional argument, into a call of the switcher, the slides,
 * the cues or the buses. Whole verbs are looked up in a table first; only what is not found there
 * is tried against the families, which read their target from the verb or the argument. The press
 * is handed on to the calls that take one. Nothing is reported back, so an unknown verb or target
 * simply has no effect.
 */
import { backgrounds, overlays } from '#library/scenes/library'
import { playOrPausePreview } from '#live/media-preview/player'
import { toggleBus } from '#live/screens/buses'
import { stackOverlay } from '#live/switcher/overlays'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { fireUnifiedExternalCueById } from './cues/catalogue'
import { fireBackground } from './cues/scene-cues'
import { stepSlides } from './step-slides'

type Verb = (press: Press, arg: string) => void

/**
 * Actions are looked up at the moment of the press, so they may be put in after this module has
 * loaded; until then the press does nothing.
 */
const take: Verb = (press) => actions.takePreviewToProgram?.(press)
const switchOverlays = () => actions.setMasterOverlays?.(!state.masterOverlaysEnabled)
const switchLogo: Verb = (press) => actions.toggleLogo?.(press)
const switchBlackout: Verb = (press) => actions.toggleBlackout?.(press)
const flash = () => actions.flash?.()

/**
 * Text and presentation are checked separately, so both close if both are active.
 */
function clearSlides(press: Press): void {
  if (state.liveWorshipState.active) actions.closeLiveWorshipSong?.(press)
  if (state.livePresentationState.active) actions.closeLivePresentation?.()
}

/**
 * A Map finds only what was put in; a plain object would also answer to inherited names such as
 * "constructor".
 */
const verbs = new Map<string, Verb>([
  ['take_vivo', take],
  ['take', take],
  ['toggle_overlays', switchOverlays],
  ['overlays', switchOverlays],
  ['toggle_logo', switchLogo],
  ['logo', switchLogo],
  ['toggle_blackout', switchBlackout],
  ['blackout', switchBlackout],
  ['flash_blinder', flash],
  ['flash', flash],
  ['media_play_toggle', playOrPausePreview],
  ['slide_next', (press) => stepSlides(press, 1)],
  ['slide_prev', (press) => stepSlides(press, -1)],
  ['slide_clear', clearSlides],
  ['direct_item', fireUnifiedExternalCueById],
  ['cue', fireUnifiedExternalCueById],
])

/** The scene that "overlay_2" or "preset" with an id names. What is no number is the first one. */
function sceneOf(verb: string, arg: string, among: readonly ScenePreset[]): ScenePreset | undefined {
  // The argument goes before the verb. Of the verb only the piece between the first and second
  // underscore counts: "overlay_2" gives "2", a bare "overlay" gives "0", and an id with an
  // underscore has to come as the argument.
  const token = arg || verb.split('_')[1] || '0'
  // An id wins over a number and is sought among all presets, while a number counts from 0 within
  // the given kind. Beyond the end the answer is undefined, and the callers then do nothing.
  return state.presets.find(({ id }) => id === token) ?? among[Number.parseInt(token, 10) || 0]
}

/** Verbs that name in themselves what they are about. */
const families: readonly (readonly [beginning: string, run: (press: Press, verb: string, arg: string) => void])[] = [
  [
    'bus_',
    (_press, verb) => {
      // All that follows the prefix is the tag, further underscores included.
      const tag = verb.slice('bus_'.length)
      if (state.SCREEN_TAGS.includes(tag)) toggleBus('program', tag)
    },
  ],
  [
    'overlay',
    (press, verb, arg) => {
      const scene = sceneOf(verb, arg, overlays())
      if (scene) stackOverlay(press, scene.id)
    },
  ],
  [
    'preset',
    (press, verb, arg) => {
      const scene = sceneOf(verb, arg, backgrounds())
      if (scene) fireBackground(press, scene, state.extPresetAutoTake)
    },
  ],
]

/** Does what a key, a pad, a control surface or another program asks for. What it doesn't know it lets pass. */
export function executeExternalTrigger(press: Press, verb: string, arg = ''): void {
  // The table has to come first: "overlays" also begins with "overlay" and would otherwise switch
  // the first overlay instead of all of them.
  const run = verbs.get(verb)
  if (run) run(press, arg)
  else families.find(([beginning]) => verb.startsWith(beginning))?.[1](press, verb, arg)
}
