import { html, render, type TemplateResult } from 'lit-html'
import { mountTakeButton, type TakeButton } from '#ui/controls/take-button'
import { makeResizable, type Resizing } from './resizable'

interface Workspace {
  side: TemplateResult
  centre: TemplateResult
  stage: {
    id: string
    resizerId: string
    width: Resizing
    monitors: { mount: (root: HTMLElement) => void }
    take?: TakeButton
    /** What stands below the take. Only this scrolls. */
    below: TemplateResult
  }
}

/** Where something stands that fills a tab of a workspace: each place is its own. */
export interface WorkspacePlaces {
  side: HTMLElement
  centre: HTMLElement
  /** Below the monitors. */
  below: HTMLElement
}

/** Lists at the left, work in the middle, and at the right what is on air and what comes next. */
export function mountWorkspace(root: HTMLElement, { side, centre, stage }: Workspace): void {
  const layout = html`
    <aside class="side">${side}</aside>
    <div class="centre">${centre}</div>
    <div
      class="resizer"
      id=${stage.resizerId}
      role="separator"
      tabindex="0"
      title="Arrastrá para agrandar la barra derecha o achicar el panel central"
    ></div>
    <aside class="stage" id=${stage.id}>
      <div class="stage-monitors"></div>
      ${stage.take ? html`<div class="stage-take" id="${stage.take.prefix}Place"></div>` : ''}
      ${stage.below}
    </aside>
  `
  root.classList.add('workspace')
  render(layout, root)
  const part = (name: string) => root.querySelector(`.${name}`) as HTMLElement
  stage.monitors.mount(part('stage-monitors'))
  if (stage.take) mountTakeButton(part('stage-take'), stage.take)
  makeResizable(part('stage'), part('resizer'), stage.width)
}
