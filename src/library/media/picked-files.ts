import type { MediaKind } from '#model/media/media-records'
import type { AddedFile } from './bank'

declare global {
  interface Window {
    /** Where the host finds the files of each pick while it asks the browser for their places. */
    pickedFiles?: Record<number, readonly File[]>
  }
}

/** The folder that held a file of a picked tree. */
const folderOf = ({ webkitRelativePath }: File): string | undefined => webkitRelativePath.split('/').at(-2) || undefined

let picks = 0

async function placesOf(files: readonly File[], kind: MediaKind, folder: string): Promise<(string | null)[]> {
  const host = window.morvaneDesktop
  if (!host || files.length === 0) return []
  const pick = picks++
  window.pickedFiles = { ...window.pickedFiles, [pick]: files }
  try {
    return await host.keepPickedFiles({ pick, windowName: window.name, kind, folder })
  } catch (error) {
    console.warn('The picked files stay for today:', error)
    return []
  } finally {
    delete window.pickedFiles?.[pick]
  }
}

/** Files of a picker as the bank takes them in. The host finds them again at each start; without it they serve until the desk closes. */
export async function keepPicked(files: readonly File[], kind: MediaKind, folder: string): Promise<AddedFile[]> {
  const places = await placesOf(files, kind, folder)
  return files.map((file, index) => ({
    name: file.name,
    mimeType: file.type,
    url: places[index] ?? URL.createObjectURL(file),
    kind,
    folder: folderOf(file) ?? folder,
  }))
}

/** Whether a file is gone from the bank at the next start. */
export const isForToday = ({ url = '' }: { url?: string }): boolean => url.startsWith('blob:')
