/*
 * Shows a card in the corner when a newer version is on offer, with the ways to close it, put it
 * off or open the updater. It keeps no state of its own: the check module holds the version and
 * the offer, and its 'updates' event redraws the card.
 */
import { html, nothing } from 'lit-html'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { hideOffer, isUpdateOffered, newerVersion, skipVersion } from './check'
import { openAppUpdaterModal } from './updater'
import './updates.css'

/**
 * Both conditions count, because a found version stays known after the offer is hidden. Of the
 * changelog the first 120 characters are shown; an empty one gives way to a fixed sentence.
 */
function banner() {
  const newer = newerVersion()
  if (!newer || !isUpdateOffered()) return nothing
  const { latestVersion, changelog } = newer.remote
  return html`
    <section class="update-offer" aria-label="Nueva actualización">
      <header>
        <strong>🚀 Nueva actualización v${latestVersion} disponible</strong>
        <button class="btn quiet square small" id="updToastLaterXBtn" title="Cerrar" @click=${hideOffer}>✕</button>
      </header>
      <p>
        Tenés instalada <b>v${newer.active}</b>.
        ${changelog ? changelog.slice(0, 120) : 'Incluye mejoras de estabilidad y nuevas funciones.'}
      </p>
      <footer>
        <button class="btn" id="updToastSkipBtn" @click=${skipVersion}>Más tarde</button>
        <button class="btn next" id="updToastOpenModalBtn" @click=${openAppUpdaterModal}>Ver y Actualizar</button>
      </footer>
    </section>
  `
}

/** Tells of a newer version, in the corner. */
export function mountUpdateBanner(root: HTMLElement): void {
  keepDrawn(root, 'updates', banner)
}
