/*
 * Makes the two buttons of an output: one copies its browser address, the other switches its NDI
 * channel. Neither keeps a state of its own; they read it while being drawn, so their look changes
 * when the template runs again.
 */
import { html, type TemplateResult } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { findLanAddress } from '#live/outputs/lan-address'
import { getEffectiveBrowserOutputUrl, noteViewer, toggleOutputNdiChannel } from '#live/outputs/network'
import { state } from '#state/state'
import { signed } from '#ui/controls/label'
import { pressOnce } from '#ui/controls/press-once'
import { copyAddress, isCopied } from './copy-address'

async function copyBrowserOutputUrlToClipboard(outKey: string): Promise<void> {
  // The address is asked for only once this search has ended, so that it can rest on the result.
  await findLanAddress()
  noteViewer(outKey)
  // For 1200 milliseconds isCopied says yes. The topic is raised at the start and the end of that
  // time, which brings the ✅ and then the 📋 back.
  await copyAddress(outKey, getEffectiveBrowserOutputUrl(outKey), 'outputs', 1200)
}

/** Both are to be drawn again with the topic "outputs"; in a row of many they are signs alone. */
export const copyLinkButton = (outKey: string, isSign = false): TemplateResult => {
  const [sign, words] = isCopied(outKey) ? ['✅', 'Link Copiado'] : ['📋', 'Copiar Link']
  return html`
    <button
      class=${classMap({ btn: true, quiet: true, small: true, square: isSign })}
      title=${words}
      aria-label=${words}
      @click=${() => copyBrowserOutputUrlToClipboard(outKey)}
    >
      ${isSign ? sign : signed(sign, words)}
    </button>
  `
}

export const ndiButton = (outKey: string, isSign = false): TemplateResult => {
  // An output without an entry counts as off.
  const isOn = state.ndiEnabledState[outKey] ?? false
  const words = `NDI: ${isOn ? 'ON' : 'OFF'}`
  return html`
    <button
      class=${classMap({ btn: true, small: true, quiet: !isOn, 'on-air': isOn, square: isSign })}
      title=${words}
      aria-label=${words}
      aria-pressed=${isOn}
      @click=${pressOnce(() => void toggleOutputNdiChannel(outKey))}
    >
      ${isSign ? '📡' : signed('📡', words)}
    </button>
  `
}
