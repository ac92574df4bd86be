import { html, render } from 'lit-html'
import { findLanAddress } from '#live/outputs/lan-address'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { serverCard } from './inputs/server-card'
import './external.css'

/** Who reaches the desk from outside, and how. */
export function mountExternalView(root: HTMLElement): void {
  render(html`<section id="serverCard"></section>`, root)
  keepDrawn(element('serverCard'), 'control', serverCard)
  findLanAddress()
}
