import { scheduleLightBroadcastState } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import type { SecondaryOutputProfile } from '#model/screens/output-records'
import { newSecondaryOutput } from '#model/stage/secondary-outputs'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

type Profiles = Record<string, SecondaryOutputProfile>

function setProfiles(profiles: Profiles): void {
  state.secondaryOutputsConfig = profiles
  save('secondaryOutputsConfig')
  raise('stage')
  // Most of it is set by sliders and letters.
  scheduleLightBroadcastState()
}

const withChanges = (key: string, changes: Partial<SecondaryOutputProfile>): Profiles => {
  const profile = state.secondaryOutputsConfig[key]
  return profile ? { ...state.secondaryOutputsConfig, [key]: { ...profile, ...changes } } : state.secondaryOutputsConfig
}

/** Changes what a display for the people on the platform shows, also while it is on. */
export const editProfile = (key: string, changes: Partial<SecondaryOutputProfile>): void =>
  setProfiles(withChanges(key, changes))

/** For a colour that is still being dragged: it is stored when it is chosen. */
export function editProfileLightly(key: string, changes: Partial<SecondaryOutputProfile>): void {
  state.secondaryOutputsConfig = withChanges(key, changes)
  raise('stage')
  scheduleLightBroadcastState()
}

/** Answers the key of the new display. */
export function addProfile(name: string): string {
  const key = `sec_custom_${chance.wallClock()}`
  setProfiles({ ...state.secondaryOutputsConfig, [key]: newSecondaryOutput(key, name) })
  return key
}

/** The stream has to stay, and one other. */
export const isDeletable = (key: string): boolean =>
  key !== 'stream_lower' && Object.keys(state.secondaryOutputsConfig).length > 1

export function deleteProfile(key: string): void {
  if (!isDeletable(key)) return
  const { [key]: _deleted, ...others } = state.secondaryOutputsConfig
  setProfiles(others)
}

/** The name under which an output is found on the network. */
export const outputKeyOf = (profileKey: string): string =>
  profileKey === 'stream_lower' ? 'stream' : `sec/${profileKey}`
