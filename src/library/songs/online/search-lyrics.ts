import { asText, records } from '#model/basics/plain-data'
import { state } from '#state/state'
import { zolvaSafeFetchJson } from '../../safe-fetch'

export interface FoundLyrics {
  title: string
  artist: string
  album: string
  /** As the service has them: some with the time before each line. */
  lyrics: string
}

const timeStamp = /\[\d{1,2}:\d{2}(?:\.\d{1,3})?\]/g

export const withoutTimes = (lyrics: string): string => lyrics.replaceAll('\r\n', '\n').replace(timeStamp, '')

const readTrack = (track: Record<string, unknown>): FoundLyrics => ({
  title: asText(track.trackName) || asText(track.name),
  artist: asText(track.artistName),
  album: asText(track.albumName),
  lyrics: asText(track.plainLyrics) || asText(track.syncedLyrics),
})

/** Songs with their words from the lyrics service, each by its title and artist once. Fails with the reason. */
export async function searchLyrics(query: string): Promise<FoundLyrics[]> {
  const answer = await zolvaSafeFetchJson(
    `${state.lyricsServiceAddress}/api/search?${new URLSearchParams({ q: query })}`,
  )
  const found = new Map<string, FoundLyrics>()
  for (const track of records<Record<string, unknown>>(answer).map(readTrack)) {
    const key = `${track.title}\n${track.artist}`.toLowerCase()
    if (track.lyrics && !found.has(key)) found.set(key, track)
  }
  return [...found.values()]
}
