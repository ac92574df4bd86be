/*
 * Offers to replace the sample verses with a whole Bible, and shows on its button how that
 * download is going. A press moves the shared look to loading, waits for the install and ends in
 * ready or failed; each change raises 'bible' so that the list holding the banner draws again.
 */
import { html } from 'lit-html'
import { PUBLIC_DOMAIN_BIBLES } from '#library/bible/catalogue'
import { downloadBibles } from '#library/bible/install'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { showAlert } from '#ui/dialogs/messages'
import { openCatalogue } from './catalogue-dialog'
import { askToReplace, namesOf } from './install-messages'

/**
 * Kept outside the template so that it survives redraws. It is changed through turn, since a bare
 * assignment would leave the old button on screen.
 */
let look: 'ready' | 'loading' | 'failed' = 'ready'

const texts = {
  ready: '⚡ Descargar Biblia Completa (66 Libros) Ahora',
  loading: '⏳ Descargando 31.102 versículos...',
  failed: '❌ Reintentar descarga',
}

function turn(next: typeof look): void {
  look = next
  raise('bible')
}

async function downloadWhole(): Promise<void> {
  turn('loading')
  // The slice hands over a list with just the first catalogue entry, as the installer takes a
  // list.
  const installed = await downloadBibles(PUBLIC_DOMAIN_BIBLES.slice(0, 1), askToReplace)
  const hasFailed = installed.failed.length > 0
  turn(hasFailed ? 'failed' : 'ready')
  if (hasFailed) showAlert(`No se pudo descargar automáticamente: ${installed.failed[0]?.reason ?? namesOf(installed)}`)
}

/** Stands above the list for as long as only a few verses are there. */
export const sampleBanner = () => html`
  <li class="sample-banner">
    <p>
      <b>⚠️ Base inicial de muestra (${state.bibleDb.length} versículos).</b> Para buscar los 66 libros y 31.102
      versículos offline en este equipo, descargá la Biblia completa en 1 clic o importá tus XML/JSON con ⋯, acá abajo:
    </p>
    <button class="btn whole-bible" ?disabled=${look === 'loading'} @click=${downloadWhole}>${texts[look]}</button>
    <button class="btn" @click=${openCatalogue}>🔍 Más Versiones (RVR60 / NTV / NVI / TLA)</button>
  </li>
`
