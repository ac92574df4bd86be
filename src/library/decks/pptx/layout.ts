import { childrenOf, readXml, type XmlElement } from '#model/basics/read-xml'
import type { Archive } from './archive'
import { readRelations } from './relations'
import { colourIn, first, localName } from './xml'

interface Part {
  root?: XmlElement
  relations: ReadonlyMap<string, string>
}

/** The part of this kind that another one belongs to. */
function partOf(archive: Archive, { relations }: Part, folder: 'slideLayouts' | 'slideMasters' | 'theme'): Part {
  const name = [...relations.values()].find((target) => target.includes(`/${folder}/`))
  const file = archive.text(name)
  return name && file ? { root: readXml(file), relations: readRelations(archive, name) } : { relations: new Map() }
}

const WHITE = /^#f{6}$/i

const drawn = ['sp', 'pic', 'cxnSp', 'grpSp', 'graphicFrame', 'AlternateContent']

/** Whether it has pictures or shapes of its own; what it keeps a place for does not show. */
function isAdorned({ root }: Part): boolean {
  const tree = first(root, 'spTree')
  return !!tree && childrenOf(tree).some((element) => drawn.includes(localName(element)) && !first(element, 'ph'))
}

/** Whether the ground is plain white, as it is drawn for a slide that gives no colour itself. */
function isWhite(ground: XmlElement, master: Part, theme: Part): boolean {
  // From 1002 on, these are the theme's gradients and pictures.
  if (Number(first(ground, 'bgRef')?.attributes.idx ?? 0) > 1001 || first(ground, 'blip')) return false
  const plain = colourIn(ground)
  if (plain) return WHITE.test(plain)
  const ofTheme = first(ground, 'schemeClr')
  if (!ofTheme) return true
  const name = ofTheme.attributes.val ?? ''
  const colour = first(first(theme.root, 'clrScheme'), first(master.root, 'clrMap')?.attributes[name] ?? name)
  const value = colourIn(colour) ?? `#${first(colour, 'sysClr')?.attributes.lastClr ?? 'ffffff'}`
  return childrenOf(ofTheme).length === 0 && WHITE.test(value)
}

const hidesMaster = ({ root }: Part) => ['0', 'false'].includes(root?.attributes.showMasterSp ?? '')

/** Whether the slide shows a background or pictures of its layout, its master or its theme, none of which are drawn. */
export function showsLayout(archive: Archive, slide: Part): boolean {
  try {
    const layout = partOf(archive, slide, 'slideLayouts')
    const master = partOf(archive, layout, 'slideMasters')
    const theme = partOf(archive, master, 'theme')
    const adorned = hidesMaster(slide) ? [] : hidesMaster(layout) ? [layout] : [layout, master]
    if (adorned.some(isAdorned)) return true
    const own = first(slide.root, 'bg')
    if (colourIn(own) || first(own, 'blip')) return false
    const ground = own ?? first(layout.root, 'bg') ?? first(master.root, 'bg')
    return ground !== undefined && !isWhite(ground, master, theme)
  } catch {
    // What can't be read can't be drawn either.
    return true
  }
}
