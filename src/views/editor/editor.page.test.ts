/*
 * Drives the whole application in a browser to check the scene editor, from adding a layer to what
 * an output window receives. Scenes are compared by rendering them at one size and one moment and
 * measuring the difference between pixels. The application is booted once, and before each test
 * the presets, the preview and the blank canvas are set afresh. What is on program carries over
 * from one test to the next.
 */
import '#styles/console.css'
import { beforeAll, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { boot } from '#app/boot'
import { createSurface } from '#draw/surface'
import { showBlankCanvas } from '#live/editor/blank-canvas'
import { editLayer, openScene } from '#live/editor/edit-scene'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { switcher } from '#live/switcher/switcher'
import type { StateUpdate } from '#model/desk/messages'
import { createBaseSolidLayer, createLayerObject } from '#model/scenes/layer-factory'
import type { ScenePreset } from '#model/scenes/scene'
import { renderSceneToContext } from '#scene/render-scene'
import { loadState } from '#state/load-state'
import { state } from '#state/state'
import { store } from '#state/store'
import { showStudio, showView } from '#state/views'
import { difference } from '#testing/draw-alone'
import { heard, heardTypes } from '#testing/other-window'
import { element } from '#ui/frame/element'

const plain = (id: string, colour: string): ScenePreset => ({ id, name: id, layers: [createBaseSolidLayer(colour)] })

beforeAll(async () => {
  await page.viewport(1600, 900)
  // With a cut there is no transition, so a take can be compared with the scene at once.
  switcher.type = 'cut'
  boot()
})

beforeEach(() => {
  // Two presets of one layer each, so a changed layer count or an additional preset is easy to
  // tell.
  state.presets = [plain('Alba', '#ff0000'), plain('Mar', '#0000ff')]
  // The preview is prepared before the blank canvas is opened, so the tests start with an edited
  // scene that is not the preset in preview.
  preparePresetInPreview('Alba')
  showView('home')
  showBlankCanvas()
})

const click = (id: string) => userEvent.click(element(id))

async function addLayer(category: string, name: string): Promise<void> {
  // The tab comes first, because the bar offers only the kinds of the chosen category.
  await userEvent.click(document.querySelector(`[data-cat="${category}"]`) as Element)
  await userEvent.click(page.getByText(name))
}

/**
 * Saving asks for confirmation, so the button's press is followed by accepting the dialog.
 */
async function save(button = 'overwritePresetBtn'): Promise<void> {
  await click(button)
  await userEvent.click(page.getByRole('button', { name: 'Aceptar' }))
}

function pictureOf(scene: ScenePreset | undefined): ImageData {
  // Size and time are fixed, so equal scenes give equal pixels even though layers move. Without a
  // scene the picture stays blank.
  const { ctx } = createSurface(320, 180)
  if (scene) renderSceneToContext(ctx, 320, 180, scene, 2)
  return ctx.getImageData(0, 0, 320, 180)
}

/** What an output window was told last. */
async function inTheHall(): Promise<ImageData> {
  // Waits for the messages before taking the newest STATE_UPDATE, and renders the scene it carries
  // in the same way as the expected one.
  await heardTypes()
  return pictureOf(heard.findLast((message): message is StateUpdate => message.type === 'STATE_UPDATE')?.programScene)
}

/**
 * Reads the state from the store again, as a start of the application would, and does not trust
 * what is in memory.
 */
const stored = () => loadState(store).presets.find(({ name }) => name === 'Adviento')

test('a scene is built, shaped, saved and taken, changed and taken again, and is the same after a restart', async () => {
  await addLayer('fondos', '+ Gradient Ramp')
  await addLayer('modificadores', '+ Forma 3D')
  // Dropping one handle on the other shrinks the layer. The check below accepts a scale within
  // 0.05 of 0.3.
  await userEvent.dragAndDrop(
    document.querySelector('[data-ed-h="se"]') as Element,
    document.querySelector('[data-ed-h="s"]') as Element,
  )
  expect(state.editorScene.layers.at(-1)?.scale).toBeCloseTo(0.3, 1)
  await userEvent.fill(element('sceneNameInput'), 'Adviento')
  await save()
  await click('editorTakeToProgramBtn')
  // Kept as pixels, because the scene itself is changed further down.
  const first = pictureOf(state.editorScene)
  expect(difference(await inTheHall(), first).most).toBe(0)

  // Deleting the open layer makes the edited scene differ from the saved one, which the notice
  // must say until it is saved again.
  await userEvent.click(page.getByTitle('Eliminar', { exact: true }))
  await expect.element(page.getByText('Sin tus últimos cambios')).toBeVisible()
  await save()
  await expect.element(element('editorTakeToProgramBtn')).toHaveClass('ready-green')
  await click('editorTakeToProgramBtn')
  const second = await inTheHall()
  // First a clear difference from the earlier take, or the comparisons after it could pass on an
  // unchanged picture. Then the hall, the editor and the store must agree to the pixel.
  expect(difference(second, first).most).toBeGreaterThan(50)
  expect(difference(second, pictureOf(state.editorScene)).most).toBe(0)
  expect(difference(second, pictureOf(stored())).most).toBe(0)
  // Three names and not four: the second save replaced "Adviento" and did not add another.
  expect(state.presets.map(({ name }) => name)).toEqual(['Adviento', 'Alba', 'Mar'])
})

test('the handles of a layer far larger than the picture cover nothing around it', async () => {
  await addLayer('fondos', '+ Gradient Ramp')
  // The frame around the canvas is the measure: handles may reach slightly beyond it but must not
  // cover the controls next to it.
  const { left, right, top, bottom } = element('editorCanvasWrap').getBoundingClientRect()
  const isCaught = (x: number, y: number) =>
    document.elementFromPoint(x, y)?.closest('#editorTransformGizmoLayer') != null
  // A corner is caught from a little outside.
  expect(isCaught(right + 4, bottom + 4)).toBe(true)
  editLayer(state.editorScene.layers.at(-1)?.id ?? '', { scale: 2.5 })
  // Lets the drawing that waits in the microtask queue happen before the page is probed.
  await Promise.resolve()
  const middle = (top + bottom) / 2
  // Probed at half height: 9 pixels inside the left edge the layer is caught, 9 pixels outside
  // either edge it is not.
  expect([left + 9, left - 9, right + 9].map((x) => isCaught(x, middle))).toEqual([true, false, false])
})

test('a double click on ✕ removes one layer, and opens the next one in its place', async () => {
  await addLayer('fondos', '+ Gradient Ramp')
  await addLayer('fondos', '+ Pilares Aurora')
  // Moves Aurora, added last and open, from place 2 to place 1, below the gradient. Removing it
  // there brings the gradient to place 1, just under the pointer, where the second click of the
  // pair would remove it too.
  await userEvent.click(page.getByTitle('Bajar', { exact: true }))
  expect(state.openLayerIndex).toBe(1)
  await userEvent.dblClick(page.getByTitle('Eliminar', { exact: true }))
  expect(state.editorScene.layers.map(({ name }) => name)).toEqual(['Fondo Pleno Base', 'Gradient Ramp'])
  expect(document.querySelector('.editor-transform-label')).toHaveTextContent('Gradient Ramp')
})

test('layers of one id, as a file may have them, are changed one by one', async () => {
  const twin = createLayerObject('fondos', 'bg_gradient', 'Gradient Ramp')
  // Opened at index 2, the copy named "Otra". Deleting by id could hit the first twin or both, so
  // the remaining name shows that the place decides.
  openScene({ id: 'twins', name: 'Gemelas', layers: [createBaseSolidLayer(), twin, { ...twin, name: 'Otra' }] }, 2)
  await userEvent.click(page.getByTitle('Eliminar', { exact: true }))
  expect(state.editorScene.layers.map(({ name }) => name)).toEqual(['Fondo Pleno Base', 'Gradient Ramp'])
})

test('a texture is seen once it is chosen', async () => {
  const before = pictureOf(state.editorScene)
  const list = element('edTexTypeSelect') as HTMLSelectElement
  // Setting the index from a script sends no event, so the change is dispatched by hand.
  list.selectedIndex = 3
  list.dispatchEvent(new Event('change'))
  expect(difference(pictureOf(state.editorScene), before).most).toBeGreaterThan(5)
})

test('what is not saved outlives a look at another view, until something else is prepared', async () => {
  await addLayer('fondos', '+ Gradient Ramp')
  const made = state.editorScene
  showView('home')
  await Promise.resolve()
  showView('editor')
  await Promise.resolve()
  // The very same object, not an equal one: returning to the editor must not load the scene again.
  expect(state.editorScene).toBe(made)

  showView('home')
  // Preparing another preset is what gives up the unsaved scene, so the editor opens on "Mar".
  preparePresetInPreview('Mar')
  await Promise.resolve()
  showView('editor')
  await Promise.resolve()
  expect(state.editorScene.id).toBe('Mar')
})

test('a scene is saved to its own preset, whatever waits in preview by then, and as a new one when asked', async () => {
  showView('home')
  await Promise.resolve()
  preparePresetInPreview('Mar')
  showStudio('fondos')
  await Promise.resolve()
  await addLayer('fondos', '+ Gradient Ramp')
  // The preview moves to another preset while "Mar" is still being edited. The save must then give
  // "Mar" its second layer and leave "Alba" with one.
  preparePresetInPreview('Alba')
  await save()
  expect(state.presets.map(({ id, layers }) => [id, layers.length])).toEqual([
    ['Alba', 1],
    ['Mar', 2],
  ])
  // Saving also brings the saved scene back into preview.
  expect(state.selectedPreviewPresetId).toBe('Mar')
  // The new preset goes to the front of the list, and the editor goes on with it, not with the one
  // it was copied from.
  await save('saveAsNewPresetBtn')
  expect(state.presets).toHaveLength(3)
  expect(state.editorScene.id).toBe(state.presets[0]?.id)
})

test('the hall sees each change of the scene while it is live, and another scene only with a take', async () => {
  // Earlier tests have left something on program, so the hall's present picture is the reference
  // and not a fixed colour.
  const before = await inTheHall()
  await click('editorLiveMonitorToggle')
  await addLayer('fondos', '+ Gradient Ramp')
  // Polled, since a change may reach the hall a little after it is made.
  await expect.poll(async () => difference(await inTheHall(), pictureOf(state.editorScene)).most).toBe(0)
  // Opening another scene ends the live mode, and the hall returns to the picture it had before.
  // The empty canvas itself must not get there without a take.
  await click('newEmptyCanvasBtn')
  expect(state.editorLiveBroadcast).toBe(false)
  expect(difference(await inTheHall(), before).most).toBe(0)
})
