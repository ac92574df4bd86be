// Runs in an empty page: the desk's actions without its screens, with a time of its own. A course takes milliseconds.

import { offerDeckActions } from '#live/decks/start-decks'
import { addFrameJob, startMainLoop } from '#live/frames/frame-loop'
import { offerMediaActions } from '#live/media/start-media'
import { stepProgramMedia } from '#live/media/step-media'
import { offerRunningOrderActions } from '#live/running-order/running-order-actions'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { offerWorshipActions } from '#live/worship/worship-actions'
import { actions } from '#state/actions'
import { faultOf } from './course.js'
import * as console from './in-console.js'
import { pass } from './own-time.js'

offerSwitcherActions()
offerWorshipActions()
offerDeckActions()
offerMediaActions()
offerRunningOrderActions()
actions.showAlert = () => {}
startMainLoop()
addFrameJob(stepProgramMedia)

export const desk = { ...console, wait: pass }

/** Plays these courses, and tells of those that fail. */
export async function playAll(/** @type {number} */ first, /** @type {number} */ count) {
  const faults = []
  for (let seed = first; seed < first + count; seed++) faults.push((await faultOf(desk, seed)) ?? [])
  return faults.flat()
}
