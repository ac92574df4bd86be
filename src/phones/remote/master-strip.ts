/*
 * Draws the master buttons. Logo, blackout and overlays go through asked, so they show the phone's
 * own last tap until the desk answers it or patience runs out.
 */
import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { pressOnce, showsWhether } from '#ui/controls/press-once'
import type { Shown } from './pane'

/** What has to be at hand in every pane. */
export function masterStrip({ snapshot, tap, asked }: Pick<Shown, 'snapshot' | 'tap' | 'asked'>) {
  const { takeOnAir, isLogo, isBlackout, overlaysOn } = snapshot?.master ?? {}
  const button = (name: string, press: () => void, looks = {}) =>
    html`<button class=${classMap(looks)} @click=${pressOnce(press)}>${name}</button>`
  const master = (name: string, cmd: 'logo' | 'blackout' | 'overlays_master', look: string, told?: boolean) => {
    const seen = asked.now(cmd, told)
    // While the desk has told nothing, seen is undefined: the button looks off and a press asks
    // for on.
    const isOn = seen === true
    const press = pressOnce(() => asked.turn(cmd, { seen }, !isOn))
    return html`<button class=${classMap({ [look]: isOn })} ${showsWhether(isOn)} @click=${press}>${name}</button>`
  }
  const panic = () => {
    // Waiting launches are forgotten before the tap goes out, or their rows would go on showing as
    // on air until answered or timed out.
    asked.callOffMedia()
    void tap('panic_clean', {})
  }
  return html`
    <div class="masters">
      ${button('🟢 VIVO / TAKE', () => asked.turn('take', { seen: asked.now('take', takeOnAir) }), { take: true })}
      ${master('🎬 Logo', 'logo', 'on-air', isLogo)}
      ${master('⬛ Negro', 'blackout', 'on-air', isBlackout)}
      ${button('⚡ Flash', () => tap('flash', {}))}
      ${master('💬 Overlays', 'overlays_master', 'chosen', overlaysOn)}
      ${button('🧹 Doble ESC', panic)}
    </div>
  `
}
