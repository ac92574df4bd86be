import { state } from '#state/state'
import { type Choice, tabs } from './choice'
import { element } from './element'
import { keepDrawn } from './keep-drawn'

export interface Tabs<V> extends Omit<Choice<V>, 'alternatives' | 'chosen'> {
  tabs: readonly { value: V; label: string; panes: readonly string[] }[]
  /** Read each time the view is raised. */
  shown: (from: typeof state) => V
}

/** Tabs that show parts of the page, by their ids, and hide those of the other tabs. */
export function mountTabs<V>(root: HTMLElement, { tabs: all, shown, ...choice }: Tabs<V>): void {
  keepDrawn(root, 'view', () => {
    const chosen = shown(state)
    for (const { value, panes } of all) for (const pane of panes) element(pane).hidden = value !== chosen
    return tabs({ ...choice, chosen, alternatives: all.map(({ value, label }) => [value, label] as const) })
  })
}
