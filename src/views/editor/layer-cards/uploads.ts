/*
 * Builds the file buttons of the layer cards from one shared recipe. A chosen file is read into a
 * set of layer changes, these are written in one go, and an optional last step then gets the layer
 * as it was before.
 */
import { addLayerVideo, dropLayerVideo } from '#library/media/layer-video'
import { reducedPicture } from '#library/reduced-picture'
import type { Layer } from '#model/scenes/layer'
import { showStatusHint } from '#state/status-hint'
import { fileButton } from '#ui/controls/chosen-file'
import type { Piece } from './kind-controls'

interface Upload {
  text: string
  accept: string
  /** What the layer keeps of the file. */
  read: (file: File) => Promise<Partial<Layer>>
  /** Once the layer is changed. */
  after?: (before: Readonly<Layer>) => void
}

/**
 * The outer call fixes what is uploaded, and the inner one runs at each drawing with the current
 * layer. Without a set writer, drag takes the result.
 */
const upload =
  ({ text, accept, read, after }: Upload): Piece =>
  (layer, { drag, set = drag }) =>
    fileButton({
      id: 'layer-file',
      text,
      title: '',
      accept,
      look: 'btn small',
      take: async ([file]) => {
        // A failed read becomes undefined, so the layer stays untouched and the hint appears.
        const changes = file && (await read(file).catch(() => undefined))
        if (changes) {
          set(changes)
          // This is still the layer as drawn, with its old values.
          after?.(layer)
        } else showStatusHint(`⚠️ No se pudo abrir "${file?.name}".`)
      },
    })

export const patternUpload = upload({
  text: '📂 Subir Pattern',
  accept: 'image/*',
  // The preset changes together with the picture, so the two are never written apart.
  read: async (file) => ({ patternDataUrl: await reducedPicture(file), patPreset: 'custom' }),
})

export const flagUpload = upload({
  text: '📂 Subir PNG de Bandera Propia',
  accept: 'image/*',
  read: async (file) => ({ flagDataUrl: await reducedPicture(file), countryCode: 'CUSTOM' }),
})

/** What a layer keeps of a picture of its own. */
export const pictureOf = async (file: File): Promise<Partial<Layer>> => ({
  pngDataUrl: await reducedPicture(file),
  name: `PNG · ${file.name.slice(0, 14)}`,
})

export const pictureUpload = upload({
  text: '📂 Cambiar Archivo PNG',
  accept: 'image/png,image/webp,image/jpeg',
  read: pictureOf,
})

export const codeUpload = upload({
  text: '📂 Subir PNG QR',
  accept: 'image/png,image/webp,image/jpeg',
  // Uploading a code also switches it on.
  read: async (file) => ({ qrDataUrl: await reducedPicture(file), showQr: true }),
})

export const videoUpload = upload({
  text: '📂 Cargar Video Local en RAM{ (MP4/WebM)}',
  accept: 'video/*',
  read: addLayerVideo,
  // The old video goes only after the layer holds the new one. If the new file fails to load, the
  // old one stays in use.
  after: ({ loopId }) => dropLayerVideo(loopId),
})
