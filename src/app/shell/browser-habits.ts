import { state } from '#state/state'
import { askToClose } from '#ui/dialogs/messages'

/** F5 and Ctrl+R load the page again, and the hall with it; F7 asks whether to walk through texts with a cursor. */
const isForBrowser = ({ key, ctrlKey, metaKey }: KeyboardEvent) =>
  key === 'F5' || key === 'F7' || ((ctrlKey || metaKey) && key.toLowerCase() === 'r')

/** Keeps the browser from doing by itself what the hall would see. */
export function refuseBrowserHabits(): void {
  // A file that is dropped where nothing takes it would open in place of the desk or over it.
  window.addEventListener('dragover', (event) => {
    if (event.defaultPrevented || !event.dataTransfer) return
    event.preventDefault()
    event.dataTransfer.dropEffect = 'none'
  })
  window.addEventListener('drop', (event) => event.preventDefault())

  // The window's ✕ stands above "Negro". With the main console every output closes.
  window.addEventListener('beforeunload', (event) => {
    if (!state.IS_COMPANION_CONTROL_WIN && state.openOutputs.length > 0) event.preventDefault()
  })
  window.mayClose = () =>
    askToClose(
      state.IS_COMPANION_CONTROL_WIN
        ? '¿Cerrar esta ventana?\n\nLo que lanzaste desde acá sale del aire.'
        : '¿Cerrar el programa?\n\nTodas las pantallas se apagan.',
    )

  // The browser's menu offers to go back and to load the page again. Texts keep theirs, for copy and paste.
  window.addEventListener('contextmenu', (event) => {
    if (!(event.target as Element).closest('input, textarea')) event.preventDefault()
  })

  // On its way down: dialogs let no key up to the window.
  window.addEventListener(
    'keydown',
    (event) => {
      if (isForBrowser(event)) event.preventDefault()
    },
    true,
  )

  // Ctrl, held to select cards, and the wheel scale the whole page for good.
  // A lasting listener would make every scrolling wait for the page.
  const refuseZoom = (event: WheelEvent) => {
    // The key may have been let go in another window.
    if (event.ctrlKey) event.preventDefault()
    else window.removeEventListener('wheel', refuseZoom)
  }
  window.addEventListener('keydown', ({ key }) => {
    if (key === 'Control') window.addEventListener('wheel', refuseZoom, { passive: false })
  })

  // The wheel changes a number that has the focus.
  const leaveNumber = ({ target }: Event) => {
    if (target instanceof HTMLInputElement && target.type === 'number') target.blur()
  }
  window.addEventListener('wheel', leaveNumber, { capture: true, passive: true })

  // A clicked button would keep the focus, and take Space and Enter from the slides.
  window.addEventListener(
    'click',
    ({ detail, target }) => {
      if (detail > 0) (target as Element).closest('button')?.blur()
    },
    true,
  )

  // Whatever lies on the keyboard presses a button once, not thirty times a second, and answers no dialog.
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
