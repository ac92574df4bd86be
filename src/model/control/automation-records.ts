/** What happens on the desk that lights, cameras and other programs can follow. */
export type AutomationEventName =
  | 'on_video_end'
  | 'on_video_start'
  | 'on_audio_start'
  | 'on_audio_end'
  | 'on_image_start'
  | 'on_live_cam_start'
  | 'on_take_preset'
  | 'on_song_start'
  | 'on_song_slide'
  | 'on_song_close'
  | 'on_pres_start'
  | 'on_pres_slide'
  | 'on_pres_close'
  | 'on_overlay_on'
  | 'on_overlay_off'
  | 'on_logo_on'
  | 'on_logo_off'
  | 'on_blackout_on'
  | 'on_blackout_off'
  | 'on_flash'

/** Facts of an event; rules filter by the name. */
export interface AutomationMeta {
  name?: string
  /**
   * Facts are unknown, so whoever reads one has to check its type first.
   */
  [fact: string]: unknown
}

export interface ExternalOutputConfig {
  enabled: boolean
  /** Empty: every MIDI output. */
  midiOutId: string
  oscHost: string
  /**
   * It may be text such as "8000", as readOutputSettings keeps what was typed; convert it before
   * reckoning with it.
   */
  oscPort: number | string
  wsUrl: string
}

/**
 * A function rather than a constant, so that each caller gets a record of its own and may change
 * it without touching another's.
 */
export const externalOutputAtStart = (): ExternalOutputConfig => ({
  enabled: true,
  midiOutId: '',
  oscHost: '127.0.0.1',
  oscPort: 8000,
  wsUrl: 'ws://127.0.0.1:4455',
})

/** One message that goes out when something happens. Numbers may be stored as they were typed. */
export interface AutomationRule {
  id: string
  enabled: boolean
  name: string
  trigger: AutomationEventName
  filterText: string
  delayMs: number | string
  /**
   * A rule has the fields of all four protocols, whichever one is named here.
   */
  protocol: 'osc' | 'midi' | 'http' | 'ws'
  oscHost: string
  oscPort: number | string
  oscAddress: string
  oscArg: string
  midiType: 'cc' | 'note'
  midiCh: number | string
  midiNum: number | string
  midiVal: number | string
  httpMethod: 'GET' | 'POST'
  httpUrl: string
  httpBody: string
  wsPayload: string
}

/**
 * An OBS WebSocket request to switch the program scene, as text because wsPayload is a string.
 * JSON.stringify escapes quotes in a scene's name, which joining strings by hand would not.
 */
const changeScene = (requestId: string, sceneName: string) =>
  JSON.stringify({
    op: 6,
    d: { requestType: 'SetCurrentProgramScene', requestId, requestData: { sceneName } },
  })

/** A rule that the operator begins with. */
export const newRule = (
  id: string,
  { oscHost, oscPort }: Pick<ExternalOutputConfig, 'oscHost' | 'oscPort'>,
): AutomationRule => ({
  ...ruleAtStart,
  id,
  enabled: true,
  name: '',
  trigger: 'on_video_end',
  protocol: 'osc',
  oscHost: oscHost || '127.0.0.1',
  oscPort: oscPort || 8000,
  oscAddress: '/lights/cue/1',
  midiNum: 60,
  httpUrl: 'http://127.0.0.1:8000/api/location/1/0/1/press',
  wsPayload: changeScene('zolvavj', 'Escena 1'),
})

/**
 * What rules share. It is spread first, so later fields win: newRule sets enabled to true, while
 * the default rules stay off. "as const" keeps "note" and "GET" as literal types; as plain strings
 * they would not fit AutomationRule. newRule may stand above it because it reads it only when
 * called.
 */
const ruleAtStart = {
  enabled: false,
  filterText: '',
  delayMs: 0,
  oscHost: '127.0.0.1',
  oscPort: 8000,
  oscArg: '1',
  midiType: 'note',
  midiCh: 1,
  midiVal: 127,
  httpMethod: 'GET',
  httpBody: '',
} as const

/**
 * This list is built while the module loads, so it has to come after ruleAtStart and changeScene.
 * Both rules also carry values for the protocols they don't name, so switching protocol finds its
 * fields filled.
 */
export const DEFAULT_AUTOMATION_RULES: readonly AutomationRule[] = [
  {
    ...ruleAtStart,
    id: 'rule_vid_end_lights',
    name: '💡 Al terminar Video → Prender Luces Auditorio',
    trigger: 'on_video_end',
    protocol: 'osc',
    oscAddress: '/lights/auditorio/on',
    midiNum: 60,
    httpUrl: 'http://127.0.0.1:8000/api/location/1/0/1/press',
    wsPayload: changeScene('zolvavj_1', 'Camaras Vivo'),
  },
  {
    ...ruleAtStart,
    id: 'rule_vid_start_lights_dim',
    name: '🎬 Al lanzar Video a VIVO → Bajar Luces / Escena OBS Video',
    trigger: 'on_video_start',
    protocol: 'midi',
    oscAddress: '/lights/video_mode',
    midiNum: 61,
    httpUrl: 'http://127.0.0.1:8000/api/location/1/0/2/press',
    wsPayload: changeScene('zolvavj_2', 'Video Full'),
  },
]
