import { html } from 'lit-html'
import { classMap } from 'lit-html/directives/class-map.js'
import { getEffectiveBrowserOutputUrl, noteViewer, toggleOutputNdiChannel } from '#live/outputs/network'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { zolvaPromptModal } from './dialogs/prompt'
import { label, titleOf } from './label'

/** The outputs whose address was copied a moment ago, with the timers that end the moment. */
const copied = new Map<string, number>()

/** Copies an output's address; where the browser refuses, the operator can do it by hand. */
export async function copyBrowserOutputUrlToClipboard(outKey: string): Promise<void> {
  const address = getEffectiveBrowserOutputUrl(outKey)
  noteViewer(outKey)
  try {
    await navigator.clipboard.writeText(address)
  } catch {
    zolvaPromptModal('Copiá este enlace:', address)
    return
  }
  clearTimeout(copied.get(outKey))
  const forget = () => {
    copied.delete(outKey)
    raise('outputs')
  }
  copied.set(outKey, window.setTimeout(forget, 1200))
  raise('outputs')
}

/** Both are to be drawn again with the topic "outputs". */
export const copyLinkButton = (outKey: string) => {
  const text = copied.has(outKey) ? '✅{ Link Copiado}' : '📋{ Copiar Link}'
  return html`
    <button class="btn quiet" title=${titleOf(text)} @click=${() => copyBrowserOutputUrlToClipboard(outKey)}>
      ${label(text)}
    </button>
  `
}

export const ndiButton = (outKey: string) => {
  const isOn = state.ndiEnabledState[outKey] ?? false
  return html`
    <button
      class=${classMap({ btn: true, quiet: !isOn, 'on-air': isOn })}
      aria-pressed=${isOn}
      @click=${() => toggleOutputNdiChannel(outKey)}
    >
      ${label(`📡 NDI: ${isOn ? 'ON' : 'OFF'}`)}
    </button>
  `
}
