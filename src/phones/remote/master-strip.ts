import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import type { RemoteSnapshot } from '#model/phones/remote-snapshot'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import type { Desk } from '../shared/desk'

/** What has to be at hand in every pane. */
export function masterStrip(snapshot: RemoteSnapshot | undefined, tap: Desk['tap']) {
  const { takeOnAir, isLogo, isBlackout, overlaysOn } = snapshot?.master ?? {}
  const button = (name: string, press: () => void, looks = {}) =>
    html`<button class=${classMap(looks)} @click=${pressOnce(press)}>${name}</button>`
  const master = (name: string, press: () => void, look: string, isOn = false) =>
    html`<button class=${classMap({ [look]: isOn })} ${showsWhether(isOn)} @click=${pressOnce(press)}>${name}</button>`
  return html`
    <div class="masters">
      ${button('🟢 VIVO / TAKE', () => tap('take', { seen: takeOnAir }), { take: true })}
      ${master('🎬 Logo', () => tap('logo', { seen: isLogo }), 'on-air', isLogo)}
      ${master('⬛ Negro', () => tap('blackout', { seen: isBlackout }), 'on-air', isBlackout)}
      ${button('⚡ Flash', () => tap('flash', {}))}
      ${master('💬 Overlays', () => tap('overlays_master', { seen: overlaysOn }), 'chosen', overlaysOn)}
      ${button('🧹 Doble ESC', () => tap('panic_clean', {}))}
    </div>
  `
}
