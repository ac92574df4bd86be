import { loopingVideo, seek } from '#draw/looping-video'
import { state } from '#state/state'

let playing: { card: HTMLElement; video: HTMLVideoElement } | undefined

function stop(): void {
  if (!playing) return
  const { video } = playing
  playing = undefined
  video.remove()
  // Its decoder is free at once.
  video.removeAttribute('src')
  video.load()
}

function play(card: HTMLElement): void {
  const item = state.videoLoopsBank.find(({ id }) => id === card.dataset.id)
  if (item?.mediaType !== 'video' || item.isUnreadable) return
  const video = loopingVideo(item.url)
  video.className = 'hover-player'
  video.addEventListener('loadedmetadata', () => seek(video, (item.trimIn ?? 0) * (item.duration ?? 0)))
  playing = { card, video }
  // Over the picture, under the buttons
  card.querySelector('.card-badges')?.before(video)
  video.play().catch(() => {})
}

/** The video under the pointer plays in its card: one for the whole grid. */
export function playUnderPointer(grid: HTMLElement): void {
  grid.addEventListener('pointerover', ({ target }) => {
    const card = (target as Element).closest<HTMLElement>('[data-id]')
    if (card === playing?.card) return
    stop()
    if (card) play(card)
  })
  grid.addEventListener('pointerleave', stop)
}
