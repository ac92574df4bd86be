/** So often a player opens an address again. */
const TRIES = 3

/** Also said of a file that is gone; one that was read and can't be played has a reason of its own. */
const NOTHING_READ = 'MEDIA_ELEMENT_ERROR'

/**
 * Browsers drop what waits for a connection whenever a network comes or goes, and a player that has just got its
 * address gives up. This one opens it again before anybody hears of it. What it has begun to read it goes on with by itself.
 */
export function patient<Player extends HTMLMediaElement>(player: Player): Player {
  let left = TRIES
  player.addEventListener(
    'error',
    (event) => {
      if (!player.error?.message.startsWith(NOTHING_READ) || left === 0) {
        left = TRIES
        return
      }
      left--
      event.stopImmediatePropagation()
      const isToPlay = !player.paused
      player.load()
      if (isToPlay) player.play().catch(() => {})
    },
    { capture: true },
  )
  player.addEventListener('loadedmetadata', () => {
    left = TRIES
  })
  return player
}
