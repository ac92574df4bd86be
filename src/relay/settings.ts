import { isRecord } from '#model/basics/plain-data'

export interface RelaySettings {
  port: number
  /** The keys of the churches that meet here. Whoever has one commands that church's desk. */
  rooms: readonly string[]
  /** What the relay keeps over a restart. */
  dataFolder: string
  /** Of the desk's registration with Google. Without it no desk can link a Drive. */
  googleClientSecret: string
  googleTokenAddress: string
  /** The style packs that it offers. */
  packsFolder: string
}

const GOOGLE_TOKENS = 'https://oauth2.googleapis.com/token'

const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry): entry is string => typeof entry === 'string' && entry !== '') : []

/** The settings as their file has them; throws where the relay could not serve anybody. */
export function readSettings(file: unknown): RelaySettings {
  const settings = isRecord(file) ? file : {}
  const { port = 8095, rooms, dataFolder = 'relay-data', packsFolder = 'packs' } = settings
  const { googleClientSecret = '', googleTokenAddress = GOOGLE_TOKENS } = settings
  if (typeof port !== 'number' || typeof dataFolder !== 'string' || typeof packsFolder !== 'string')
    throw new Error('"port" is a number, "dataFolder" and "packsFolder" are paths')
  if (typeof googleClientSecret !== 'string' || typeof googleTokenAddress !== 'string')
    throw new Error('"googleClientSecret" and "googleTokenAddress" are texts')
  if (texts(rooms).length === 0) throw new Error('"rooms" lists the key of each church')
  return { port, rooms: texts(rooms), dataFolder, packsFolder, googleClientSecret, googleTokenAddress }
}

const SAFE_KEY = 16

/** The places in the list, from 1, of keys that somebody could guess. The keys themselves stand in no log. */
export const shortKeys = ({ rooms }: RelaySettings): number[] =>
  rooms.flatMap((key, index) => (key.length < SAFE_KEY ? [index + 1] : []))
