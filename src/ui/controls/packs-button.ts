import { html, nothing, type TemplateResult } from 'lit-html'
import { newPacksText, onlineCreator } from '#library/packs/online-packs'
import { actions } from '#state/actions'
import { label } from './label'

/** Opens the store of packs, and tells how many are new there. Draw it with the topic `packs`. */
export const packsButton = (): TemplateResult => {
  const news = newPacksText()
  return html`
    <button
      class="btn"
      id="openOnlinePacksModalBtn"
      title="🌐 Packs Online"
      @click=${() => actions.openOnlinePacksStoreWithFilter?.()}
    >
      ${label('🌐{ Packs Online}')} ${news ? html`<b class="news" id="newOnlinePacksPill">${label(news.replace(/ .*/, '{$&}'))}</b>` : nothing}
    </button>
  `
}

/** Opens the page where backgrounds are made online, in the operator's own browser. */
export const creatorButton = (id: string): TemplateResult => html`
  <button
    class="btn small square"
    id=${id}
    title="Creador Online de Fondos"
    aria-label="Creador Online de Fondos"
    @click=${() => void window.open(onlineCreator())}
  >
    ${label('🎨')}
  </button>
`
