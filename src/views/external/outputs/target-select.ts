import { html, nothing, render, type TemplateResult } from 'lit-html'
import { ref } from 'lit-html/directives/ref.js'
import { type CueCategory, collectUnifiedExternalCueAssets, cueCategories } from '#control/cues/catalogue'

const groupNames: Record<CueCategory, string> = {
  favorites: '⭐ Favoritos Rápidos',
  setlist: '📅 Evento / Setlist',
  overlays: '💬 Overlays',
  loops: '🌌 Loops & Fondos',
  videos: '🎬 Videos',
  audio: '🎵 Audio',
  images: '🖼 Imágenes',
  carousels: '📢 Anuncios / Carruseles',
  presentations: '📊 Presentaciones',
  songs: '🎵 Canciones',
  texts: '📝 Textos',
  bible: '📖 Biblia',
}

/** What a rule can be about, by group: each name once. */
function targetGroups(): [label: string, names: Map<string, string>][] {
  return cueCategories.flatMap((category) => {
    const names = new Map<string, string>()
    for (const { filterName, name } of collectUnifiedExternalCueAssets(category)) {
      const value = filterName || name
      if (value && !names.has(value)) names.set(value, name)
    }
    return names.size > 0 ? [[groupNames[category], names]] : []
  })
}

const everything = '✦ Cualquier ítem (Todos)'

/** A name and what it reads like. */
export type Targets = ReadonlyMap<string, string>

/** Of all groups, the first of each name. */
export const allTargets = (): Targets =>
  new Map(
    targetGroups()
      .flatMap(([, names]) => [...names])
      .reverse(),
  )

const chosenOption = (chosen: string, targets: Targets) =>
  html`<option value=${chosen}>${chosen ? (targets.get(chosen) ?? `🔍 Filtro: ${chosen}`) : everything}</option>`

/** All choices, of which the first with this value is chosen. */
function choices(chosen: string): TemplateResult {
  const groups = targetGroups()
  const chosenIn = groups.findIndex(([, names]) => names.has(chosen))
  return html`
    ${chosen && chosenIn < 0 ? html`<option value=${chosen} selected>🔍 Filtro: ${chosen}</option>` : nothing}
    <option value="" ?selected=${!chosen}>${everything}</option>
    ${groups.map(
      ([label, names], group) => html`
        <optgroup label=${label}>
          ${[...names].map(
            ([value, name]) =>
              html`<option value=${value} ?selected=${group === chosenIn && value === chosen}>${name}</option>`,
          )}
        </optgroup>
      `,
    )}
  `
}

/** What a rule is about. With twenty rules and 3000 songs there would be 60,000 choices: each list is made when it is opened. */
export function targetSelect(chosen: string, targets: Targets, choose: (filterText: string) => void): TemplateResult {
  const open = ({ currentTarget }: Event) => {
    const select = currentTarget as HTMLSelectElement
    if (select.options.length === 1) render(choices(chosen), select)
  }
  return html`
    <select
      class="field small"
      title="Elegí un Video, Audio, Imagen, Preset o Canción específica, o dejá 'Cualquier ítem (Todos)'"
      @pointerdown=${open}
      @focus=${open}
      @change=${({ target }: Event) => choose((target as HTMLSelectElement).value)}
      ${ref((select) => select && render(chosenOption(chosen, targets), select as HTMLSelectElement))}
    ></select>
  `
}
