import { readScene } from '#model/scenes/read-scene'
import type { ScenePreset } from '#model/scenes/scene'
import { on } from '#state/hub'
import { state } from '#state/state'
import { hasUnsavedChanges, isSceneMoving, openNewScene } from './edit-scene'

/** Milliseconds from a change until the host has it. */
const PAUSE = 500

/** What the host has, for the next page in this window. */
let kept: ScenePreset | undefined
let timer: ReturnType<typeof setTimeout> | undefined
let turn: Promise<unknown> = Promise.resolve()

const draft = () => (hasUnsavedChanges() ? state.editorScene : undefined)

function keep(): Promise<unknown> {
  clearTimeout(timer)
  timer = undefined
  const scene = draft()
  if (scene === kept) return turn
  kept = scene
  const parts = [`${window.name}\n`, scene ? JSON.stringify(scene) : '']
  turn = turn.then(() => window.morvaneDesktop?.keepDraft(new Blob(parts))).catch(() => {})
  return turn
}

/** To write a scene full of pictures takes a moment, which no drag and no click has to wait for. */
function keepSoon(): void {
  if (draft() === kept) return
  timer ??= setTimeout(() => {
    timer = undefined
    if (isSceneMoving()) keepSoon()
    else requestIdleCallback(() => void keep(), { timeout: PAUSE })
  }, PAUSE)
}

/** The scene that was not saved when this console broke down or was loaded anew, unless something was begun since. */
async function bringBack(host: NonNullable<typeof window.morvaneDesktop>): Promise<void> {
  const { editorScene } = state
  const text = await (await host.recallDraft(new Blob([window.name]))).text()
  const scene = text && readScene(JSON.parse(text))
  if (scene && state.editorScene === editorScene) openNewScene(scene)
}

/** Gives the host, which outlives this page, what stands in the editor and is not saved. */
export async function keepDraft(): Promise<void> {
  const { morvaneDesktop: host, saveAll } = window
  if (!host) return
  await bringBack(host).catch((error) => console.error('The unsaved scene is lost:', error))
  kept = draft()
  on('editor', keepSoon)
  window.saveAll = (isClosing) => Promise.all([saveAll?.(isClosing), keep()])
}
