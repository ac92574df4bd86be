/*
 * Draws the slider for the longest text a slide may hold, from 50 to 320 characters in steps of
 * 10.
 */
import { rebuildLiveAndPreviewBibleSlidesOnCharLimitChange } from '#live/worship/verses'
import { save } from '#state/save'
import { state } from '#state/state'
import { slider } from '#ui/controls/slider'

/** Longer passages are cut into more slides, also while they are on air. */
export const verseLength = () =>
  slider({
    id: 'verseMaxCharsSlider',
    text: '✂ Máx. Caract. por Slide:',
    least: 50,
    most: 320,
    step: 10,
    value: state.verseMaxCharsPerSlide,
    shown: String(state.verseMaxCharsPerSlide),
    shownId: 'verseMaxCharsVal',
    // The new length goes into the state first, because neither saving nor rebuilding is given the
    // number.
    slide(length) {
      state.verseMaxCharsPerSlide = length
      save('verseMaxCharsPerSlide')
      rebuildLiveAndPreviewBibleSlidesOnCharLimitChange()
    },
  })
