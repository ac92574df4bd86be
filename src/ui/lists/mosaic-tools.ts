/*
 * Draws a folder select, a search box and a width slider above a grid, and hands back a live
 * filter. Each control changes its value first and raises the topic after, so that whoever draws
 * on that topic reads the new one. Read the filter's fields anew at each drawing: a copied
 * `folder` or `isFound` goes stale.
 */
import { html } from 'lit-html'
import { type Finder, finder } from '#model/basics/finder'
import { raise, type Topic } from '#state/hub'
import { textTo } from '#ui/controls/typed'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { type CardWidth, cardWidth } from './card-width'

interface MosaicTools {
  folderId: string
  searchId: string
  width: Omit<CardWidth, 'change'>
  folderTitle: string
  allFolders: string
  folders: () => readonly string[]
  /** Draws the grid again. */
  topic: Topic
}

/** What of a mosaic is shown. */
export interface MosaicFilter {
  /** Empty for all. */
  folder: string
  isFound: Finder
}

/** Folder, search and the size of the cards, in one row above a mosaic. */
export function mountMosaicTools(root: HTMLElement, grid: HTMLElement, tools: MosaicTools): MosaicFilter {
  const { folderId, searchId, width, folderTitle, allFolders, folders, topic } = tools
  let chosen = ''
  const filter = {
    // A folder that was deleted hides nothing.
    get folder() {
      // `chosen` is kept, so a folder that comes back under its name counts again.
      return folders().includes(chosen) ? chosen : ''
    },
    isFound: finder(''),
  }
  const folderOptions = () => {
    const shown = filter.folder
    return [['', allFolders] as const, ...folders().map((name) => [name, `📂 ${name}`] as const)].map(
      ([name, text]) => html`<option value=${name} .selected=${name === shown}>${text}</option>`,
    )
  }
  // Made once, outside the drawing: `cardWidth` also sets the grid's width, and without a key a
  // second call would put it back to `usual`.
  const widthSlider = cardWidth(grid, { ...width, change: () => raise(topic) })
  keepDrawn(
    root,
    ['folders', 'worship'],
    () => html`
      <select
        class="field"
        id=${folderId}
        title=${folderTitle}
        @change=${({ target }: Event) => {
          chosen = (target as HTMLSelectElement).value
          raise(topic)
        }}
      >
        ${folderOptions()}
      </select>
      <input
        class="field"
        id=${searchId}
        type="search"
        placeholder="Buscar..."
        @input=${textTo((text) => {
          filter.isFound = finder(text)
          raise(topic)
        })}
      />
      ${widthSlider}
    `,
  )
  return filter
}
