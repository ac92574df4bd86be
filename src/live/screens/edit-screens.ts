import { broadcastState, scheduleLightBroadcastState } from '#live/windows/live-sync'
import { newId } from '#model/basics/chance'
import type { MasterPicture } from '#model/desk/messages'
import { arrangeScreens } from '#model/screens/arrange'
import { withSoleBusOn } from '#model/screens/buses'
import type { OutputScreen } from '#model/screens/output-records'
import { blendOfOverlaps } from '#model/screens/overlap'
import { masterSize } from '#outputs/master-size'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'

function keepScreens(): void {
  const routing = withSoleBusOn(state.busRouting, state.screens)
  if (routing !== state.busRouting) {
    state.busRouting = routing
    save('busRouting')
  }
  save('screens')
  raise('setup')
}

/** Puts these screens in place of those in use: the one way that every edit takes. */
export function setScreens(screens: OutputScreen[]): void {
  state.screens = screens
  keepScreens()
  broadcastState()
}

const withChanges = (id: string, changes: Partial<OutputScreen>) =>
  state.screens.map((screen) => (screen.id === id ? { ...screen, ...changes } : screen))

export const editScreen = (id: string, changes: Partial<OutputScreen>): void => setScreens(withChanges(id, changes))

/** For what changes with every step of a slider or a letter. */
export function editScreenLightly(id: string, changes: Partial<OutputScreen>): void {
  state.screens = withChanges(id, changes)
  keepScreens()
  scheduleLightBroadcastState()
}

/** While a box is dragged: the desk's own pictures follow, the hall when `setScreens` ends the drag. */
export function moveScreen(id: string, changes: Partial<OutputScreen>): void {
  state.screens = withChanges(id, changes)
}

export const deleteScreen = (id: string): void => setScreens(state.screens.filter((screen) => screen.id !== id))

/** Adds a screen of so many pixels, and answers its id. */
export function addScreen(width: number, height: number): string {
  const [masterWidth, masterHeight] = masterSize(state)
  const id = newId('scr')
  const screen: OutputScreen = {
    id,
    name: `Pantalla #${state.screens.length + 1} (${width}×${height})`,
    tag: 'LED',
    x: 0.05,
    y: 0.1,
    w: Math.min(1, width / masterWidth),
    h: Math.min(1, height / masterHeight),
    stageX: 0.1,
    stageY: 0.2,
    stageScale: 1,
    stageRot: 0,
    enabledLayers: {},
  }
  setScreens([...state.screens, screen])
  return id
}

/** Answers whether there was a screen to move. */
export function autoArrangeScreens(): boolean {
  if (state.screens.every(({ lockOutput }) => lockOutput)) return false
  setScreens(arrangeScreens(state.screens))
  return true
}

/** Blends every screen as far as it overlaps others. */
export function blendOverlaps(): void {
  const { screens } = state
  setScreens(
    screens.map((screen) => ({
      ...screen,
      ...blendOfOverlaps(
        screen,
        screens.filter((other) => other !== screen),
      ),
    })),
  )
}

/** What all outputs have in common. */
export function setMaster(changes: Partial<MasterPicture>): void {
  Object.assign(state, changes)
  raise('setup')
  if (changes.masterWidth) raise('view', 'catalogue')
  scheduleLightBroadcastState()
}

/** The screens keep their part of the master picture, and so get other sizes in pixels. */
export const setMasterSize = (masterWidth: number, masterHeight: number): void =>
  actions.setMaster?.({ masterWidth, masterHeight })
