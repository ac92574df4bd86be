import { readScene } from '#model/scenes/read-scene'
import type { ScenePreset } from '#model/scenes/scene'
import { beforeLeaving } from '#state/before-leaving'
import { on } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { hasUnsavedChanges, isSceneMoving, openNewScene } from './edit-scene'

/** Milliseconds from a change until the host has it. */
const PAUSE = 500

/** What the host has for the next page in this window. */
let kept: ScenePreset | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let turn: Promise<unknown> = Promise.resolve()

/** Characters: longer texts are pictures. */
const LONGEST_TEXT = 10_000
/** Those of the scene that was written last. */
let pictures = new Map<string, Blob>()

/** The scene as JSON. A picture is written once, and not with each change of its layer. */
function partsOf(scene: ScenePreset): (string | Blob)[] {
  const before = pictures
  pictures = new Map()
  const found: Blob[] = []
  const text = JSON.stringify(scene, (_name, value) => {
    if (typeof value !== 'string' || value.length <= LONGEST_TEXT) return value
    const picture = pictures.get(value) ?? before.get(value) ?? new Blob([JSON.stringify(value)])
    pictures.set(value, picture)
    return `\0${found.push(picture) - 1}`
  })
  return text.split(/"\\u0000(\d+)"/).map((part, at) => (at % 2 ? (found[Number(part)] as Blob) : part))
}

/** One that was saved stays with the host until the disk has it. */
const isAtRisk = () => hasUnsavedChanges() || (kept !== undefined && store.unkept.length > 0)

const draft = () => (isAtRisk() ? state.editorScene : undefined)

function keep(): Promise<unknown> {
  clearTimeout(timer)
  timer = undefined
  const scene = draft()
  if (scene === kept) return turn
  kept = scene
  const content = new Blob([`${window.name}\n`, ...(scene ? partsOf(scene) : [])])
  turn = turn.then(() => window.morvaneDesktop?.keepDraft(content)).catch(() => {})
  return turn
}

/** To write a scene full of pictures takes a moment, which no drag and no click has to wait for. */
function keepSoon(): void {
  if (draft() === kept) return
  // Else a console that breaks down right now would bring back what was saved or given up.
  if (!draft()) return void keep()
  timer ??= setTimeout(() => {
    timer = undefined
    if (isSceneMoving()) keepSoon()
    else requestIdleCallback(() => void keep(), { timeout: PAUSE })
  }, PAUSE)
}

async function recall(): Promise<ScenePreset | undefined> {
  const answer = await window.morvaneDesktop?.recallDraft(new Blob([window.name]))
  const text = await answer?.text()
  return text ? readScene(JSON.parse(text)) : undefined
}

/** What was not saved when this console broke down or was loaded anew. */
const before = await recall().catch((error) => {
  console.error('The unsaved scene is lost:', error)
  return undefined
})

/** Gives the host, which outlives this page, what stands in the editor and is not saved, and goes on with what it has. */
export function keepDraft(): void {
  if (!window.morvaneDesktop) return
  if (before) {
    openNewScene(before)
    kept = state.editorScene
  }
  on('editor', keepSoon)
  store.onChange(keepSoon)
  beforeLeaving(keep)
}
