/*
 * Turns one automation rule into one outgoing cue by MIDI, OSC, HTTP or WebSocket. The protocol of
 * the rule picks the sender, which fills what the rule leaves open from the output settings or
 * from fixed values. Where text is sent, the name told by the event takes the place of {name}. The
 * result goes to the log, failures of MIDI and HTTP included; an HTTP rule without an address
 * sends and logs nothing.
 */
import { clamp, or } from '#model/basics/arithmetic'
import { reasonOf } from '#model/basics/reason-of'
import type { AutomationMeta, AutomationRule } from '#model/control/automation-records'
import { state } from '#state/state'
import { sendOscByBridge } from '../bridge-socket'
import { hasMidi, midiAccess } from '../midi/access'
import { sendOutbound } from './outbound-socket'
import { appendExtOutLog } from './sent-log'

/** From a note to its end, in milliseconds. */
const NOTE_LENGTH = 120

/**
 * Rules may hold numbers as text. '12' gives 12, '' and undefined give the other value, and 0
 * stays 0, which a plain || would lose.
 */
const whole = (value: unknown, otherwise: number): number => {
  const number = Number.parseInt(String(value), 10)
  return Number.isNaN(number) ? otherwise : number
}

/**
 * The name is given by a function, because in a replacement string '$&' and the like have a
 * meaning. Only the first {name} is replaced.
 */
const withName = (text: string, name: string): string => text.replace('{name}', () => name)

/** A song may be called 'El "Sí"': in JSON it stays one text. */
function inJson(text: string, name: string): string {
  // Between two quotes the name is part of a text and gets escaped; in '{"n":{name}}' it goes in
  // bare, so 5 stays a number.
  const isText = /"[^"]*\{name\}[^"]*"/.test(text)
  // The slice takes off the quotes that stringify puts around the name, as the template has its
  // own.
  return withName(text, isText ? JSON.stringify(name).slice(1, -1) : name)
}

async function sendMidi(rule: AutomationRule): Promise<void> {
  if (!hasMidi()) {
    appendExtOutLog('MIDI OUT', 'Web MIDI no disponible', false)
    return
  }
  // Channels count from 1 to 16 here but from 0 to 15 in the status byte, hence the - 1 when
  // sending.
  const channel = clamp(or(whole(rule.midiCh, 1), 1), 1, 16)
  const number = clamp(whole(rule.midiNum, 60), 0, 127)
  const value = clamp(whole(rule.midiVal, 127), 0, 127)
  const { midiOutId } = state.extOutputConfig
  try {
    const { outputs } = await midiAccess()
    // With no output chosen all of them get the cue. A chosen one that is not there leaves an
    // empty list, logged below as not sent.
    const ports = [...outputs.values()].filter(({ id }) => !midiOutId || id === midiOutId)
    const isControl = rule.midiType === 'cc'
    for (const port of ports) {
      port.send([(isControl ? 0xb0 : 0x90) + channel - 1, number, value])
      if (!isControl) endNote(port, channel, number)
    }
    const what = isControl ? `CC#${number}=${value}` : `Note#${number} Vel=${value}`
    const summary = `Ch${channel} ${what} (${ports.length} puerto/s)`
    appendExtOutLog(isControl ? 'MIDI CC' : 'MIDI NOTE', summary, ports.length > 0)
  } catch (error) {
    appendExtOutLog('MIDI ERR', reasonOf(error), false)
  }
}

/**
 * Runs by timer after the cue is logged, outside the try of sendMidi, and so needs one of its own.
 */
function endNote(port: MIDIOutput, channel: number, number: number): void {
  setTimeout(() => {
    try {
      port.send([0x80 + channel - 1, number, 0])
    } catch {
      // The device was unplugged, and its note with it.
    }
  }, NOTE_LENGTH)
}

async function sendOsc(rule: AutomationRule, name: string): Promise<void> {
  const { oscHost, oscPort } = state.extOutputConfig
  const packet = {
    host: (rule.oscHost || oscHost || '127.0.0.1').trim(),
    port: whole(rule.oscPort || oscPort, 8000),
    address: rule.oscAddress?.trim() || '/cue/1',
    arg: withName(String(rule.oscArg ?? ''), name),
  }
  const summary = `${packet.host}:${packet.port} ${packet.address} ${packet.arg}`
  if (window.morvaneDesktop) {
    const { ok, error } = await window.morvaneDesktop.sendOscPacket(packet)
    appendExtOutLog('OSC UDP', ok ? summary : `${summary} (${error})`, ok)
  } else if (sendOscByBridge(packet)) appendExtOutLog('OSC WS', summary)
  else appendExtOutLog('OSC SIM', `${summary} (Abrí el EXE Desktop para UDP directo)`, false)
}

interface WebCue {
  method: string
  body?: string
}

/** Any answer will do: lights and doors often answer oddly. */
async function request(url: string, { method, body }: WebCue): Promise<void> {
  const { morvaneDesktop } = window
  if (!morvaneDesktop) {
    // Without leave of the receiver a page sends no JSON, but the same text.
    await fetch(url, { method, body, mode: 'no-cors' })
    return
  }
  const headers = body === undefined ? undefined : { 'Content-Type': 'application/json' }
  // A failure that the host answers with is thrown, so that it ends in the same catch as a failed
  // fetch.
  const answer = await morvaneDesktop.fetchUrl({ url, opts: { method, body, headers } })
  if ('error' in answer) throw new Error(answer.error)
}

async function sendHttp({ httpMethod, httpUrl, httpBody }: AutomationRule, name: string): Promise<void> {
  const method = (httpMethod || 'GET').toUpperCase()
  // Encoded, so that a space, '&' or '/' in a name can't change the address around it.
  const url = withName(httpUrl?.trim() ?? '', encodeURIComponent(name))
  if (!url) return
  // Only POST carries a body: fetch throws when a GET has one.
  const body = method === 'POST' && httpBody ? inJson(httpBody, name) : undefined
  try {
    await request(url, { method, body })
    appendExtOutLog(`HTTP ${method}`, url)
  } catch (error) {
    appendExtOutLog('HTTP ERR', `${url} (${reasonOf(error)})`, false)
  }
}

async function sendWs({ wsPayload }: AutomationRule, name: string): Promise<void> {
  const text = inJson(wsPayload || '{}', name)
  // The log keeps the first 60 characters; the whole text is sent.
  if (await sendOutbound(text)) appendExtOutLog('WS OUT', text.slice(0, 60))
  else appendExtOutLog('WS OFF', 'Cliente WS desconectado (tocá Conectar a la izq.)', false)
}

const ways = { midi: sendMidi, osc: sendOsc, http: sendHttp, ws: sendWs }

/** Sends the cue of a rule, and logs what came of it. */
export async function executeSingleAutomationRule(
  rule: AutomationRule,
  { name = '' }: AutomationMeta = {},
): Promise<void> {
  // Asks for an own key, so a protocol such as 'toString' isn't found on the prototype. An unknown
  // one goes out by OSC.
  await (Object.hasOwn(ways, rule.protocol) ? ways[rule.protocol] : sendOsc)(rule, name)
}
