import { render, type TemplateResult } from 'lit-html'
import { on, type Topic } from '#state/hub'

/** Draws a part of the page and draws it again whenever one of the topics is raised. */
export function keepDrawn(root: HTMLElement, topics: Topic | readonly Topic[], template: () => TemplateResult): void {
  const draw = () => render(template(), root)
  on(topics, draw)
  draw()
}
