import { createSocket } from 'node:dgram'
import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import { choosePorts } from '../started-desk.js'

/** @typedef {import('./hand.js').Hand} Hand */

const PORTS = { http: 18490, osc: 18491 }
const PHONES = 5
const address = `http://127.0.0.1:${PORTS.http}`

const post = async (/** @type {string} */ path, /** @type {object} */ body) => {
  const answer = await fetch(address + path, { method: 'POST', body: JSON.stringify(body) })
  if (!answer.ok) throw new Error(`${path} answers ${answer.status}`)
}
const tap = (/** @type {string} */ cmd, args = {}) => post('/api/remote_cmd', { cmd, args })
const notice = (/** @type {string} */ kind, /** @type {boolean} */ visible) =>
  tap('notice_toggle', { kind, value: 'ABC 123', visible })

/** Who works with the operator from elsewhere: phones that look and tap, and a light desk that hears of each song. */
export async function callCrew(
  /** @type {import('puppeteer-core').Page} */ main,
  /** @type {Hand} */ hand,
  /** @type {(name: string, content: string) => string} */ write,
) {
  const lights = createSocket('udp4')
  let cues = 0
  lights.on('message', () => cues++)
  lights.bind(0, '127.0.0.1')
  await once(lights, 'listening')
  const rule = { id: 'lights', enabled: true, name: 'Luces', trigger: 'on_song_start', protocol: 'osc' }
  const target = { oscHost: '127.0.0.1', oscPort: lights.address().port, oscAddress: '/luces/cancion', oscArg: '1' }
  await hand.press('#studioDropdownBtn')
  await hand.press('[data-view="external"]')
  await hand.press('[data-ext-sub="out"]')
  await hand.bring(
    '#importExtRulesInput',
    write('luces.json', JSON.stringify({ extAutomationRules: [{ ...rule, ...target }] })),
  )
  await hand.press('#zolvaMessageModal .btn-primary')
  await hand.press('[data-view="home"]')
  await choosePorts(main, PORTS)

  const phones = Array.from({ length: PHONES }, () =>
    setInterval(() => fetch(`${address}/api/remote_state`).then((answer) => answer.text()), 850),
  )
  return {
    /** What the others do in the middle of a song. */
    steps: /** @type {Record<string, () => Promise<void>>} */ ({
      'a slide from a phone': () => tap('slide_next'),
      "an usher's call": () => notice('vehicles', true),
      'a line of news': () => notice('ticker', true),
      'the call ends': () => notice('vehicles', false),
      'the news end': () => notice('ticker', false),
    }),
    cuesHeard: () => cues,
    async leave() {
      for (const phone of phones) clearInterval(phone)
      await wait(500)
      lights.close()
    },
  }
}

/** @typedef {Awaited<ReturnType<typeof callCrew>>} Crew */
