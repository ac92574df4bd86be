import { chance } from '#model/basics/chance'
import { noticeOperations } from '#model/notices/notice-operations'
import { raise } from '#state/hub'
import { editRemoteBridge } from '#state/remote-bridge'
import { state } from '#state/state'
import { changeNotices } from './change'
import { playGentleOperatorAlertDing } from './ding'

/** Whom a phone can call. */
export type Called = 'vehicles' | 'kids'

/** Milliseconds that a call waits for the operator. */
const PATIENCE = 14_000

const { callValue, editNotice, toggleNotice } = noticeOperations

let waiting: { key: Called; until: number } | undefined
let timer = 0

/** The call that the operator is asked about; a newer one takes its place. */
export const waitingRequest = () =>
  waiting && {
    key: waiting.key,
    text: state.mainNoticesState[waiting.key].text,
    seconds: Math.max(0, Math.round((waiting.until - chance.monotonic()) / 1000)),
  }

export function dismissRequest(): void {
  clearInterval(timer)
  waiting = undefined
  raise('request')
}

function askOperator(key: Called): void {
  dismissRequest()
  const until = chance.monotonic() + PATIENCE
  waiting = { key, until }
  timer = window.setInterval(() => {
    if (chance.monotonic() >= until) dismissRequest()
    else raise('request')
  }, 1000)
  playGentleOperatorAlertDing()
}

/** Shows it as it reads by now: the operator may have changed its text. */
export function approveRequest(): void {
  const key = waiting?.key
  dismissRequest()
  if (key) changeNotices((before) => toggleNotice(before, key, true))
}

const settings = { vehicles: 'autoAirVehicles', kids: 'autoAirKids' } as const

/** Whether calls go on air without the operator. */
export const isAutoAir = (key: Called): boolean => state.remoteBridgeConfig[settings[key]] !== false

export const setAutoAir = (key: Called, isOn: boolean): void => editRemoteBridge({ [settings[key]]: isOn })

/** The text of a call; {X} stands for the plate or number. */
export const callTemplate = (key: Called): string | undefined =>
  state.remoteBridgeConfig[key === 'vehicles' ? 'vehicleTemplate' : 'kidsTemplate']

/** A phone calls for a car or a child, or takes the call back. */
export function handleIncomingRemoteRoleTrigger(target: string, value: string, visible: boolean): void {
  if (target !== 'vehicles' && target !== 'kids') return
  const wanted = value.trim().toUpperCase()
  const isShown = visible && isAutoAir(target)
  changeNotices((before) => {
    const called = toggleNotice(callValue(before, target, wanted, callTemplate(target)), target, isShown)
    const isNamed = target === 'kids' ? called.kids.number : called.vehicles.plate
    return editNotice(called, target, { isRemote: true, ...(isNamed && { lastValue: wanted }) })
  })
  if (visible && !isShown) askOperator(target)
  else if (waiting?.key === target) dismissRequest()
}
