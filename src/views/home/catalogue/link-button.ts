/*
 * Draws one button that links or unlinks an overlay and a background, with a text that says what a
 * press would do. The overlay is the one selected for linking and the background is the scene in
 * preview. The text and the press both ask the same two helpers, so they follow the same rules
 * about what counts as chosen.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { getLinkedBgForOverlay, linkOverlayToBackground, selectedOverlayForLinkId } from '#library/scenes/layer-links'
import { sceneById } from '#library/scenes/library'
import { shortened } from '#model/basics/shortened'
import { state } from '#state/state'
import { showQuickToast } from '#ui/frame/quick-toast'

const chosenOverlay = () => {
  // The imported binding is live, so each call sees the current selection. An id that leads to no
  // overlay counts as no choice.
  const scene = sceneById(selectedOverlayForLinkId)
  return scene?.isOverlay ? scene : undefined
}

function preparedBackground() {
  const scene = sceneById(state.selectedPreviewPresetId)
  // Neither an overlay nor the pinned empty scene can serve as a background.
  return scene?.isOverlay || scene?.isPinnedEmpty ? undefined : scene
}

function toggleLink(): void {
  const [overlay, background] = [chosenOverlay(), preparedBackground()]
  if (!overlay || !background) {
    showQuickToast('💡 Primero hacé 1 clic en un Overlay y 1 clic en un Fondo (o Ctrl+Clic en el Fondo).', '#f59e0b')
    return
  }
  linkOverlayToBackground(overlay.id, background.id)
  // The call above may have set or removed the link, so the result is read back to pick the
  // message.
  showQuickToast(
    getLinkedBgForOverlay(overlay.id)
      ? `🔗 "${overlay.name}" vinculado con fondo "${background.name}"`
      : `🔓 Vínculo quitado de "${overlay.name}"`,
  )
}

const short = (text: string, length: number) => `"${shortened(text, length)}"`

function faceOf() {
  const [overlay, background] = [chosenOverlay(), preparedBackground()]
  // The checks run from least to most chosen, so the later ones can rely on both scenes being
  // there.
  if (!overlay) return { look: 'idle', text: '🔗 Vincular Overlay + Fondo' }
  if (!background) return { look: 'waiting', text: `🔗 ${short(overlay.name, 14)} → Ctrl+Clic en un Fondo` }
  // This compares objects, not ids. An overlay linked to some other background therefore falls
  // through to the ready look, which offers the new pair.
  if (getLinkedBgForOverlay(overlay.id) === background) {
    return { look: 'linked', text: `🔓 Desvincular ${short(overlay.name, 14)}` }
  }
  return { look: 'ready', text: `🔗 Vincular ${short(overlay.name, 12)} + ${short(background.name, 12)}` }
}

/** Links the chosen overlay to the background in preview, so that both go on air together. */
export function linkButton() {
  const { look, text } = faceOf()
  return html`
    <button
      class=${classMap({ btn: true, small: true, 'link-button': true, [look]: true })}
      id="desktopLinkOverlayBgBtn"
      title="Seleccioná 1 Overlay y 1 Fondo (o usá Ctrl+Clic sobre el Fondo) para vincularlos"
      @click=${toggleLink}
    >
      ${text}
    </button>
  `
}
