/*
 * Loads the complete state from small hand-made stores and checks what comes out. The big table
 * pairs stored values with only those fields of the state that they should decide, so a row says
 * nothing about the rest. Separate tests follow for the carousel that is made when none is saved,
 * and for oversized records in every stored field that holds an object. Each test fills a store,
 * hands it to the loader and compares. The presets and start values at the top serve both as input
 * and as expectation, so most rows follow when a default changes.
 */
import { expect, test } from 'vitest'
import { DEFAULT_AUTOMATION_RULES } from '#model/control/automation-records'
import { midiMappingsAtStart, relay, remoteBridgeAtStart } from '#model/control/control-records'
import { stateFields } from '#model/desk/state-fields'
import { readMinistry } from '#model/ministry/read-ministry'
import { noticesAtStart } from '#model/notices/notice-records'
import { DEFAULT_OUTPUT_LAYOUT_PRESETS } from '#model/screens/output-layouts'
import { DEFAULT_WORSHIP_THEMES } from '#model/songs/default-text-themes'
import { stageControlAtStart } from '#model/stage/stage-records'
import { DEFAULT_STREAM_OUTPUT_CONFIG, DEFAULT_STREAM_PIP_TEMPLATES } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES, normalizeStreamThemeWithBgMask } from '#model/stream/stream-themes'
import { storing } from '#testing/storing'
import { loadState, type State } from './load-state'

/**
 * Picked by position: the first, second and fourth preset, with the third skipped by the empty
 * slot. Another order of the presets changes what the rows below test. The first one must also
 * carry the id that the loader falls back to, since the row without layouts expects it as the
 * active one.
 */
const [single, totems, , edgeBlend] = DEFAULT_OUTPUT_LAYOUT_PRESETS
/**
 * Borrows the second preset's screens, so that a fall back to the first layout in the stored list
 * can be told from a fall back to the first preset. It has no master size, so a loader that
 * wrongly chose it for the blended projectors would not reach their width of 3240.
 */
const mine = { id: 'outlay_1', name: 'Mine', screens: totems.screens }
/**
 * Stored screens win over those of the active layout; the layout's are copied only when the stored
 * list gives none.
 */
const screens = [{ id: 'scr_9', name: 'Balcón', tag: 'LED', x: 0, y: 0, w: 1, h: 1 }]
const carousel = { id: 'car_2', name: 'Jóvenes' }
/**
 * Spread into both the stored record and the expected one, so that a row spells out only the
 * fields that it is about.
 */
const notices = noticesAtStart()
const stage = stageControlAtStart()
/**
 * The first function is stored with a key of its own. All others are expected without note and key
 * instead of with their usual ones, so a function added later can't take a key that the operator
 * has given to another.
 */
const [take, ...newerFunctions] = midiMappingsAtStart()

// Only the named fields are compared. A rate of 45 is a number but none of 24, 30 and 60, so it
// becomes 30. A scale of 0 must count as unreadable and give 1: clamped as a number it would end
// at 0.5. With only "Mine" stored and the blended layout active, that layout is added before the
// active one is looked up, so the width is 3240. A body scale of 0 stays 0 because only a missing
// one becomes 100, while an empty colour is replaced.
test.each<[what: string, stored: Record<string, unknown>, expected: Partial<State>]>([
  ['a frame rate that is not offered', { zolvavj_target_fps_v1: '45' }, { targetFPS: 30 }],
  ['a frame rate', { zolvavj_target_fps_v1: '24' }, { targetFPS: 24 }],
  ['a render scale of 0', { zolvavj_perf_scale: '0' }, { perfRenderScale: 1 }],
  ['a render scale without end', { zolvavj_perf_scale: '1e999' }, { perfRenderScale: 1 }],
  ['a render scale', { zolvavj_perf_scale: '0.75' }, { perfRenderScale: 0.75 }],
  ['no length for the notices', { zolvavj_notices_anim_ms_v511: 'x' }, { noticesAnimDurationMs: 520 }],

  [
    'keys from before some functions were there',
    { morvane_midi_v30: [{ ...take, key: 'KeyB' }] },
    { midiMappings: [{ ...take, key: 'KeyB' }, ...newerFunctions.map((each) => ({ ...each, note: null, key: '' }))] },
  ],

  ['no layouts', {}, { activeOutputLayoutId: single.id, screens: single.screens }],
  ['an empty list of layouts', { zolvavj_out_layout_presets_v50: [] }, { screens: single.screens }],
  [
    'layouts without the one for blended projectors',
    { zolvavj_out_layout_presets_v50: [mine], zolvavj_active_out_layout_v50: 'deleted' },
    { outputLayoutPresets: [mine, edgeBlend], screens: totems.screens },
  ],
  [
    'screens of their own',
    { zolvavj_active_screens_v50: screens, zolvavj_active_out_layout_v50: totems.id },
    { screens, activeOutputLayoutId: totems.id },
  ],
  [
    'screens that are parts of a wide picture',
    { zolvavj_active_screens_v50: edgeBlend.screens, zolvavj_active_out_layout_v50: edgeBlend.id },
    { screens: edgeBlend.screens, masterWidth: 3240, masterHeight: 1080 },
  ],
  [
    'blended projectors in use, and layouts of an earlier version',
    {
      zolvavj_out_layout_presets_v50: [mine],
      zolvavj_active_screens_v50: edgeBlend.screens,
      zolvavj_active_out_layout_v50: edgeBlend.id,
    },
    { screens: edgeBlend.screens, masterWidth: 3240 },
  ],
  [
    'a routing that lacks a tag and a group',
    { zolvavj_screen_tags_v45: ['LED', 'STAGE'], zolvavj_bus_routing_v45: { program: { LED: false }, media: {} } },
    {
      busRouting: {
        program: { LED: false, STAGE: true },
        overlays: { LED: true, STAGE: true },
        media: { LED: true, STAGE: true },
      },
    },
  ],
  [
    'a routing that is a number',
    { zolvavj_screen_tags_v45: ['LED'], zolvavj_bus_routing_v45: 5 },
    { busRouting: { program: { LED: true }, overlays: { LED: true }, media: { LED: true } } },
  ],

  [
    'a deleted carousel',
    { zolvavj_saved_carousels_v52: [carousel], zolvavj_active_carousel_id_v52: 'car_1' },
    { savedCarousels: [carousel], activeCarouselId: 'car_2' },
  ],
  [
    'flags',
    { zolvavj_close_song_logo_v52: '0', zolvavj_persist_outputs_v53: 'x' },
    { closeSongGoToLogo: false, persistOutputsOnStartup: true },
  ],
  [
    'style folders that are no list',
    { zolvavj_style_folders_v66: 'General' },
    { worshipThemeFolders: ['General', 'Impacto & 3D', 'Broadcast & Cajas', 'Editorial & Citas'] },
  ],
  ['an empty list of text themes', { zolvavj_themes_v40: [] }, { worshipThemes: [] }],
  ['text themes that are none', { zolvavj_themes_v40: 'x' }, { worshipThemes: [...DEFAULT_WORSHIP_THEMES] }],
  [
    'a text theme in a folder that only it names',
    { zolvavj_themes_v40: [{ id: 'th_1', name: 'Mío', folder: 'Jóvenes' }], zolvavj_style_folders_v66: ['General'] },
    { worshipThemeFolders: ['General', 'Jóvenes'] },
  ],

  [
    'no styles and places of the stream',
    { zolvavj_stream_text_themes_v56: [], zolvavj_pip_templates_v58: 'x' },
    {
      streamTextThemes: [...DEFAULT_STREAM_TEXT_THEMES],
      streamPipTemplates: [...DEFAULT_STREAM_PIP_TEMPLATES],
      streamOutputConfig: DEFAULT_STREAM_OUTPUT_CONFIG,
    },
  ],
  [
    'styles of the stream without masks',
    { zolvavj_stream_text_themes_v56: [{ id: 'sth_1' }, { id: 'sth_2' }] },
    {
      streamTextThemes: [
        normalizeStreamThemeWithBgMask({ id: 'sth_1' }, 'none_transparent'),
        normalizeStreamThemeWithBgMask({ id: 'sth_2' }, 'pill_lower'),
      ],
    },
  ],
  [
    'stream settings with an empty field, a missing one and one more',
    { zolvavj_stream_cfg_v45: { defaultTextStreamThemeId: '', mediaStreamMode: 'pip', bugX: 0, later: 1 } },
    {
      streamOutputConfig: {
        ...DEFAULT_STREAM_OUTPUT_CONFIG,
        mediaStreamMode: 'pip',
        bugX: 0,
        later: 1,
      } as State['streamOutputConfig'],
    },
  ],
  [
    'a church without a name',
    { zolvavj_ministry_v40: { schedules: 'Domingos' }, zolvavj_ministry_logo_v40: 'data:,' },
    {
      ministryInfo: readMinistry({ schedules: 'Domingos' }),
      ministryLogoDataUrl: 'data:,',
    },
  ],

  [
    'rules that can’t be read',
    { zolvavj_ext_auto_rules_v50: '[' },
    { extAutomationRules: [...DEFAULT_AUTOMATION_RULES] },
  ],

  [
    'notices on air and without colours',
    {
      zolvavj_main_notices_v51: {
        vehicles: { ...notices.vehicles, visible: true, plate: 'AB 123' },
        ticker: { ...notices.ticker, visible: true },
        fullSlide: { visible: true, title: 'AVISO', titleColor: '', bodyScale: 0 },
      },
      zolvavj_mirror_notices_prompter_v53: '1',
    },
    {
      mainNoticesState: {
        ...notices,
        animDurationMs: 520,
        vehicles: { ...notices.vehicles, plate: 'AB 123' },
        fullSlide: {
          visible: false,
          title: 'AVISO',
          titleColor: '#fbbf24',
          subColor: '#cbd5e1',
          titleScale: 100,
          bodyScale: 0,
          subScale: 100,
        },
        mirrorToPrompter: true,
      } as State['mainNoticesState'],
    },
  ],
  [
    'a stage message on air and a running timer',
    {
      zolvavj_stage_ctrl_v51: {
        ...stage,
        clockColor: '',
        overtimeBlinkSec: undefined,
        timer: { ...stage.timer, active: true, status: 'running' },
        message: { ...stage.message, visible: true, blinkSec: undefined },
      },
    },
    { stageControlState: { ...stage, timer: { ...stage.timer, active: true, status: 'running' } } },
  ],
  [
    'a stage of another form',
    {
      zolvavj_stage_ctrl_v51: {
        ...stage,
        timer: 5,
        message: { ...stage.message, text: 2026, colorKey: null, quickTags: { first: 'x' } },
        rundown: [null, 'x', stage.rundown[1]],
      },
    },
    { stageControlState: { ...stage, message: { ...stage.message, text: '2026' }, rundown: [stage.rundown[1]] } },
  ],
  [
    'the relay at its former address',
    {
      zolvavj_remote_bridge_v51: {
        cloudBaseUrl: relay.formerBaseUrl,
        cloudApiUrl: relay.formerApiUrl,
        autoAirKids: false,
      },
    },
    {
      remoteBridgeConfig: {
        cloudBaseUrl: relay.baseUrl,
        cloudApiUrl: relay.apiUrl,
        customManualIp: '',
        autoAirVehicles: true,
        autoAirKids: false,
      },
    },
  ],
  ['no relay settings', {}, { remoteBridgeConfig: remoteBridgeAtStart() }],
])('%s', (_, stored, expected) => {
  // Every loader runs for each row, so a stored value that makes any of them throw fails the row,
  // even where its field isn't among the expected ones.
  const state = loadState(storing(stored))
  // Cuts the state down to the expected fields, as others, such as the time of the last frame,
  // differ at each run. Inside a field the comparison is complete: a value too many fails, which
  // is why the unknown setting "later" has to be expected as well.
  expect(Object.fromEntries(Object.keys(expected).map((field) => [field, state[field as keyof State]]))).toEqual(
    expected,
  )
})

// An empty list of carousels counts as none, so one is built from the slideshow record that was
// stored by itself.
test('without carousels there is one, made from the last that ran; none runs at start', () => {
  // Stored as running, to show that a slideshow that was on when the desk closed doesn't start
  // again.
  const slideshow = { active: true, currentIndex: 4, folder: 'Anuncios', imgDurationSec: 9 }
  const state = loadState(storing({ zolvavj_slideshow_v51: slideshow, zolvavj_saved_carousels_v52: [] }))
  // Folder and duration come from the stored slideshow; the 300 is not stored and has to be filled
  // in. The list must hold exactly this one carousel, as the matcher allows extra fields in a
  // record but no extra items in an array.
  expect(state.savedCarousels).toMatchObject([
    { id: 'car_default_1', folder: 'Anuncios', imgDurationSec: 9, transMs: 300 },
  ])
  // The slideshow has to point at the carousel that was just made for it, otherwise the two would
  // drift apart. The kind of transition is filled in too.
  expect(state.folderSlideshowState).toMatchObject({
    active: false,
    folder: 'Anuncios',
    carouselId: 'car_default_1',
    transType: 'fade',
  })
})

/**
 * Loaded outside the tests because the rows of the next one are needed before any test runs. It
 * serves only to see which fields hold objects.
 */
const start = loadState(storing({}))
/**
 * Keeps the fields that have a storage key and hold an object or a list at start; texts, numbers
 * and flags drop out as empty arrays. The double brackets are needed because flatMap removes one
 * level, and a pair of field and key has to remain. A new stored field of this kind is tested
 * without a change here.
 */
const storedRecords = Object.entries(stateFields).flatMap(([field, reach]) =>
  'key' in reach && typeof start[field as keyof State] === 'object' ? [[field, reach.key]] : [],
)

test.each(storedRecords)(
  'a damaged record in %s stops neither the start nor the windows that hear of it',
  (field, key) => {
    // Well-formed JSON, damaged only in its size and depth: a name of two million characters and
    // objects nested 5000 deep. It therefore gets past the parser, and the readers themselves have
    // to cope with it.
    const damaged = `{"id":"damaged","name":"${'a'.repeat(2e6)}","nested":${'{"n":'.repeat(5000)}{}${'}'.repeat(5000)}}`
    // Once as a bare record and once as a list of one, since some fields hold records and others
    // lists. Each field thus also meets the form that it doesn't expect.
    for (const text of [damaged, `[${damaged}]`]) {
      const loaded = loadState(storing({ [key]: text }))[field as keyof State]
      // The limit is half the length of the name, so a name that is passed on uncut fails. A field
      // that came back undefined would fail as well, having no JSON text to measure.
      expect(JSON.stringify(loaded).length).toBeLessThan(1e6)
    }
  },
)
