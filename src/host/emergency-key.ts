// A process of its own: where the system has no keyboard to listen to, the listener takes its process down with it.
import { UiohookKey, uIOhook } from 'uiohook-napi'

uIOhook.on('keydown', ({ keycode, shiftKey, ctrlKey, metaKey }) => {
  const isCommand = process.platform === 'darwin' ? metaKey : ctrlKey
  if (keycode === UiohookKey.Escape && shiftKey && isCommand) process.send?.('pressed')
})
uIOhook.start()
process.on('disconnect', () => process.exit())
// An interrupt in the terminal reaches this process too; it ends with the desk.
process.on('SIGINT', () => {})
