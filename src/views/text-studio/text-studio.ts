import { html, render } from 'lit-html'
import { state } from '#state/state'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import type { WorkspacePlaces } from '#ui/frame/workspace'
import { faceSection, inspector } from './inspector'
import { mountPreview } from './preview'
import { studio } from './studio'
import { mountStyleList } from './style-list'
import './text-studio.css'

/** How texts look on every screen. What is changed of a style on air, the hall sees at once. */
export function mountTextStudio({ side, centre, below }: WorkspacePlaces): void {
  studio.selectedTextThemeId = state.liveWorshipState.themeId
  mountStyleList(side)
  render(html`<div id="ttPreview"></div><div id="ttFace"></div>`, centre)
  mountPreview(element('ttPreview'))
  const topics = ['worship', 'editor'] as const
  keepDrawn(element('ttFace'), topics, faceSection)
  keepDrawn(below, topics, inspector)
}
