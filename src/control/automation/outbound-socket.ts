import { raise } from '#state/hub'
import { save } from '#state/save'
import { state } from '#state/state'
import { oneSocket, type SocketState } from '../one-socket'
import { type Greeting, greetingIn, identification, isWelcome } from './obs-login'
import { appendExtOutLog } from './sent-log'

/** Milliseconds in which a server that wants to know who is there has said so. */
const GREETING = 400

/** Ready: it takes cues. */
type OutboundState = SocketState | 'ready'

interface Waiting {
  text: string
  tell: (isSent: boolean) => void
}

let now: OutboundState = 'closed'
const waiting: Waiting[] = []
let silence: ReturnType<typeof setTimeout> | undefined
let hasPassword = false
let askPassword: () => Promise<string | null> = async () => null

export const outboundState = (): OutboundState => now

function change(to: OutboundState): void {
  now = to
  raise('sentCues')
}

function getReady(): void {
  if (now !== 'open') return
  change('ready')
  appendExtOutLog('WS', `Conectado a ${state.extOutputConfig.wsUrl}`)
  for (const { text, tell } of waiting.splice(0)) tell(socket.send(text))
}

async function answerGreeting(greeting: Greeting | null, send: (text: string) => void): Promise<void> {
  clearTimeout(silence)
  change('open')
  const password = greeting ? await askPassword() : ''
  hasPassword = Boolean(password)
  if (password === null) socket.close()
  else send(await identification(greeting, password))
}

const socket = oneSocket({
  changed(to) {
    clearTimeout(silence)
    if (to === 'open') silence = setTimeout(getReady, GREETING)
    else for (const { tell } of waiting.splice(0)) tell(false)
    if (to === 'closed' && now === 'open' && hasPassword) appendExtOutLog('WS', 'No aceptó la contraseña', false)
    hasPassword = false
    // The closing that follows a failure tells nothing new.
    if (to !== 'closed' || now !== 'failed') change(to)
  },
  hear(text, send) {
    const greeting = greetingIn(text)
    if (greeting !== undefined) void answerGreeting(greeting, send)
    else if (isWelcome(text)) getReady()
  },
})

/** Connects anew to OBS or any other server. Whoever demands a password has the operator asked; it is kept nowhere. */
export function connectOutboundWebSocket(address: string, ask: typeof askPassword): void {
  const wsUrl = (address || state.extOutputConfig.wsUrl || 'ws://127.0.0.1:4455').trim()
  askPassword = ask
  state.extOutputConfig = { ...state.extOutputConfig, wsUrl }
  save('extOutputConfig')
  socket.connect(wsUrl)
}

/** Sends a text as soon as the server takes some, and answers whether it did. */
export const sendOutbound = async (text: string): Promise<boolean> =>
  now === 'open' ? new Promise((tell) => waiting.push({ text, tell })) : socket.send(text)
