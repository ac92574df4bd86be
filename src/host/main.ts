/*
 * Starts the desk's host and keeps the process alive until that host closes. When startHost gives
 * no host, the desk is already open and the process simply ends. With a display, a forked listener
 * sends key commands, which are called on the host by name; signals lead to the same host's close.
 */
import { fork } from 'node:child_process'
import { join } from 'node:path'
import open from 'open'
import { chooseFolder } from './choose-folder'
import type { EmergencyKey } from './emergency-key'
import { findBrowser } from './find-browser.js'
import { userDataDir } from './host-files'
import { startHost } from './start-host'

const isHeadless = process.platform === 'linux' && !process.env.DISPLAY

const host = await startHost({
  dataFolder: userDataDir(),
  pagesFolder: join(import.meta.dirname, '../pages'),
  updateKeyFile: join(import.meta.dirname, '../../update-key.pem'),
  isHeadless,
  chooseFolder,
  openOutside: open,
}).catch((error) => {
  console.error(error)
  console.error(
    `\nThe desk did not open. Does the browser start by itself, for the user who is logged in at this screen?\n    ${findBrowser()}`,
  )
  process.exit(1)
})

if (!host) {
  console.log('The desk is open already: its window is in front now.')
} else {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => host.close())
  // One failed request must not end what hundreds of people watch.
  process.on('uncaughtException', (error) => console.error(error))

  if (isHeadless) {
    console.log('This machine has no display: the desk runs without windows.')
  } else {
    // Forked because the listener can take its own process down; then only the message below
    // follows and the desk goes on.
    const emergencyKey = fork(join(import.meta.dirname, 'emergency-key.js'), {
      stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
    })
    // Each message is itself the name of a host method, such as 'clearDisplays'.
    emergencyKey.on('message', (key: EmergencyKey) => host[key]())
    emergencyKey.on('exit', () =>
      console.log('This system shares no keys: the emergency keys work in the console alone.'),
    )
  }

  await host.closed
}
// Ends the process even if the channel to the listener is still open; the listener exits when it
// disconnects.
process.exit()
