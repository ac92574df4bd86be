import { newId } from '#model/basics/chance'
import { masterSide } from '#model/screens/master-side'
import type { OutputLayoutPreset } from '#model/screens/output-records'
import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { setMasterSize, setScreens } from './edit-screens'

export const activeLayout = (): OutputLayoutPreset | undefined =>
  state.outputLayoutPresets.find(({ id }) => id === state.activeOutputLayoutId)

/** Stores the layouts, and answers whether they were kept. */
function setLayouts(layouts: OutputLayoutPreset[]): Promise<boolean> {
  state.outputLayoutPresets = layouts
  raise('setup')
  return save('outputLayoutPresets', 'activeOutputLayoutId')
}

/** Whether some layout has the screens in use: else they are gone once another one comes. */
export function isMappingKept(): boolean {
  const mapping = JSON.stringify(state.screens)
  return state.outputLayoutPresets.some(({ screens }) => JSON.stringify(screens) === mapping)
}

/** Puts a layout's screens and master size in use. */
export function applyOutputLayoutPreset(id: string): void {
  const layout = state.outputLayoutPresets.find((each) => each.id === id)
  if (!layout) return
  state.activeOutputLayoutId = id
  save('activeOutputLayoutId')
  const [width, height] = [masterSide(layout.masterW), masterSide(layout.masterH)]
  if (width && height) setMasterSize(width, height)
  state.selectedScreenId = layout.screens[0]?.id ?? ''
  setScreens(structuredClone(layout.screens))
}

const inUse = () => ({
  masterW: state.masterWidth,
  masterH: state.masterHeight,
  screens: structuredClone(state.screens),
})

/** Gives the active layout what is in use now, and answers whether that was kept. */
export async function updateActiveLayout(): Promise<boolean> {
  const active = activeLayout()
  if (!active) return false
  return setLayouts(state.outputLayoutPresets.map((layout) => (layout === active ? { ...layout, ...inUse() } : layout)))
}

export function saveAsNewLayout(name: string): Promise<boolean> {
  const layout = { id: newId('outlay'), name, ...inUse() }
  state.activeOutputLayoutId = layout.id
  return setLayouts([...state.outputLayoutPresets, layout])
}

export const renameLayout = (id: string, name: string): Promise<boolean> =>
  setLayouts(state.outputLayoutPresets.map((layout) => (layout.id === id ? { ...layout, name } : layout)))

/** The last one stays. After the active one the first of the others comes into use. */
export function deleteLayout(id: string): void {
  const [first, ...others] = state.outputLayoutPresets.filter((layout) => layout.id !== id)
  if (!first) return
  setLayouts([first, ...others])
  if (id === state.activeOutputLayoutId) applyOutputLayoutPreset(first.id)
}
