/*
 * Draws the row in which the logo is picked from the media bank, taken from the preview, uploaded
 * or removed. Each drawing reads the present source from the shared state, and the controls hand
 * over to the functions of choose-logo, so nothing is remembered here. The list mixes bank items
 * with one special entry for the ministry's own logo, which is told apart by its value.
 */
import { html, type TemplateResult } from 'lit-html'
import {
  assignMediaBankItemAsLogo,
  clearLogo,
  setMinistryLogo,
  setPreparedLogo,
  uploadLogo,
} from '#live/logo/choose-logo'
import type { MediaBankItem } from '#model/media/media-records'
import { state } from '#state/state'
import { fileButton } from '#ui/controls/chosen-file'
import { label } from '#ui/controls/label'

/**
 * Shares the value space of the options with the ids of bank items, so no item may have this id:
 * choose tests for it before it searches the bank.
 */
const MINISTRY = '__MINISTRY__'

/**
 * Either field is enough: an item of kind 'loop' or 'media' qualifies whatever its mediaType says.
 */
const canBeLogo = ({ mediaType, kind }: MediaBankItem) =>
  mediaType === 'image' || mediaType === 'video' || kind === 'loop' || kind === 'media'

/**
 * The image test comes first, so an image of kind 'loop' gets 🖼, a video of that kind 🔁, and the
 * remaining ones 🎬.
 */
const signOf = ({ mediaType, kind }: MediaBankItem) => (mediaType === 'image' ? '🖼' : kind === 'loop' ? '🔁' : '🎬')

function chosenIn(items: readonly MediaBankItem[]): string {
  const { bankItemId, type, url } = state.logoSource
  // A bank item wins over the comparison of addresses. Only items on offer count, since a value
  // without an option could not be shown as selected.
  if (items.some(({ id }) => id === bankItemId)) return bankItemId ?? ''
  // A logo that is neither in the list nor the ministry's, such as an uploaded file without a bank
  // item, falls back to the first entry, the one that asks to choose.
  return type === 'image' && url === state.ministryLogoDataUrl ? MINISTRY : ''
}

function choose({ target }: Event): void {
  const { value } = target as HTMLSelectElement
  // The first entry matches no item unless one has an empty id, so choosing it passes undefined
  // on.
  if (value === MINISTRY) void setMinistryLogo()
  else assignMediaBankItemAsLogo(state.videoLoopsBank.find(({ id }) => id === value))
}

const picker = () => {
  const items = state.videoLoopsBank.filter(canBeLogo)
  const chosen = chosenIn(items)
  // Sets the property and not the attribute: once a person has used the select, the browser no
  // longer follows a changed attribute.
  const option = (value: string, text: string) =>
    html`<option value=${value} .selected=${value === chosen}>${text}</option>`
  return html`
    <select
      class="field"
      id="logoBankPickerSelect"
      title="Elegir como Logo cualquier Imagen, Video o Loop importado en Media"
      @change=${choose}
    >
      ${option('', `— Elegir de Media (${items.length}) —`)}
      ${
        state.ministryLogoDataUrl
          ? option(MINISTRY, `⛪ Logo Ministerio (${state.ministryInfo.churchName || 'Iglesia'})`)
          : ''
      }
      ${items.map((item) => option(item.id, `${signOf(item)} ${item.name}`))}
    </select>
  `
}

/** Chooses what "Ir a Logo" shows. */
export const logoBar = (): TemplateResult => {
  const { type, label: name } = state.logoSource
  // The type decides, not the name: with 'none' the label says 'Sin logo' and the button that
  // removes it is hidden, even if a name is left in the state.
  const hasLogo = type !== 'none'
  return html`
    <div class="toolbar">
      ${picker()}
      <button
        class="btn"
        id="assignCurrentAsLogoBtn"
        title="Usar lo que está actualmente en Previo (Preset, Imagen o Video) como Logo"
        @click=${setPreparedLogo}
      >
        ${label('📌 Previo')}
      </button>
      ${fileButton({
        id: 'logoMediaInput',
        text: '📂 Subir',
        title: 'Subir archivo PNG, JPG, WEBP o Video MP4/WEBM directo como Logo',
        accept: '.png,.jpg,.jpeg,.webp,.gif,.svg,.mp4,.webm,.mov,image/*,video/*',
        take: ([file]) => void uploadLogo(file),
      })}
      <span
        class="logo-name ${hasLogo ? 'chosen' : ''}"
        id="logoSourceLabel"
        title=${hasLogo ? `Logo activo: ${name}` : 'Sin logo asignado'}
      >
        ${hasLogo ? name : 'Sin logo'}
      </span>
      <button
        class="btn quiet square"
        id="clearLogoSourceBtn"
        title="Quitar Logo asignado"
        aria-label="Quitar Logo asignado"
        ?hidden=${!hasLogo}
        @click=${clearLogo}
      >
        ✕
      </button>
    </div>
  `
}
