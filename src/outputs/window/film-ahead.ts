import { chance } from '#model/chance'
import type { VideoAhead, VideoOnAir } from '#model/messages'
import { createPlayer, letGo, load, type OwnPlayer } from './own-player'

/** The film that will probably be launched next, loaded by then. */
export interface FilmAhead {
  player: OwnPlayer
  starting?: ReturnType<typeof setTimeout>
}

export const noFilmAhead = (): FilmAhead => ({ player: createPlayer() })

/** Milliseconds within which the windows begin to load: all at the same moment, they would take the whole machine. */
const SPREAD = 1500

export function loadFilm(ahead: FilmAhead, { url, trimIn }: VideoAhead): void {
  clearTimeout(ahead.starting)
  if (url === ahead.player.url) return
  letGo(ahead.player)
  if (url) ahead.starting = setTimeout(() => load(ahead.player, url, trimIn), SPREAD * chance.random())
}

/** The player that has loaded this film, if there is one; `former` takes its place. */
export function takeFilm(ahead: FilmAhead, { url, launchedAt }: VideoOnAir, former: OwnPlayer): OwnPlayer | undefined {
  clearTimeout(ahead.starting)
  const { player } = ahead
  // A file that was missing may be there by now.
  if (!url || player.url !== url || player.element.error) return undefined
  ahead.player = former
  player.launchedAt = launchedAt
  return player
}
