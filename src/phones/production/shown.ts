import type { ProductionRundownState } from '#model/production/production-records'
import type { computeScheduleSummary, ScheduledCue } from '#model/production/schedule'
import type { shareProduction } from './share-production'
import type { ProductionViewPrefs } from './view-prefs'

/** What every part of the page is drawn from, and how it changes something. */
export interface Shown {
  record: ProductionRundownState
  schedule: ReturnType<typeof computeScheduleSummary>
  prefs: ProductionViewPrefs
  isEditing: boolean
  /** The block in the edit row, as it was when that was opened. */
  edited: ScheduledCue | undefined
  now: () => number
  change: ReturnType<typeof shareProduction>['change']
  type: ReturnType<typeof shareProduction>['type']
  setPrefs: (prefs: ProductionViewPrefs) => void
  setEditMode: (isEditing: boolean) => void
  openEditRow: (cue?: ScheduledCue) => void
}
