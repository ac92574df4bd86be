import { html, type TemplateResult } from 'lit-html'
import { store } from '#state/store'
import { label } from './label'

export interface Fold {
  /** Names it in the store, where it stays as it was left. */
  key: string
  title: string
  /** What is set inside, in one line, for as long as it is folded. */
  summary?: unknown
  isOpenAtFirst?: boolean
}

const open = new Map<string, boolean>()

/** As it was left when this window opened; from then on each window folds its own. */
function isOpen({ key, isOpenAtFirst = false }: Fold): boolean {
  const isNow = open.get(key) ?? (store.text(key) ?? (isOpenAtFirst ? '0' : '1')) === '0'
  open.set(key, isNow)
  return isNow
}

function keep({ key }: Fold, isNow: boolean): void {
  if (open.get(key) === isNow) return
  open.set(key, isNow)
  store.write({ [key]: isNow ? '0' : '1' })
}

/** Settings under a line that folds them away. They stay in the page. */
export const fold = (options: Fold, content: unknown): TemplateResult => html`
  <details
    class="fold"
    ?open=${isOpen(options)}
    @toggle=${({ currentTarget }: Event) => keep(options, (currentTarget as HTMLDetailsElement).open)}
  >
    <summary>${label(options.title)} <span class="summary">${options.summary}</span></summary>
    <div class="fold-content">${content}</div>
  </details>
`
