import { dataAddress } from '#draw/data-address'
import { fileOf } from '#draw/file-of'
import { KEEP_SHOWN } from '#model/desk/bridge'
import type { LiveSyncMessage } from '#model/desk/messages'

/** Milliseconds: a slider that moves costs one copy of the scene in this time. */
const PAUSE = 200

/** What a camera shows, how loud a clip is and what comes next are over with the browser. */
const lastingTypes: readonly string[] = ['STATE_UPDATE', 'VIDEO_SYNC', 'AUDIO_SYNC', 'IMAGE_SYNC', 'PRES_SYNC']

const due = new Map<string, LiveSyncMessage>()
let isBusy = false

/** Gives the host what windows were told last. Those that open after a crash of the browser show it before the console is there again. */
export function keepShown(message: LiveSyncMessage): void {
  if (!lastingTypes.includes(message.type)) return
  due.set(message.type, message)
  if (!isBusy) sendSoon()
}

function sendSoon(): void {
  isBusy = true
  setTimeout(send, PAUSE)
}

async function send(): Promise<void> {
  const messages = [...due]
  due.clear()
  for (const [type, message] of messages) {
    const text = JSON.stringify(await withItsPicture(message))
    await fetch(`/bridge?channel=${KEEP_SHOWN}`, { method: 'POST', body: `${type}\n${text}` }).catch(() => {})
  }
  isBusy = false
  if (due.size > 0) sendSoon()
}

/** Slides and pictures without a file have an address that ends with the browser. */
async function withItsPicture(message: LiveSyncMessage): Promise<LiveSyncMessage> {
  if (message.type === 'IMAGE_SYNC' && message.active) return { ...message, url: await lastingAddress(message.url) }
  if (message.type !== 'PRES_SYNC' || !message.state.active) return message
  const curSlideUrl = await lastingAddress(message.state.curSlideUrl)
  return { ...message, state: { ...message.state, curSlideUrl, prevSlideUrl: '', nextSlideUrl: '' } }
}

async function lastingAddress(address: string): Promise<string> {
  if (!address.startsWith('blob:')) return address
  return fetch(address)
    .then(fileOf)
    .then(dataAddress)
    .catch(() => '')
}
