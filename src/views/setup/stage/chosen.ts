import { raise } from '#state/hub'
import { state } from '#state/state'

let chosen = ''

/** The display that is being set up; the first one when that was deleted. */
export const chosenProfile = (): string =>
  chosen in state.secondaryOutputsConfig ? chosen : (Object.keys(state.secondaryOutputsConfig)[0] ?? '')

export function chooseProfile(key: string): void {
  if (key === chosenProfile()) return
  chosen = key
  raise('stage')
}
