import { html, nothing, type TemplateResult } from 'lit-html'
import { newOnlinePacks, onlineCreator } from '#library/packs/online-packs'
import { actions } from '#state/actions'
import { label, titleOf } from './label'

interface PacksButton {
  id: string
  pillId: string
  text: string
  look: string
}

/** Opens the store of packs, and tells how many are new there. Draw it with the topic `packs`. */
export function packsButton({ id, pillId, text, look }: PacksButton): TemplateResult {
  const count = newOnlinePacks()
  return html`
    <button
      class=${look}
      id=${id}
      title=${titleOf(text) ?? nothing}
      @click=${() => actions.openOnlinePacksStoreWithFilter?.()}
    >
      ${label(text)}
      <b class="news" id=${pillId} ?hidden=${count === 0}>${count} ${count === 1 ? 'NUEVO' : 'NUEVOS'}</b>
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
