import type { Topic } from '#state/hub'
import { state } from '#state/state'
import { type Choice, tabs } from '#ui/controls/choice'
import { element } from './element'
import { keepDrawn } from './keep-drawn'

interface Tab<V> {
  value: V
  /** A function counts something there. */
  label: string | (() => string)
  title?: string
  panes: readonly string[]
}

interface Tabs<V> extends Omit<Choice<V>, 'alternatives' | 'chosen'> {
  tabs: readonly Tab<V>[]
  /** Read each time the view is raised. */
  shown: (from: typeof state) => V
  /** What else changes a label. */
  topics?: readonly Topic[]
}

/** Tabs that show parts of the page, by their ids, and hide those of the other tabs. */
export function mountTabs<V>(root: HTMLElement, { tabs: all, shown, topics = [], ...choice }: Tabs<V>): void {
  keepDrawn(root, ['view', ...topics], () => {
    const chosen = shown(state)
    const open = all.find(({ value }) => value === chosen)?.panes
    for (const pane of all.flatMap(({ panes }) => panes)) element(pane).hidden = !open?.includes(pane)
    const alternatives = all.map(
      ({ value, label, title }) => [value, typeof label === 'string' ? label : label(), title] as const,
    )
    return tabs({ ...choice, chosen, alternatives })
  })
}
