import { html, nothing, type TemplateResult } from 'lit-html'
import { on } from '#state/hub'
import { state } from '#state/state'
import { coverSpot } from '#ui/frame/cover-spot'
import { label } from './label'

interface Menu {
  /** Of the panel. */
  id: string
  buttonId?: string
  title: string
  /** What the button says; three dots for what is rarely used. */
  face?: unknown
  look?: string
}

/** While a menu is open, Escape closes it and means nothing else: it may clear what is on air. */
const keepEscape = (event: KeyboardEvent) => {
  if (event.key === 'Escape') event.stopPropagation()
}

function answerToggle(event: Event): void {
  const isOpen = (event as ToggleEvent).newState === 'open'
  if (isOpen) document.addEventListener('keydown', keepEscape, true)
  else document.removeEventListener('keydown', keepEscape, true)
}

let view = state.activeView

/** A menu closes with its view, which keys change, too. */
on('view', () => {
  if (view === state.activeView) return
  view = state.activeView
  document.querySelector<HTMLElement>('.menu:popover-open')?.hidePopover()
})

function closeWhenChosen(event: MouseEvent): void {
  if (!(event.target as Element).closest('button')) return
  ;(event.currentTarget as HTMLElement).hidePopover()
  coverSpot(event)
}

/** A button with a panel of what is rare or destructive. Its controls stay in the page; a button in it closes it. */
export const menu = (
  { id, buttonId, title, face = '⋯', look = 'btn quiet square' }: Menu,
  content: unknown,
): TemplateResult => html`
  <button class=${look} id=${buttonId ?? nothing} popovertarget=${id} title=${title} aria-label=${title}>${face}</button>
  <div class="menu" id=${id} popover @toggle=${answerToggle} @click=${closeWhenChosen}>${content}</div>
`

interface MenuItem {
  id: string
  text: string
  title?: string
  act: (event: Event) => unknown
  isDestructive?: boolean
}

/** One thing to do in a menu. */
export const menuItem = ({ id, text, title, act, isDestructive }: MenuItem): TemplateResult => html`
  <button class=${isDestructive ? 'row-button btn-danger' : 'row-button'} id=${id} title=${title ?? nothing} @click=${act}>
    ${label(text)}
  </button>
`
