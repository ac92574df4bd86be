/*
 * Carries out a command from outside by handing it to a registered action, to the overlay switcher
 * or to a button of the page. An action that is not registered is passed over in silence.
 */
import { showOverlays } from '#live/switcher/overlays'
import type { ProgramCommand } from '#model/desk/messages'
import { followCountdown } from '#model/scenes/countdown'
import { actions } from '#state/actions'
import { pressedOutside } from '#state/press'
import { state } from '#state/state'
import { broadcastState } from './live-sync'

/** Commands that other programs send over the channel of the windows. The second console asks for actions by name. */
export function obeyProgram(command: ProgramCommand): void {
  const press = pressedOutside()
  switch (command.cmd) {
    case 'take_preset':
      if (command.goLive) actions.takeScene?.(press, command.presetId)
      else actions.preparePresetInPreview?.(command.presetId)
      return
    case 'toggle_overlay':
      // The list replaces nothing by itself: a missing one is handed on as an empty one.
      showOverlays(command.activeOverlayIds ?? [])
      if (command.countdownSync) followCountdown(state, command.countdownSync)
      // The snapshot goes out at the end of the task, so overlays and countdown travel together.
      broadcastState()
      return
    case 'master_btn':
      document.getElementById(command.btnId)?.click()
      return
    case 'pres_action':
      if (command.sub === 'go') actions.goLiveWithPresentation?.(press, command.presId ?? '', command.slideIdx)
      else if (command.sub === 'jump')
        actions.jumpToPresentationSlide?.(press, command.slideIdx ?? 0, command.presId, true)
      else if (command.sub === 'close') actions.closeLivePresentation?.()
  }
}
