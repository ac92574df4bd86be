/*
 * Shows a single right-click menu, whose element is created at the first opening and reused from
 * then on. Opening draws the entries, places the menu and moves the keyboard focus to its first
 * button. Choosing an entry, clicking elsewhere, Escape or leaving the window takes the `open`
 * class away, while the drawn entries stay until the next opening.
 */
import { html, nothing, render } from 'lit-html'

export interface MenuAction {
  label: string
  danger?: boolean
  onClick?: () => void
}

const WIDTH = 235
const MARGIN = 10

let menu: HTMLElement | undefined
/** What had the keyboard before the menu. */
let before: HTMLElement | null = null

/**
 * Gives the focus back only if the menu had it, so a click into another field keeps the focus
 * there. This is asked before the class goes, because hiding an element can take its focus away.
 */
function close(): void {
  if (!menu?.classList.contains('open')) return
  const hadKeyboard = menu.contains(document.activeElement)
  menu.classList.remove('open')
  if (hadKeyboard) before?.focus()
}

function walk(event: KeyboardEvent): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key]
  if (!step) return
  event.preventDefault()
  const entries = [...(event.currentTarget as HTMLElement).querySelectorAll('button')]
  // Wraps at both ends. With three entries, down from the last gives (2 + 1) % 3 = 0, the first;
  // up from the first gives -1, which `at` reads as the last.
  entries.at((entries.indexOf(event.target as HTMLButtonElement) + step) % entries.length)?.focus()
}

/**
 * Must run only once, since it adds listeners to the document and window that are not removed.
 */
function createMenu(): HTMLElement {
  const element = document.createElement('div')
  element.id = 'zolvaUniversalCtxMenu'
  element.className = 'zolva-ctx-menu'
  element.setAttribute('role', 'menu')
  element.addEventListener('keydown', walk)
  document.body.append(element)
  document.addEventListener('click', close)
  document.addEventListener('contextmenu', close)
  window.addEventListener('blur', close)
  document.addEventListener('keydown', (event) => {
    if (event.key === 'Escape') close()
  })
  return element
}

/** The right-click menu, at the pointer and always inside the window. */
export function openZolvaUniversalContextMenu(
  event: MouseEvent,
  titleText?: string,
  actionsList: readonly (MenuAction | null | undefined)[] = [],
): void {
  event.preventDefault()
  // Without this the event would reach the document, whose listener closes the menu.
  event.stopPropagation()
  menu ??= createMenu()

  // The click is stopped and the menu closed before the action runs, so an action may open this
  // menu again without the document's listener closing it.
  const choose = (action: MenuAction) => (click: Event) => {
    click.stopPropagation()
    close()
    action.onClick?.()
  }
  const entries = actionsList.filter((action) => action != null)
  render(
    html`
      ${titleText ? html`<div class="ctx-title">${titleText}</div>` : nothing}
      ${entries.map(
        (action) =>
          html`<button class="ctx-action ${action.danger ? 'danger' : ''}" role="menuitem" @click=${choose(action)}>${action.label}</button>`,
      )}
    `,
    menu,
  )

  // The height is estimated, not measured: three entries give 3 × 34 + 36 = 138, and from nine on
  // the limit of 340 holds. In a window 800 high, a click at 780 then puts the top at 800 - 138 -
  // 10 = 652.
  const height = Math.min(340, (actionsList.length || 1) * 34 + 36)
  menu.style.left = `${Math.min(window.innerWidth - WIDTH - MARGIN, Math.max(8, event.clientX))}px`
  menu.style.top = `${Math.min(window.innerHeight - height - MARGIN, Math.max(8, event.clientY))}px`
  before = document.activeElement as HTMLElement | null
  menu.classList.add('open')
  menu.querySelector('button')?.focus()
}
