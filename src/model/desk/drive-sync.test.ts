/*
 * Pins the backup's file name for a church and which storage keys are shared, under which label.
 */
import { expect, test } from 'vitest'
import { isShared, labelForStorageKey } from './drive-sync'
import { getSpaceFilename } from './google-drive'

// In "José (Centro)" the run "é (" becomes one underscore; blanks trim to nothing and take the
// default.
test.each([
  ['Iglesia Central', 'ZOLVA_VJ_Backup_Iglesia_Central.json'],
  ['Iglesia San José (Centro)', 'ZOLVA_VJ_Backup_Iglesia_San_Jos_Centro_.json'],
  ['  ', 'ZOLVA_VJ_Backup_Mi_Iglesia.json'],
])('the church "%s" has the file %s', (churchSpace, name) => {
  expect(getSpaceFilename(churchSpace)).toBe(name)
})

// Two keys stay local despite their prefix; "other" lacks it.
test.each([
  ['zolvavj_songs_v55', true, 'Canciones / Textos'],
  ['zolvavj_sec_outputs_v42', true, 'Config. Salidas / Pantallas'],
  ['morvane_midi_v30', true, 'Configuración'],
  ['zolvavj_gdrive_sync_cfg_v75', false, 'Configuración'],
  ['zolvavj_clean_playlists_v753', false, 'Configuración'],
  ['other', false, 'Configuración'],
])('%s goes to Drive: %s, as "%s"', (key, goes, area) => {
  expect([isShared(key), labelForStorageKey(key)]).toEqual([goes, area])
})
