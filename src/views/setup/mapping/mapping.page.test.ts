/*
 * Drives the setup view in a real browser page with pointer and keys, and checks both the state
 * and what the other windows are told. The view is mounted once and the tests share it along with
 * the state, so their order counts: the first one leaves the wall box at x 0, and the third has to
 * leave the stage view that the second one opened.
 */
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import type { StateUpdate } from '#model/desk/messages'
import { state } from '#state/state'
import { heard, heardTypes } from '#testing/other-window'
import { element } from '#ui/frame/element'
import { mountSetupView } from '../setup-view'

/**
 * The type predicate narrows the messages, so that their screens can be read without a cast.
 */
const told = () => heard.filter((message): message is StateUpdate => message.type === 'STATE_UPDATE')

beforeAll(async () => {
  await page.viewport(1280, 720)
  document.body.innerHTML = '<section class="view active" id="view-setup" style="height: 700px"></section>'
  state.activeView = 'setup'
  offerSwitcherActions()
  state.screens = [
    { id: 'wall', name: 'Muro', x: 0.1, y: 0.1, w: 0.4, h: 0.4 },
    { id: 'side', name: 'Lateral', x: 0.6, y: 0.6, w: 0.3, h: 0.3, lockOutput: true },
  ]
  mountSetupView(element('view-setup'))
})

const box = (id: string) => document.querySelector(`.screen-box[data-id="${id}"]`) as HTMLElement

/** From the middle of a box or handle to a place on the canvas, in parts of its size. */
async function drag(from: HTMLElement, x: number, y: number): Promise<void> {
  // Measured anew for each drag, as the target is given in pixels: on a canvas 800 wide, 0.21
  // becomes 168.
  const { width, height } = element('multiscreenMap').getBoundingClientRect()
  await userEvent.dragAndDrop(from, element('multiscreenMap'), {
    targetPosition: { x: x * width, y: y * height },
    force: true,
  })
}

test('a box is dragged to the edge and drawn larger, and the hall hears of it once', async () => {
  // Earlier messages are let through before the list is emptied, so that the count of one below
  // belongs to this drag.
  await heardTypes()
  heard.length = 0
  // The middle of the box is at 0.3. Let go at 0.21 it would begin at 0.01, yet exactly 0 is
  // expected: it snaps to the edge.
  await drag(box('wall'), 0.21, 0.3)
  expect(state.screens[0]).toMatchObject({ x: 0, y: expect.closeTo(0.1, 1) })
  await heardTypes()
  expect(told()).toHaveLength(1)

  // The right edge goes from 0.4 to 0.8, while x and the height must not change.
  await drag(document.querySelector('[data-transform-h="e"]') as HTMLElement, 0.8, 0.3)
  expect(state.screens[0]).toMatchObject({ x: 0, w: expect.closeTo(0.8, 1), h: 0.4 })
  await heardTypes()
  expect(told().at(-1)?.screens[0]?.w).toBe(state.screens[0]?.w)
})

test('a locked box is chosen and stays; in the hall it can be moved all the same', async () => {
  // Were the box free, this would take x to 0.05.
  await drag(box('side'), 0.2, 0.2)
  expect(state).toMatchObject({ selectedScreenId: 'side', screens: [{}, { x: 0.6, y: 0.6 }] })
  await userEvent.click(page.getByText('2. Vista Escenario'))
  // 0.2 less half the width of 0.3 gives 0.05. It goes into stageX, and the cut-out at x stays.
  await drag(box('side'), 0.2, 0.3)
  expect(state.screens[1]).toMatchObject({ x: 0.6, stageX: expect.closeTo(0.05, 1) })
})

test('a number that is refused gives way, and a name is text', async () => {
  await userEvent.click(page.getByText('1. Mapa Recorte'))
  await userEvent.click(page.getByTitle('Muro', { exact: true }))
  const width = page.getByLabelText('Ancho px')
  await userEvent.fill(width, '1920')
  for (const refused of ['99999', '']) {
    await userEvent.fill(width, refused)
    // Leaving the field is what brings the last accepted number back.
    await userEvent.tab()
    await expect.element(width).toHaveValue(1920)
  }

  await userEvent.dblClick(box('wall').querySelector('.box-name') as HTMLElement)
  // If the name were parsed as markup, textContent would lack the tags.
  await userEvent.keyboard('<b>Muro</b>{Enter}')
  await expect.poll(() => box('wall').querySelector('.box-name')?.textContent).toContain('<b>Muro</b> [LED]')
})

test('a double click on a test card leaves it on', async () => {
  // On a plain switch the second click would undo the first.
  await userEvent.dblClick(element('testCardBtn'))
  expect(state.showTestCard).toBe(true)
})

test('a layout keeps its size when the canvas has begun with another one, unless the operator means it', async () => {
  const wide = () => state.outputLayoutPresets.find(({ masterW }) => masterW === 3240)
  state.activeOutputLayoutId = wide()?.id ?? ''
  // Cancelling has to come first: after the other answer no layout of width 3240 is left to find.
  for (const [answer, kept] of [
    ['Cancelar', 3240],
    ['Aceptar', undefined],
  ] as const) {
    await userEvent.click(element('updateActiveOutLayoutBtn'))
    await userEvent.click(page.getByRole('button', { name: answer }))
    await expect.poll(() => wide()?.masterW).toBe(kept)
  }
})
