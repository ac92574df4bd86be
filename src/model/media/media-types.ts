/*
 * Sorts files into image, audio or video by their MIME type and their endings, and turns a tab of
 * the media bank into the kind its items have. The three patterns serve both the full detection
 * and the quicker yes-or-no checks on picked files.
 */
import type { MediaBankTab, MediaKind, MediaType } from './media-records'

const images = /\.(png|jpe?g|webp|gif|bmp|svg|avif|jfif)$/i
const sounds = /\.(mp3|wav|ogg|oga|opus|m4a|flac|aac|wma|aiff?|amr)$/i
const videos = /\.(mp4|webm|mov|mkv|m4v|avi|wmv|ogv)$/i

type FileType = Exclude<MediaType, 'live'>

/** What kind of file it is, by what the system says of it, its name and its address. */
export function detectMediaAssetType(name = '', mimeType = '', url = ''): FileType {
  // The endings are anchored at the end of the text, so "track.mp3?v=2" matches only once its
  // query is cut off.
  const address = url.split('?')[0] ?? ''
  const is = (kind: string, ending: RegExp) =>
    mimeType.trim().toLowerCase().startsWith(`${kind}/`) || ending.test(name.trim()) || ending.test(address.trim())
  // The order decides mixed hints: an image ending beats an audio MIME type. What matches neither
  // test counts as video, even with no hint at all.
  if (is('image', images)) return 'image'
  return is('audio', sounds) ? 'audio' : 'video'
}

type Named = Pick<File, 'name' | 'type'>

/**
 * Unlike detectMediaAssetType, this needs positive evidence: a file with an unknown type and
 * ending is no video here.
 */
export const isVideoFile = ({ name, type }: Named): boolean => type.startsWith('video/') || videos.test(name)

export const isMediaFile = (file: Named): boolean =>
  isVideoFile(file) || /^(image|audio)\//.test(file.type) || images.test(file.name) || sounds.test(file.name)

const kinds: Partial<Record<MediaBankTab, MediaKind>> = {
  media: 'media',
  images: 'image',
  audio: 'audio',
  live_in: 'live',
}

/**
 * The tabs "loops" and "slideshow" have no row in kinds and so both give "loop".
 */
export const tabKeyToKind = (tab: MediaBankTab): MediaKind => kinds[tab] ?? 'loop'
