import type { MediaType } from './media-records'

const images = /\.(png|jpe?g|webp|gif|bmp|svg|avif|jfif)$/i
const sounds = /\.(mp3|wav|ogg|oga|opus|m4a|flac|aac|wma|aiff?|amr)$/i
const videos = /\.(mp4|webm|mov|mkv|m4v|avi|wmv|ogv)$/i

type FileType = Exclude<MediaType, 'live'>

/** What kind of file it is, by what the system says of it, its name and its address. */
export function detectMediaAssetType(name = '', mimeType = '', url = ''): FileType {
  const address = url.split('?')[0] ?? ''
  const is = (kind: string, ending: RegExp) =>
    mimeType.trim().toLowerCase().startsWith(`${kind}/`) || ending.test(name.trim()) || ending.test(address.trim())
  if (is('image', images)) return 'image'
  return is('audio', sounds) ? 'audio' : 'video'
}

export const isVideoFile = ({ name, type }: { name: string; type: string }): boolean =>
  type.startsWith('video/') || videos.test(name)
