/** Most taps need no more than their name. */
type Nothing = Record<string, never>

/** Something that is turned on and off. The desk tells the name of the tap once it has answered. */
interface Turned<Seen = boolean> {
  seen?: Seen
  tap?: string
}

/**
 * What phones can ask of the desk, with what they say along. Beside a place stands the id of what the phone
 * has shown there: by the time the desk hears of the tap, something else may have that place. `seen` is what the
 * phone has shown of what a tap turns round: whether it is on, or which scene was on air.
 */
export interface PhoneCommands {
  take: Turned<number>
  logo: Turned
  blackout: Turned
  flash: Nothing
  overlays_master: Turned
  panic_clean: Nothing
  setlist_trigger: Turned & { idx: number; id?: string }
  overlay_toggle: Turned & { id: string }
  preset_live: { id: string }

  song_go_live: { id: string; type?: 'song' | 'text' }
  slide_next: Nothing
  slide_prev: Nothing
  slide_jump: { idx: number; refId?: string }
  slide_hide_f9: Turned
  slide_close: Nothing
  bible_version: { ver: string }
  bible_query_go: { query: string; goLive?: boolean }

  pres_next: Nothing
  pres_prev: Nothing
  pres_close: Nothing
  pres_start: { presId: string; slideIdx?: number }
  pres_goto: { slideIdx: number; presId?: string }

  media_trigger: Turned & { id: string; kind?: string }
  pgm_vid_playpause: Turned
  pgm_vid_restart: Nothing
  pgm_vid_stop: Nothing

  notice_toggle: { kind: 'vehicles' | 'kids' | 'ticker'; value?: string; visible: boolean; tap?: string }
  stage_timer_playpause: Turned
  stage_timer_stop: Nothing
  /** Only the sign counts: the operator has chosen how long a step is. */
  stage_timer_add: { sec: number }
  stage_msg_toggle: { text?: string; visible: boolean; tap?: string }
}
