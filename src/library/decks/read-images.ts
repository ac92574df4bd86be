/*
 * Turns a choice of files into slides, one picture after the other. Each is drawn onto a canvas,
 * made smaller if it is too wide, and encoded before the next is opened. Files that can't be
 * opened are collected and told together at the end, so one of them doesn't stop the rest.
 */
import { withoutExtension } from '#library/without-extension'
import { compareNames } from '#model/basics/compare-names'
import type { PresentationSlide } from '#model/media/media-records'
import { jpegOf, slideSurface, type Tell, WIDEST, withPicture } from './slide-pictures'

const SMALLEST = 64

/** A Mac leaves a hidden file beside each picture on a stick, with nearly the same name. */
const isImage = ({ name, type }: File) =>
  !name.startsWith('._') && (/\.(png|jpe?g|webp|gif|bmp|svg|avif)$/i.test(name) || type.startsWith('image/'))

/** One slide for each picture among the files, by their names; tells which ones can't be opened. */
export async function parseImageSequenceToSlides(
  files: readonly File[],
  tell: Tell,
  stop?: AbortSignal,
): Promise<PresentationSlide[]> {
  // The filter makes a new array, so sorting leaves the caller's list as it was.
  const images = files.filter(isImage).sort((a, b) => compareNames(a.name, b.name))
  const slides: PresentationSlide[] = []
  const damaged: string[] = []
  for (const [position, file] of images.entries()) {
    stop?.throwIfAborted()
    tell(`🖼 Procesando imagen ${position + 1} de ${images.length} (${file.name})...`)
    const canvas = await withPicture(file, (picture) => {
      const scale = Math.min(1, WIDEST / picture.width)
      // The scale never enlarges, but each side gets at least 64: a picture of 40 by 20 asks for
      // 64 by 64 and is stretched.
      const side = (length: number) => Math.max(SMALLEST, Math.round(length * scale))
      const surface = slideSurface(side(picture.width), side(picture.height))
      surface.ctx.imageSmoothingQuality = 'high'
      surface.ctx.drawImage(picture, 0, 0, surface.canvas.width, surface.canvas.height)
      return surface.canvas
    })
    if (!canvas) {
      damaged.push(file.name)
      continue
    }
    // Numbers stay without gaps: if the second of three files is damaged, the third gets index 2.
    slides.push({
      index: slides.length + 1,
      label: withoutExtension(file.name),
      dataUrl: await jpegOf(canvas, 0.88),
    })
  }
  if (damaged.length > 0) tell(`⚠️ Quedaron afuera, porque no se pueden abrir: ${damaged.join(', ')}`, true)
  return slides
}
