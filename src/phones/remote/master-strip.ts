import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { pressOnce } from '#ui/controls/press-once'
import type { Desk } from '../shared/desk'

/** What has to be at hand in every pane. */
export function masterStrip(snapshot: RemoteSnapshot | undefined, tap: Desk['tap']) {
  const { isLogo, isBlackout, overlaysOn } = snapshot?.master ?? {}
  const button = (name: string, press: () => void, looks = {}) =>
    html`<button class=${classMap(looks)} @click=${pressOnce(press)}>${name}</button>`
  return html`
    <div class="masters">
      ${button('🟢 VIVO / TAKE', () => tap('take', {}), { take: true })}
      ${button('🎬 Logo', () => tap('logo', { seen: isLogo }), { 'on-air': Boolean(isLogo) })}
      ${button('⬛ Negro', () => tap('blackout', { seen: isBlackout }), { 'on-air': Boolean(isBlackout) })}
      ${button('⚡ Flash', () => tap('flash', {}))}
      ${button('💬 Overlays', () => tap('overlays_master', { seen: overlaysOn }), { chosen: Boolean(overlaysOn) })}
      ${button('🧹 Doble ESC', () => tap('panic_clean', {}))}
    </div>
  `
}
