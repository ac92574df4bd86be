/*
 * Checks in a real page that the blackout button holds its place while hidden, appears once its
 * action exists, and takes a double click as one press.
 */
import '#styles/console.css'
import { expect, test, vi } from 'vitest'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { mountTopBar } from './top-bar'

test('a master control keeps its place before it is there, and a double click presses it once', async () => {
  document.body.innerHTML = '<header class="top-bar"></header>'
  mountTopBar(document.querySelector('header') as HTMLElement)
  const blackout = document.getElementById('blackoutBtn') as HTMLElement
  // The visibility property has to be asked for by name, since an element hidden that way still
  // has a box.
  const isShown = () => blackout.checkVisibility({ visibilityProperty: true })
  const { left, width } = blackout.getBoundingClientRect()
  expect(isShown()).toBe(false)

  actions.toggleBlackout = vi.fn(() => {
    state.isBlackout = !state.isBlackout
    raise('logo')
  })
  raise('logo')
  await expect.poll(isShown).toBe(true)
  blackout.click()
  // Follows without a wait, so no redraw can come between the two clicks.
  blackout.click()
  expect(actions.toggleBlackout).toHaveBeenCalledOnce()
  await expect.poll(() => blackout.classList.contains('on-air')).toBe(true)
  // Compared with the box measured while the button was hidden: nothing may have shifted.
  expect(blackout.getBoundingClientRect()).toMatchObject({ left, width })
})
