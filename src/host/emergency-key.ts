// A process of its own: where the system has no keyboard to listen to, the listener takes its process down with it.
import { UiohookKey, uIOhook } from 'uiohook-napi'

/** What a key asks of the host. */
export type EmergencyKey = 'clearDisplays' | 'closeEverything'

uIOhook.on('keydown', ({ keycode, shiftKey, ctrlKey, altKey, metaKey }) => {
  if (keycode !== UiohookKey.Escape) return
  const isCommand = process.platform === 'darwin' ? metaKey : ctrlKey
  if (altKey && (ctrlKey || shiftKey)) process.send?.('closeEverything' satisfies EmergencyKey)
  else if (shiftKey && isCommand) process.send?.('clearDisplays' satisfies EmergencyKey)
})
uIOhook.start()
process.on('disconnect', () => process.exit())
// An interrupt in the terminal reaches this process too; it ends with the desk.
process.on('SIGINT', () => {})
