import { childrenOf, descendantsOf, readXml, type XmlElement } from '#model/basics/read-xml'
import { dataAddress } from './data-address'

/** Shapes that a drawing may come to once all its copies are made. A map of a country has a tenth of them. */
const MOST_SHAPES = 100_000

/** How many shapes an SVG draws. Its `<use>` copy others, which may copy others again. */
export function shapesIn(text: string): number {
  const root = readXml(text)
  const byId = new Map([root, ...descendantsOf(root)].map((element) => [element.attributes.id, element] as const))
  const counted = new Map<XmlElement, number>()
  const count = (element: XmlElement): number => {
    const known = counted.get(element)
    if (known !== undefined) return known
    // What copies itself is not drawn.
    counted.set(element, 0)
    const { href, 'xlink:href': older } = element.attributes
    const target = /(^|:)use$/.test(element.name) ? byId.get((href ?? older)?.slice(1)) : undefined
    const copied = target ? [...childrenOf(element), target] : childrenOf(element)
    const shapes = copied.reduce((sum, each) => sum + count(each), 1)
    counted.set(element, shapes)
    return shapes
  }
  return count(root)
}

/** Fails for an SVG that would fill the memory: no worker can draw one, and on the page nothing could stop it. */
export async function refuseEndlessDrawing(file: Blob): Promise<void> {
  if (file.type !== 'image/svg+xml') return
  const text = await file.text()
  if (/<([\w-]+:)?use\b/.test(text) && shapesIn(text) > MOST_SHAPES) {
    throw new DOMException('El dibujo SVG tiene demasiadas copias dentro de otras.', 'EncodingError')
  }
}

/**
 * The address from which a picture may be drawn. An SVG has to hold itself in it: drawn from any other, one with
 * a `<foreignObject>` locks the canvas, and whatever that is copied to, and nobody can read them any more.
 */
export async function drawingAddress(file: Blob): Promise<string> {
  await refuseEndlessDrawing(file)
  return dataAddress(file)
}
