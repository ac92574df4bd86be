/** Set by hand, without typing. */
const setByHand = 'select, [type=checkbox], [type=radio], [type=range], [type=color], [type=file]'

let isByMouse = false

/** Whether the keyboard stands where a click has left it, and nobody means it to be. Who came by Tab goes on with the keys. */
export const isFocusByMouse = (): boolean => isByMouse

/** A choice made with the mouse leaves the keys to the slides: the arrows would go on choosing. */
export function takeKeysFromTheMouse(isWanted: () => boolean): void {
  window.addEventListener('pointerdown', () => (isByMouse = true), true)
  window.addEventListener('keydown', ({ key }) => (isByMouse &&= key !== 'Tab'), true)
  window.addEventListener('change', ({ target }) => {
    const field = target as HTMLElement
    if (isByMouse && isWanted() && field.matches(setByHand) && !field.closest('dialog')) field.blur()
  })
}
