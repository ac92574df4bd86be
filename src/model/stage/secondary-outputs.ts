/*
 * Keeps the settings of the extra displays: it reads stored ones, and makes those of a fresh start
 * as well as single new ones. All of them end in `normalizeSecOutProfile`, which fills in what is
 * absent. Stored profiles pass through `soundProfile` first, which measures their fields against a
 * profile from `newSecondaryOutput`, drops null and limits numbers.
 */
import { clamp, or } from '#model/basics/arithmetic'
import { isRecord } from '#model/basics/plain-data'
import { formLike, inForm } from '#model/basics/sound'
import type { SecondaryOutputProfile } from '#model/screens/output-records'

type Profiles = Record<string, SecondaryOutputProfile>

/** What a stored profile may lack. */
function normalizeSecOutProfile(profile: SecondaryOutputProfile): SecondaryOutputProfile {
  // `??` keeps a stored false or 0, which are settings here: a nextScale of 0 stays 0. The two
  // sizes go through `or` instead, so that a clockSize of 0 becomes 26.
  return {
    ...profile,
    clockSize: or(profile.clockSize, 26),
    tagSize: or(profile.tagSize, 26),
    nextScale: profile.nextScale ?? 1,
    showVideoMonitor: profile.showVideoMonitor ?? true,
    showImageMonitor: profile.showImageMonitor ?? true,
    showPresMonitor: profile.showPresMonitor ?? true,
    showPresNotes: profile.showPresNotes ?? true,
    showAudioStatus: profile.showAudioStatus ?? true,
    mediaScalePct: profile.mediaScalePct ?? (profile.id === 'stage_pastor' ? 72 : 60),
    mediaOverlayInfo: profile.mediaOverlayInfo ?? false,
    showHeaderTitle: profile.showHeaderTitle ?? true,
    showLiveBadge: profile.showLiveBadge ?? true,
    clockBarPos: or(profile.clockBarPos, 'top'),
    swapHeaderSides: profile.swapHeaderSides ?? false,
  }
}

/** More than any size that can be set. */
const LARGEST = 200

/** A field in another form than usual counts as missing: drawing it would fail, and the displays after it stay black. */
function soundProfile(foreign: Record<string, unknown>): SecondaryOutputProfile {
  // The profile with an empty id and name is a pattern for the form of fields, not a source of
  // values: a scale stored as a word ends up absent, not as the pattern's 1.
  const sound = Object.entries(inForm<object>(foreign, formLike(newSecondaryOutput('', '')))).flatMap(
    ([field, value]) => {
      // A null kept here would overwrite the default name below, because the stored fields are
      // spread after it.
      if (value === null) return []
      // One range serves all numeric fields: a mainSize of 1e9 becomes 200. Limiting comes before
      // the defaults, so a clockSize of -5 becomes 0 here and 26 afterwards.
      return [[field, typeof value === 'number' ? clamp(value, 0, LARGEST) : value]]
    },
  )
  return normalizeSecOutProfile({ name: 'Salida Secundaria', ...Object.fromEntries(sound) } as SecondaryOutputProfile)
}

/** The profiles of a store or a file. Those of earlier versions may hold none: nothing, and so no display that would not draw. */
export function readSecondaryOutputs(foreign: unknown): Profiles | undefined {
  // An entry that is no record is left out without costing the others. The key stays as it was
  // stored and is not compared with the id inside the profile.
  const profiles = Object.entries(isRecord(foreign) ? foreign : {}).flatMap(([key, profile]) =>
    isRecord(profile) ? [[key, soundProfile(profile)] as const] : [],
  )
  // A store without a single usable profile gives undefined, just as one that is no record does,
  // so callers have one case to handle instead of an empty record.
  return profiles.length > 0 ? Object.fromEntries(profiles) : undefined
}

/** The displays of a fresh installation: for the band, the preacher, the stream, and one more. */
export const secondaryOutputsAtStart = (): Profiles => ({
  stage_band: normalizeSecOutProfile({
    id: 'stage_band',
    enabled: true,
    name: 'Retorno Músicos / Banda',
    bgMode: 'solid',
    bgColor: '#06070b',
    slideMode: 'current_and_next',
    showClock: true,
    clockSize: 26,
    tagSize: 28,
    font: 'Inter',
    mainSize: 50,
    scale: 1,
    enabledTags: { ACORDES: true, CUE: true, COMENTARIO: false, TAB: true },
  }),
  stage_pastor: normalizeSecOutProfile({
    id: 'stage_pastor',
    enabled: true,
    name: 'Teleprompter / Púlpito Pastor',
    bgMode: 'black',
    bgColor: '#000000',
    slideMode: 'current_and_next',
    showClock: true,
    clockSize: 32,
    tagSize: 24,
    font: 'Inter',
    mainSize: 56,
    scale: 1.05,
    enabledTags: { ACORDES: false, CUE: true, COMENTARIO: true, TAB: false },
  }),
  stream_lower: normalizeSecOutProfile({
    id: 'stream_lower',
    enabled: true,
    name: 'Stream Out 2 (Zócalo / Chroma)',
    bgMode: 'preset_video',
    bgColor: '#000000',
    slideMode: 'current_only',
    showClock: false,
    clockSize: 24,
    tagSize: 20,
    font: 'Syne',
    mainSize: 30,
    scale: 1,
    enabledTags: { ACORDES: false, CUE: false, COMENTARIO: false, TAB: false },
  }),
  custom_aux: normalizeSecOutProfile({
    id: 'custom_aux',
    enabled: true,
    name: 'Auxiliar / Tablaturas MD',
    bgMode: 'solid',
    bgColor: '#090d16',
    slideMode: 'current_and_first_line',
    showClock: true,
    clockSize: 26,
    tagSize: 30,
    font: 'Space Mono',
    mainSize: 42,
    scale: 0.95,
    enabledTags: { ACORDES: true, CUE: true, COMENTARIO: true, TAB: true },
  }),
})

/**
 * Also the pattern for reading stored profiles, so a change to the fields here or to the type of
 * their values changes what `soundProfile` accepts. The mediaScalePct of 62 is set here, which
 * keeps the 60 or 72 of the defaults from applying.
 */
export const newSecondaryOutput = (id: string, name: string): SecondaryOutputProfile =>
  normalizeSecOutProfile({
    id,
    enabled: true,
    name,
    bgMode: 'black',
    bgColor: '#06070b',
    slideMode: 'side_by_side',
    showClock: true,
    clockSize: 28,
    tagSize: 26,
    font: 'Inter',
    mainSize: 48,
    scale: 1,
    mediaScalePct: 62,
    enabledTags: { ACORDES: false, CUE: true, COMENTARIO: true, TAB: false },
  })
