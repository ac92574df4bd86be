import { backgrounds, overlays } from '#library/scenes/library'
import { playOrPausePreview } from '#live/media-preview/player'
import { toggleBus } from '#live/screens/buses'
import { stackOverlay } from '#live/switcher/overlays'
import type { ScenePreset } from '#model/scenes/scene'
import { actions } from '#state/actions'
import { state } from '#state/state'
import { fireUnifiedExternalCueById } from './cues/catalogue'
import { fireBackground } from './cues/scene-cues'
import { stepSlides } from './step-slides'

const take = () => actions.takePreviewToProgram?.()
const switchOverlays = () => actions.setMasterOverlays?.(!state.masterOverlaysEnabled)
const switchLogo = () => actions.toggleLogo?.()
const switchBlackout = () => actions.toggleBlackout?.()
const flash = () => actions.flash?.()

function clearSlides(): void {
  if (state.liveWorshipState.active) actions.closeLiveWorshipSong?.()
  if (state.livePresentationState.active) actions.closeLivePresentation?.()
}

const verbs = new Map<string, (arg: string) => void>([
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
  ['slide_next', () => stepSlides(1)],
  ['slide_prev', () => stepSlides(-1)],
  ['slide_clear', clearSlides],
  ['direct_item', fireUnifiedExternalCueById],
  ['cue', fireUnifiedExternalCueById],
])

/** The scene that "overlay_2" or "preset" with an id names. What is no number is the first one. */
function sceneOf(verb: string, arg: string, among: readonly ScenePreset[]): ScenePreset | undefined {
  const token = arg || verb.split('_')[1] || '0'
  return state.presets.find(({ id }) => id === token) ?? among[Number.parseInt(token, 10) || 0]
}

/** Verbs that name in themselves what they are about. */
const families: readonly (readonly [beginning: string, run: (verb: string, arg: string) => void])[] = [
  [
    'bus_',
    (verb) => {
      const tag = verb.slice('bus_'.length)
      if (state.SCREEN_TAGS.includes(tag)) toggleBus('program', tag)
    },
  ],
  [
    'overlay',
    (verb, arg) => {
      const scene = sceneOf(verb, arg, overlays())
      if (scene) stackOverlay(scene)
    },
  ],
  [
    'preset',
    (verb, arg) => {
      const scene = sceneOf(verb, arg, backgrounds())
      if (scene) fireBackground(scene, state.extPresetAutoTake)
    },
  ],
]

/** Does what a key, a pad, a control surface or another program asks for. What it doesn't know it lets pass. */
export function executeExternalTrigger(verb: string, arg = ''): void {
  const run = verbs.get(verb)
  if (run) run(arg)
  else families.find(([beginning]) => verb.startsWith(beginning))?.[1](verb, arg)
}
