/*
 * Works out the addresses of the phone pages, over the local network or over the hosted relay, and
 * draws a card for each. cardsInBuilding and cardsAnywhere read the present configuration and
 * leave the list itself to cards. connectionCard then uses the one finished address for the code,
 * the readonly field, the copy button and the link, so they cannot differ.
 */
import { html, type TemplateResult } from 'lit-html'
import { openPorts } from '#live/outputs/server-ports'
import { relay } from '#model/control/control-records'
import { type PhonePage, phonePages } from '#model/phones/phone-pages'
import { state } from '#state/state'
import { signed } from '#ui/controls/label'
import { copyAddress, isCopied } from '#ui/frame/copy-address'
import { buildMiniScreenPreviewHtml } from './mini-screens'
import { qrCode } from './qr-code'

interface ConnectionCard {
  kind: PhonePage
  title: string
  line: string
  address: string
}

/**
 * Being a full Record, it makes the compiler demand a title and a line for every PhonePage in both
 * tables below.
 */
type Titles = Record<PhonePage, readonly [title: string, line: string]>

/**
 * The lines end in a separator because cards appends the network address to them; the lines of the
 * other table get the room in the same way.
 */
const inBuilding: Titles = {
  remoto: ['📱 PWA Control Remoto Total', 'Playlist, Canciones, Biblia & Media · '],
  pasador: ['📊 Pasador Presentación ◀ ▶', 'Exclusivo Orador PPT/PDF · '],
  ujieres: ['🚗 Ujieres (Patentes)', 'Wi-Fi Local · '],
  kids: ['🧸 Sala de Niños (Kids)', 'Wi-Fi Local · '],
  produccion: ['⏱ Control Timming / Cues', 'Wi-Fi Local · '],
}

const anywhere: Titles = {
  remoto: ['📱 PWA Control Remoto (4G)', 'Instalable Online · Sala: '],
  pasador: ['📊 Pasador Presentación (4G)', 'Exclusivo Orador · Sala: '],
  ujieres: ['🚗 Ujieres (4G / Externo)', 'Hosting Cloud · Sala: '],
  kids: ['🧸 Kids (4G / Externo)', 'Hosting Cloud · Sala: '],
  produccion: ['⏱ Producción (4G / Externo)', 'Hosting Cloud · Sala: '],
}

/** One for each page, whose address follows from its name. */
const cards = (titles: Titles, where: string, addressOf: (page: PhonePage) => string): ConnectionCard[] =>
  phonePages.map((kind) => {
    const [title, line] = titles[kind]
    return { kind, title, line: line + where, address: addressOf(kind) }
  })

export function cardsInBuilding(): ConnectionCard[] {
  const { selectedLanIp, customManualIp } = state.remoteBridgeConfig
  // The marker '__MANUAL__' means that the typed address counts, with an example address while
  // that field is empty. Otherwise the selected network is used, or the loopback address, which
  // only reaches the computer itself, when none is selected.
  const ip = selectedLanIp === '__MANUAL__' ? customManualIp || '192.168.1.100' : selectedLanIp || '127.0.0.1'
  // The port that is really open comes first, then the configured one, then 8090. With `||` a port
  // of 0 also passes on to the next.
  const port = openPorts()?.http || state.serverPorts.http || 8090
  return cards(inBuilding, ip, (page) => `http://${ip}:${port}/${page}`)
}

export function cardsAnywhere(): ConnectionCard[] {
  const { cloudBaseUrl, roomToken } = state.remoteBridgeConfig
  // Takes off one closing slash, since the page is joined with a slash of its own: a folder ending
  // in 'luz/' gives 'luz/remoto.html' and not 'luz//remoto.html'.
  const folder = (cloudBaseUrl || relay.baseUrl).replace(/\/$/, '')
  // Encoding keeps blanks and signs such as & from breaking the query: 'la sala' becomes
  // 'la%20sala'. The encoded form is also what the card's line shows as the room. An empty token
  // falls back to the relay's own.
  const token = encodeURIComponent(roomToken || relay.roomToken)
  return cards(anywhere, token, (page) => `${folder}/${page}.html?token=${token}`)
}

/** One page, ready to be handed to a volunteer. */
export const connectionCard = ({ kind, title, line, address }: ConnectionCard): TemplateResult => html`
  <article class="connection">
    <header><h3>${title}</h3><small>Vista Previa ↓</small></header>
    <p>${line}</p>
    <div class="pictures">${qrCode(address)} ${buildMiniScreenPreviewHtml(kind)}</div>
    <input
      class="field small"
      readonly
      aria-label="Enlace"
      .value=${address}
      @click=${({ target }: Event) => (target as HTMLInputElement).select()}
    />
    <div class="toolbar">
      <button class="btn small" @click=${() => copyAddress(address, address, 'control', 1000)}>
        ${isCopied(address) ? signed('✅', 'Copiado') : signed('📋', 'Copiar Link')}
      </button>
      <a class="btn quiet small" href=${address} target="_blank">${signed('↗', 'Abrir')}</a>
    </div>
  </article>
`
