/*
 * Gives the picture card its only row, the button that replaces the image.
 */
import type { KindControls } from '../kind-controls'
import { pictureUpload } from '../uploads'

export const picture: KindControls = {
  title: '🖼 Imagen PNG / Logo',
  rows: [pictureUpload],
}
