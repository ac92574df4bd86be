/*
 * Keeps the countdowns of the alerts view and the readout of the stage timer current, by a job in
 * the frame loop that writes straight into elements the cards have drawn. It bypasses the
 * templates because time passes without any change of the state that would cause a drawing.
 * runClocks registers the job, and each run recomputes everything from the state.
 */
import { addFrameJob } from '#live/frames/frame-loop'
import { secondsToHide, type Timed } from '#model/notices/hide-by-time'
import { type NoticeKey, noticeKeys } from '#model/notices/notice-records'
import { computeLiveStageTimerInfo } from '#model/stage/stage-timer'
import { state } from '#state/state'
import { element } from '#ui/frame/element'

const timesLeft: Record<NoticeKey, string> = {
  vehicles: 'vehCountdownBadge',
  kids: 'kidsCountdownBadge',
  ticker: 'tickerCountdownBadge',
  fullSlide: 'fullMsgCountdownBadge',
}

function show(id: string, text: string): void {
  const place = element(id)
  // The job runs again and again while most texts change once a second at most, so the comparison
  // avoids needless writes to the page.
  if (place.textContent !== text) place.textContent = text
}

function showTimeLeft(id: string, notice: Timed): void {
  // A notice without a hiding time counts as 0, which empties its badge just as an elapsed time
  // does.
  const seconds = secondsToHide(notice) ?? 0
  show(id, seconds > 0 ? `${seconds}s` : '')
}

function showTimer(): void {
  const control = state.stageControlState
  const { active, isOvertime, isWarning, display } = computeLiveStageTimerInfo(control)
  show('stTimerLiveReadout', display)
  const readout = element('stTimerLiveReadout')
  // Six characters are the longest text without hours, sign included: '-05:00' stays plain,
  // '1:05:00' gets the class.
  readout.classList.toggle('with-hours', display.length > '+00:00'.length)
  // The order decides: a stopped timer is grey whatever else holds, and overtime wins over the
  // warning. The chosen timerColor applies only to a running timer in neither condition.
  readout.style.color = !active
    ? '#6b7280'
    : isOvertime
      ? '#ef4444'
      : isWarning
        ? '#fbbf24'
        : control.timerColor || '#34d399'
}

/** The platform's timer, and how long each notice stays: they go on without a change of the state. */
export const runClocks = (): void =>
  addFrameJob(() => {
    // On other views the badges need not exist, so the job stops before it looks for them.
    if (state.activeView !== 'alerts') return
    for (const key of noticeKeys) showTimeLeft(timesLeft[key], state.mainNoticesState[key])
    showTimeLeft('stMsgAutoHideBadge', state.stageControlState.message)
    showTimer()
  })
