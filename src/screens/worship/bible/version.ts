/*
 * Names the Bible version in use, 'NTV' when none is set.
 */
import { state } from '#state/state'

export const versionInUse = (): string => state.activeBibleVersion || 'NTV'
