import { createHash } from 'node:crypto'
import { chmodSync, mkdirSync, rmSync } from 'node:fs'
import { connect, createServer, type Server } from 'node:net'
import { join } from 'node:path'

/** Where a desk that runs on this data folder can be called. */
const doorOf = (dataFolder: string) =>
  process.platform === 'win32'
    ? `\\\\.\\pipe\\zolva-${createHash('sha256').update(dataFolder).digest('hex')}`
    : join(dataFolder, 'desk.sock')

const call = (door: string) =>
  new Promise<boolean>((resolve) => {
    const caller = connect(door, () => caller.end(() => resolve(true)))
    caller.on('error', () => resolve(false))
  })

/** What a church stores is nobody else's. */
function keepToOwner(folder: string): void {
  try {
    chmodSync(folder, 0o700)
  } catch (error) {
    // A memory stick knows no owners.
    console.warn('Others can read the data folder:', error)
  }
}

/**
 * Takes the data folder for this desk, since two desks would spoil each other's data.
 * When another one has it, that one is called and the answer is nothing.
 */
export async function takeDataFolder(dataFolder: string, onCall: () => void): Promise<Server | undefined> {
  mkdirSync(dataFolder, { recursive: true, mode: 0o700 })
  keepToOwner(dataFolder)
  const door = doorOf(dataFolder)
  const open = () =>
    new Promise<Server | undefined>((resolve, reject) => {
      const server = createServer((caller) => {
        caller.on('error', () => {}).end()
        onCall()
      })
      server.on('error', (error: NodeJS.ErrnoException) =>
        error.code === 'EADDRINUSE' ? resolve(undefined) : reject(error),
      )
      server.listen(door, () => resolve(server))
    })

  const server = await open()
  if (server || (await call(door))) return server
  // Left behind by a desk that was killed.
  rmSync(door, { force: true })
  return open()
}
