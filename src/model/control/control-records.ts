import type { ServerPorts } from '#model/desk/bridge'
import { usualCalls } from '#model/notices/notice-text'

/** How phones and the relay reach the desk. A stored record may lack the addresses and the token. */
export interface RemoteBridgeConfig {
  cloudEnabled?: boolean
  selectedLanIp?: string
  customManualIp: string
  /** The texts of the ushers' and the children's notice; {X} stands for the plate or number. */
  vehicleTemplate?: string
  kidsTemplate?: string
  cloudApiUrl?: string
  cloudBaseUrl?: string
  roomToken?: string
  autoAirVehicles: boolean
  autoAirKids: boolean
}

const relayFolder = 'https://relay.zolva.example/studio'

/** Stored settings that still name the relay's first folder are led to the one it has now. */
export const relay = {
  baseUrl: relayFolder,
  apiUrl: `${relayFolder}/api.php`,
  formerBaseUrl: 'https://relay.zolva.example/vj',
  /** Until a church chooses its own. */
  roomToken: 'kav7391',
  formerApiUrl: 'https://relay.zolva.example/vj/api.php',
}

export const remoteBridgeAtStart = (): RemoteBridgeConfig => ({
  cloudEnabled: false,
  selectedLanIp: '127.0.0.1',
  customManualIp: '',
  vehicleTemplate: usualCalls.vehicles,
  kidsTemplate: usualCalls.kids,
  cloudApiUrl: relay.apiUrl,
  cloudBaseUrl: relay.baseUrl,
  roomToken: relay.roomToken,
  autoAirVehicles: true,
  autoAirKids: true,
})

/** The MIDI note and the key that run one of the desk's main functions. */
export interface MidiMapping {
  id: string
  action: string
  label: string
  note: number | null
  key: string
}

export const midiMappingsAtStart = (): MidiMapping[] => [
  { id: 'm_take', action: 'take_vivo', label: '🔴 VIVO (Transición)', note: 36, key: 'Space' },
  { id: 'm_ov', action: 'toggle_overlays', label: '💬 Master Overlays ON/OFF', note: 37, key: 'KeyO' },
  { id: 'm_logo', action: 'toggle_logo', label: '🎬 Ir a Logo', note: 38, key: 'KeyL' },
  { id: 'm_black', action: 'toggle_blackout', label: '⬛ Ir a Negro', note: 39, key: 'KeyB' },
  { id: 'm_flash', action: 'flash_blinder', label: '⚡ Flash Blinder', note: 40, key: 'KeyF' },
  { id: 'm_ov1', action: 'overlay_0', label: '💬 Toggle Overlay #1', note: 41, key: 'Digit1' },
  { id: 'm_vid', action: 'media_play_toggle', label: '🎬 Play / Pausa Video Evento', note: 42, key: 'KeyP' },
  { id: 'm_sl_next', action: 'slide_next', label: '📖 Slide Siguiente (Canción/Texto)', note: 50, key: 'ArrowRight' },
  { id: 'm_sl_prev', action: 'slide_prev', label: '📖 Slide Anterior (Canción/Texto)', note: 51, key: 'ArrowLeft' },
  { id: 'm_sl_clr', action: 'slide_clear', label: '🧹 Limpiar Letra/Texto en Vivo', note: 52, key: 'Escape' },
  { id: 'm_bus_led', action: 'bus_LED', label: '🎛 Mute/On Bus [LED]', note: 44, key: '' },
  { id: 'm_bus_lat', action: 'bus_LATERALES', label: '🎛 Mute/On Bus [LATERALES]', note: 45, key: '' },
]

/** The MIDI note and the key that fire one cue. */
export interface CueTriggerBinding {
  note: number | null
  key: string
}

export const portsAtStart = (): ServerPorts => ({ http: 8090, osc: 8091 })
