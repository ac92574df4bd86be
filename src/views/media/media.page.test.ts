/*
 * Runs the mounted media view in a real browser and drives it with clicks, keys and uploads. One
 * page is set up for all tests and stays mounted; before each test the lists are emptied and five
 * clips are imported anew. Results are read from the page, from the preview player and from the
 * shared state, and going live is replaced by a mock.
 */
import '#styles/console.css'
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerPreviewKey } from '#control/keys/preview-key'
import { pushCurrentMediaToPlaylist } from '#library/setlists/media-playlist'
import { moveMark, setPreviewVolume } from '#live/media-preview/edit'
import { previewPlayer } from '#live/media-preview/player'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import clipUrl from '#testing/clip.webm?url'
import { element } from '#ui/frame/element'
import { refuseStrays } from '#ui/lists/refuse-strays'
import { mountMediaPane } from './media-pane'

const card = (name: string) => page.getByRole('article', { name, exact: true })
/**
 * A file name that reads as markup. Its card is looked up by this very text, which is found only
 * if the name is drawn as text.
 */
const markup = '<img src=x onerror=alert(1)>'
/**
 * Takes the place of the action that puts media on air, so tests can count the launches and see
 * what was passed.
 */
const launch = vi.fn(async () => true)

await page.viewport(1280, 800)
document.body.innerHTML = `
  <div id="homeSubMediaPane" style="height: 760px; width: 800px"></div>
  <div id="editor" style="width: 300px"></div>`
Object.assign(state, { activeView: 'home', homeCenterSubTab: 'media' })
actions.launchMediaObjectToLive = launch
answerPreviewKey()
mountMediaPane(element('homeSubMediaPane'), element('editor'))
refuseStrays(document.body)
/**
 * Fetched once; the files of all tests are made from this one blob and differ only in name.
 */
const film = await (await fetch(clipUrl)).blob()

beforeEach(async () => {
  Object.assign(state, { videoLoopsBank: [], eventVideosPlaylist: [], activeMediaBankTab: 'media' })
  launch.mockClear()
  await userEvent.clear(element('mediaBankSearchInput'))
  // Where the last test has clicked, the next click would be taken for its second half.
  await userEvent.click(element('mediaBankSearchInput'))
  // The clips are called by their names without the ending. The order matters: the tests on ranges
  // and neighbours rely on Uno, Dos and Tres standing side by side.
  await userEvent.upload(
    element('uploadLoopsInput'),
    ['Uno', 'Dos', 'Tres', 'Cuatro', markup].map((name) => new File([film], `${name}.webm`)),
  )
  // The import goes on after the upload returns, so each test starts only when the last of the
  // five cards is there.
  await expect.element(card(markup)).toBeVisible()
})

test('a click opens a clip for the operator alone, where it is played by the space bar and trimmed', async () => {
  await userEvent.click(card('Dos'))
  await expect.element(page.getByText('Dos [General]')).toBeVisible()
  await vi.waitFor(() => expect(previewPlayer.readyState).toBeGreaterThan(1))
  await userEvent.keyboard(' ')
  await vi.waitFor(() => expect(previewPlayer.paused).toBe(false))
  // Spied on only once the clip plays: the blank typed into the search field must stay text and
  // not reach the player as the space bar did before.
  const pauses = vi.spyOn(previewPlayer, 'pause')
  await userEvent.type(element('mediaBankSearchInput'), 'a b')
  expect(pauses).not.toHaveBeenCalled()

  element('vidTrimInSlider').focus()
  await userEvent.keyboard('{End}')
  await expect.element(page.getByText('✂ MARCA IN')).toBeVisible()
  // The End key asks for the far end of the slider, but the In mark stops at 0.95, short of the
  // Out mark at 1. Marks are shares of the clip's length, not seconds.
  expect(state.videoLoopsBank.find(({ name }) => name === 'Dos')).toMatchObject({ trimIn: 0.95, trimOut: 1 })
  expect(launch).not.toHaveBeenCalled()
})

test('a volume that a restart would lose asks to be saved', async () => {
  await userEvent.click(card('Dos'))
  const save = page.getByRole('button', { name: 'Guardar' })
  await expect.element(save).not.toHaveClass('next')
  setPreviewVolume(0.4)
  await expect.element(save).toHaveClass('next')
  await userEvent.click(save)
  await expect.element(save).not.toHaveClass('next')
  expect(state.videoLoopsBank.find(({ name }) => name === 'Dos')).toMatchObject({ volume: 0.4 })
})

// The playlist entry has to keep its 0.4 when the bank's clip of the same name is trimmed, and to
// take 0.2 once that volume is saved.
test('a clip in the playlist keeps its volume while the same one is trimmed in the bank', async () => {
  await userEvent.click(card('Dos'))
  setPreviewVolume(0.4)
  pushCurrentMediaToPlaylist()
  await userEvent.click(card('Dos'))
  moveMark('trimIn', 0.1)
  expect(state.eventVideosPlaylist).toMatchObject([{ name: 'Dos', volume: 0.4 }])
  setPreviewVolume(0.2)
  await userEvent.click(page.getByRole('button', { name: 'Guardar' }))
  expect(state.eventVideosPlaylist).toMatchObject([{ name: 'Dos', volume: 0.2 }])
})

test('a clip that stands at its Out mark plays from its In mark', async () => {
  await userEvent.click(card('Dos'))
  await vi.waitFor(() => expect(previewPlayer.readyState).toBeGreaterThan(1))
  moveMark('trimIn', 0.1)
  moveMark('trimOut', 0.8)
  // Moving the Out mark takes the player there, which sets up the case: the clip now stands where
  // it would end.
  await vi.waitFor(() => expect(previewPlayer.currentTime).toBeCloseTo(0.8 * previewPlayer.duration, 1))
  await userEvent.click(element('vidPlayPauseBtn'))
  // Playing on from the Out mark could not give a position below 0.8 of the length. The limit of
  // 0.7 leaves room for the clip to have run on a little from 0.1 before it is checked.
  await vi.waitFor(() => expect(previewPlayer.currentTime).toBeLessThan(0.7 * previewPlayer.duration))
})

test('two quick clicks put a clip on air once, and a third changes nothing', async () => {
  await userEvent.tripleClick(card('Tres'))
  expect(launch).toHaveBeenCalledTimes(1)
  expect(launch).toHaveBeenCalledWith(expect.anything(), expect.objectContaining({ name: 'Tres' }))
})

// Once the first click has removed Uno, the next card may move under the pointer, where the second
// click would hit its cross.
test('a double click on the cross deletes one clip and not its neighbour', async () => {
  await userEvent.hover(card('Uno'))
  await userEvent.dblClick(card('Uno').getByTitle('Eliminar este asset'))
  expect(state.videoLoopsBank.map(({ name }) => name)).toEqual(['Dos', 'Tres', 'Cuatro', markup])
})

test('a clip that is deleted while it plays in preview plays on nowhere', async () => {
  await userEvent.click(card('Uno'))
  await userEvent.click(element('vidPlayPauseBtn'))
  await vi.waitFor(() => expect(previewPlayer.paused).toBe(false))
  await userEvent.hover(card('Uno'))
  await userEvent.click(card('Uno').getByTitle('Eliminar este asset'))
  // A missing src shows that the player was emptied and not merely paused.
  await vi.waitFor(() => expect(previewPlayer.hasAttribute('src')).toBe(false))
})

test('selected clips are filed and made loops together', async () => {
  await userEvent.click(card('Uno'))
  // Shift is held down across the second click, so the range from Uno to Tres takes in Dos, which
  // was never clicked.
  await userEvent.keyboard('{Shift>}')
  await userEvent.click(card('Tres'))
  await userEvent.keyboard('{/Shift}')
  await expect.element(page.getByText('✅ 3 seleccionados')).toBeVisible()
  await userEvent.click(element('mediaBulkConvertToLoopBtn'))
  expect(state.videoLoopsBank.filter(({ kind }) => kind === 'loop').map(({ name }) => name)).toEqual([
    'Uno',
    'Dos',
    'Tres',
  ])
  // The open tab lists one kind only, so a clip that became a loop leaves it.
  await expect.element(card('Uno')).not.toBeInTheDocument()
})

test('the fields of the announcements show what counts, whatever is typed', async () => {
  state.activeMediaBankTab = 'slideshow'
  // The tab is set directly in the state here, without showTab, so the event has to be raised by
  // hand.
  raise('bank')
  await vi.waitUntil(() => document.getElementById('ssImgDurInput'))
  // Types and commits in one step, then reads the field back at once; the corrected value must be
  // written during the change event. An empty duration comes back as 7, and 75 seconds as 59.
  const shownFor = (id: string, typed: string) => {
    const field = element(id) as HTMLInputElement
    field.value = typed
    field.dispatchEvent(new Event('change', { bubbles: true }))
    return field.value
  }
  expect(shownFor('ssImgDurInput', '')).toBe('7')
  expect(shownFor('ssTotalSecsInput', '75')).toBe('59')
})
