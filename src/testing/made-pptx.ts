import { strToU8, zipSync } from 'fflate'

const spaces = ['a', 'p', 'r'].map((prefix) => `xmlns:${prefix}="urn:${prefix}"`).join(' ')

interface PptxSlide {
  /** What stands on it: `<p:sp>…`, `<p:pic>…`. */
  shapes?: string
  background?: string
  notes?: string
  /** The picture `rId9`. */
  picture?: Uint8Array
  /** What its layout holds: `<p:cSld>…`. */
  layout?: string
  /** What the layout's master holds, whose first colour is this one. */
  master?: { content: string; colour: string }
}

export const shape = (text: string, look = '', box = ''): string =>
  `<p:sp><p:spPr>${box}</p:spPr><p:txBody><a:p><a:r><a:rPr${look}</a:rPr><a:t>${text}</a:t></a:r></a:p></p:txBody></p:sp>`

const relationTo = (part: string) => `<Relationship Id="rId1" Target="../${part}.xml"/>`
const relationsOf = (...relations: string[]) => `<Relationships>${relations.join('')}</Relationships>`

/** A PowerPoint file with these slides, by the numbers in their names. */
export function pptxOf(
  slides: Readonly<Record<number, PptxSlide>>,
  size = 'cx="1600" cy="900"',
): Uint8Array<ArrayBuffer> {
  const parts: Record<string, Uint8Array> = {
    'ppt/presentation.xml': strToU8(`<p:presentation ${spaces}><p:sldSz ${size}/></p:presentation>`),
  }
  for (const [number, { shapes = '', background = '', notes, picture, layout, master }] of Object.entries(slides)) {
    const relations = [relationTo(`slideLayouts/slideLayout${number}`)]
    if (layout !== undefined) {
      parts[`ppt/slideLayouts/slideLayout${number}.xml`] = strToU8(`<p:sldLayout ${spaces}>${layout}</p:sldLayout>`)
    }
    if (master) {
      const ofLayout = relationTo(`slideMasters/slideMaster${number}`)
      parts[`ppt/slideLayouts/_rels/slideLayout${number}.xml.rels`] = strToU8(relationsOf(ofLayout))
      parts[`ppt/slideMasters/_rels/slideMaster${number}.xml.rels`] = strToU8(
        relationsOf(relationTo(`theme/theme${number}`)),
      )
      parts[`ppt/slideMasters/slideMaster${number}.xml`] = strToU8(
        `<p:sldMaster ${spaces}>${master.content}<p:clrMap bg1="lt1"/></p:sldMaster>`,
      )
      parts[`ppt/theme/theme${number}.xml`] = strToU8(
        `<a:theme ${spaces}><a:clrScheme><a:lt1><a:srgbClr val="${master.colour}"/></a:lt1></a:clrScheme></a:theme>`,
      )
    }
    if (notes) {
      relations.push(`<Relationship Id="rId2" Target="../notesSlides/notesSlide${number}0.xml"/>`)
      parts[`ppt/notesSlides/notesSlide${number}0.xml`] = strToU8(`<p:notes ${spaces}>${notes}</p:notes>`)
    }
    if (picture) {
      relations.push(`<Relationship Id="rId9" Target="../media/image${number}.png"/>`)
      parts[`ppt/media/image${number}.png`] = picture
    }
    parts[`ppt/slides/slide${number}.xml`] = strToU8(
      `<p:sld ${spaces}><p:cSld>${background}<p:spTree>${shapes}</p:spTree></p:cSld></p:sld>`,
    )
    parts[`ppt/slides/_rels/slide${number}.xml.rels`] = strToU8(relationsOf(...relations))
  }
  return zipSync(parts) as Uint8Array<ArrayBuffer>
}
