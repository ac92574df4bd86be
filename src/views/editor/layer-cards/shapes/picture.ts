import type { KindControls } from '../kind-controls'

export const picture: KindControls = {
  title: '🖼 Imagen PNG / Logo',
  rows: [],
}
