import { html, type TemplateResult } from 'lit-html'
import { store } from '#state/store'
import { label } from './label'

const folded = new Map<string, boolean>()

/** As it was left when this window opened; from then on each window folds its own. */
export function isFolded(key: string, isAtFirst = false): boolean {
  const isNow = folded.get(key) ?? (store.text(key) ?? (isAtFirst ? '1' : '0')) === '1'
  folded.set(key, isNow)
  return isNow
}

export function setFolded(key: string, isNow: boolean): void {
  if (folded.get(key) === isNow) return
  folded.set(key, isNow)
  store.write({ [key]: isNow ? '1' : '0' })
}

/** Until the next start, which finds it as the operator left it. */
export const unfoldForNow = (key: string): void => void folded.set(key, false)

interface Fold {
  /** Names it in the store, where it stays as it was left. */
  key: string
  title: string
  /** What is set inside, in one line, for as long as it is folded. */
  summary?: unknown
  isOpenAtFirst?: boolean
}

interface FoldedBy extends Pick<Fold, 'title' | 'summary'> {
  isOpen: boolean
  toggle: (isOpen: boolean) => void
}

/** A fold whose state stands in a record. */
export const foldBy = ({ title, summary, isOpen, toggle }: FoldedBy, content: unknown): TemplateResult => html`
  <details
    class="fold"
    ?open=${isOpen}
    @toggle=${({ currentTarget }: Event) => {
      const isNow = (currentTarget as HTMLDetailsElement).open
      if (isNow !== isOpen) toggle(isNow)
    }}
  >
    <summary>${label(title)} <span class="summary">${summary}</span></summary>
    <div class="fold-content">${content}</div>
  </details>
`

/** Settings under a line that folds them away. They stay in the page. */
export const fold = ({ key, title, summary, isOpenAtFirst }: Fold, content: unknown): TemplateResult =>
  foldBy(
    { title, summary, isOpen: !isFolded(key, !isOpenAtFirst), toggle: (isOpen) => setFolded(key, !isOpen) },
    content,
  )
