import { loadPictureAhead } from '#draw/pictures'
import { chance } from '#model/basics/chance'
import type { MediaMessage, VideoOnAir } from '#model/desk/messages'
import type { LivePresentationState } from '#model/media/media-records'
import { SEEN } from '#program/moves'
import type { MediaFitSettings } from '#scene/media-fit'
import { loadFilm, takeFilm } from './film-ahead'
import { type LatestPicture, loadAhead, showNext } from './latest-picture'
import { frameOnTop, type MediaOnAir, stillOnTop, videoAlpha } from './media-on-air'
import { copyOf, follow, isNewTo, lasting, letGo } from './own-player'

export function takeMediaMessage(media: MediaOnAir, message: MediaMessage): void {
  switch (message.type) {
    case 'VIDEO_SYNC':
      if (message.active) startVideo(media, message)
      else stopVideo(media, message.fadeOutMs)
      return
    case 'AUDIO_SYNC':
      media.audio = message.active ? message : undefined
      return
    case 'VU_SYNC':
      if (media.video) media.video = { ...media.video, vuLevel: message.vuLevel }
      return
    case 'IMAGE_SYNC':
      media.imageName = message.active ? message.name : ''
      if (message.active) showOver(media, media.image, message.url, message)
      else showNext(media.image, '')
      return
    case 'PRES_SYNC':
      showDeck(media, message.state.active && !message.state.closing ? message.state : undefined)
      return
    case 'PRES_AHEAD':
      loadAhead(media.slide, message.slideUrl)
      return
    case 'VIDEO_AHEAD':
      loadFilm(media.filmAhead, message)
      return
    case 'IMAGE_AHEAD':
      // The console tells of what can't be read.
      loadPictureAhead(message.url, message.copy).catch(() => {})
      return
    case 'LIVE_FRAME_SYNC':
      // A camera that fades out keeps its last still.
      if (message.active) showNext(media.liveFrame, message.frameUrl)
      else if (!media.fadeOut) showNext(media.liveFrame, '')
  }
}

/** What is on air leaves before this window has loaded what follows it: its last frame stands in. */
function showOver(media: MediaOnAir, picture: LatestPicture, url: string, placement: MediaFitSettings): void {
  const before = url && !picture.shown?.image && !media.fadeOut ? frameOnTop(media) : undefined
  if (before) picture.shown = { ...before, address: '', image: copyOf(before.source) }
  showNext(picture, url, placement)
}

function showDeck(media: MediaOnAir, deck?: LivePresentationState): void {
  const { slide } = media
  const { curSlideUrl = '', nextSlideUrl = '', fitMode } = deck ?? {}
  media.deck = deck
  if (slide.newest?.address !== curSlideUrl) loadAhead(slide, curSlideUrl)
  showOver(media, slide, curSlideUrl, { fitMode })
  loadAhead(slide, nextSlideUrl)
}

function startVideo(media: MediaOnAir, video: VideoOnAir): void {
  const { player, fadeOut, liveFrame } = media
  // A video that was fading out does not come back while the next one loads.
  const before = fadeOut && isNewTo(player, video) ? stillOnTop(media) : frameOnTop(media)
  if (video.isLiveStream) {
    player.element.pause()
    // Once: a busy window that copied it anew with each word of the camera never came to load a still.
    if (!media.video?.isLiveStream && !liveFrame.shown?.image) player.frameBefore = lasting(before)
  } else if (video.url) {
    const loaded = isNewTo(player, video) ? takeFilm(media.filmAhead, video, player) : undefined
    if (loaded) {
      loaded.frameBefore = lasting(before)
      media.player = loaded
      letGo(player)
    }
    follow(media.player, video, before)
  }
  media.video = video
  media.fadeOut = undefined
}

function stopVideo(media: MediaOnAir, fadeOutMs = 0): void {
  const from = videoAlpha(media)
  if (fadeOutMs > 0 && from > 0.01) {
    media.fadeOut = { startedAt: chance.monotonic(), lasts: fadeOutMs, from }
    return
  }
  media.player.element.pause()
  media.player.frameBefore = undefined
  media.video = undefined
  media.fadeOut = undefined
  showNext(media.liveFrame, '')
}

/** Lets the player rest once its video has faded out. Call it with every frame. */
export function stepMedia(media: MediaOnAir): void {
  if (media.fadeOut && videoAlpha(media) <= SEEN) stopVideo(media)
}
