/*
 * Tests the card grid in a real browser, since what it draws depends on layout, scrolling and
 * focus. Before each test a grid 500 pixels high is built over 2000 items, with shared mocks as
 * its answers. The tests then act as a hand or keyboard would and read the result from the page.
 * New items are seen only after `raise('bank')`, the topic the grid listens to.
 */
import '#styles/console.css'
import { html } from 'lit-html'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerLiveKeys } from '#control/keys/live-keys'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { cardGrid } from './card-grid'
import { pictureCard } from './picture-card'

const click = vi.fn()
const doubleClick = vi.fn()
const move = vi.fn()
const picture = html`<canvas width="160" height="90"></canvas>`

/**
 * The grid reads `items` through a function, so a test may assign a new array without building the
 * grid again.
 */
let root: HTMLElement
let items: { id: string }[]

beforeEach(async () => {
  await page.viewport(800, 600)
  document.body.innerHTML = '<div class="card-grid" style="height: 500px"></div>'
  root = document.body.firstElementChild as HTMLElement
  items = Array.from({ length: 2000 }, (_, index) => ({ id: `${index}` }))
  // The mocks outlive a test; uncleared, calls from the one before would be counted.
  for (const mock of [click, doubleClick, move]) mock.mockClear()
  cardGrid(root, ['bank'], {
    items: () => items,
    card: ({ id }) => pictureCard({ id, name: `Video ${id}`, picture }),
    empty: () => 'Nada',
    click,
    doubleClick,
    openMenu: () => undefined,
    move,
  })
})

const drawn = () => [...root.children].map((card) => Number((card as HTMLElement).dataset.id))
/**
 * Finds only cards that are drawn; for one out of sight the cast hides a null.
 */
const card = (id: number) => root.querySelector(`[data-id="${id}"]`) as HTMLElement
const focused = () => Number((document.activeElement as HTMLElement).dataset.id)

test('of two thousand cards only those in sight are drawn, wherever one scrolls, walks or searches to', async () => {
  const height = root.scrollHeight
  expect(drawn().length).toBeLessThan(50)
  root.scrollTop = height / 2
  // Polled, since the browser sends the scroll event, and the grid redraws, only after `scrollTop`
  // was set.
  await expect.poll(drawn).toContain(1000)
  expect(drawn().length).toBeLessThan(50)
  expect(root.scrollHeight).toBe(height)

  card(1000).focus()
  for (let i = 0; i < 12; i++) await userEvent.keyboard('{ArrowDown}')
  // The columns follow from the width, so they are read from the page. With 4 of them, 12 steps
  // down from 1000 lead to 1048.
  const columns = getComputedStyle(root).gridTemplateColumns.split(' ').length
  expect(focused()).toBe(1000 + 12 * columns)
  // The keyboard stays where it was, also out of sight.
  root.scrollTop = 0
  await expect.poll(drawn).toContain(0)
  await userEvent.keyboard('{ArrowRight}')
  expect(focused()).toBe(1001 + 12 * columns)
  await userEvent.keyboard('{End}')
  expect(focused()).toBe(1999)
  await userEvent.keyboard('{PageUp}')
  expect(focused()).toBeLessThan(1999 - columns)
  // A page is a whole number of rows, so the column stays the same: with 4 columns, 1999 is in
  // column 3 and so is the card reached.
  expect(focused() % columns).toBe(1999 % columns)
  await userEvent.keyboard('{PageDown}{PageDown}{Home}')
  expect(focused()).toBe(0)

  items = items.slice(0, 3)
  raise('bank')
  await expect.poll(drawn).toEqual([0, 1, 2])
  items = []
  raise('bank')
  await expect.poll(() => root.textContent).toBe('Nada')
})

test.each([
  [1, 0],
  [2, 1],
  [3, 1],
  [5, 1],
])('%i quick clicks of a moving hand are %i double clicks', (clicks, doubleClicks) => {
  // To the browser each of them is the first.
  for (let i = 0; i < clicks; i++) card(3).dispatchEvent(new MouseEvent('click', { detail: 1, bubbles: true }))
  // At five clicks the counts run from 1 to 5: `click` answers the first two, `doubleClick` the
  // second, and the rest are dropped.
  expect(click).toHaveBeenCalled()
  expect(doubleClick).toHaveBeenCalledTimes(doubleClicks)
})

test.each([
  { name: 'a drag of a few pixels across the edge is a click', from: -4, moves: 0, clicks: 1 },
  { name: 'a longer one sorts', from: -80, moves: 1, clicks: 0 },
])('$name', async ({ from, moves, clicks }) => {
  // Positions count from a card's left corner: -4 presses just inside the right edge of card 0,
  // -80 well within it. Both let go 4 pixels into card 1.
  const { width } = card(0).getBoundingClientRect()
  await userEvent.dragAndDrop(card(0), card(1), {
    sourcePosition: { x: width + from, y: 40 },
    targetPosition: { x: 4, y: 40 },
  })
  // Checked together, because a drag that sorts must not count as a click as well.
  expect([move.mock.calls.length, click.mock.calls.length]).toEqual([moves, clicks])
})

test('after a click on a card the arrows still step the slides on air', async () => {
  answerLiveKeys()
  const step = vi.fn()
  actions.stepWorshipSlide = step
  await userEvent.click(card(3))
  await userEvent.keyboard('{ArrowRight}')
  expect(focused()).toBe(4)

  state.liveWorshipState = { ...state.liveWorshipState, active: true }
  await userEvent.click(card(3))
  await userEvent.keyboard('{ArrowRight}')
  // Exactly once also covers the first arrow, which moved the focus and must not have stepped a
  // slide.
  expect(step).toHaveBeenCalledExactlyOnceWith(1)
  expect(focused()).toBe(3)
})
