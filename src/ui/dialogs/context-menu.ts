/*
 * Keeps one menu element for the whole page and draws it anew at each opening. Opening notes what
 * had the keyboard, places the menu and moves the focus into it; closing gives the focus back. The
 * listeners that close it are added once, with the element, and do nothing while it is closed.
 */
import { html, nothing, render } from 'lit-html'
import { clamp } from '#model/basics/arithmetic'
import { on } from '#state/hub'
import { coverSpot } from '#ui/frame/cover-spot'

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
 * The focus is looked up before the class goes, since hiding the menu can take it from the entry.
 * If the focus has already moved elsewhere, it stays there.
 */
function close(): void {
  if (!menu?.classList.contains('open')) return
  const hadKeyboard = menu.contains(document.activeElement)
  menu.classList.remove('open')
  if (hadKeyboard) before?.focus()
}

function walk(event: KeyboardEvent): void {
  const entries = [...(event.currentTarget as HTMLElement).querySelectorAll('button')]
  const current = entries.indexOf(event.target as HTMLButtonElement)
  // With the menu itself focused, current is -1: ArrowDown gives 0, the first entry, and ArrowUp
  // gives -1, which at() reads as the last. From the last of three, 3 % 3 leads back to 0.
  const next = { ArrowDown: current + 1, ArrowUp: Math.max(current, 0) - 1 }[event.key]
  if (next === undefined) return
  event.preventDefault()
  entries.at(next % entries.length)?.focus()
}

/** While the menu is open, Escape means nothing else: it may clear what is on air. */
function closeByKey(event: KeyboardEvent): void {
  if (event.key !== 'Escape' || !menu?.classList.contains('open')) return
  event.stopPropagation()
  close()
}

function createMenu(): HTMLElement {
  const element = document.createElement('div')
  element.id = 'zolvaUniversalCtxMenu'
  element.className = 'zolva-ctx-menu'
  element.tabIndex = -1
  element.setAttribute('role', 'menu')
  element.addEventListener('keydown', walk)
  document.body.append(element)
  document.addEventListener('click', close)
  document.addEventListener('contextmenu', close)
  window.addEventListener('blur', close)
  on('view', close)
  // Listens in the capture phase, so Escape is stopped before it reaches handlers further down or
  // in the bubble phase.
  document.addEventListener('keydown', closeByKey, true)
  return element
}

/** The right-click menu, at the pointer and always inside the window. */
export function openZolvaUniversalContextMenu(
  event: MouseEvent,
  titleText?: string,
  actionsList: readonly (MenuAction | null | undefined)[] = [],
): void {
  event.preventDefault()
  event.stopPropagation()
  menu ??= createMenu()

  // The menu closes first, so the focus is back in place before the action runs and may move it
  // again.
  const choose = (action: MenuAction) => (click: MouseEvent) => {
    click.stopPropagation()
    close()
    coverSpot(click)
    action.onClick?.()
  }
  const entries = actionsList.filter((action) => action != null)
  render(
    html`
      ${titleText ? html`<div class="ctx-title">${titleText}</div>` : nothing}
      ${entries.map(
        (action) =>
          html`<button class="row-button ctx-action ${action.danger ? 'danger' : ''}" role="menuitem" @click=${choose(action)}>${action.label}</button>`,
      )}
    `,
    menu,
  )

  before = document.activeElement as HTMLElement | null
  menu.classList.add('open')
  // Measured once the menu is open. The estimate is a lower bound: three entries, null ones
  // counted too, give 3 * 34 + 36 = 138.
  const height = Math.max(menu.offsetHeight, Math.min(340, (actionsList.length || 1) * 34 + 36))
  menu.style.left = `${clamp(event.clientX, 8, window.innerWidth - WIDTH - MARGIN)}px`
  menu.style.top = `${clamp(event.clientY, 8, window.innerHeight - height - MARGIN)}px`
  // After a right click a stray Enter must choose nothing; a menu opened by its key starts at the first entry.
  const start = event.button === 2 ? menu : menu.querySelector('button')
  start?.focus()
}
