import { chance } from '#model/basics/chance'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { computeLiveStageTimerInfo } from '#model/stage/stage-timer'
import { on } from '#state/hub'
import { state } from '#state/state'
import { buildRemoteMobileSnapshot, callTemplates } from './snapshot'

/** Milliseconds. */
const PERIOD = 400
const FRESH = 650
/** What changes within this time goes out together: a hundred phones may call at once. */
const SOON = 50

let latest: { snapshot: RemoteSnapshot; at: number } | undefined

function snapshotNow(): RemoteSnapshot {
  const now = chance.monotonic()
  if (!latest || now - latest.at > FRESH) latest = { snapshot: buildRemoteMobileSnapshot(), at: now }
  return latest.snapshot
}

/** Tells the host what phones and other programs in the building may read. */
function pushLocalStateToIntranetBridge(): void {
  const { vehicles, kids } = state.mainNoticesState
  const { rundown = [], activeRundownIdx = 0, message } = state.stageControlState
  window.morvaneDesktop?.updateBridgeState({
    address: state.remoteBridgeConfig.customManualIp,
    vehicles,
    kids,
    templates: callTemplates(),
    suggestions: { lastVehiclePlate: vehicles.lastValue, lastKidNumber: kids.lastValue },
    rundown,
    activeRundownIdx,
    stageTimer: {
      ...computeLiveStageTimerInfo(state.stageControlState),
      stageMessage: message.visible ? message.text : '',
    },
    remoteSnapshot: snapshotNow(),
  })
}

let isDue = false

/** For who has just pressed and looks at the phone for the answer. */
export function tellHostSoon(): void {
  if (isDue) return
  isDue = true
  setTimeout(() => {
    isDue = false
    latest = undefined
    pushLocalStateToIntranetBridge()
  }, SOON)
}

export function keepHostTold(): void {
  if (!window.morvaneDesktop) return
  setInterval(pushLocalStateToIntranetBridge, PERIOD)
  on(['notices', 'stage'], tellHostSoon)
}
