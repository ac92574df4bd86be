import { askBeforeClosing } from './may-close'

/** A file that is dropped where nothing takes it opens neither in place of the desk nor over it. */
function refuseDroppedFiles(): void {
  window.addEventListener('dragover', (event) => {
    if (event.defaultPrevented || !event.dataTransfer) return
    event.preventDefault()
    event.dataTransfer.dropEffect = 'none'
  })
  window.addEventListener('drop', (event) => event.preventDefault())
}

/** The browser's menu offers to go back and to load the page again. Texts keep theirs, for copy and paste. */
function refuseMenu(): void {
  window.addEventListener('contextmenu', (event) => {
    if (!(event.target as Element).closest('input, textarea')) event.preventDefault()
  })
}

/** F5 and Ctrl+R load the page again, and the hall with it; F7 asks whether to walk through texts with a cursor. */
const isForBrowser = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  key === 'F5' || key === 'F7' || ((ctrlKey || metaKey) && key.toLowerCase() === 'r')

/** On their way down: dialogs let no key up to the window. */
function refuseKeys(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      if (isForBrowser(event)) event.preventDefault()
    },
    true,
  )
}

/** Ctrl selects cards, and the wheel scrolls them: together they change no sizes. */
function refuseZoom(): void {
  const refuse = (event: WheelEvent) => {
    // The key may have been let go in another window.
    if (event.ctrlKey) event.preventDefault()
    else window.removeEventListener('wheel', refuse)
  }
  // Only while the key is down: every scrolling waits for such a listener.
  window.addEventListener('keydown', ({ key }) => {
    if (key === 'Control') window.addEventListener('wheel', refuse, { passive: false })
  })
}

/** The wheel scrolls, and changes no number, also not the one typed last. */
function leaveNumbers(): void {
  const leave = ({ target }: Event) => {
    if (target instanceof HTMLInputElement && target.type === 'number') target.blur()
  }
  window.addEventListener('wheel', leave, { capture: true, passive: true })
}

/** A button keeps no focus from a click: Space and Enter belong to what is on air. */
function leaveButtons(): void {
  window.addEventListener(
    'click',
    ({ detail, target }) => {
      if (detail > 0) (target as Element).closest('button')?.blur()
    },
    true,
  )
}

/** Enter that is held down, by whatever lies on the keyboard, presses a button once and answers no dialog. */
function pressEnterOnce(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      if (!event.repeat || event.key !== 'Enter' || event.target instanceof HTMLTextAreaElement) return
      event.preventDefault()
      event.stopPropagation()
    },
    true,
  )
}

/** Keeps the browser from doing by itself what the hall would see. */
export function refuseBrowserHabits(): void {
  refuseDroppedFiles()
  askBeforeClosing()
  refuseMenu()
  refuseKeys()
  refuseZoom()
  leaveNumbers()
  leaveButtons()
  pressEnterOnce()
}
