import { access, readdir, realpath } from 'node:fs/promises'
import { basename, dirname, extname, join, resolve } from 'node:path'
import { fileURLToPath, pathToFileURL } from 'node:url'
import { compareNames } from '#model/basics/compare-names'
import type { MediaFile, PickedFiles, SavedMediaFolders } from '#model/desk/bridge'
import { detectMediaAssetType, isMediaFile } from '#model/media/media-types'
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

const addressOf = (path: string) => pathToFileURL(path).href

/** The media files directly inside a folder; none when it is gone or cannot be read. */
export async function scanMediaFolderFiles(folderPath: string): Promise<MediaFile[]> {
  const entries = await readdir(folderPath, { withFileTypes: true }).catch(() => [])
  entries.sort((a, b) => compareNames(a.name, b.name))
  return entries.flatMap((entry) => {
    // On a stick that was in a Mac each "clip.mp4" has a "._clip.mp4" beside it, which nothing can play.
    const mediaType = entry.isFile() && !entry.name.startsWith('.') && mediaTypeOf(entry.name)
    if (!mediaType) return []
    return [{ name: entry.name, url: addressOf(join(folderPath, entry.name)), mediaType, folder: basename(folderPath) }]
  })
}

const textsIn = (content: object) =>
  Object.values(content)
    .flat()
    .filter((value) => typeof value === 'string')

type Kind = keyof SavedMediaFolders

/** A file that the operator picked by itself, and where it belongs. */
interface PickedFile {
  kind: Kind
  folder: string
}

function kindOf(path: string, { kind }: PickedFiles): Kind {
  const type = detectMediaAssetType(path)
  if (type === 'video') return kind === 'media' ? 'videos' : 'loops'
  return type === 'image' ? 'images' : 'audio'
}

const isThere = (path: string) =>
  access(path).then(
    () => true,
    () => false,
  )

/** The folders and files that the operator picked, kept in the data folder. */
export function openMediaFolders(dataFolder: string) {
  const foldersFile = join(dataFolder, 'zolva_media_folders.json')
  const everyFile = join(dataFolder, 'zolva_picked_folders.json')
  const filesFile = join(dataFolder, 'zolva_picked_files.json')
  const deletedFile = join(dataFolder, 'zolva_deleted_files.json')

  /** One folder of a kind stands there by itself, more in a list. */
  const folders = readJsonSafe<Record<string, string | string[]> | null>(foldersFile, null) ?? {}
  const foldersOf = (kind: string) => [folders[kind] ?? []].flat()
  /** Scenes go on naming files of folders that were picked long ago. */
  const every = new Set(
    [readJsonSafe<object | null>(everyFile, null) ?? [], folders].flatMap(textsIn).map((path) => resolve(path)),
  )
  const files = new Map(Object.entries(readJsonSafe<Record<string, PickedFile> | null>(filesFile, null) ?? {}))
  /** They stay on the disk, and out of the bank. */
  const deleted = new Set(readJsonSafe<string[] | null>(deletedFile, null) ?? [])

  function bringBack(isWanted: (path: string) => boolean): void {
    const back = [...deleted].filter(isWanted)
    for (const path of back) deleted.delete(path)
    if (back.length > 0) writeJsonSafe(deletedFile, [...deleted])
  }

  async function pickedFilesOf(wanted: string): Promise<MediaFile[]> {
    const paths = [...files].filter(([path, { kind }]) => kind === wanted && !deleted.has(path))
    const found = await Promise.all(paths.map(([path]) => isThere(path)))
    return paths
      .filter((_, index) => found[index])
      .map(([path, { folder }]) => ({
        name: basename(path),
        url: addressOf(path),
        mediaType: detectMediaAssetType(path),
        folder,
      }))
  }

  return {
    /** What the operator has taken in and not deleted since. */
    async filesOf(kind: string): Promise<MediaFile[]> {
      const inFolders = (await Promise.all(foldersOf(kind).map(scanMediaFolderFiles))).flat()
      const left = inFolders.filter(({ url }) => !deleted.has(fileURLToPath(url)))
      return [...left, ...(await pickedFilesOf(kind))]
    },

    remember(kind: string, folder: string) {
      every.add(folder)
      folders[kind] = [...new Set([...foldersOf(kind), folder])]
      writeJsonSafe(everyFile, [...every])
      writeJsonSafe(foldersFile, folders)
      bringBack((path) => dirname(path) === folder)
    },

    /** Answers the address of each file by which it is found again; none for what lies nowhere or is no media. */
    rememberFiles(paths: readonly string[], picked: PickedFiles): (string | null)[] {
      const isKept = (path: string) => path !== '' && isMediaFile({ name: path, type: '' })
      const kept = paths.filter(isKept)
      for (const path of kept) {
        if (!files.has(path) || deleted.has(path))
          files.set(path, { kind: kindOf(path, picked), folder: picked.folder })
      }
      bringBack((path) => kept.includes(path))
      const isWritten = writeJsonSafe(filesFile, Object.fromEntries(files))
      return paths.map((path) => (isWritten && isKept(path) ? addressOf(path) : null))
    },

    forget(addresses: readonly string[]) {
      for (const address of addresses) deleted.add(fileURLToPath(address))
      writeJsonSafe(deletedFile, [...deleted])
    },

    /** The path behind a file address, when it is a media file that the operator offered: no link may lead out of its folder. */
    async offeredFile(address: string): Promise<string | undefined> {
      const asked = fileURLToPath(address)
      if (files.has(asked)) return asked
      const folder = dirname(asked)
      if (!mediaTypeOf(asked) || !every.has(folder)) return undefined
      const file = await realpath(asked)
      return mediaTypeOf(file) && dirname(file) === (await realpath(folder)) ? file : undefined
    },
  }
}

export type MediaFolders = ReturnType<typeof openMediaFolders>
