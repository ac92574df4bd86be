/*
 * Runs the mounted setlist in a real browser, with clicks and typing, and checks the shared state,
 * the store and the exported file. The list is mounted once for all tests and the state is never
 * reset between them, so they depend on their order: some replace the events, others build on
 * those left behind. Where the app answers later, the tests poll; where the answer must come at
 * once, they compare directly.
 */
import { pressedHere } from '#state/press'
import '#styles/console.css'
import { beforeAll, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { importBrowserVideoFilesList } from '#library/media/import-files'
import { keepMediaPlaylist } from '#library/setlists/keep-playlist'
import { addToBothLists } from '#library/setlists/media-playlist'
import { packageOfActiveEvent, useEvent } from '#library/setlists/playlists'
import { addMasterEventItem, getActiveEvent } from '#library/setlists/setlists'
import { noteOnItsWay } from '#live/media/on-its-way'
import { offerMediaActions } from '#live/media/start-media'
import { loadEventVideoByIndex } from '#live/media-preview/open'
import { offerRunningOrderActions } from '#live/running-order/running-order-actions'
import { preparePresetInPreview } from '#live/switcher/prepare-preset'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import type { MediaBankItem } from '#model/media/media-records'
import type { MasterEvent, SetlistItem } from '#model/setlists/running-order-records'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { loadLibrary } from '#state/load-library'
import { openStore } from '#state/open-store'
import { state } from '#state/state'
import clipUrl from '#testing/clip.webm?url'
import { mountSetlist } from './setlist'

/**
 * Tags, spaces and an ampersand show whether the name stays plain text in the list, the store and
 * the file name.
 */
const name = 'Domingo <b>10</b> & 12'

beforeAll(async () => {
  await page.viewport(1280, 720)
  document.body.innerHTML = '<section id="homeSetlistBlock" style="width: 190px; height: 600px"></section>'
  // Actions are offered before the list is mounted, as its rows launch and prepare through them.
  // The two assigned by hand below come from modules without an offering function in use here.
  offerSwitcherActions()
  offerMediaActions()
  offerRunningOrderActions()
  Object.assign(actions, { preparePresetInPreview, loadEventVideoByIndex })
  keepMediaPlaylist()
  mountSetlist(document.getElementById('homeSetlistBlock') as HTMLElement)
})

/**
 * Matches part of the text, so the names within one setlist must not contain one another.
 */
const row = (text: string) => page.getByRole('listitem').filter({ hasText: text })
const names = () => getActiveEvent()?.items.map((item) => item.name)
const playlist = () => state.eventVideosPlaylist.map((entry) => entry.name)

/**
 * Goes through the same import as a picked file, with bytes fetched from the test clip. An empty
 * result means that nothing was added, and the test stops here with a clear reason and not later
 * on an undefined clip.
 */
async function importClip(): Promise<MediaBankItem> {
  const [clip] = await importBrowserVideoFilesList(
    [new File([await (await fetch(clipUrl)).blob()], 'Saludo.webm')],
    'media',
  )
  if (!clip) throw new Error('The clip is there already')
  return clip
}

async function createEvent(typed: string): Promise<void> {
  await userEvent.click(page.getByRole('button', { name: '+ Evento' }))
  await userEvent.fill(page.getByRole('textbox'), typed)
  await userEvent.keyboard('{Enter}')
  // Waits until the new event is the active one; whatever is added before that would land in the
  // previous setlist.
  await expect.poll(() => getActiveEvent()?.name).toBe(typed)
}

/**
 * Reads from the store and not from memory, so it shows what a new start would find.
 */
async function stored() {
  const { events, activeEventId } = loadLibrary(await openStore('zolvavj_store'))
  return { events, activeEventId }
}

/** Everything is stored within a second; addresses of picked files die with the window. */
async function restart(): Promise<void> {
  const { events, activeEventId } = state
  // Waits for the store to catch up with memory; starting anew earlier would bring back an older
  // setlist.
  await expect.poll(stored).toEqual({ events, activeEventId })
  // Revoked by hand, as the page stays open and the old addresses would go on working. With the
  // bank emptied below, only a new import can make the clip playable.
  for (const { url } of state.videoLoopsBank) URL.revokeObjectURL(url)
  Object.assign(state, await stored(), { videoLoopsBank: [] })
  // The playlist is a separate field of the state, so it has to be taken from the restored event,
  // as at a start.
  state.eventVideosPlaylist = getActiveEvent()?.mediaPlaylist ?? []
  raise('setlists', 'bank')
}

test('one evening: filled, started anew, run with hasty clicks, and exported', async () => {
  // The scene must not be on air yet, or the check after the clicks would pass without a launch.
  const scene = state.presets.find(({ isOverlay, id }) => !isOverlay && id !== state.liveProgramPresetId)
  if (!scene) throw new Error('There is no other scene')
  await createEvent(name)
  addMasterEventItem({ kind: 'preset', presetId: scene.id, name: '🌌 Aurora' })
  addToBothLists(await importClip())

  await createEvent('Otro')
  // A new event begins empty and must not inherit the items or playlist of the one before;
  // switching back below must bring both lists again.
  expect([names(), playlist()]).toEqual([[], []])
  await userEvent.selectOptions(page.getByTitle('Evento en uso'), name)
  // One clip, two names: the setlist puts the sign of its kind in front, the playlist keeps the
  // plain name.
  expect([names(), playlist()]).toEqual([['🌌 Aurora', '🎬 Saludo'], ['Saludo']])

  await restart()
  expect([getActiveEvent()?.name, playlist()]).toEqual([name, ['Saludo']])
  // The same file gets a new address. The stored item still comes from before the restart, so the
  // launch below shows that it finds the clip under its present address.
  const { url } = await importClip()

  // Three quick clicks instead of two: the extra one must neither undo the launch nor hinder it.
  await userEvent.tripleClick(row('Aurora'))
  expect(state.liveProgramPresetId).toBe(scene.id)
  await userEvent.dblClick(row('Saludo'))
  // Gives false until the video is on air and its address only then, so one comparison covers both
  // conditions.
  await expect.poll(() => state.isEventVideoOnAir && state.activePgmVideoItem?.url).toBe(url)
  await expect.element(row('Saludo')).toHaveClass('on-air')

  // Moves the clip above the scene, so that the export can prove that it follows the new order.
  await userEvent.click(row('Saludo'), { button: 'right' })
  await userEvent.click(page.getByText('⬆ Subir'))
  const file = packageOfActiveEvent()
  // Spaces become underscores, while the tags and the ampersand stay as they are.
  expect(file?.name).toBe('Domingo_<b>10</b>_&_12.json')
  expect(JSON.parse((await file?.text()) ?? '')).toMatchObject({
    type: 'ZOLVAVJ_EVENT_PACKAGE_V60',
    event: { name, items: [{ name: '🎬 Saludo' }, { name: '🌌 Aurora' }], mediaPlaylist: [{ name: 'Saludo' }] },
  })
})

test('what was launched says that it loads until it is there', async () => {
  addToBothLists({ id: 'foto', name: 'Bautismo', url: '/bautismo.jpg', mediaType: 'image' })
  const press = row('Bautismo').getByRole('button', { name: '▶ Vivo' })
  await expect.element(press).toBeVisible()
  // The promise stays open until load is called, so the state of loading lasts as long as the test
  // needs. The empty function is only a start value: the promise runs its callback at once, and
  // load is the real one before anyone calls it.
  let load = () => {}
  const loading = new Promise<boolean>((loaded) => {
    load = () => loaded(true)
  })
  noteOnItsWay(pressedHere(), { id: 'foto', name: 'Bautismo', url: '/bautismo.jpg', mediaType: 'image' }, loading)
  await expect.element(row('Bautismo').getByRole('button', { name: '⏳ Cargando…' })).toBeVisible()
  // Once loading has ended, the button must go back to its first label by itself.
  load()
  await expect.element(press).toBeVisible()
})

test('what the other console changes of the running order is changed here, too', async () => {
  const [first] = state.events
  if (!first) throw new Error('There is no setlist')
  const clip = { id: 'evv_x', name: 'Bautismos', url: '/bautismos.mp4', mediaType: 'video' as const }
  // Stands in for the other console by writing to the state directly. The new event goes in front,
  // which moves the former first one to index 1, where the last check looks for it.
  state.events = [{ ...first, id: 'theirs', name: 'Suyo', mediaPlaylist: [clip] }, ...state.events]
  state.activeEventId = 'theirs'
  raise('setlists')
  await expect.poll(playlist).toEqual(['Bautismos'])
  // Keeps the id but has another name, and counts as a second entry: the playlist grows to 2.
  addToBothLists({ ...clip, name: 'Ofrenda' })
  await expect.poll(() => getActiveEvent()?.mediaPlaylist?.length).toBe(2)
  // Compares identity and not content: the list of the event not in use must be the very same
  // object, so not even an equal copy may be written there.
  expect(state.events[1]?.mediaPlaylist).toBe(first.mediaPlaylist)
})

test('the preview shows at once what was clicked: a quick press on VIVO takes that', async () => {
  state.songsDb = [{ id: 'himno', title: 'Himno', slides: [] }]
  const items: SetlistItem[] = [
    { id: 'a', kind: 'preset', presetId: state.liveProgramPresetId, name: '🌌 Aurora' },
    { id: 'b', kind: 'song', refId: 'himno', name: '🎵 Himno' },
  ]
  // There is just one event, and the active id may still be that of an earlier test; the rows must
  // appear all the same.
  state.events = [{ id: 'ev', name: 'Hoy', date: '', time: '', items }]
  raise('setlists')
  for (const [text, context] of [
    ['Aurora', 'presets'],
    ['Himno', 'worship'],
  ] as const) {
    // Starts each round on a tab that neither item leads to, so the change can only come from the
    // click.
    state.homeCenterSubTab = 'presentations'
    await expect.element(row(text)).toBeVisible()
    const item = row(text).element() as HTMLElement
    // The browser's own click runs its handlers before it returns, and nothing is awaited before
    // the check. A preview prepared only after a delay, such as a wait for a second click, would
    // fail here.
    item.click()
    expect(state).toMatchObject({ homeCenterSubTab: 'presets', homeRightCtxMode: context })
  }
})

test('a question is about the setlist that it names, whatever the other console does meanwhile', async () => {
  const item = { id: 'evi_1', kind: 'preset', presetId: 'a', name: '🌌 Aurora' } as const
  const event = (id: string): MasterEvent => ({ id, name: id, date: '', time: '', items: [item] })
  state.events = [event('Noche'), event('Mañana')]
  state.activeEventId = 'Mañana'
  raise('setlists')
  // The change named theirs falls between question and answer, the moment at which the active
  // event may no longer be the one in the question.
  const answer = async (button: string, theirs: () => void, dialogButton: string) => {
    await userEvent.click(page.getByRole('button', { name: 'Más del Setlist' }))
    await userEvent.click(page.getByRole('button', { name: button }))
    theirs()
    await userEvent.click(page.getByRole('dialog').getByRole('button', { name: dialogButton }))
  }
  // The question is asked about 'Mañana', then 'Noche' becomes active. The counts [1, 0] show that
  // the named one was emptied and the active one was left alone.
  await answer('Vaciar', () => useEvent('Noche'), 'Aceptar')
  await expect.poll(() => state.events.map(({ items }) => items.length)).toEqual([1, 0])
  // Now 'Noche' is active and gains an item while the question is open. It must still be deleted,
  // so the answer has to go by the event's id and not by its earlier content.
  await answer('Eliminar evento', () => addMasterEventItem(item), 'Eliminar')
  await expect.poll(() => state.events.map(({ id }) => id)).toEqual(['Mañana'])
})

test('the figure beside the size of the text follows the slider', async () => {
  const slider = document.getElementById('evSetlistScaleSlider') as HTMLInputElement
  slider.value = '14'
  // Setting the value from a script fires no event, so the input is sent by hand.
  slider.dispatchEvent(new Event('input'))
  await expect.poll(() => document.getElementById('evSetlistScaleSliderValue')?.textContent).toBe('14px')
})
