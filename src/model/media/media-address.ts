const folder = '/media/'

/** Where the desk's own pages load a stored media address from: they may not open files themselves, so the host serves them. */
export const mediaAddress = (stored: string): string =>
  stored.startsWith('file://') ? folder + stored.slice('file://'.length) : stored

/** The stored address behind a path of the host, or nothing when the path leads elsewhere. */
export const storedMediaAddress = (path: string): string | undefined =>
  path.startsWith(folder) ? `file://${path.slice(folder.length)}` : undefined
