import { seek } from '#draw/looping-video'
import { page } from '#draw/page'
import { loadVideoPicture } from '#draw/video-picture'
import { captureOf } from '#library/media/offline'
import { or } from '#model/basics/arithmetic'
import { chance } from '#model/basics/chance'
import { type ClipClock, clipTimes, knownLength, timeByNow, timeInLoop } from '#model/media/clip-times'
import type { OnAirMedia } from '#model/media/media-records'
import { programSound } from './sound-way'

/** Waits for an event of a player, or for its failure. */
const happens = (player: HTMLMediaElement, event: string) =>
  new Promise<void>((resolve, reject) => {
    const waiting = new AbortController()
    const { signal } = waiting
    player.addEventListener(event, () => resolve(waiting.abort()), { signal })
    player.addEventListener('error', () => reject(waiting.abort() ?? player.error), { signal })
  })

export function applySettings(player: HTMLMediaElement, item: Readonly<OnAirMedia>): void {
  // A player that loads starts again from its default rate.
  player.defaultPlaybackRate = player.playbackRate = or(item.speed, 1)
  player.muted = item.audioEnabled === false
  player.volume = item.volume ?? 1
}

/** Milliseconds. The console of a hidden window is told of no frames. */
const LONGEST_WAIT = 300

/** A video says that it has a picture a moment before it can be drawn: the program would be black until then. */
async function canBeDrawn(player: HTMLMediaElement, firstFrame: Promise<unknown>): Promise<void> {
  if (!(player instanceof HTMLVideoElement) || player.videoWidth === 0) return
  const canBeSeen = firstFrame.then(() => loadVideoPicture(player))
  await Promise.race([canBeSeen, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))])
}

/** Whether the player has this clip. One that failed may find its file by now. */
export const holds = (player: HTMLMediaElement, { url = '' }: Readonly<Pick<OnAirMedia, 'url'>>): boolean =>
  url !== '' && player.getAttribute('src') === page.mediaAddress(url) && !player.error

function startOf(player: HTMLMediaElement, item: Readonly<OnAirMedia>, clock?: Readonly<ClipClock>): number {
  const { from, to, length } = clipTimes(player, item)
  if (!clock) return from
  const seconds = timeByNow(clock)
  if (item.loopItem) return timeInLoop(seconds, to, length)
  // From its very end a player would start over.
  return seconds > to ? to - BEFORE_END : seconds
}

/**
 * Makes a player ready to start: it has its first picture, and stands at the In mark or where `clock` is by then.
 * Each launch has its own, so that what loads late can't disturb what plays.
 */
export async function loadClip(player: HTMLMediaElement, item: Readonly<OnAirMedia>, clock?: ClipClock): Promise<void> {
  if (holds(player, item)) applySettings(player, item)
  else await loadFirstFrame(player, item)
  const start = startOf(player, item, clock)
  // A camera has no beginning to go to.
  if (item.mediaType === 'live' || Math.abs(player.currentTime - start) < 0.001) return
  seek(player, start)
  await happens(player, 'seeked')
}

async function loadFirstFrame(player: HTMLMediaElement, item: Readonly<OnAirMedia>): Promise<void> {
  if (item.mediaType === 'live') player.srcObject = captureOf(item) ?? null
  else player.src = page.mediaAddress(item.url ?? '')
  applySettings(player, item)
  programSound.lead(player)
  const firstFrame = new Promise(
    (resolve) => player instanceof HTMLVideoElement && player.requestVideoFrameCallback(resolve),
  )
  await happens(player, 'loadeddata')
  await canBeDrawn(player, firstFrame)
}

/** Players of files that have ended. The browser keeps each that ever sounded, so the next clip gets one of them. */
const used = new Set<HTMLMediaElement>()

export function usedPlayer<Kind extends 'video' | 'audio'>(kind: Kind): HTMLElementTagNameMap[Kind] | undefined {
  const player = [...used].find(({ localName }) => localName === kind)
  if (player) used.delete(player)
  return player as HTMLElementTagNameMap[Kind] | undefined
}

/** Lets go of the file or camera. The browser keeps only so many players that hold one. */
export function releasePlayer(player: HTMLMediaElement): void {
  if (player.hasAttribute('src')) used.add(player)
  player.pause()
  programSound.letGo(player)
  player.srcObject = null
  player.removeAttribute('src')
  player.load()
}

export const play = (player: HTMLMediaElement): void => void player.play().catch(() => {})

/** Starts again at the In mark. */
export function restart(player: HTMLMediaElement, item: Readonly<OnAirMedia>): void {
  seek(player, clipTimes(player, item).from)
  play(player)
}

/** Seconds before its Out mark at which a clip ends. */
const BEFORE_OUT = 0.08
/** Seconds before its end at which a loop starts over: its decoder would take a while to begin anew. */
const BEFORE_END = 0.045

/** An Out mark at the very end is none: there a clip ends by itself. */
const isAtMark = (player: HTMLMediaElement, item: Readonly<OnAirMedia>) =>
  (item.trimOut ?? 1) < 0.995 && clipTimes(player, item).remaining <= BEFORE_OUT

/** Whether nothing is left to play of a clip that stands. */
export const isOver = (player: HTMLMediaElement, item: Readonly<OnAirMedia>): boolean =>
  player.ended || isAtMark(player, item)

/** Whether the clip that plays has come to its Out mark, or where a loop starts over. */
export function isAtOut(player: HTMLMediaElement, item: Readonly<OnAirMedia>): boolean {
  if (player.paused || player.seeking || !knownLength(player.duration)) return false
  return isAtMark(player, item) || (item.loopItem === true && clipTimes(player, item).remaining <= BEFORE_END)
}

/** Milliseconds from one step of a fade to the next. */
const STEP = 40

/** Turns the sound down within so many milliseconds, also on a busy machine; the answer calls it off. */
export function fadeSound(player: HTMLMediaElement, milliseconds: number, atEnd: () => void): () => void {
  const { volume } = player
  const startedAt = chance.monotonic()
  const timer = setInterval(() => {
    const left = 1 - (chance.monotonic() - startedAt) / milliseconds
    player.volume = Math.max(0, volume * left)
    if (left > 0) return
    clearInterval(timer)
    atEnd()
  }, STEP)
  return () => clearInterval(timer)
}
