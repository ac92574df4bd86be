/*
 * Lists the settings of the video layer, mixing rows with functions that draw their own part. A
 * loop comes from the bank in the state or from an upload.
 */
import { html } from 'lit-html'
import { loopFields } from '#library/media/layer-video'
import { state } from '#state/state'
import type { KindControls } from '../kind-controls'
import { list, slider } from '../layer-rows'
import { videoUpload } from '../uploads'

/**
 * A function, so that the entries come from the bank as it is when called, not when the module
 * loads.
 */
const bank = () => [
  ['', '-- Elegir Loop --'] as const,
  ...state.videoLoopsBank.map(({ id, name }) => [id, name] as const),
]

const note = () => html`
  <p class="remark">
    ⚡ <b>100% Volátil en RAM del navegador:</b> el video corre en tu memoria local para previsualizar y
    <b>nunca se sube ni ocupa espacio en el servidor</b>.
  </p>
`

export const videoLoop: KindControls = {
  title: '🔁 Capa VideoLoop',
  rows: [
    list('Loop del Banco', 'loopId', bank, {
      // Writes the fields of the chosen loop along with its id; loopFields gets undefined when the
      // bank has no such loop.
      along: (id) => loopFields(state.videoLoopsBank.find((item) => item.id === id)),
    }),
    videoUpload,
    note,
    list('Ajuste Encuadre', 'videoFit', [
      ['cover', 'Llenar (Cover)'],
      ['contain', 'Contener (Contain)'],
    ]),
    slider('Recorte In', 'trimIn', [0, 0.95, 0.01], 0, 'share'),
    slider('Recorte Out', 'trimOut', [0.05, 1, 0.01], 1, 'share'),
    slider('Tinte de Paleta', 'tintBlend', [0, 1, 0.05], 0, 'share'),
  ],
}
