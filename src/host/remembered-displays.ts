import { join } from 'node:path'
import { readJsonSafe, writeJsonSafe } from './host-files'

/** The display that each window had last, by the window's name: it goes there again, also at the next start. */
export function openRememberedDisplays(dataFolder: string) {
  const file = join(dataFolder, 'zolva_window_displays.json')
  const displays = new Map<string, string>(
    Object.entries(readJsonSafe<Record<string, string> | null>(file, null) ?? {}),
  )

  return {
    of: (windowName: string) => displays.get(windowName),
    /** A window that is closed gives its display up to the next one that fills it. */
    remember(windowName: string, display: string, isOpen: (windowName: string) => boolean = () => true) {
      if (displays.get(windowName) === display) return
      for (const [other, its] of displays) if (its === display && !isOpen(other)) displays.delete(other)
      displays.set(windowName, display)
      writeJsonSafe(file, Object.fromEntries(displays))
    },
  }
}

export type RememberedDisplays = ReturnType<typeof openRememberedDisplays>
