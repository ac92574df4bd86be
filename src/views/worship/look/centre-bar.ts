/*
 * Draws the bar in which the text style, background, emphasis and fade of worship slides are set.
 * Each drawing starts from state.previewWorshipItem: if there is one, the picture, the badge and
 * the shown values come from it, and if not, from the live state. The controls hand each choice to
 * a setter of target-look and keep nothing themselves. keepDrawn gets the topics that concern the
 * bar, so whatever changes one of these values elsewhere has to raise one of them.
 */
import { html, nothing } from 'lit-html'
import {
  getCurrentWorshipCategoryContext,
  setCloseToLogo,
  setSlideFade,
  setStreamDefault,
  setTargetBackground,
  setTargetEmphasis,
  setTargetStyle,
  streamDefaultOf,
} from '#live/worship/target-look'
import { shortened } from '#model/basics/shortened'
import { getActiveWorshipTheme } from '#model/songs/text-theme'
import type { PreviewWorshipItem } from '#model/songs/worship-records'
import { drawSlideTextWithTheme } from '#program/slide-text/slide-text'
import { renderThemeVisualThumbnail, sampleSlide } from '#program/slide-text/theme-thumbnail'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { recordSelect } from '#ui/controls/record-select'
import { select } from '#ui/controls/select'
import { slider } from '#ui/controls/slider'
import { drawnCanvas } from '#ui/frame/drawn-canvas'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { sceneThumbnail } from '#ui/lists/scene-thumbnail'
import './look.css'

/**
 * Width and height, 16:9. The scene and the text canvas over it share them, so that the two layers
 * line up.
 */
const size = [224, 126] as const

/**
 * The empty value means that the text style decides. The others go to setTargetEmphasis as they
 * are.
 */
const emphases: readonly [value: string, text: string][] = [
  ['', 'Según Estilo de Texto'],
  ['SEMANTIC_ACCENT', 'IA: Agrandar Palabra Clave'],
  ['SEMANTIC_ITALIC', 'IA: Énfasis Itálica + Escala'],
  ['SEMANTIC_LINEBREAK', 'IA: Corte de Frase Semántico'],
  ['ALL_CAPS', 'Uniforme Todo Mayúsculas'],
  ['SENTENCE_CLEAN', 'Oración Normal Limpia'],
]

/**
 * The keys are the categories that getCurrentWorshipCategoryContext returns; a new category needs
 * a caption here.
 */
const streamCaptions = { song: '🎵 Canción', text: '📝 Texto', verse: '📖 Cita' }

/**
 * The field sits inside the label element, which ties the caption to it without an id.
 */
const captioned = (caption: string, field: unknown) => html`
  <label class="captioned"><span>${label(caption)}</span>${field}</label>
`

/** The slide that is looked at, over its background, in its style. A blank one shows how others will look. */
function preparedPicture(item: PreviewWorshipItem) {
  // A background that is unset or was deleted finds no preset, and the scene of the programme
  // stands in.
  const scene = state.presets.find(({ id }) => id === item.bgPresetId) ?? state.programScene
  // An empty themeId means to follow, so || is needed here: ?? would keep the empty string and
  // never reach the live style.
  const theme = getActiveWorshipTheme(state.worshipThemes, item.themeId || state.liveWorshipState.themeId)
  const shown = item.slides[item.slideIdx]
  // The sample stands in for a slide index out of range, a blank slide, and text of nothing but
  // spaces. The missing slide has to be tested first, as the other two tests read its fields.
  const slide = !shown || shown.isBlank || !shown.text.trim() ? sampleSlide : shown
  // Only a passage has a reference. It is listed with the theme and the slide as what the drawing
  // depends on; the canvas is reset before the text is drawn, or older words would show through.
  const reference = item.itemType === 'verse' ? item.title : ''
  return html`
    ${sceneThumbnail({ scene, time: 1.8 }, size)}
    ${drawnCanvas([theme, slide, reference], size, (canvas) => {
      const ctx = canvas.getContext('2d')
      ctx?.reset()
      if (ctx) drawSlideTextWithTheme(ctx, ...size, slide, { theme, reference })
    })}
  `
}

/**
 * With nothing prepared there is no slide to show, so the picture is only a sample of the live
 * style, without a scene behind it.
 */
function styleOnAir() {
  const theme = getActiveWorshipTheme(state.worshipThemes, state.liveWorshipState.themeId)
  return drawnCanvas([theme], size, (canvas) => renderThemeVisualThumbnail(canvas, theme))
}

/**
 * A prepared item wins even while something is on air, in line with target(): the badge has to
 * name what the controls will change.
 */
function badge(item: PreviewWorshipItem | null) {
  if (item) return html`<b class="target prepared">👁 Previo: ${shortened(item.title, 14)}</b>`
  return state.liveWorshipState.active
    ? html`<b class="target on-air">● VIVO</b>`
    : html`<b class="target">🎛 Activo</b>`
}

/** Values that something may follow have a choice for that; what is on air follows nothing. */
const target = () => {
  // An item's own style, background and emphasis are taken even when empty, because empty shows as
  // "follow"; filling them from the live state would hide that. Only the fade falls back, and by
  // ?? so that 0 counts as a value: with 400 live, an item with 0 shows 0ms and one without a fade
  // shows 400ms.
  const item = state.previewWorshipItem
  const live = state.liveWorshipState
  return {
    themeId: item ? item.themeId : live.themeId,
    bgPresetId: item ? item.bgPresetId : state.liveProgramPresetId,
    emphasis: (item ?? live).autoStyleOverride,
    fade: item?.slideFadeMs ?? live.slideFadeMs,
  }
}

/** What is set in the fold. */
const summary = (fade: number) => `Stream, énfasis, fundido ${fade}ms${state.closeSongGoToLogo ? ' · → Logo' : ''}`

const more = (emphasis: string, fade: number) => {
  // Read once for the caption, the chosen preset and the setter. A choice is thus stored for the
  // category that the caption named, even if another has become current by then.
  const category = getCurrentWorshipCategoryContext()
  return html`
    ${captioned(
      `📡 Stream (${streamCaptions[category]}):`,
      recordSelect({
        id: 'liveStreamDefaultThemeSelect',
        title: 'Preset de Texto por defecto en Salida Stream',
        records: state.streamTextThemes,
        option: ({ name }) => name,
        chosen: streamDefaultOf(category),
        choose: (themeId) => setStreamDefault(category, themeId),
      }),
    )}
    ${captioned(
      '✨ Énfasis IA:',
      select({
        id: 'liveAutoStyleSelect',
        title: 'Énfasis IA',
        options: emphases,
        chosen: emphasis,
        choose: setTargetEmphasis,
      }),
    )}
    ${slider({
      id: 'slideFadeMsSlider',
      text: 'Fundido:',
      least: 0,
      most: 1500,
      step: 40,
      value: fade,
      shown: `${fade}ms`,
      shownId: 'slideFadeMsVal',
      slide: setSlideFade,
    })}
    ${check({
      id: 'closeSongGoToLogoChk',
      text: '🎬 Al cerrar → Ir a Logo',
      title: "Si está activo, al cerrar una canción (ESC o Salir) el programa pasa automáticamente a 'Ir a Logo'",
      isOn: state.closeSongGoToLogo,
      set: setCloseToLogo,
    })}
  `
}

/**
 * The "follow" choices are offered only for a prepared item; on air a style and a background are
 * always named. Overlays give no option text in the background list, as they are no backgrounds.
 * pressedHere() is called at the moment of choosing, not while drawing.
 */
function centreBar() {
  const item = state.previewWorshipItem
  const { themeId, bgPresetId, emphasis, fade } = target()
  return html`
    <div class="look-picture" title="Vista previa rápida de cómo saldrá la letra con este Estilo y Fondo">
      ${item ? preparedPicture(item) : styleOnAir()}
    </div>
    <div title="Esta barra edita y previsualiza la Canción, Texto o Cita seleccionada">${badge(item)}</div>
    ${captioned(
      '🔤 1. Estilo de Texto:',
      recordSelect({
        id: 'liveActiveThemeSelect',
        title: 'Estilo de Texto',
        none: item ? '— Seguir Estilo Activo —' : undefined,
        records: state.worshipThemes,
        option: ({ name }) => name,
        chosen: themeId,
        choose: setTargetStyle,
      }),
    )}
    ${captioned(
      '🌌 2. Fondo:',
      recordSelect({
        id: 'liveWorshipBgPresetSelect',
        title: 'Fondo',
        none: item ? '— Seguir Fondo Actual —' : undefined,
        records: state.presets,
        option: ({ isOverlay, name }) => (isOverlay ? undefined : `🌌 ${name}`),
        chosen: bgPresetId,
        choose: (id) => setTargetBackground(pressedHere(), id),
      }),
    )}
    ${fold({ key: 'zolvavj_collapse_look_bar_v1', title: '📡', summary: summary(fade) }, more(emphasis, fade)) ?? nothing}
  `
}

/** Edits the look of what is prepared, or else of what is on air. */
export const mountCentreBar = (root: HTMLElement): void =>
  keepDrawn(root, ['worship', 'presets', 'onAir', 'stream', 'view'], centreBar)
