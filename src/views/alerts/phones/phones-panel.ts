/*
 * Builds the panel that connects phones: a section for the local network, one for the relay and
 * one for the texts of the notices. Each drawing reads the settings from state and asks the
 * address, port and relay functions afresh, and this module keeps nothing between drawings.
 * Changes go the other way, through editRemoteBridge or the address functions. All typed settings
 * pass through one helper, so they are trimmed and stored in the same manner.
 */
import { html, nothing } from 'lit-html'
import { relayStatus } from '#control/phones/relay-exchange'
import { chooseLanAddress, findLanAddress, lanAddresses } from '#live/outputs/lan-address'
import { openPorts, portTroubles } from '#live/outputs/server-ports'
import { type RemoteBridgeConfig, remoteBridgeAtStart } from '#model/control/control-records'
import { hostIn } from '#model/control/host-in'
import { editRemoteBridge } from '#state/remote-bridge'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { select } from '#ui/controls/select'
import { textTo, typed } from '#ui/controls/typed'
import { sectionHead } from '#ui/frame/section-head'
import { cardsAnywhere, cardsInBuilding, connectionCard } from './connection-cards'
import './phones.css'

/**
 * Kept in selectedLanIp in the place of an address. Code that reads selectedLanIp has to tell this
 * mark from a real IP before using it as a host.
 */
const MANUAL = '__MANUAL__'

interface Setting {
  id: string
  /**
   * Only fields that hold text belong in this union, because the helper trims what was typed and
   * stores it as a string.
   */
  field: 'customManualIp' | 'roomToken' | 'cloudBaseUrl' | 'cloudApiUrl' | 'vehicleTemplate' | 'kidsTemplate'
  /**
   * Without it no label is drawn, and the input takes its accessible name from the title, or else
   * from the placeholder.
   */
  text?: string
  title?: string
  placeholder?: string
}

/** Counts when it is left: with each letter of a half-typed key the relay would refuse the desk. */
function setting({ id, field, text, title, placeholder }: Setting) {
  // Runs on the change event, so one edit is sent when the field is left or confirmed, not one for
  // each key.
  const set = textTo((text) => {
    // Blanks around a pasted key or link would become part of it, so they go before anything is
    // stored.
    const wanted = text.trim()
    // Links have a port of their own.
    const kept = field === 'customManualIp' ? (hostIn(wanted) ?? wanted) : wanted
    // Carries one field at a time under its own name, so leaving one input sends nothing about the
    // others.
    editRemoteBridge({ [field]: kept } satisfies Partial<RemoteBridgeConfig>)
  })
  // The input shows the stored value, or else the one from the start, or else nothing. An empty
  // string counts as absent, so a field that was cleared shows its starting value again where
  // there is one.
  return html`
    ${text ? html`<label for=${id}>${text}</label>` : nothing}
    <input
      class="field small"
      id=${id}
      title=${title ?? nothing}
      aria-label=${text ?? title ?? placeholder ?? nothing}
      placeholder=${placeholder ?? nothing}
      autocomplete="off"
      spellcheck="false"
      .value=${typed(state.remoteBridgeConfig[field] || remoteBridgeAtStart()[field] || '')}
      @change=${set}
    />
  `
}

/**
 * The list offers the addresses found, then this PC alone, then the manual entry, so two choices
 * remain even when no network card is found. The extra input exists only while the manual entry is
 * chosen.
 */
const addresses = () => {
  // The default stands in only for undefined, so a config without a choice starts on this PC
  // alone.
  const { selectedLanIp = '127.0.0.1' } = state.remoteBridgeConfig
  return html`
    <label for="localLanIpSelect">Placa de Red / IP:</label>
    ${select({
      id: 'localLanIpSelect',
      options: [
        ...lanAddresses().map(({ ip, label }) => [ip, label] as const),
        ['127.0.0.1', '💻 Solo esta PC (127.0.0.1)'],
        [MANUAL, '✍ Escribir otra IP de red manual...'],
      ],
      chosen: selectedLanIp,
      choose: chooseLanAddress,
    })}
    ${
      selectedLanIp === MANUAL
        ? setting({
            id: 'customLanIpManualInput',
            field: 'customManualIp',
            placeholder: 'o escribí tu IP manual (ej: 192.168.1.50)',
          })
        : nothing
    }
    <button
      class="btn small"
      id="refreshLanIpsBtn"
      title="Volver a escanear las placas Wi-Fi / Ethernet de Windows"
      @click=${findLanAddress}
    >
      🔄 Detectar IPs
    </button>
  `
}

/**
 * Strict comparison with true makes a missing cloudEnabled count as off. The companion window
 * leaves the status empty and does not ask for the relay's state.
 */
const bridge = () => html`
  ${check({
    id: 'cloudBridgeEnabledChk',
    text: 'Puente 4G:',
    isOn: state.remoteBridgeConfig.cloudEnabled === true,
    set: (cloudEnabled) => editRemoteBridge({ cloudEnabled }),
  })}
  <output id="cloudBridgeStatusLabel">${state.IS_COMPANION_CONTROL_WIN ? nothing : relayStatus()}</output>
  ${setting({ id: 'cloudRoomTokenInp', field: 'roomToken', text: '🔑 Sala:' })}
  ${setting({
    id: 'cloudHostingBaseUrlInp',
    field: 'cloudBaseUrl',
    placeholder: 'URL Carpeta Web',
    title: 'Carpeta pública donde están ujieres.html, kids.html, produccion.html',
  })}
  ${setting({
    id: 'cloudHostingApiUrlInp',
    field: 'cloudApiUrl',
    placeholder: 'URL api.php',
    title: 'Endpoint api.php en tu hosting',
  })}
`

/**
 * Both templates are stored in the same config as the addresses, so they use the same helper and
 * the same rule of storing on leaving the field.
 */
const templates = () => html`
  ${setting({ id: 'tplVehiclesInput', field: 'vehicleTemplate', text: '🚗 Ujieres:', title: '{X} es la patente' })}
  ${setting({ id: 'tplKidsInput', field: 'kidsTemplate', text: '🧸 Kids:', title: '{X} es el número' })}
`

/**
 * Names only the first of the port troubles. The panel calls it when the http port is exactly 0;
 * while openPorts returns nothing, no warning is drawn.
 */
const noPort = () =>
  `⚠️ ${portTroubles()[0]}: estos códigos no abren nada. Se sigue intentando; también podés elegir otro puerto en Estudio → Control Externo & Cues.`

/** The pages for volunteers: in the building, and from anywhere by the relay. */
export const phonesPanel = () => html`
  <article class="notice">
    ${sectionHead('📡 1. RED LOCAL INTRANET (WI-FI / CABLE DEL TEMPLO — SIN INTERNET)')}
    <p class="remark">
      Para celulares, tablets u otras PCs conectadas al mismo router Wi-Fi/LAN. Elegí la placa de red activa de esta PC:
    </p>
    <div class="toolbar">${addresses()}</div>
    ${openPorts()?.http === 0 ? html`<p class="remark">${noPort()}</p>` : nothing}
    <div class="connections" id="intranetQrCardsGrid">${cardsInBuilding().map(connectionCard)}</div>
  </article>
  <article class="notice">
    ${sectionHead('☁ 2. RED EXTERNA / DATOS MÓVILES 4G & 5G (PUENTE HOSTING ONLINE)')}
    <p class="remark">
      Para voluntarios usando sus propios datos móviles 4G o desde otra red fuera de la red técnica.
    </p>
    <div class="toolbar">${bridge()}</div>
    <div class="connections" id="externalQrCardsGrid">${cardsAnywhere().map(connectionCard)}</div>
  </article>
  <article class="notice">
    ${sectionHead('💬 Textos de los avisos')}
    <div class="toolbar">${templates()}</div>
  </article>
`
