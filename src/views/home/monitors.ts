/*
 * Defines the four monitors of the home view and what its take button announces and sends.
 * Caption, picture, announcement and take ask in the same order: a prepared slide first, then a
 * waiting text while its tab is open, then the scene. That shared order makes the button bring
 * what the preview shows, so a change to it belongs in all four places. The painters read the
 * shared state anew on each call; only the source of the fourth monitor is kept in this module.
 */
import { html } from 'lit-html'
import { preparedSlide } from '#live/decks/prepared-slide'
import { isSlideNew, takePreparedSlide } from '#live/decks/take-prepared'
import { isClipPrepared } from '#live/media-preview/prepared-last'
import { type Coming, comingScene } from '#live/switcher/take'
import { comingText, preparedPicture, takeWorshipToProgram } from '#live/worship/take-prepared'
import { sceneTitle } from '#model/scenes/scene-title'
import { markScreens, previewMarks, programMarks } from '#outputs/screen-marks'
import { renderRealOutputCrop } from '#outputs/screen-slices'
import { renderCroppedScenePreview } from '#outputs/sliced-scene'
import { getCachedPresImage } from '#program/decks/slide-pictures'
import { drawProgramPicture } from '#program/frame-pictures'
import { renderWorshipPreviewComposite } from '#program/worship-preview'
import { drawMediaVideoWithFit } from '#scene/media-fit'
import { renderSceneToContext } from '#scene/render-scene'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import type { Press } from '#state/press'
import { state } from '#state/state'
import { cropToggle } from '#ui/controls/crop-toggle'
import { monitorCaption, programCaption } from '#ui/frame/monitor-caption'
import { monitorSize } from '#ui/frame/monitor-size'
import { type Monitor, monitorGroup } from '#ui/frame/monitors'
import { paintDisplay, sourceSelect, sourceThere } from '#ui/frame/stage-monitor'
import { audioHud } from '#ui/huds/audio-hud'
import { countdownHud } from '#ui/huds/countdown-hud'
import { videoHud } from '#ui/huds/video-hud'

const size = () => monitorSize(768, 240)

/** The song, text or passage that waits, while the tab of the texts is open beside it. */
const preparedText = () => (state.homeRightCtxMode === 'worship' ? state.previewWorshipItem : null)

/**
 * Slides count from 0 inside and from 1 on screen, so index 4 of a deck reads '#5'.
 */
const nameOfSlide = ({ deck, index }: NonNullable<ReturnType<typeof preparedSlide>>) => `${deck.title} #${index + 1}`

function previewTitle(): string {
  const slide = preparedSlide()
  // The || also skips an empty title: a text without one is announced under the title of the
  // scene.
  return slide ? nameOfSlide(slide) : `Preparado: ${preparedText()?.title || sceneTitle(state.previewScene)}`
}

/** What a take would bring: the slide or text that is prepared, or else the scene. */
function comingPrepared(): Coming | undefined {
  const slide = preparedSlide()
  // A prepared slide that is not new ends the search with undefined. Neither text nor scene is
  // offered in its place, as the preview still shows the slide.
  if (slide) return isSlideNew(slide) ? { name: nameOfSlide(slide), isPrepared: true } : undefined
  return preparedText() ? comingText() : comingScene()
}

/** The same beside the button of a clip, which is green when that was prepared last. */
export function coming(): Coming | undefined {
  const next = comingPrepared()
  // Spreads into a new object, so the one that came back is left as it was. Only isPrepared is
  // switched off; the name stays, and the button still says what it would bring. The preview
  // monitor asks here too, so its 'prepared' state goes off along with the button.
  return next && state.homeCenterSubTab === 'media' && isClipPrepared() ? { ...next, isPrepared: false } : next
}

/** Sends what the preview shows. */
export function takePrepared(press: Press): void {
  // Follows the order of previewTitle and of the preview's paint. If the text came before the
  // slide here, a take could send something other than what is on view. Without a registered
  // takePreviewToProgram, the last branch does nothing.
  const slide = preparedSlide()
  if (slide) takePreparedSlide(press, slide)
  else if (preparedText()) takeWorshipToProgram(press)
  else actions.takePreviewToProgram?.(press)
}

/** What the fourth monitor shows. */
let display = 'stage_pastor'

/**
 * The modes of a monitor name the grid sizes in which it takes part: 4 has all four, 2 has program
 * and preview, 1 has the program alone. No monitor lists 0, the mode that hides them.
 */
const monitors: readonly Monitor[] = [
  {
    canvas: 'programPgmCanvas',
    modes: [4, 2, 1],
    state: () => 'on-air',
    caption: () => programCaption('● VIVO{ (PROGRAM AL AIRE)}', 'pgmSceneName'),
    size,
    paint(ctx, w, h, time) {
      // One switch governs program and preview: without the crop the whole picture is drawn, with
      // it the part for the real outputs.
      if (!state.previewScreenCrop) {
        drawProgramPicture(ctx, w, h, state, time)
        return
      }
      renderRealOutputCrop(ctx, w, h, state, time)
      // The marks come after the picture, which would otherwise cover them.
      markScreens(ctx, w, h, state, programMarks)
    },
    hud: () => [countdownHud(), audioHud(), videoHud()],
  },
  {
    canvas: 'homeStreamLiveCanvas',
    modes: [4],
    caption: () => html`<b>📡 STREAM</b>`,
    size,
    // The stream is drawn whole whether or not the crop is on, and is told from the program by its
    // tag.
    paint: (ctx, w, h, time) => drawProgramPicture(ctx, w, h, state, time, { tag: 'STREAM' }),
  },
  {
    canvas: 'previewPvwCanvas',
    modes: [4, 2],
    state: () => (coming()?.isPrepared ? 'prepared' : ''),
    caption: () => monitorCaption('PREVIO{ (PREPARADO)}', previewTitle(), 'pvwSceneName'),
    size,
    paint(ctx, w, h, time) {
      const slide = preparedSlide()
      if (slide) {
        // Reads the cache only. While the picture is not there, this call draws nothing, and it
        // does not fall back to the scene, which would suggest that a take brings that instead.
        const picture = getCachedPresImage(slide.address)
        if (picture) drawMediaVideoWithFit(ctx, w, h, picture, { fitMode: state.livePresentationState.fitMode })
      } else if (preparedText()) {
        // Texts are drawn as a composite, without regard to the crop.
        renderWorshipPreviewComposite(ctx, w, h, state, time, preparedPicture())
      } else if (state.previewScreenCrop) {
        renderCroppedScenePreview(ctx, w, h, state, state.previewScene, time)
        markScreens(ctx, w, h, state, previewMarks)
      } else {
        renderSceneToContext(ctx, w, h, state.previewScene, time, { withNotes: true })
      }
    },
  },
  {
    canvas: 'homeQuadSecCanvas',
    modes: [4],
    caption: () =>
      sourceSelect({
        id: 'homeQuadSecSelect',
        title: 'Qué salida de escenario se ve aquí',
        chosen: display,
        choose(key) {
          // The choice lives in a module variable, which announces nothing by itself. Hence the
          // raise: 'stage' is among the topics of the group below, and the caption can then show
          // the new choice. It is not stored here, so a reload begins with 'stage_pastor' again.
          display = key
          raise('stage')
        },
      }),
    size,
    paint: (ctx, w, h, time) => paintDisplay(ctx, w, h, time, sourceThere(display)),
  },
]

/**
 * The topics must cover whatever the captions, states and the announcement read. A reading from a
 * topic left out would go stale until another one is raised.
 */
export const homeMonitors = monitorGroup({
  id: 'homeDualMonitorsContainer',
  view: 'home',
  attribute: 'data-home-mongrid',
  modes: [
    [4, '⊞ 4', 'Grilla de 4 Monitores (Principal, Stream, Previo y Escenario)'],
    [2, '⊟ 2', '2 Monitores: VIVO Principal arriba y PREVIO abajo'],
    [1, '▣ Solo VIVO', 'Dejar solo el Monitor VIVO (Program) para ganar espacio abajo'],
    [0, '👁 Off', 'Ocultar monitores superiores para maximizar el panel inferior'],
  ],
  key: 'zolvavj_home_mongrid_v57',
  usualMode: 2,
  monitors,
  topics: ['preview', 'onAir', 'logo', 'decks', 'playlist', 'stage', 'worship', 'setup'],
  tools: () => cropToggle('togglePreviewCropBtn'),
})
