/*
 * Fills the three places of the stream studio: the preset list at the side, the monitor and two
 * cards in the centre, and the settings of the preset below. The centre's markup has to be
 * rendered before the monitor and cards are set up, because these look up their elements in it by
 * id.
 */
import { html, render } from 'lit-html'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import type { WorkspacePlaces } from '#ui/frame/workspace'
import { logoCard } from './logo-card'
import { mountMonitor } from './monitor'
import { pipCard } from './pip-card'
import { mountPresetList } from './preset-list'
import { presetSettings } from './preset-settings'
import './stream-studio.css'

/** What the stream adds to the program: how its texts look, the channel's logo, and the small window. */
export function mountStreamStudio({ side, centre, below }: WorkspacePlaces): void {
  mountPresetList(side)
  render(
    html`
      <div id="stMonitor"></div>
      <div id="stCards">
        <section class="sheet" id="stBugEditorCard"></section>
        <section class="sheet" id="stPipEditorCard"></section>
      </div>
    `,
    centre,
  )
  mountMonitor(element('stMonitor'))
  keepDrawn(element('stBugEditorCard'), 'stream', logoCard)
  keepDrawn(element('stPipEditorCard'), 'stream', pipCard)
  keepDrawn(below, ['stream', 'editor'], presetSettings)
}
