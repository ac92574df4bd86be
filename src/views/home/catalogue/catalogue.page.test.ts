/*
 * Drives the whole console in a browser with mouse and keyboard, and checks what the operator
 * sees, what is stored and what reaches the output windows. The app is booted once and all tests
 * share its state, so each begins by rebuilding scenes, folders and overlays and putting the empty
 * scene on air. The scenes are flat colours, so one pixel of the program monitor tells which is on
 * air. A broadcast channel plays the output window and keeps the latest state update. Effects that
 * arrive later are polled for.
 */
import { pressedHere } from '#state/press'
import '#styles/console.css'
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { boot } from '#app/boot'
import { switcher } from '#live/switcher/switcher'
import { takePreviewToProgram } from '#live/switcher/take'
import { LIVE_SYNC_CHANNEL, type LiveSyncMessage, type StateUpdate } from '#model/desk/messages'
import { DEFAULT_PRESETS } from '#model/scenes/default-scenes'
import { cloneScene, createBaseSolidLayer } from '#model/scenes/layer-factory'
import { PALETTES } from '#model/scenes/palettes'
import type { ScenePreset } from '#model/scenes/scene'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { store } from '#state/store'
import { showContext } from '#state/views'
import { byId } from '#testing/by-id'
import { QUICK } from '#ui/controls/double-click'
import { element } from '#ui/frame/element'

/**
 * Pure channel values, so that a pixel can be compared exactly with its scene.
 */
const colours = { Alba: '#ff0000', Mar: '#0000ff', Bosque: '#00ff00', Nieve: '#ffffff' }
/**
 * Alba and Bosque share a folder, so moving a folder's scenes can be checked with more than one.
 */
const folders = { Alba: 'Adoración', Mar: 'Bautismos', Bosque: 'Adoración', Nieve: 'Navidad' }

const plain = (name: keyof typeof colours): ScenePreset => ({
  id: name,
  name,
  folder: folders[name],
  layers: [createBaseSolidLayer(colours[name])],
})

/**
 * The casts assume that the first default scene is the empty one and that at least two overlays
 * follow.
 */
const [empty, ...builtIn] = DEFAULT_PRESETS.map(cloneScene) as [ScenePreset, ...ScenePreset[]]
const [welcome, countdown] = builtIn.filter(({ isOverlay }) => isOverlay) as [ScenePreset, ScenePreset]

/** An output window that listens. */
const output = new BroadcastChannel(LIVE_SYNC_CHANNEL)
/**
 * Nothing resets this between tests: until a new update arrives it still holds the last one,
 * perhaps from an earlier test.
 */
let onAir: StateUpdate | undefined
output.onmessage = ({ data }: MessageEvent<LiveSyncMessage>) => {
  if (data.type === 'STATE_UPDATE') onAir = data
}

beforeAll(async () => {
  await page.viewport(1280, 800)
  // With a cut there are no mixed colours on the way for the pixel checks to meet.
  switcher.type = 'cut'
  boot()
})
afterAll(() => output.close())

beforeEach(async () => {
  // Links are kept in the store and would otherwise reach the next test.
  store.remove('zolvavj_layer_links_v1')
  // The order counts: Shift ranges, arrow steps and expected names below rely on the empty scene
  // first and then Alba, Mar, Bosque, Nieve. Fresh copies are made for every test.
  Object.assign(state, {
    presets: [empty, welcome, countdown, ...(['Alba', 'Mar', 'Bosque', 'Nieve'] as const).map(plain)].map(cloneScene),
    folders: ['Todos', 'Adoración', 'General', 'Bautismos', 'Navidad'],
    activeFolder: 'Todos',
    activeOverlayIds: [],
    masterOverlaysEnabled: true,
  })
  // Assigning to state tells nobody; this makes the views draw the new lists.
  raise('presets', 'folders', 'overlays')
  await clickBetweenOverlays()
  await userEvent.dblClick(card(empty.name))
  // Waits until the picture of the test before is gone, so that black is the known start.
  await expect.poll(middle).toBe('#000000')
})

/** It lets go of the overlay that the next Ctrl-click would link, and the next click is the first of its kind. */
const clickBetweenOverlays = () => userEvent.click(byId('overlayGrid'), { position: { x: 600, y: 60 } })

const card = (name: string) => page.getByRole('article', { name, exact: true })
const folder = (name: string) => page.getByTitle(name, { exact: true })
const shownNames = (grid: string) =>
  [...document.querySelectorAll(`#${grid} .picture-card`)].map((each) => each.getAttribute('aria-label'))

/** The colour in the middle of the program monitor. */
function middle(): string {
  const canvas = document.getElementById('programPgmCanvas') as HTMLCanvasElement
  // Without a canvas or context the defaults give #000000, the same as a black picture. Alpha is
  // ignored.
  const [r = 0, g = 0, b = 0] =
    canvas.getContext('2d')?.getImageData(canvas.width / 2, canvas.height / 2, 1, 1).data ?? []
  // Each part is padded to two digits: 0, 0, 255 becomes #0000ff.
  return `#${[r, g, b].map((part) => part.toString(16).padStart(2, '0')).join('')}`
}

const stored = (key: string) => JSON.parse(store.text(key) ?? 'null')
/**
 * Keeps the stored order, so it serves to check sorting as well as membership.
 */
const storedNames = (folder: string) =>
  (stored('zolvavj_presets_v40') as ScenePreset[]).filter((scene) => scene.folder === folder).map(({ name }) => name)

test('an operator finds a scene, prepares it, picks a variant and takes it', async () => {
  // The text matches Mar's folder, Bautismos, and not its name. The pinned scene is hidden by the
  // search too.
  await userEvent.type(byId('presetSearch'), 'bautis')
  expect(shownNames('presetGrid')).toEqual(['Mar'])
  await userEvent.click(card('Mar'))
  expect(byId('pvwSceneName')).toHaveTextContent('Preparado: Mar')
  // Preparing must not touch the program, which is still black.
  expect(middle()).toBe('#000000')

  // Index 3 is the fourth variant, the "4. Coro" expected on air below.
  await userEvent.click(document.querySelectorAll('.variant-card')[3] as Element)
  const pill = document.querySelector('.palette-pill') as HTMLElement
  const palette = PALETTES.find(({ name }) => name === pill.ariaLabel)?.colors
  // The page scrolls the colours to where the variant was: a quick second click there would not be meant for them.
  await new Promise((resolve) => setTimeout(resolve, QUICK))
  await userEvent.click(pill)
  await userEvent.click(byId('takeToProgramBtn'))
  await expect.poll(middle).toBe('#0000ff')
  // The palette was picked after the variant, so this also shows that the one did not undo the
  // other.
  expect(onAir?.programScene).toMatchObject({ name: 'Mar', variantName: '4. Coro · Impacto (1.50x)', palette })
  await userEvent.clear(byId('presetSearch'))
  expect(card('Mar')).toHaveClass('on-air')
})

test('a hurried hand gets what it wants', async () => {
  // It moves while it clicks, which is a drag of a few pixels.
  await userEvent.dragAndDrop(card('Mar'), card('Mar'), {
    sourcePosition: { x: 50, y: 50 },
    targetPosition: { x: 60, y: 52 },
  })
  expect(byId('pvwSceneName')).toHaveTextContent('Preparado: Mar')
  // The second click must not undo the take: Mar stays on air.
  await userEvent.dblClick(byId('takeToProgramBtn'))
  expect(state.liveProgramPresetId).toBe('Mar')
  await expect.poll(middle).toBe('#0000ff')
  await userEvent.hover(card('Alba'))
  await userEvent.dblClick(document.querySelector('[data-id="Alba"] [data-act="addSet"]') as Element)
  // Two clicks add one item. The list is compared whole although the setup does not reset events,
  // so an earlier test that adds to the setlist would break this.
  expect(state.events[0]?.items.map(({ name }) => name)).toEqual(['🌌 Alba'])
})

test('variants keep to their own scene after a take', async () => {
  // A live collection: after each redraw the indices point to the cards then on the page.
  const variantCards = document.getElementsByClassName('variant-card')
  await userEvent.click(card('Alba'))
  await userEvent.click(variantCards[3] as Element)
  takePreviewToProgram(pressedHere())
  await userEvent.dblClick(card('Mar'))
  // The double click took Mar, and Alba, on air until then, came back to preview.
  expect(state.previewScene.name).toBe('Alba')

  // What stands in preview is a variant of Alba; those on offer are Mar's.
  await userEvent.click(document.querySelector('.palette-pill') as Element)
  expect(byId('variantsTrackingTitle')).toHaveTextContent('6 Variantes (Previo: Alba)')
  await userEvent.click(variantCards[1] as Element)
  // Picking a palette turned the offer to Alba's variants, so a variant chosen now stays with
  // Alba.
  expect(state.previewScene.name).toBe('Alba')

  takePreviewToProgram(pressedHere())
  await userEvent.click(variantCards[3] as Element)
  // The palette went on air with the take; a new variant of the same scene must keep it.
  expect(state.previewScene).toMatchObject({ name: 'Alba', palette: state.programScene.palette })
})

test('an overlay that is switched on leaves in preview the scene that waits there, and is not linked later', async () => {
  await userEvent.click(card('Mar'))
  await userEvent.dblClick(card(welcome.name))
  // Switching an overlay on by double click must not replace the prepared scene.
  expect(state.activeOverlayIds).toEqual([welcome.id])
  expect(state.selectedPreviewPresetId).toBe('Mar')
  // After a double click the overlay no longer waits for a link, so Ctrl-click selects.
  await userEvent.click(card('Alba'), { modifiers: ['Control'] })
  expect(card('Alba')).toHaveClass('selected')
  expect(card(welcome.name)).not.toHaveClass('linked')
  await userEvent.click(card(countdown.name))
  // A single click on an overlay prepares it.
  expect(state.selectedPreviewPresetId).toBe(countdown.id)
})

test('overlays go on air alone, stacked, and with the background linked to them', async () => {
  await userEvent.dblClick(card(welcome.name))
  await expect.poll(middle).not.toBe('#000000')
  expect(onAir?.activeOverlayIds).toEqual([welcome.id])

  const shift = { modifiers: ['Shift' as const] }
  // With Shift the overlay joins those already on; the broadcast keeps the order in which they
  // were switched on.
  await userEvent.dblClick(card(countdown.name), shift)
  await expect.poll(() => onAir?.activeOverlayIds).toEqual([welcome.id, countdown.id])
  expect(card(countdown.name)).toHaveTextContent('(2 Clics Apagar Otros)')
  await clickBetweenOverlays()
  // While several are on, a plain double click keeps this one and switches the others off. Once it
  // is alone, the same gesture switches it off, as the two captions announce.
  await userEvent.dblClick(card(countdown.name))
  await expect.poll(() => onAir?.activeOverlayIds).toEqual([countdown.id])
  expect(card(countdown.name)).toHaveTextContent('(2 Clics Apagar)')
  await clickBetweenOverlays()
  await userEvent.dblClick(card(countdown.name))
  await expect.poll(middle).toBe('#000000')
  await expect.poll(() => onAir?.activeOverlayIds).toEqual([])

  // A single click chooses the overlay to link; Ctrl-click on a background then completes the
  // link.
  await userEvent.click(card(welcome.name))
  await userEvent.click(card('Alba'), { modifiers: ['Control'] })
  expect(card(welcome.name)).toHaveTextContent(`🔗 ${welcome.name} (Alba)`)
  // The link is stored under the overlay's id, with the background as its value.
  expect(stored('zolvavj_layer_links_v1').overlayToBg).toEqual({ [welcome.id]: 'Alba' })
  await userEvent.dblClick(card(welcome.name))
  await expect.poll(() => onAir?.programScene.name).toBe('Alba')
  await userEvent.click(byId('clearActiveOverlaysBtn'))
  // Clearing the overlays leaves the background that the link brought: the red of Alba.
  await expect.poll(middle).toBe('#ff0000')
})

test('whatever is on air is marked on air', async () => {
  await userEvent.dblClick(card(welcome.name))
  await userEvent.click(byId('masterOverlayToggleBtn'))
  // The master switch mutes the overlay but does not take it off the list of what is on air.
  expect(card(welcome.name)).toHaveClass('on-air', 'muted')
  await clickBetweenOverlays()
  await userEvent.click(card(welcome.name))
  await userEvent.click(byId('takeToProgramBtn'))
  // Clears overlays only, so the same scene taken as the program must survive it.
  await userEvent.click(byId('clearActiveOverlaysBtn'))
  // Prepared and taken it is the program itself.
  expect(state.programScene.name).toBe(welcome.name)
  expect(card(welcome.name)).toHaveClass('on-air')
  expect(card(welcome.name)).not.toHaveClass('muted')
  // The take put the former program, the empty scene, into preview.
  expect(card(empty.name)).toHaveClass('prepared')
})

test('scenes are selected, moved together, sorted and marked', async () => {
  await userEvent.click(card('Alba'))
  // Shift selects the range in grid order: Alba, Mar and Bosque make 3.
  await userEvent.click(card('Bosque'), { modifiers: ['Shift'] })
  expect(byId('presetsMultiCountLbl')).toHaveTextContent('✅ 3 seleccionados')

  // The selection holds what the folder hides.
  await userEvent.click(folder('Navidad'))
  await userEvent.selectOptions(byId('presetsBulkMoveFolderSel'), 'Navidad')
  await userEvent.click(byId('presetsBulkMoveConfirmBtn'))
  // Moved scenes keep their place in the whole list, so Nieve, which was in the folder first,
  // still comes last.
  expect(storedNames('Navidad')).toEqual(['Alba', 'Mar', 'Bosque', 'Nieve'])
  expect(stored('zolvavj_media_folders_v43')).toContain('Navidad')
  expect(byId('presetsMultiActionBar')).not.toBeVisible()

  // Dropped on a later card, the dragged one lands after it; dropped on an earlier card, as Nieve
  // on Mar below, it lands before it.
  await userEvent.dragAndDrop(card('Alba'), card('Bosque'))
  expect(storedNames('Navidad')).toEqual(['Mar', 'Bosque', 'Alba', 'Nieve'])
  await userEvent.dragAndDrop(card('Nieve'), card('Mar'))
  expect(storedNames('Navidad')).toEqual(['Nieve', 'Mar', 'Bosque', 'Alba'])
  await userEvent.hover(card('Bosque'))
  await userEvent.click(card('Bosque').getByTitle('Mover antes'))
  expect(storedNames('Navidad')).toEqual(['Nieve', 'Bosque', 'Mar', 'Alba'])
  // However the others are sorted, the pinned scene keeps index 0.
  expect(state.presets[0]).toMatchObject({ isPinnedEmpty: true })

  await userEvent.dragAndDrop(card('Mar'), folder('General'))
  expect(storedNames('General')).toContain('Mar')
})

test('a folder goes with its scenes or leaves them in General', async () => {
  await userEvent.click(byId('newFolderBtn'))
  // Angle brackets in a name must appear as typed, not be read as markup.
  await userEvent.keyboard('<b>Coro</b>{Enter}')
  expect(stored('zolvavj_folders_v40')).toContain('<b>Coro</b>')
  expect(document.querySelector('.folder-row.active')).toHaveTextContent('📦 <b>Coro</b>')
  // The new folder is opened at once; the pinned scene shows even where a folder has no scenes of
  // its own.
  expect(shownNames('presetGrid')).toEqual([empty.name])

  // The answer is the id of the dialog button to press: one keeps the scenes, the other deletes
  // them with the folder.
  const deleteFolder = async (name: string, answer: string) => {
    await userEvent.hover(folder(name))
    await userEvent.click(page.getByTitle(`Eliminar carpeta '${name}'`))
    await userEvent.click(byId(answer))
  }
  await deleteFolder('Adoración', 'zolvaDelFldKeepFilesBtn')
  expect(storedNames('General')).toEqual(['Alba', 'Bosque'])

  // Puts an overlay into the folder, to see that deleting the folder also takes off air what it
  // held.
  state.presets = state.presets.map((scene) => (scene.id === welcome.id ? { ...scene, folder: 'Navidad' } : scene))
  await userEvent.click(folder('Todos'))
  await userEvent.dblClick(card(welcome.name))
  await expect.poll(middle).not.toBe('#000000')
  await deleteFolder('Navidad', 'zolvaDelFldWithFilesBtn')
  expect(storedNames('Navidad')).toEqual([])
  await expect.poll(middle).toBe('#000000')
  expect(onAir?.activeOverlayIds).toEqual([])
  expect(onAir?.presets.map(({ name }) => name)).not.toContain('Nieve')
  // The overlay that was clicked last is gone, so there is nothing to link.
  await userEvent.click(card('Mar'), { modifiers: ['Control'] })
  expect(byId('presetsMultiCountLbl')).toHaveTextContent('✅ 1 seleccionado')

  // The second console deletes the one that is shown here.
  await userEvent.click(folder('Bautismos'))
  // Mar still names Bautismos as its folder, yet with the folder gone from the list the grid must
  // fall back to all scenes.
  state.folders = ['Todos', 'General']
  raise('folders')
  await expect.poll(() => shownNames('presetGrid')).toEqual([empty.name, 'Alba', 'Mar', 'Bosque'])
})

test('a stream format reaches what is on air; a deleted scene makes room for the next', async () => {
  // A background that borrows the countdown's layers, with an id of its own so that it does not
  // clash with Alba.
  const plate: ScenePreset = { ...plain('Alba'), id: 'plate', name: 'Horarios', layers: countdown.layers }
  state.presets = [...state.presets, plate]
  raise('presets')
  await userEvent.dblClick(card('Horarios'))
  await userEvent.selectOptions(card('Horarios').getByRole('combobox'), '📡 Stream: Esquina')
  // Layers without a format drop out, so a result of one entry means that exactly one layer
  // carries it.
  const formats = (scene?: ScenePreset) => scene?.layers.flatMap(({ streamFormatMode }) => streamFormatMode ?? [])
  await expect.poll(() => formats(onAir?.programScene)).toEqual(['corner_badge'])
  // The plate was appended to the list, so it is the last one stored.
  expect(formats(stored('zolvavj_presets_v40').at(-1))).toEqual(['corner_badge'])
  // The format changes what is on air and leaves the prepared scene alone.
  expect(byId('pvwSceneName')).toHaveTextContent(`Preparado: ${empty.name}`)

  await userEvent.click(card('Mar'))
  await userEvent.click(card('Mar'), { button: 'right' })
  // ArrowUp from the freshly opened menu reaches its last entry, which is the deletion.
  await userEvent.keyboard('{ArrowUp}{Enter}')
  expect(byId('zolvaMessageModal')).toHaveTextContent('¿Eliminar "Mar" de Loops & Fondos?')
  await userEvent.keyboard('{Tab}{Enter}')
  await expect.poll(() => storedNames('Bautismos')).toEqual([])
  // Mar was the prepared scene, so the first background that is left takes its place.
  expect(byId('pvwSceneName')).toHaveTextContent('Preparado: Alba')
})

test('a double click on an arrow moves a card by one place, and nothing happens to the next', async () => {
  await userEvent.hover(card('Alba'))
  await userEvent.dblClick(card('Alba').getByTitle('Mover después'))
  await expect.poll(() => shownNames('presetGrid')).toEqual([empty.name, 'Mar', 'Alba', 'Bosque', 'Nieve'])
  // After the first click Mar stands where Alba was, under the pointer. The second click must
  // neither move nor prepare it.
  expect(byId('pvwSceneName')).not.toHaveTextContent('Mar')
})

test('the program monitor tells what covers the hall', async () => {
  const caption = () => document.querySelector('.monitor.on-air figcaption')?.textContent
  await userEvent.click(byId('blackoutBtn'))
  // The s flag lets the dot match line breaks between the two parts of the caption.
  expect(caption()).toMatch(/⬛ Negro.*debajo: En Vivo/s)
  // The second half of a double click would count as part of the first.
  state.isBlackout = false
  raise('logo')
  await expect.poll(caption).not.toContain('Negro')
})

test('the bar of the logo gives way to a text', async () => {
  const bar = () => document.getElementById('logoBankPickerSelect')
  await userEvent.click(byId('logoBarBtn'))
  expect(bar()).not.toBeNull()
  showContext('worship')
  await expect.poll(bar).toBeNull()
  // The setup does not reset the context, so it is put back here for the tests that follow.
  showContext('presets')
})

test('everything is in reach of the keyboard', async () => {
  // Only sets the focus just before the grid. One Tab then enters it at the pinned card, and
  // ArrowRight reaches Alba.
  await userEvent.click(byId('mosaicScaleSlider'))
  await userEvent.keyboard('{Tab}{ArrowRight}{Enter}')
  expect(byId('pvwSceneName')).toHaveTextContent('Preparado: Alba')
  // Enter twice does what a double click does: it takes the scene.
  await userEvent.keyboard('{ArrowRight}{Enter}{Enter}')
  expect(byId('pgmSceneName')).toHaveTextContent('En Vivo: Mar')
  await userEvent.keyboard('{ArrowRight}{Control>}{Enter}{/Control}')
  expect(byId('presetsMultiCountLbl')).toHaveTextContent('✅ 1 seleccionado')
  // From a card, Tab goes on to that card's own buttons, of which editing is the first.
  await userEvent.keyboard('{Tab}')
  expect(document.activeElement).toHaveAttribute('title', 'Editar en el editor de escenas')
})

test('a setlist that is scrolled stays in its place when a click on it opens another tab; else nothing empty scrolls', async () => {
  const side = element('homeFoldersBlock').parentElement as HTMLElement
  // Forces the column to overflow; without that it could not scroll at all.
  side.style.cssText = 'height: 200px; overflow-y: auto'
  const show = async (tab: 'media' | 'presets') => {
    state.homeCenterSubTab = tab
    raise('view')
    await expect.poll(() => element('homeSubMediaPane').hidden).toBe(tab !== 'media')
  }
  side.scrollTop = 40
  // The mark for a scrolled column comes with a delay, and the tab must not change before it is
  // there.
  await expect.poll(() => side.matches('.scrolled')).toBe(true)
  await show('media')
  expect(side.scrollTop).toBe(40)
  side.scrollTop = 0
  // Back at the top nothing holds the folders block open any more, so on the media tab it shrinks
  // to nothing.
  await expect.poll(() => element('homeFoldersBlock').offsetHeight).toBe(0)
  await show('presets')
  expect(element('homeFoldersBlock').offsetHeight).toBeGreaterThan(0)
  // The element outlives this test, so its forced style is removed.
  side.style.cssText = ''
})

test.each([1280, 1366, 1536, 1600, 1728, 1920])(
  '%d pixels wide, no tool is cut off and the search can be read',
  async (width) => {
    await page.viewport(width, 800)
    for (const [row, column] of [
      ['.home-head', '.centre'],
      ['.below-take', '.stage'],
    ] as const) {
      const edge = document.querySelector(`#view-home ${column}`)?.getBoundingClientRect().right
      const tools = [...document.querySelectorAll<HTMLElement>(`${row} :is(button, input, .btn)`)]
      // Tools hidden at this width have no place to measure and are left out.
      const ends = tools.filter((tool) => tool.checkVisibility()).map((tool) => tool.getBoundingClientRect().right)
      // Guards the next check: with no tools found, the maximum would be -Infinity and pass.
      expect(ends.length).toBeGreaterThan(4)
      expect(Math.max(...ends)).toBeLessThanOrEqual(edge ?? 0)
    }
    expect(element('presetSearch').offsetWidth).toBeGreaterThan(80)
  },
)

test('the backgrounds beside a text are found in every folder, also in one that only a scene names', async () => {
  // Mar still names Bautismos, which is no longer in the list; the select must offer it all the
  // same.
  state.folders = ['Todos']
  raise('folders')
  showContext('worship')
  await userEvent.click(page.getByText('Fondos', { exact: true }).last())
  await userEvent.selectOptions(byId('homeQuickBgCatSel'), 'Bautismos')
  await expect.poll(() => shownNames('homeQuickBgMosaicGrid')).toEqual([empty.name, 'Mar'])
})
