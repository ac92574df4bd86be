import { chance } from '#model/basics/chance'
import type { VideoAhead, VideoOnAir } from '#model/desk/messages'
import { createPlayer, letGo, load, type OwnPlayer } from './own-player'

/** The film that will probably be launched next, loaded by then. */
export interface FilmAhead {
  player: OwnPlayer
  /** Where it begins, as a part of its length. */
  trimIn: number
  starting?: ReturnType<typeof setTimeout>
}

export const noFilmAhead = (): FilmAhead => ({ player: createPlayer(), trimIn: 0 })

/** Milliseconds within which the windows begin to load: all at the same moment, they would take the whole machine. */
const SPREAD = 1500

export function loadFilm(ahead: FilmAhead, { url, trimIn }: VideoAhead): void {
  clearTimeout(ahead.starting)
  if (url === ahead.player.url && trimIn === ahead.trimIn) return
  letGo(ahead.player)
  ahead.trimIn = trimIn
  if (url) ahead.starting = setTimeout(() => load(ahead.player, url, trimIn), SPREAD * chance.random())
}

/** Whether the In mark has been moved since: the hall would see what the operator has cut off. */
const beginsElsewhere = ({ trimIn }: FilmAhead, { currentTime, elapsedSec, duration }: VideoOnAir): boolean =>
  Math.abs(currentTime - elapsedSec - trimIn * duration) > 0.1

/** The player that has loaded this film, if there is one; `former` takes its place. */
export function takeFilm(ahead: FilmAhead, video: VideoOnAir, former: OwnPlayer): OwnPlayer | undefined {
  clearTimeout(ahead.starting)
  const { player } = ahead
  const { url, launchedAt } = video
  // A file that was missing may be there by now.
  if (!url || player.url !== url || player.element.error || beginsElsewhere(ahead, video)) return undefined
  ahead.player = former
  player.launchedAt = launchedAt
  return player
}
