/*
 * Builds two folds for one screen: the scaler, which stretches, shifts and turns its picture, and
 * the list of layers it shows. Both write through editScreen. The scaler's fields are disabled
 * while the output of the screen is locked; the layer checks do not look at that lock.
 */
import { html } from 'lit-html'
import { editScreen } from '#live/screens/edit-screens'
import { getEffectiveProgramScene } from '#model/desk/shown-state'
import { fitOf, isPlainFit } from '#model/screens/fit'
import type { OutputScreen } from '#model/screens/output-records'
import { state } from '#state/state'
import { check } from '#ui/controls/check'
import { fold } from '#ui/controls/fold'
import { numberField } from '#ui/controls/number-field'

/** Fits the picture to a screen that shows it too small, beside its place or turned. */
export function scalerFold(screen: OutputScreen) {
  const { id, lockOutput } = screen
  // The fields show what fitOf makes of the screen, while typed numbers are stored under the names
  // that begin with out: turn, for one, is written as outRot.
  const { scaleX, scaleY, offsetX, turn } = fitOf(screen)
  const field = (
    text: string,
    name: 'outScaleX' | 'outScaleY' | 'outOffsetX' | 'outRot',
    value: number,
    step: number,
  ) => numberField({ text, value, step, disabled: lockOutput, set: (typed) => editScreen(id, { [name]: typed }) })
  return fold(
    {
      key: 'zolvavj_setup_scaler',
      title: 'Escalador{ interno de salida}',
      summary: isPlainFit(screen) ? 'sin cambios' : 'con cambios',
    },
    html`
      <div class="four-fields">
        ${field('Estirar X', 'outScaleX', scaleX, 0.05)} ${field('Estirar Y', 'outScaleY', scaleY, 0.05)}
        ${field('Despl. X', 'outOffsetX', offsetX, 5)} ${field('Rotar Out°', 'outRot', turn, 90)}
      </div>
    `,
  )
}

/** Which layers of the scene on air this screen leaves out. */
export function layersFold({ id, enabledLayers = {} }: OutputScreen) {
  const { layers } = getEffectiveProgramScene(state)
  // Only an explicit false hides a layer; one without an entry counts as shown. With layers a, b
  // and c and the entries a: false, b: true, the count is 1. Entries of layers that aren't in the
  // scene on air are not counted.
  const hidden = layers.filter((layer) => enabledLayers[layer.id] === false).length
  return fold(
    {
      key: 'zolvavj_setup_layers',
      title: 'Capas{ individuales en esta pantalla}',
      summary: hidden > 0 ? `sin ${hidden}` : 'todas',
    },
    layers.map((layer) =>
      check({
        text: html`${layer.name}`,
        isOn: enabledLayers[layer.id] !== false,
        // The other entries are copied along because enabledLayers is handed over as a whole
        // object, and it may hold choices for layers of other scenes.
        set: (isOn) => editScreen(id, { enabledLayers: { ...enabledLayers, [layer.id]: isOn } }),
      }),
    ),
  )
}
