import { chance } from '#model/basics/chance'
import type { Song, SongType } from '#model/songs/worship-records'

const fileNames = { song: 'zolvavj_canciones_db.json', text: 'vadavez_ovurud_az.orod' } as const

/** Begins what names the program in its exports. */
export const APP = 'Zolva VJ Studio'

/** A whole library as a file, which the import reads again. */
export const exportedLibrary = (type: SongType, songs: readonly Song[]): File =>
  new File(
    [JSON.stringify({ app: `${APP} v4.2`, exportedAt: new Date(chance.wallClock()).toISOString(), songs }, null, 2)],
    fileNames[type],
    { type: 'application/json' },
  )
