/*
 * Drives the mounted stream studio in a browser page and checks what each gesture leaves in the
 * shared state, in the controls and in the messages sent to another window. The studio is mounted
 * once for all the tests. Before each one the text themes and output settings are set back, the
 * stream topic is raised and one animation frame is awaited, so that the controls can catch up.
 * The small-window templates are not part of that reset.
 */
import { html, render } from 'lit-html'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { DEFAULT_STREAM_OUTPUT_CONFIG, type StreamOutputConfig } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { heard, heardTypes } from '#testing/other-window'
import { element } from '#ui/frame/element'
import { importPresets } from './share-presets'
import { mountStreamStudio } from './stream-studio'
import '#styles/console.css'

render(
  html`<div id="side"></div><div id="editorSubSalidaStreamWrap" style="width:900px;height:700px"></div><div id="below"></div>`,
  document.body,
)
document.body.style.cssText = 'display:block;overflow:auto'
mountStreamStudio({ side: element('side'), centre: element('editorSubSalidaStreamWrap'), below: element('below') })

const settle = () => new Promise((resolve) => requestAnimationFrame(resolve))

beforeEach(async () => {
  // The first theme gets a font name that the slider test later expects to find still chosen in
  // the font select. It is spread into a new object so that the shared default stays as it was.
  state.streamTextThemes = [
    { ...DEFAULT_STREAM_TEXT_THEMES[0], font: 'Letra Ausente' },
    ...DEFAULT_STREAM_TEXT_THEMES.slice(1),
  ]
  state.streamOutputConfig = { ...DEFAULT_STREAM_OUTPUT_CONFIG }
  raise('stream')
  await settle()
})

/**
 * Assigning a value fires no event by itself, so the input event is sent by hand; it bubbles to
 * reach listeners further up.
 */
const set = (id: string, value: string) => {
  const control = element<HTMLInputElement>(id)
  control.value = value
  control.dispatchEvent(new Event('input', { bubbles: true }))
}

test('a step of a slider is on the stream at once, and changes nothing else', async () => {
  const [preset, ...others] = state.streamTextThemes
  state.streamOutputConfig = { ...state.streamOutputConfig, presPipCorner: 'free', presPipX: 4 }
  const config = state.streamOutputConfig
  // Emptied in place, because the array is shared with the helper that fills it; an earlier
  // message could otherwise end the wait too soon.
  heard.length = 0
  set('stSubSizeSlider', '41')
  set('stBugOpSlider', '0.5')
  await vi.waitFor(async () => expect(await heardTypes()).toContain('STATE_UPDATE'))
  expect(heard.at(-1)).toMatchObject({
    streamTextThemes: [{ ...preset, size: 41 }, ...others],
    streamOutputConfig: { ...config, bugOpacity: 0.5 },
  })
  expect(element('stSubSizeVal').textContent).toBe('41px')
  expect(element<HTMLSelectElement>('stSubFontSelect').value).toBe('Letra Ausente')
})

test('a name that is emptied stays until another is typed', async () => {
  const name = page.getByLabelText('Nombre del preset Stream')
  await name.fill('')
  expect(state.streamTextThemes[0]?.name).toBe(DEFAULT_STREAM_TEXT_THEMES[0].name)
  // The space at the end is trimmed in state but stays in the field, so that a second word can
  // follow it. Leaving the emptied field by Tab brings the stored name back.
  await name.fill('Domingo ')
  expect(state.streamTextThemes[0]?.name).toBe('Domingo')
  await expect.element(name).toHaveValue('Domingo ')
  await name.fill('')
  await userEvent.tab()
  await expect.element(name).toHaveValue('Domingo')
})

/** Presses at one part of the picture and lets go at another. */
function dragOnMonitor(from: [x: number, y: number], to: [x: number, y: number]): void {
  const canvas = element('streamStudioCanvas')
  // Browsers throw when asked to capture a pointer that is not active, and these events come from
  // no real pointer.
  vi.spyOn(canvas, 'setPointerCapture').mockReturnValue()
  const { left, top, width, height } = canvas.getBoundingClientRect()
  // Positions are fractions of the canvas: if it is 500 pixels wide, 1.2 lands 600 pixels from its
  // left edge, which is outside.
  const send = (type: string, [x, y]: [number, number]) =>
    canvas.dispatchEvent(
      new PointerEvent(type, { clientX: left + x * width, clientY: top + y * height, pointerId: 1, bubbles: true }),
    )
  send('pointerdown', from)
  send('pointermove', to)
  // Losing the capture ends the drag, so the move to the middle that follows must change nothing;
  // if it still counted, the expected 97 would not hold.
  canvas.dispatchEvent(new PointerEvent('lostpointercapture'))
  send('pointermove', [0.5, 0.5])
}

/**
 * A press at this point takes the logo while the small window is not shown, and the small window
 * once it is. Whichever is not taken must keep its top_right corner.
 */
const inPip: [number, number] = [0.74, 0.3]
test.each<[string, Partial<StreamOutputConfig>, [number, number], Partial<StreamOutputConfig>]>([
  ['the logo', {}, inPip, { bugCorner: 'free', bugX: 97, bugY: 60, presPipCorner: 'top_right' }],
  [
    'the small window while it shows',
    { studioPreviewSampleMode: 'pip' },
    inPip,
    { presPipCorner: 'free', presPipX: 97, presPipY: 60, bugCorner: 'top_right' },
  ],
  ['the logo beside it', { studioPreviewSampleMode: 'pip' }, [0.2, 0.8], { bugCorner: 'free', bugX: 97 }],
])('a press in the monitor brings %s to the pointer, up to the edge', (_, config, from, placed) => {
  state.streamOutputConfig = { ...state.streamOutputConfig, ...config }
  // Lets go at 1.2 of the width, which is held at 97, and at 0.6 of the height, which becomes 60.
  dragOnMonitor(from, [1.2, 0.6])
  expect(state.streamOutputConfig).toMatchObject(placed)
})

test('the wheel turns a knob by one, and the small window shows', () => {
  const wheel = new WheelEvent('wheel', { deltaY: -100, cancelable: true, bubbles: true })
  element('stPipPosXKnob').dispatchEvent(wheel)
  // The wheel has to be cancelled, or the page would scroll while the knob turns.
  expect(wheel.defaultPrevented).toBe(true)
  expect(state.streamOutputConfig).toMatchObject({
    presPipX: 75,
    presPipCorner: 'free',
    studioPreviewSampleMode: 'pip',
  })
})

test('the preset that is deleted hands on what it was the usual one for; the last one stays', async () => {
  const [song, verse, text] = DEFAULT_STREAM_TEXT_THEMES.map(({ id }) => id)
  // The song preset is made the usual one for verses too, so the first deletion has that role to
  // hand on. After the second deletion all four ids must name the one preset left.
  state.streamOutputConfig = { ...state.streamOutputConfig, defaultVerseStreamThemeId: song as string }
  for (const rest of [[verse, text], [text]]) {
    element('stThemeDelBtn').click()
    await page.getByRole('button', { name: '🗑 Eliminar' }).click()
    await vi.waitFor(() => expect(state.streamTextThemes.map(({ id }) => id)).toEqual(rest))
  }
  expect(state.streamOutputConfig).toMatchObject({
    defaultSongStreamThemeId: text,
    defaultVerseStreamThemeId: text,
    defaultTextStreamThemeId: text,
    activeEditStreamThemeId: text,
  })
  element('stThemeDelBtn').click()
  await page.getByText('Debe quedar al menos 1 Preset de Stream.').click()
  await page.getByRole('button', { name: 'Aceptar' }).click()
  expect(state.streamTextThemes).toHaveLength(1)
})

test('a file adds its presets and opens the last; one that holds none leaves all as it was', async () => {
  const before = state.streamTextThemes
  // The presets are a number where a list belongs, while the template beside them has an id and a
  // name. The file must fail as a whole, so that template may not arrive either.
  await importPresets('{"streamPresets": 3, "pipTemplates": [{"id": "x", "name": "X"}]}')
  await page.getByText('Error al importar Presets Stream:').click()
  await page.getByRole('button', { name: 'Aceptar' }).click()
  // Compares the array itself and not just its contents: a failed import may not even put an equal
  // copy in its place.
  expect(state.streamTextThemes).toBe(before)
  expect(state.streamPipTemplates.map(({ id }) => id)).not.toContain('x')

  // A bare list is accepted as well as an object with named parts. The preset gets a new id that
  // starts with sth_imp_ in place of the one it came with.
  await importPresets(JSON.stringify([{ id: 'sth_song_sub', name: 'De otra mesa', font: 'Syne' }]))
  await page.getByText('✅ Se importaron 1 Preset(s)').click()
  await page.getByRole('button', { name: 'Aceptar' }).click()
  const added = state.streamTextThemes.at(-1)
  expect(added).toMatchObject({ name: 'De otra mesa', id: state.streamOutputConfig.activeEditStreamThemeId })
  expect(added?.id).toMatch(/^sth_imp_/)
})
