import { stateFields } from '#model/desk/state-fields'
import { DEFAULT_MINISTRY_INFO } from '#model/ministry/ministry-records'
import { readMinistry } from '#model/ministry/read-ministry'
import { readRecord, type Stored } from './stored-values'

/** The church's profile and logo. */
export const loadMinistry = (stored: Stored) => ({
  ministryInfo: readMinistry(
    readRecord(stored, stateFields.ministryInfo.key) ?? structuredClone(DEFAULT_MINISTRY_INFO),
  ),
  ministryLogoDataUrl: stored.text(stateFields.ministryLogoDataUrl.key) ?? '',
})
