/*
 * Starts the relay from the settings file named on the command line: it reads and checks them,
 * warns of short keys, then listens. What throws on the way ends in a message with an example.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createRelay } from './relay'
import { readSettings, shortKeys } from './settings'

const file = process.argv[2] ?? 'relay.json'
try {
  const settings = readSettings(JSON.parse(readFileSync(file, 'utf8')))
  for (const place of shortKeys(settings)) {
    console.warn(`Key ${place} in "rooms" is too short: with fewer than 16 letters it can be guessed.`)
  }
  createRelay(settings, join(import.meta.dirname, '../pages')).listen(settings.port, () =>
    console.log(`The relay answers on port ${settings.port}, for ${settings.rooms.length} rooms.`),
  )
} catch (error) {
  console.error(`${file}: ${(error as Error).message}`)
  console.error('It holds, for example: { "port": 8095, "rooms": ["a long key for each church"] }')
  // Only the code is set, so Node ends by itself once nothing is left to do.
  process.exitCode = 1
}
