import { followSongOnAir } from './edit-song'

/** Milliseconds without news, after which the store has what both consoles wrote. */
const PAUSE = 1000

let isOwed = false
let timer: ReturnType<typeof setTimeout> | undefined

/** The second console has changed the words on air. They lack what was written here in the same moment. */
export function wordsComeFromThere(): void {
  isOwed = true
  clearTimeout(timer)
}

/** The library has joined what was written there: soon the hall shows the words of both. */
export function wordsAreJoined(): void {
  if (!isOwed) return
  clearTimeout(timer)
  timer = setTimeout(() => {
    isOwed = false
    followSongOnAir()
  }, PAUSE)
}
