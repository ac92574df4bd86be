import { html, nothing } from 'lit-html'

/** Not every browser has it, so its types are not among the usual ones. */
interface InstallOffer extends Event {
  prompt: () => Promise<unknown>
}

let offer: InstallOffer | undefined
let tellOffered = () => {}

window.addEventListener('beforeinstallprompt', (event) => {
  event.preventDefault()
  offer = event as InstallOffer
  tellOffered()
})

/** Is there once the browser offers to keep the page as an app. */
export function installButton(draw: () => void) {
  tellOffered = draw
  const install = () => {
    void offer?.prompt()
    offer = undefined
    draw()
  }
  return offer ? html`<button class="small" @click=${install}>📲 Instalar App</button>` : nothing
}
