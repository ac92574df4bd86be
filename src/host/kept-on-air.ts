import { chance } from '#model/basics/chance'
import type { OnAirRecord } from '#model/desk/bridge'
import { unsavedScene } from '#model/scenes/scene-title'

/** So many starts in a minute count as crashes. After more of them, what was on air may be what breaks the console. */
const PATIENCE = 3

/** It outlives the browser and ends with this process: a desk that was closed begins fresh. */
let onAir: OnAirRecord = {}
/** The last message of each type to output windows, as text. */
const shown = new Map<string, Blob>()
/** From a breakdown until the next console speaks. */
let isShownAgain = false
let starts: number[] = []

export function keepOnAir(changed: OnAirRecord): void {
  onAir = { ...onAir, ...changed }
}

/** The scene that is not saved in the editor of each console, by its window's name. */
const drafts = new Map<string, Blob>()

/** The window's name in a line, and its scene. */
export async function keepDraft(draft: Blob): Promise<{ ok: true }> {
  const [name = ''] = (await draft.slice(0, 50).text()).split('\n', 1)
  drafts.set(name, draft.slice(name.length + 1))
  return { ok: true }
}

export const recallDraft = async (windowName: Blob): Promise<Blob> =>
  drafts.get(await windowName.text()) ?? new Blob([])

/** What stands there unsaved, in its operator's words. */
export async function unsavedIn(windowName: string): Promise<string[]> {
  const draft = await drafts.get(windowName)?.text()
  return draft ? [unsavedScene(JSON.parse(draft).name)] : []
}

export const forgetDraft = (windowName: string): boolean => drafts.delete(windowName)

const startsInLastMinute = () => starts.filter((time) => chance.monotonic() - time < 60_000)

/** The next console is another version, not one that broke down. */
let isWanted = false

export function consoleIsReplaced(): void {
  isWanted = true
}

/** What the console before had on air. */
export function recallOnAir(): OnAirRecord {
  starts = isWanted ? startsInLastMinute() : [...startsInLastMinute(), chance.monotonic()]
  isWanted = false
  // What covered the hall may have failed, too: then black does.
  return starts.length > PATIENCE ? { isBlackout: Boolean(onAir.isBlackout || onAir.isLogoMode) } : onAir
}

/** A line with the message's type, and the message. */
export async function keepShown(message: Blob): Promise<void> {
  const [type = ''] = (await message.slice(0, 50).text()).split('\n', 1)
  shown.set(type, message.slice(type.length + 1))
  isShownAgain = false
}

/** The browser broke down, and the console with it. */
export function consoleIsGone(): void {
  isShownAgain = startsInLastMinute().length < PATIENCE
}

/** What output windows show until the next console is there, one message a line. */
export function recallShown(): Blob {
  const messages = isShownAgain ? [...shown.values()] : []
  return new Blob(messages.flatMap((message) => [message, '\n']))
}
