import { busesInUse } from '#model/screens/buses'
import { state } from './state'

/** The buses that some screen listens to, in the order of the screens. */
export const getActiveOutputBusTags = (): string[] => busesInUse(state.screens)
