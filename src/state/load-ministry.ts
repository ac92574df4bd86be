import { stateFields } from '#model/desk/state-fields'
import { ministryAtStart } from '#model/ministry/ministry-records'
import { readRecordLike, type Stored } from './stored-values'

/** The church's profile and logo. */
export const loadMinistry = (stored: Stored) => ({
  ministryInfo: { ...ministryAtStart(), ...readRecordLike(stored, stateFields.ministryInfo.key, ministryAtStart()) },
  ministryLogoDataUrl: stored.text(stateFields.ministryLogoDataUrl.key) ?? '',
})
