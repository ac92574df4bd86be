import { createHash, randomBytes } from 'node:crypto'
import { chmodSync, linkSync, mkdirSync, readdirSync, rmSync } from 'node:fs'
import { connect, createServer, type Server } from 'node:net'
import { join } from 'node:path'

/** Whether a desk listens there. One that is too busy to answer is still there. */
const call = (door: string) =>
  new Promise<boolean>((resolve) => {
    const caller = connect(door, () => caller.end(() => resolve(true)))
    caller.on('error', ({ code }: NodeJS.ErrnoException) => resolve(code !== 'ECONNREFUSED' && code !== 'ENOENT'))
  })

const isTaken = ({ code }: NodeJS.ErrnoException) => code === 'EADDRINUSE' || code === 'EEXIST'

function openDoor(door: string, onCall: () => void): Promise<Server> {
  const server = createServer((caller) => {
    caller.on('error', () => {}).end()
    onCall()
  })
  return new Promise((resolve, reject) => {
    server.on('error', reject)
    server.listen(door, () => resolve(server))
  })
}

/** What a church stores is nobody else's. */
function keepToOwner(folder: string): void {
  try {
    chmodSync(folder, 0o700)
  } catch (error) {
    // A memory stick knows no owners.
    console.warn('Others can read the data folder:', error)
  }
}

/** Windows itself takes away the door of a desk that was killed. */
async function takePipe(dataFolder: string, onCall: () => void): Promise<Server | undefined> {
  const pipe = `\\\\.\\pipe\\zolva-${createHash('sha256').update(dataFolder).digest('hex')}`
  try {
    return await openDoor(pipe, onCall)
  } catch (error) {
    if (!isTaken(error as NodeJS.ErrnoException)) throw error
    await call(pipe)
    return undefined
  }
}

const doorOf = (folder: string, number: number) => join(folder, `desk-${number}.sock`)

const numbersIn = (folder: string) =>
  readdirSync(folder).flatMap((name) => {
    const [, number] = /^desk-(\d+)\.sock$/.exec(name) ?? []
    return number ? [Number(number)] : []
  })

/**
 * Gives a door the next number, unless the desk behind the last one answers. Somebody listens behind a door before
 * it has a number, and the last number is never taken away: so of two desks that start at once only one gets the next.
 */
async function numberDoor(folder: string, door: string): Promise<boolean> {
  const last = Math.max(0, ...numbersIn(folder))
  if (last > 0 && (await call(doorOf(folder, last)))) return false
  const own = last + 1
  try {
    linkSync(door, doorOf(folder, own))
  } catch (error) {
    if (isTaken(error as NodeJS.ErrnoException)) return numberDoor(folder, door)
    throw error
  }
  const numbers = numbersIn(folder)
  // Others have come since this one looked, and tidied up.
  const isLast = numbers.every((number) => number <= own)
  for (const number of isLast ? numbers.filter((each) => each < own) : [own])
    rmSync(doorOf(folder, number), { force: true })
  return isLast || numberDoor(folder, door)
}

async function takeNumber(folder: string, onCall: () => void): Promise<Server | undefined> {
  const door = join(folder, `desk-${randomBytes(3).toString('hex')}.new`)
  const server = await openDoor(door, onCall)
  let isOurs = false
  try {
    isOurs = await numberDoor(folder, door)
  } finally {
    rmSync(door, { force: true })
    if (!isOurs) server.close()
  }
  return isOurs ? server : undefined
}

/**
 * Takes the data folder for this desk, since two desks would spoil each other's data.
 * When another one has it, that one is called and the answer is nothing.
 */
export function takeDataFolder(dataFolder: string, onCall: () => void): Promise<Server | undefined> {
  mkdirSync(dataFolder, { recursive: true, mode: 0o700 })
  keepToOwner(dataFolder)
  return process.platform === 'win32' ? takePipe(dataFolder, onCall) : takeNumber(dataFolder, onCall)
}
