import type { ProgramState } from '#model/media/program-media'
import type { Topic } from './topics'

/** How far a field of the state reaches. */
interface Reach {
  /** Where it is stored. Without a topic only the main console stores it. */
  key?: string
  /** Earlier versions read and write the same text here. */
  formerKey?: string
  /** Both consoles have the same value; who shows it hears this when the other console has changed it. */
  shared?: Topic
  /** Only the main console changes it; who shows it in the second one hears this with each STATE_UPDATE. */
  mirrored?: Topic
  /** Whether each STATE_UPDATE brings it to all windows. */
  told?: boolean | 'apart'
  /** Whether a console that broke down finds it on air again. It has to be plain data. */
  kept?: true
}

/** Every window has its own value. */
const own = { told: false } as const
/** Windows learn it from another message, or in another form. */
const apart = { told: 'apart' } as const

/** All that is stored, shared with the second console or shown by other windows: a new field needs a row and its first value. */
export const stateFields = {
  presets: { key: 'zolvavj_presets_v40', shared: 'presets', told: true },
  folders: { key: 'zolvavj_folders_v40', shared: 'folders' },
  events: { key: 'zolvavj_events_v40', shared: 'setlists' },
  activeEventId: { key: 'zolvavj_active_event_v60', shared: 'setlists' },
  quickFavoritesDock: { key: 'zolvavj_quick_favorites_v71', shared: 'favourites' },

  programScene: { shared: 'onAir', told: true, kept: true },
  liveProgramPresetId: { kept: true },

  prevProgramScene: own,
  programTransition: own,
  transitionType: { told: true },
  transitionDuration: { told: true },
  editorLiveBroadcast: own,
  editorScene: own,
  isBlackout: { shared: 'onAir', told: true, kept: true },
  blackoutAlpha: own,
  isLogoMode: { shared: 'logo', told: true, kept: true },
  logoModeAlpha: own,
  logoSource: { told: 'apart', kept: true },
  flashAlpha: own,
  flashDecayMs: own,
  flashStyle: own,
  activeOverlayIds: { shared: 'overlays', told: true, kept: true },
  masterOverlaysEnabled: { shared: 'overlays', told: true, kept: true },
  overlayAlphas: own,
  countdownEpoch: apart,
  countdownState: apart,

  targetFPS: { key: 'zolvavj_target_fps_v1', shared: 'setup' },
  perfRenderScale: { key: 'zolvavj_perf_scale', shared: 'setup' },
  masterWidth: { shared: 'setup', told: true, kept: true },
  masterHeight: { shared: 'setup', told: true, kept: true },
  SCREEN_TAGS: { key: 'zolvavj_screen_tags_v45', shared: 'setup' },
  outputLayoutPresets: { key: 'zolvavj_out_layout_presets_v50', shared: 'setup' },
  activeOutputLayoutId: { key: 'zolvavj_active_out_layout_v50', shared: 'setup' },
  screens: { key: 'zolvavj_active_screens_v50', shared: 'setup', told: true },
  busRouting: { key: 'zolvavj_bus_routing_v45', shared: 'setup', told: true },
  outputColor: { shared: 'setup', told: true, kept: true },
  showTestCard: { shared: 'setup', told: true, kept: true },
  persistOutputsOnStartup: { key: 'zolvavj_persist_outputs_v53', shared: 'outputs' },
  savedOpenOutputs: { key: 'zolvavj_saved_open_outputs_v53', shared: 'outputs' },
  ndiEnabledState: { key: 'zolvavj_ndi_enabled_v53', shared: 'outputs' },
  previewAudioSinkId: { key: 'zolvavj_pvw_sink', shared: 'setup' },
  programAudioSinkId: { key: 'zolvavj_pgm_sink', shared: 'setup' },
  masterAudioSinkId: { key: 'zolvavj_master_sink', shared: 'setup' },
  secondaryOutputsConfig: { key: 'zolvavj_sec_outputs_v42', shared: 'stage', told: true },
  streamOutputConfig: { key: 'zolvavj_stream_cfg_v45', shared: 'stream', told: true },
  streamTextThemes: { key: 'zolvavj_stream_text_themes_v56', shared: 'stream', told: true },
  streamPipTemplates: { key: 'zolvavj_pip_templates_v58', shared: 'stream', told: true },
  streamModeTransitions: own,
  pipLift: own,
  ministryInfo: { key: 'zolvavj_ministry_v40', shared: 'ministry', told: 'apart' },
  ministryLogoDataUrl: { key: 'zolvavj_ministry_logo_v40', shared: 'ministry', told: true },

  mediaFolders: { key: 'zolvavj_media_folders_v43', shared: 'bank' },
  mediaLoopMeta: { key: 'zolvavj_media_loop_meta_v65', shared: 'bank' },
  presentationsDb: { key: 'zolvavj_presentations_meta_v48' },
  savedCarousels: { key: 'zolvavj_saved_carousels_v52', shared: 'carousel' },
  activeCarouselId: { key: 'zolvavj_active_carousel_id_v52', kept: true },
  folderSlideshowState: { key: 'zolvavj_slideshow_v51', told: 'apart', kept: true },
  carouselRun: { kept: true },
  carouselTransitionState: apart,
  eventVideoAlpha: own,
  isEventVideoOnAir: { told: 'apart', kept: true },
  isEventVideoFadingOut: apart,
  activePgmVideoItem: { told: 'apart', kept: true },
  programVideoEl: own,
  isEventImageOnAir: { told: 'apart', kept: true },
  activePgmImageItem: { told: 'apart', kept: true },
  activePgmImageEl: own,
  isProgramAudioOnAir: { told: 'apart', kept: true },
  activePgmAudioItem: { told: 'apart', kept: true },
  programClocks: { kept: true },
  videoEnd: { kept: true },
  livePresentationState: { told: 'apart', kept: true },

  songsDb: { key: 'zolvavj_songs_v55', formerKey: 'zolvavj_songs_v42', shared: 'worship' },
  freeTextsDb: { key: 'zolvavj_freetexts_v55', formerKey: 'zolvavj_freetexts_v42', shared: 'worship' },
  worshipPlaylist: { key: 'zolvavj_wplaylist_v42', shared: 'worship' },
  worshipThemeFolders: { key: 'zolvavj_style_folders_v66', shared: 'worship' },
  lyricsServiceAddress: { key: 'zolvavj_lyrics_service', shared: 'setup' },
  closeSongGoToLogo: { key: 'zolvavj_close_song_logo_v52', shared: 'worship' },
  worshipAutoBarsState: { key: 'zolvavj_auto_bars_v51', shared: 'worship' },
  activeStyleId: { key: 'zolvavj_active_style', shared: 'worship' },
  liveWorshipState: { shared: 'worship', told: true, kept: true },
  worshipThemes: { key: 'zolvavj_themes_v40', shared: 'worship', told: true },
  customSlideTags: { key: 'zolvavj_slide_tags_v42', shared: 'worship', told: true },

  BIBLE_VERSIONS_LIST: { key: 'zolvavj_bible_versions_v47', shared: 'bible' },
  activeBibleVersion: { key: 'zolvavj_bible_version_v1' },
  verseMaxCharsPerSlide: { key: 'zolvavj_verse_max_chars', shared: 'bible' },

  mainNoticesState: { key: 'zolvavj_main_notices_v51', mirrored: 'notices', told: true, kept: true },
  noticesAnimDurationMs: { key: 'zolvavj_notices_anim_ms_v511', shared: 'notices', told: false },
  noticeMotions: own,
  stageMessageMotion: own,
  stageControlState: { key: 'zolvavj_stage_ctrl_v51', mirrored: 'stage', told: true, kept: true },

  midiMappings: { key: 'morvane_midi_v30', shared: 'control' },
  customPresetTriggers: { key: 'morvane_preset_triggers_v31', shared: 'control' },
  extOutputConfig: { key: 'zolvavj_ext_out_cfg_v50', shared: 'control' },
  extAutomationRules: { key: 'zolvavj_ext_auto_rules_v50', shared: 'control' },
  remoteBridgeConfig: { key: 'zolvavj_remote_bridge_v51', shared: 'control' },
  serverPorts: { key: 'zolvavj_ports_v40', shared: 'control' },
} as const satisfies Record<string, Reach> & Record<keyof ProgramState, Reach & Required<Pick<Reach, 'told'>>>

type Fields = typeof stateFields
type FieldWith<Part> = { [F in keyof Fields]: Fields[F] extends Part ? F : never }[keyof Fields]

export type StoredField = FieldWith<{ key: string }>
export type ToldField = FieldWith<{ told: true }>
export type KeptField = FieldWith<{ kept: true }>
type StoredByBoth = FieldWith<{ key: string; shared: Topic }>
type Mirrored = Exclude<FieldWith<{ shared: Topic; told: true }>, StoredField> | FieldWith<{ mirrored: Topic }>

const fieldsWhere = (holds: (reach: Reach) => unknown) =>
  Object.entries<Reach>(stateFields).flatMap(([field, reach]) => (holds(reach) ? [field] : []))

export const toldFields = fieldsWhere(({ told }) => told === true) as ToldField[]
/** What is stored and shown by other windows: they hear of it as soon as it is stored. */
export const toldWhenStored = fieldsWhere(({ key, told }) => key && told === true) as (ToldField & StoredField)[]
export const keptFields = fieldsWhere(({ kept }) => kept) as KeptField[]
/** What one console takes over when the other has stored it. */
export const fieldsStoredByBoth = fieldsWhere(({ key, shared }) => key && shared) as StoredByBoth[]
/** What the second console takes from each STATE_UPDATE. */
export const mirroredFields = fieldsWhere(
  ({ key, shared, told, mirrored }) => mirrored || (!key && shared && told),
) as Mirrored[]
/** Who shows what is taken. */
export const mirroredTopics = mirroredFields.flatMap((field) => {
  const { mirrored, shared }: Reach = stateFields[field]
  return mirrored ?? shared ?? []
})

/** The second key of each text that has two. */
export const formerKeys: ReadonlyMap<string, string> = new Map(
  Object.values<Reach>(stateFields).flatMap(({ key, formerKey }) => (key && formerKey ? [[key, formerKey]] : [])),
)
