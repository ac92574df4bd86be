/*
 * Draws the folder select, search field and size slider above a mosaic and hands back a live
 * filter. A change in a control is kept in the closure and then raises the grid's topic, so that
 * whoever draws the grid reads the filter afresh. The card width goes another way: it is written
 * to the store and set as a CSS property on the grid, and is no part of the filter.
 */
import { html } from 'lit-html'
import { clamp } from '#model/arithmetic'
import { raise, type Topic } from '#state/hub'
import { store } from '#state/store'
import { keepDrawn } from './keep-drawn'

export interface MosaicTools {
  folderId: string
  searchId: string
  sliderId: string
  /** Where the width of the cards is stored. */
  widthKey: string
  allFolders: string
  folders: () => readonly string[]
  /** Draws the grid again. */
  topic: Topic
}

/** What of a mosaic is shown. */
export interface MosaicFilter {
  /** Empty for all. */
  folder: string
  search: string
}

const usualWidth = 135

/**
 * The search must already be lower case, as the field below leaves it. An empty search finds
 * whatever has at least one defined text, but a call with nothing but undefined texts is false
 * even then.
 */
export const hasFound = ({ search }: MosaicFilter, ...texts: (string | undefined)[]): boolean =>
  texts.some((text) => text?.toLowerCase().includes(search))

/** Folder, search and the size of the cards, in one row above a mosaic. */
export function mountMosaicTools(root: HTMLElement, grid: HTMLElement, tools: MosaicTools): MosaicFilter {
  const { folderId, searchId, sliderId, widthKey, allFolders, folders, topic } = tools
  let chosen = ''
  // Callers hold on to this object and must read it at each drawing; a copy of its fields would go
  // stale.
  const filter = {
    // A folder that was deleted hides nothing.
    get folder() {
      // The choice itself is kept, so it counts again if a folder of that name comes back.
      return folders().includes(chosen) ? chosen : ''
    },
    search: '',
  }
  const folderOptions = () => {
    const shown = filter.folder
    return [['', allFolders] as const, ...folders().map((name) => [name, `📂 ${name}`] as const)].map(
      ([name, text]) => html`<option value=${name} .selected=${name === shown}>${text}</option>`,
    )
  }
  const setWidth = (width: number) => grid.style.setProperty('--card-width', `${width}px`)
  // Missing, unreadable or zero widths become 135; a stored 300 is held to 240, the end of the
  // slider.
  const stored = clamp(Number(store.text(widthKey)) || usualWidth, 95, 240)
  setWidth(stored)
  keepDrawn(
    root,
    ['folders', 'worship'],
    () => html`
      <select
        class="field"
        id=${folderId}
        title="Filtrar por carpeta"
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
        @input=${({ target }: Event) => {
          filter.search = (target as HTMLInputElement).value.trim().toLowerCase()
          raise(topic)
        }}
      />
      <input
        type="range"
        id=${sliderId}
        title="Escalar tamaño de tarjetas"
        aria-label="Tamaño de tarjetas"
        min="95"
        max="240"
        step="5"
        value=${stored}
        @input=${({ target }: Event) => {
          const { value } = target as HTMLInputElement
          store.write({ [widthKey]: value })
          setWidth(Number(value))
          raise(topic)
        }}
      />
    `,
  )
  return filter
}
