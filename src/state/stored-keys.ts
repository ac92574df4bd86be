/** Where each part of the state is stored. */
export const storedKeys = {
  presets: 'zolvavj_presets_v40',
  folders: 'zolvavj_folders_v40',
  events: 'zolvavj_events_v40',
  quickFavoritesDock: 'zolvavj_quick_favorites_v71',
  perfRenderScale: 'zolvavj_perf_scale',

  targetFPS: 'zolvavj_target_fps_v1',
  SCREEN_TAGS: 'zolvavj_screen_tags_v45',
  outputLayoutPresets: 'zolvavj_out_layout_presets_v50',
  activeOutputLayoutId: 'zolvavj_active_out_layout_v50',
  screens: 'zolvavj_active_screens_v50',
  busRouting: 'zolvavj_bus_routing_v45',
  persistOutputsOnStartup: 'zolvavj_persist_outputs_v53',
  ndiEnabledState: 'zolvavj_ndi_enabled_v53',

  mediaFolders: 'zolvavj_media_folders_v43',
  presentationsDb: 'zolvavj_presentations_meta_v48',
  savedCarousels: 'zolvavj_saved_carousels_v52',
  activeCarouselId: 'zolvavj_active_carousel_id_v52',
  folderSlideshowState: 'zolvavj_slideshow_v51',
  previewAudioSinkId: 'zolvavj_pvw_sink',
  programAudioSinkId: 'zolvavj_pgm_sink',
  masterAudioSinkId: 'zolvavj_master_sink',

  worshipThemeFolders: 'zolvavj_style_folders_v66',
  closeSongGoToLogo: 'zolvavj_close_song_logo_v52',
  worshipAutoBarsState: 'zolvavj_auto_bars_v51',

  mainNoticesState: 'zolvavj_main_notices_v51',
  noticesAnimDurationMs: 'zolvavj_notices_anim_ms_v511',
  stageControlState: 'zolvavj_stage_ctrl_v51',

  midiMappings: 'morvane_midi_v30',
  customPresetTriggers: 'morvane_preset_triggers_v31',
  extOutputConfig: 'zolvavj_ext_out_cfg_v50',
  extAutomationRules: 'zolvavj_ext_auto_rules_v50',
  remoteBridgeConfig: 'zolvavj_remote_bridge_v51',
  serverPorts: 'zolvavj_ports_v40',
} as const

/**
 * The union of the property names above, such as 'presets', and not of the texts they hold:
 * 'zolvavj_presets_v40' is no StoredField. It is derived from the object, so an entry that is
 * added or renamed there changes the type with it, and code that still names a removed field no
 * longer compiles. Changing only a text leaves this type as it was: the compiler says nothing,
 * though what is stored under the former text is no longer found by the new one.
 */
export type StoredField = keyof typeof storedKeys
