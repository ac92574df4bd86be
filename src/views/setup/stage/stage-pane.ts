import { html, render } from 'lit-html'
import { element } from '#ui/frame/element'
import { keepDrawn } from '#ui/frame/keep-drawn'
import { mountDisplays } from './displays'
import { profileEditor } from './profile-editor'
import './stage.css'

/** The displays for the people on the platform: what each one shows, and how it looks. */
export function mountStagePane(root: HTMLElement): void {
  render(
    html`
      <aside class="profile-editor" id="secOutConfigBody"></aside>
      <section class="displays-pane" id="secOutDisplays"></section>
    `,
    root,
  )
  keepDrawn(element('secOutConfigBody'), ['stage', 'outputs', 'worship', 'setup'], profileEditor)
  mountDisplays(element('secOutDisplays'))
}
