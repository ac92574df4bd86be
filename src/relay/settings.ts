import { isRecord } from '#model/basics/plain-data'

export interface RelaySettings {
  port: number
  /** The keys of the churches that meet here. Whoever has one commands that church's desk. */
  rooms: readonly string[]
  /** What the relay keeps over a restart. */
  dataFolder: string
}

const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((entry): entry is string => typeof entry === 'string' && entry !== '') : []

/** The settings as their file has them; throws where the relay could not serve anybody. */
export function readSettings(file: unknown): RelaySettings {
  const { port = 8095, rooms, dataFolder = 'relay-data' } = isRecord(file) ? file : {}
  if (typeof port !== 'number' || typeof dataFolder !== 'string')
    throw new Error('"port" is a number, "dataFolder" a path')
  if (texts(rooms).length === 0) throw new Error('"rooms" lists the key of each church')
  return { port, rooms: texts(rooms), dataFolder }
}
