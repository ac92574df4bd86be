import { readdir, realpath } from 'node:fs/promises'
import { basename, dirname, extname, join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { compareNames } from '#model/basics/compare-names'
import type { MediaFile } from '#model/desk/bridge'
import { readJsonSafe, writeJsonSafe } from './host-files'

const extensions: Record<MediaFile['mediaType'], string[]> = {
  video: ['.mp4', '.webm', '.mov', '.mkv', '.m4v'],
  image: ['.png', '.jpg', '.jpeg', '.webp', '.gif', '.svg'],
  audio: ['.mp3', '.wav', '.ogg', '.m4a', '.aac', '.flac'],
}

const typeByExtension = new Map(
  Object.entries(extensions).flatMap(([type, list]) => list.map((extension) => [extension, type])) as [
    string,
    MediaFile['mediaType'],
  ][],
)

const mediaTypeOf = (file: string) => typeByExtension.get(extname(file).toLowerCase())

/** The media files directly inside a folder; none when it is gone or cannot be read. */
export async function scanMediaFolderFiles(folderPath: string | undefined): Promise<MediaFile[]> {
  if (!folderPath) return []
  const entries = await readdir(folderPath, { withFileTypes: true }).catch(() => [])
  entries.sort((a, b) => compareNames(a.name, b.name))
  return entries.flatMap((entry) => {
    // On a stick that was in a Mac each "clip.mp4" has a "._clip.mp4" beside it, which nothing can play.
    const mediaType = entry.isFile() && !entry.name.startsWith('.') && mediaTypeOf(entry.name)
    if (!mediaType) return []
    const url = pathToFileURL(join(folderPath, entry.name)).href
    return [{ name: entry.name, url, mediaType, folder: basename(folderPath) }]
  })
}

const textsIn = (content: object) => Object.values(content).filter((value) => typeof value === 'string')

/** The folders that the operator picked, kept in the data folder. */
export function openMediaFolders(dataFolder: string) {
  const latestFile = join(dataFolder, 'zolva_media_folders.json')
  const everyFile = join(dataFolder, 'zolva_picked_folders.json')
  const latest = () => readJsonSafe<Record<string, string> | null>(latestFile, null) ?? {}
  /** Scenes go on naming files of folders that were picked long ago. */
  const every = new Set(
    [readJsonSafe<object | null>(everyFile, null) ?? [], latest()].flatMap(textsIn).map((path) => resolve(path)),
  )

  return {
    filesOf: (kind: string) => scanMediaFolderFiles(latest()[kind]),

    remember(kind: string, folder: string) {
      every.add(folder)
      writeJsonSafe(everyFile, [...every])
      writeJsonSafe(latestFile, { ...latest(), [kind]: folder })
    },

    /** The path behind a file address, when it is a media file that the operator offered: no link may lead out of its folder. */
    async offeredFile(address: string): Promise<string | undefined> {
      const asked = fileURLToPath(address)
      const folder = dirname(asked)
      if (!mediaTypeOf(asked) || !every.has(folder)) return undefined
      const file = await realpath(asked)
      return mediaTypeOf(file) && dirname(file) === (await realpath(folder)) ? file : undefined
    },
  }
}

export type MediaFolders = ReturnType<typeof openMediaFolders>
