import type { KindControls } from '../kind-controls'
import { list, slider } from '../layer-rows'

export const videoLoop: KindControls = {
  title: '🔁 Capa VideoLoop',
  rows: [
    list('Loop del Banco', 'loopId', []),
    list('Ajuste Encuadre', 'videoFit', [
      ['cover', 'Llenar (Cover)'],
      ['contain', 'Contener (Contain)'],
    ]),
    slider('Recorte In', 'trimIn', [0, 0.95, 0.01], 0, 'share'),
    slider('Recorte Out', 'trimOut', [0.05, 1, 0.01], 1, 'share'),
    slider('Tinte de Paleta', 'tintBlend', [0, 1, 0.05], 0, 'share'),
  ],
}
