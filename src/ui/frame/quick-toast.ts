const ID = 'zolvaQuickActionToast'
/** Milliseconds in which it can be read. */
const READING_TIME = 2400

let hiding: ReturnType<typeof setTimeout> | undefined

/** A few words at the foot of the window, over dialogs, too. Clicks go through. */
export function showQuickToast(message: string, borderColour = '#10b981'): void {
  let toast = document.getElementById(ID)
  if (!toast) {
    toast = Object.assign(document.createElement('div'), { id: ID, className: 'quick-toast', popover: 'manual' })
    toast.role = 'status'
    document.body.append(toast)
  }
  toast.textContent = message
  toast.style.borderColor = borderColour
  // Shown anew, it lies over a dialog that was opened since.
  toast.hidePopover()
  toast.showPopover()
  clearTimeout(hiding)
  hiding = setTimeout(() => toast.hidePopover(), READING_TIME)
}
