/** Most taps need no more than their name. */
type Nothing = Record<string, never>

/**
 * What phones can ask of the desk, with what they say along. Beside a place stands the id of what the phone
 * has shown there: by the time the desk hears of the tap, something else may have that place. `seen` is what the
 * phone has shown of what a tap turns round: whether it is on, or which scene was on air.
 */
export interface PhoneCommands {
  take: { seen?: number }
  logo: { seen?: boolean }
  blackout: { seen?: boolean }
  flash: Nothing
  overlays_master: { seen?: boolean }
  panic_clean: Nothing
  setlist_trigger: { idx: number; id?: string; seen?: boolean }
  overlay_toggle: { id: string; seen?: boolean }
  preset_live: { id: string }

  song_go_live: { id: string; type?: 'song' | 'text' }
  slide_next: Nothing
  slide_prev: Nothing
  slide_jump: { idx: number; refId?: string }
  slide_hide_f9: { seen?: boolean }
  slide_close: Nothing
  bible_version: { ver: string }
  bible_query_go: { query: string; goLive?: boolean }

  pres_next: Nothing
  pres_prev: Nothing
  pres_close: Nothing
  pres_start: { presId: string; slideIdx?: number }
  pres_goto: { slideIdx: number; presId?: string }

  media_trigger: { id: string; kind?: string; seen?: boolean }
  pgm_vid_playpause: { seen?: boolean }
  pgm_vid_restart: Nothing
  pgm_vid_stop: Nothing

  notice_toggle: { kind: 'vehicles' | 'kids' | 'ticker'; value?: string; visible: boolean }
  stage_timer_playpause: { seen?: boolean }
  stage_timer_stop: Nothing
  /** Only the sign counts: the operator has chosen how long a step is. */
  stage_timer_add: { sec: number }
  stage_msg_toggle: { text?: string; visible: boolean }
}
