/*
 * Runs the notices view in a real browser page and checks it from three sides: what the fields
 * show, what the state holds and what other windows are told. The view is mounted once and the
 * state lives on through the whole run, so a test that changes a lasting setting has to put it
 * back. Messages to other windows arrive later than the press that causes them, which is why many
 * checks poll.
 */
import '#styles/console.css'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { answerPhoneCall } from '#control/phone-calls'
import { renderFrame } from '#live/frames/frame-loop'
import { approveRequest, setAutoAir, waitingRequest } from '#live/notices/requests'
import { offerNoticeActions, runNoticesStageTick } from '#live/notices/start-notices'
import { outputWindows } from '#live/outputs/windows'
import { deleteProfile } from '#live/stage/profiles'
import { askMainConsole } from '#live/windows/ask-main'
import { joinLiveSync } from '#live/windows/control-windows'
import { snapshotOf } from '#live/windows/live-sync'
import { chance } from '#model/basics/chance'
import type { StateUpdate } from '#model/desk/messages'
import { noticeOperations } from '#model/notices/notice-operations'
import { actions } from '#state/actions'
import { raise } from '#state/hub'
import { state } from '#state/state'
import { heard, heardTypes, otherWindow } from '#testing/other-window'
import { refuseStrays } from '#ui/lists/refuse-strays'
import { mountAlertsView } from './alerts-view'
import { iconsFor } from './icon-picker'

/**
 * The cast hides a missing element: a wrong id fails only where the result is used.
 */
const byId = <E extends HTMLElement = HTMLInputElement>(id: string) => document.getElementById(id) as E

// The actions are offered and the section is in the document before the view is mounted into it.
// The fixed viewport and height give the layout checks real sizes.
beforeAll(async () => {
  await page.viewport(1920, 1080)
  document.body.innerHTML = '<section class="view active" id="view-alerts" style="height: 1000px"></section>'
  state.activeView = 'alerts'
  offerNoticeActions()
  void joinLiveSync()
  mountAlertsView(byId('view-alerts'))
  refuseStrays(document.body)
})

// Hides what the test before left on air. The list of heard messages is emptied in place because
// it is shared with the module that fills it.
beforeEach(() => {
  actions.hideAllNotices?.()
  heard.length = 0
})

/** What all other windows are told in the end. */
const toldNotices = () =>
  expect.poll(
    () => heard.findLast((message): message is StateUpdate => message.type === 'STATE_UPDATE')?.mainNoticesState,
  )

// While typing, the field keeps small letters and the space at the end, and only the preview shows
// the tidied plate. Going on air tidies the field too. The double click stands for one press: if
// both halves counted, the notice would be off again.
test('a typed plate stays under the hands as it is typed, and is on the wall with one press', async () => {
  await userEvent.type(byId('vehPlateInput'), 'ab 123 cd ')
  expect(byId('vehPlateInput').value).toBe('ab 123 cd ')
  expect(byId('vehPreviewTextInput').value).toBe('Patente AB 123 CD acercarse a informes')
  await userEvent.dblClick(byId('vehToggleLiveBtn'))
  expect(byId('vehPlateInput').value).toBe('AB 123 CD')
  expect(byId('vehToggleLiveBtn').textContent).toContain('EN PANTALLA')
  await toldNotices().toMatchObject({ vehicles: { visible: true, lastValue: 'AB 123 CD' } })
})

// The colour takes the place of the plate in the sentence, yet "AC 555" must be remembered behind
// it.
test('a car without plate gives the plate back when it has one', async () => {
  await userEvent.fill(byId('vehPlateInput'), 'AC 555')
  await userEvent.click(byId('vehNoPlateChk'))
  await userEvent.fill(byId('vehColorInput'), 'rojo')
  expect(byId('vehPreviewTextInput').value).toBe('Vehículo ROJO acercarse a informes')
  await userEvent.click(byId('vehNoPlateChk'))
  expect(byId('vehPreviewTextInput').value).toBe('Patente AC 555 acercarse a informes')
})

/**
 * Plays the phone's message for a kids notice; with visible false it takes the call back.
 */
const call = (value: string, visible = true) =>
  answerPhoneCall({ cmd: 'zolva_mobile_trigger', target: 'kids', value, visible })

// The spaces around the number are dropped on the way. Taking the call back hides the notice but
// keeps its last value.
test('a call from a phone is on air at once, and goes as its phone says', async () => {
  call(' 142 ')
  await toldNotices().toMatchObject({ kids: { visible: true, text: 'Kids #142 acercarse a 1er piso' } })
  await expect.element(byId('remoteIncomingToastBadge')).toBeVisible()
  call('142', false)
  await toldNotices().toMatchObject({ kids: { visible: false, lastValue: '142' } })
})

// With automatic airing off, calls 7 and 8 leave one request, that of 8, and nothing on air.
// Approving sends the operator's wording, not the text that came with the call.
test('a call that has to wait goes on air as the operator has worded it; a newer one takes its place', async () => {
  setAutoAir('kids', false)
  call('7')
  call('8')
  expect(waitingRequest()).toMatchObject({ key: 'kids', text: 'Kids #8 acercarse a 1er piso', seconds: 14 })
  expect(state.mainNoticesState.kids.visible).toBe(false)
  await userEvent.fill(byId('kidsPreviewTextInput'), 'Papás de Sala 8')
  approveRequest()
  await toldNotices().toMatchObject({ kids: { visible: true, text: 'Papás de Sala 8' } })
  expect(waitingRequest()).toBeUndefined()
  // A phone that takes its call back also removes the waiting request.
  call('9')
  call('9', false)
  expect(waitingRequest()).toBeUndefined()
  // Later tests share this setting, so it is switched on again.
  setAutoAir('kids', true)
})

test('a notice leaves by itself, and the platform’s message with it', async () => {
  // Shown 3001 milliseconds ago with 3 seconds to live: over by a single millisecond. The time
  // comes from the same clock as the one used for notices, not from the date.
  const longAgo = { visible: true, autoHide: true, autoHideSec: 3, shownAt: chance.monotonic() - 3001 }
  actions.editNotice?.('ticker', longAgo)
  // The same start with 60 seconds leaves about 57, so this one has to stay, and its badge below
  // reads fifty-something.
  actions.editNotice?.('fullSlide', { ...longAgo, autoHideSec: 60 })
  actions.editStageMessage?.(longAgo)
  // The tick is called by hand, so the test need not wait for it.
  runNoticesStageTick()
  await toldNotices().toMatchObject({ ticker: { visible: false }, fullSlide: { visible: true } })
  expect(state.stageControlState.message.visible).toBe(false)
  renderFrame(performance.now() + 1000)
  expect(byId('fullMsgCountdownBadge').textContent).toMatch(/^5\ds$/)
})

// Next moves to index 1 and fills the timer's label.
test('the running order moves the timer, by hand and by phone', async () => {
  await userEvent.click(byId('stRundownNextBtn'))
  await expect.element(byId('stTimerLabelInput')).toHaveValue('ALABANZA & ADORACIÓN')
  answerPhoneCall({ target: 'prod_cmd', cmd: 'start_cue', idx: '3' })
  // An index sent as the text "3" is ignored and the order stays at 1; the number 3 starts the
  // block.
  expect(state.stageControlState.activeRundownIdx).toBe(1)
  answerPhoneCall({ target: 'prod_cmd', cmd: 'start_cue', idx: 3 })
  await expect.element(page.getByTitle('Clic para parar')).toBeVisible()
  answerPhoneCall({ target: 'prod_cmd', cmd: 'stop_off' })
  // Stopping keeps the label of the block that was running.
  expect(state.stageControlState.timer).toMatchObject({ active: false, label: 'PREDICACIÓN' })
})

test('a hand that goes on clicking deletes one block and one quick message, and shows none', async () => {
  // These are the records from before the clicks. Deleting replaces records rather than changing
  // them, so the old lengths stay good for comparison.
  const { rundown, message } = state.stageControlState
  await userEvent.hover(page.getByText('ALABANZA & ADORACIÓN'))
  await userEvent.tripleClick(page.getByTitle('Eliminar bloque').nth(1))
  await userEvent.tripleClick(page.getByRole('button', { name: 'Eliminar: QUEDAN 2 MINUTOS' }))
  expect(state.stageControlState.rundown).toHaveLength(rundown.length - 1)
  expect(state.stageControlState.message.quickTags).toHaveLength(message.quickTags.length - 1)
  // A click left over after the deletion must not land on a neighbouring quick message and send it
  // to the platform.
  expect(state.stageControlState.message.visible).toBe(false)
})

// The drag goes up from 300 to 250, and those 50 pixels raise the time from 1.0 to 2.0 seconds.
// One step of the wheel downwards takes off 0.1, and a double click returns to 1.0.
test('the knob of a blinking text is dragged, turned and set back', async () => {
  await userEvent.click(page.getByText('Ámbar · ✦ Parpadear 1.0s'))
  const knob = byId('stMsgBlinkKnob')
  const shown = byId('stMsgBlinkSecLabel')
  const at = (clientY: number) => ({ bubbles: true, pointerId: 1, clientY })
  // Made-up events have no active pointer, and the browser's own method would throw for an unknown
  // pointer id.
  knob.setPointerCapture = () => {}
  knob.dispatchEvent(new PointerEvent('pointerdown', at(300)))
  knob.dispatchEvent(new PointerEvent('pointermove', at(270)))
  knob.dispatchEvent(new PointerEvent('pointermove', at(250)))
  knob.dispatchEvent(new PointerEvent('lostpointercapture', at(250)))
  await expect.element(shown).toHaveTextContent('2.0s')
  knob.dispatchEvent(new WheelEvent('wheel', { deltaY: 1, cancelable: true }))
  await expect.element(shown).toHaveTextContent('1.9s')
  knob.dispatchEvent(new MouseEvent('dblclick'))
  await expect.element(shown).toHaveTextContent('1.0s')
})

// A query may be an age range, a word with an accent or an icon itself.
test.each([
  ['4-12', '🎒⭐🧒'],
  ['NIÑOS', '🎒🚀🎮🎨🎵🦁🦖👑😊'],
  ['🍼', '🍼'],
])('"%s" finds the icons %s', (query, icons) => {
  // Joining the icons checks their order as well as their choice.
  expect(
    iconsFor(query)
      .map(([icon]) => icon)
      .join(''),
  ).toBe(icons)
})

// One page plays both consoles in turn. As the second it takes over the main one's snapshot and
// sends its press as a request; as the main one it then receives that same request and carries it
// out.
test('the second console shows what the main one has on air, and asks it for more', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  askMainConsole()
  // Worked out on the side, so the ticker can come on here only through the snapshot.
  const mainNoticesState = noticeOperations.toggleNotice(state.mainNoticesState, 'ticker', true)
  otherWindow.postMessage(snapshotOf({ ...state, mainNoticesState }))
  await heardTypes()
  await expect.element(byId('tickerToggleLiveBtn')).toHaveTextContent('EN PANTALLA')
  // Once the operator has seen it
  await new Promise((resolve) => setTimeout(resolve, 500))
  await userEvent.click(byId('tickerToggleLiveBtn'))
  await heardTypes()
  // The press has changed nothing here yet: the second console waits for the main one.
  expect(state.mainNoticesState.ticker.visible).toBe(true)
  const asked = heard.at(-1)
  // The false is the wanted state, not a plain toggle, so the request means the same whatever has
  // happened meanwhile.
  expect(asked).toMatchObject({ cmd: 'ask', action: 'toggleNotice', args: ['ticker', false] })

  state.IS_COMPANION_CONTROL_WIN = false
  // Offers the console's own actions again in place of those that ask.
  offerNoticeActions()
  otherWindow.postMessage(asked)
  await heardTypes()
  expect(state.mainNoticesState.ticker.visible).toBe(false)
})

// Deleting the chosen display has to move the select to one that exists, and the button must open
// an existing display too.
test('a monitor shows the display that its caption names, also when the chosen one is deleted', async () => {
  const chosen = byId<HTMLSelectElement>('alertsSecMonitorProfileSelect')
  await userEvent.selectOptions(chosen, 'stage_pastor')
  const opened: string[] = []
  // Notes the address instead of opening a window. The push returns the new length, so the answer
  // is true, as for a window that opened.
  const open = vi.spyOn(outputWindows, 'open').mockImplementation(async ({ address }) => opened.push(address) > 0)
  deleteProfile('stage_pastor')
  await expect.poll(() => chosen.value).toBe('preview_notice')
  await userEvent.click(byId('openSecWindowFromStageTabBtn'))
  expect(opened).toEqual(['output.html?stage=stage_band'])
  open.mockRestore()
})

// Compares the edges of the two buttons: the long text must end before the remove button begins. A
// missing remove button counts as 0, which fails the check.
test('what removes a saved text lies beside its words', async () => {
  actions.editNotice?.('ticker', { text: 'Retiro de jóvenes y adolescentes en la montaña' })
  actions.saveTickerText?.()
  await expect.poll(() => byId('tickerSavedPresetsRow').querySelector('[data-id^="Retiro"]')).toBeTruthy()
  const [words, remove] = [...byId('tickerSavedPresetsRow').querySelectorAll('[data-id^="Retiro"] > button')]
  expect(words?.getBoundingClientRect().right).toBeLessThanOrEqual(remove?.getBoundingClientRect().left ?? 0)
})

test('the first monitor tells what covers the program', async () => {
  // Looked up anew at each poll, since a drawing may replace the caption.
  const caption = () => document.querySelector('.monitor.on-air figcaption')?.textContent
  state.isLogoMode = true
  raise('logo')
  // The s flag lets the dot cross line breaks between the logo's name and what lies below it.
  await expect.poll(caption).toMatch(/🎬 Logo.*debajo: En Vivo/s)
  state.isLogoMode = false
  raise('logo')
  await expect.poll(caption).not.toContain('Logo')
})
