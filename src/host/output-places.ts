import type { Page, WindowBounds } from 'puppeteer-core'
import type { OutputWindow } from '#model/desk/bridge'
import { boundsOf, fillDisplay, setBounds, stepAside } from './browser-window'
import {
  arrangementOf,
  type Display,
  displayAt,
  displayUnder,
  findDisplay,
  followDisplays,
  freeDisplay,
} from './displays'
import { MAIN_WINDOW } from './main-window'
import type { RememberedDisplays } from './remembered-displays'

interface OpenOutput {
  window: OutputWindow
  page: Page
}

interface Place {
  bounds: WindowBounds
  display?: string
}

/** Pixels between the corners of windows that lie on one another. */
const STEP = 40

const isFullScreen = (place?: Place) => place?.bounds.windowState === 'fullscreen'

/** The displays, and the one that the operator works on. */
async function lookAround(main: Page) {
  const displays: Display[] = await main.browser().screens()
  return { displays, operator: displayUnder(displays, await boundsOf(main)) }
}
type Room = Awaited<ReturnType<typeof lookAround>>

/** Puts outputs on displays. It outlives the browser, so that a window opened again goes where it stood. */
export function createPlaces(remembered: RememberedDisplays) {
  const places = new Map<string, Place>()
  /** Taken for true at the next look only: a system moves a window a moment before it tells that the display is gone. */
  const seen = new Map<string, Place>()
  /** What a look finds of these is no place yet. */
  const moving = new Set<string>()
  let displaysBefore: Display[] = []

  function setPlace(name: string, place: Place, operator?: Display): void {
    places.set(name, place)
    if (!isFullScreen(place) || !place.display || place.display === operator?.id) return
    remembered.remember(name, place.display, (other) => places.has(other))
  }

  async function fill(name: string, page: Page, display: Display): Promise<void> {
    setPlace(name, { bounds: { windowState: 'fullscreen' }, display: display.id })
    await fillDisplay(page, display)
  }

  /** A window that the last browser had, too. */
  async function putBack(page: Page, { bounds, display }: Place, { displays }: Room): Promise<void> {
    const { windowState } = bounds
    const isThere = findDisplay(displays, display)
    if (windowState === 'normal') await setBounds(page, bounds)
    else if (isThere) await fillDisplay(page, isThere, { windowState })
    else await stepAside(page)
  }

  function displayFor(
    { name, displayIndex }: OutputWindow,
    { displays, operator }: Room,
    names: string[],
  ): Display | undefined {
    if (displayIndex !== 'besideOperator') return displayAt(displays, displayIndex ?? 0)
    const own = remembered.of(name)
    const used = [...places.values()].map(({ display }) => display)
    // Many open together at a start: none takes what another one had.
    const awaited = names.filter((other) => !places.has(other)).map(remembered.of)
    return freeDisplay(displays, [operator?.id, ...used, ...awaited.filter((display) => display !== own)], own)
  }

  /** Until a display is plugged in, it can be seen on the console's, and so can each one below it. */
  async function putBesideConsole(name: string, page: Page, operator?: Display): Promise<void> {
    const { left = 0, top = 0, width = 1280, height = 720 } = operator ?? {}
    const others = [...places.values()].filter(({ bounds }) => bounds.windowState === 'normal')
    const step = STEP * (others.length + 1)
    const [w, h] = [Math.round(width / 2), Math.round(height / 2)]
    const bounds = { left: left + w - step, top: top + h - step, width: w, height: h }
    setPlace(name, { bounds: { ...bounds, windowState: 'normal' }, display: operator?.id })
    await setBounds(page, bounds)
  }

  async function putWhereItBelongs(page: Page, output: OutputWindow, main: Page, names: string[]): Promise<void> {
    const room = await lookAround(main)
    const place = places.get(output.name)
    if (place) return putBack(page, place, room)
    if (output.displayIndex === undefined) return
    const display = displayFor(output, room, names)
    if (display) await fill(output.name, page, display)
    else await putBesideConsole(output.name, page, room.operator)
  }

  /** The operator goes on typing where she was, unless the output fills the display that she works on. */
  async function giveBackKeyboard(name: string, main: Page): Promise<void> {
    const place = places.get(name)
    const { operator } = await lookAround(main)
    if (isFullScreen(place) && place?.display !== operator?.id) await main.bringToFront()
  }

  /** Displays were plugged in or out. */
  async function follow(outputs: OpenOutput[], { displays, operator }: Room, main: Page): Promise<void> {
    // The console is on its way to its own display when that one is back.
    const operatorDisplay = findDisplay(displays, remembered.of(MAIN_WINDOW)) ?? operator
    const onDisplays = outputs
      .filter(({ window }) => window.displayIndex !== undefined)
      .map(({ window: { name } }) => {
        const place = places.get(name)
        return { name, display: place?.display, lastFilled: remembered.of(name), isFullScreen: isFullScreen(place) }
      })
    const moves = followDisplays(displaysBefore, displays, onDisplays, operatorDisplay?.id)
    for (const { window, page } of outputs) {
      const display = moves.get(window.name)
      if (display) {
        await fill(window.name, page, display)
        await giveBackKeyboard(window.name, main)
      } else if (moves.has(window.name)) {
        await stepAside(page)
      }
    }
  }

  /** Displays lie elsewhere now, also when another one was plugged out: windows stay behind, on their neighbours. */
  async function returnAll(outputs: OpenOutput[], displays: Display[], main: Page): Promise<void> {
    for (const { window, page } of outputs) {
      const place = places.get(window.name)
      const own = isFullScreen(place) && findDisplay(displays, place?.display)
      if (!own || displayUnder(displays, await boundsOf(page)) === own) continue
      await fillDisplay(page, own)
      // The operator's display may be the one that is gone: she works on a display of the hall until it is back.
      await main.bringToFront()
    }
  }

  return {
    forget(name: string): void {
      places.delete(name)
      seen.delete(name)
    },

    /** `names` are all outputs, also those that still open. */
    async put(page: Page, output: OutputWindow, main: Page, names: string[]): Promise<void> {
      seen.delete(output.name)
      moving.add(output.name)
      await putWhereItBelongs(page, output, main, names).finally(() => moving.delete(output.name))
    },

    giveBackKeyboard,

    /** The console was dragged onto a display that an output fills: called to the front there, the output would hide it. */
    async clearOperatorDisplay(page: Page, name: string, main: Page): Promise<void> {
      const place = places.get(name)
      const { displays, operator } = await lookAround(main)
      if (!isFullScreen(place) || place?.display !== operator?.id) return
      const used = [...places.values()].map(({ display }) => display)
      const display = freeDisplay(displays, used, remembered.of(name))
      if (display) await fill(name, page, display)
    },

    /** To be called once a second. */
    async look(outputs: OpenOutput[], main: Page): Promise<void> {
      const room = await lookAround(main)
      const ids = (displays: Display[]) => displays.map(({ id }) => id).join()
      if (ids(displaysBefore) !== ids(room.displays)) await follow(outputs, room, main)
      if (arrangementOf(displaysBefore) !== arrangementOf(room.displays)) await returnAll(outputs, room.displays, main)
      else for (const [name, place] of seen) setPlace(name, place, room.operator)
      displaysBefore = room.displays
      seen.clear()
      for (const { window, page } of outputs) {
        const bounds = await boundsOf(page)
        if (bounds.windowState === 'minimized' || moving.has(window.name)) continue
        seen.set(window.name, { bounds, display: displayUnder(room.displays, bounds)?.id })
      }
    },
  }
}
