/*
 * Mounts the external view once in a real browser page and works it by clicks, typing and
 * selections, then compares the shared state with the text that is drawn. Before each test the
 * songs and rules are set afresh and the hub is raised so the view follows. The mounted view
 * itself is not rebuilt, so the open tabs and the typed search carry over from one test to the
 * next. The last test, for example, finds its rules in the part that the test before it opened.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { newRule } from '#model/control/automation-records'
import { raise } from '#state/hub'
import { state } from '#state/state'
import '#styles/console.css'
import { QUICK } from '#ui/controls/double-click'
import { mountExternalView } from './external-view'

const song = (id: string, title: string, key = '') => ({ id, title, key, author: 'Coro', slides: [] })

await page.viewport(1280, 720)
// The section has to be in the page before the view is mounted, because root is looked up once and
// every later query starts from it.
document.body.innerHTML = '<section class="view active" id="view-external"></section>'
const root = document.getElementById('view-external') as HTMLElement
mountExternalView(root)

const find = <E extends HTMLElement>(selector: string) => root.querySelector(selector) as E
/**
 * Waits two animation frames: the inner callback runs a frame after the outer one, so a drawing
 * that was asked for in the first frame is done when the promise resolves.
 */
const drawn = () => new Promise((resolve) => requestAnimationFrame(() => requestAnimationFrame(resolve)))
async function press(selector: string) {
  find(selector).click()
  await drawn()
}

// Resets just the songs and the rules. A test that changes any other state has to put it back
// itself.
beforeEach(() => {
  state.songsDb = [song('s1', 'Alba', 'D'), song('s2', 'Ñandú')]
  state.extAutomationRules = []
  raise('control', 'worship')
})

test('a song is found by its key, learns one and fires by its address', async () => {
  await press('[data-ext-incat=songs]')
  const names = () => [...root.querySelectorAll('.cue .row-name')].map(({ textContent }) => textContent?.trim())
  await expect.poll(names).toEqual(['Alba (Coro · Tono D)', 'Ñandú (Coro)'])
  await userEvent.fill(find('#extTriggerSearch'), 'tono')
  await drawn()
  await expect.poll(names).toEqual(['Alba (Coro · Tono D)'])
  // The cue id is song:s1, and its colon is encoded as %3A in the address.
  expect(find('.cue .copy').title).toContain('http://127.0.0.1:8090/api/cue/song%3As1')
  // Both clicks land on the same toggle, yet the button must still be waiting afterwards: the
  // second click of a double click must not end the learning that the first began.
  await userEvent.dblClick(find('.cue .learn'))
  expect([state.learningKeyId, find('.cue .learn').textContent?.trim()]).toEqual([
    'dyn_song:s1',
    expect.stringContaining('Tecla...'),
  ])
  // After QUICK milliseconds the next press counts as a new one and not as part of the double
  // click, so it does toggle the learning off.
  await new Promise((resolve) => setTimeout(resolve, QUICK))
  await press('.cue .learn')
  expect(state.learningKeyId).toBe(null)
})

test('the second console connects no MIDI: each note would count twice', async () => {
  state.IS_COMPANION_CONTROL_WIN = true
  raise('control', 'midi')
  await drawn()
  const isOff = (selector: string) => find<HTMLButtonElement>(selector).disabled
  expect(['#enableWebMidiBtn', '#connectWsBridgeBtn'].map(isOff)).toEqual([true, true])
  // beforeEach leaves this flag alone, so without this line the later tests would run as the
  // second console, with its buttons disabled.
  state.IS_COMPANION_CONTROL_WIN = false
  raise('control', 'midi')
})

test('a click on a song makes its rule, and each protocol keeps its settings', async () => {
  await press('[data-ext-sub=out]')
  expect(find('#extAutomationRulesList').textContent).toContain('"＋ Nueva Regla Paralela"')
  await press('[data-ext-outcat=songs]')
  await press('.asset')
  expect(state.extAutomationRules).toMatchObject([{ trigger: 'on_song_start', filterText: 'Alba', oscArg: '1' }])
  await userEvent.fill(find('[title="Dirección OSC"]'), '/luz')
  await userEvent.selectOptions(find('[title="Protocolo de salida"]'), 'http')
  await drawn()
  expect(find('[title^="Dirección."]')).toHaveProperty('value', 'http://127.0.0.1:8000/api/location/1/0/1/press')
  // Going to http and back must not clear the OSC address: the fields of the other protocols stay
  // stored on the rule while they are not drawn.
  await userEvent.selectOptions(find('[title="Protocolo de salida"]'), 'osc')
  await drawn()
  expect(find('[title="Dirección OSC"]')).toHaveProperty('value', '/luz')
})

test('what a rule is about is listed when its list is opened, also what is gone', async () => {
  const rule = newRule('rule_1', state.extOutputConfig)
  // The first rule is a copy of the second apart from its filter, which names no song at hand. An
  // edit must therefore reach the right one by its place in the list.
  state.extAutomationRules = [{ ...rule, filterText: 'Ya no está' }, rule]
  raise('control')
  await drawn()
  const [gone] = root.querySelectorAll<HTMLSelectElement>('.rule [title^="Elegí"]')
  expect(gone?.selectedOptions[0]?.text).toBe('🔍 Filtro: Ya no está')
  // Focus is what opens the list to its full choice. The missing name must stay selected through
  // that, or merely opening the list would change the rule.
  gone?.focus()
  expect(gone?.selectedOptions[0]?.text).toBe('🔍 Filtro: Ya no está')
  await userEvent.selectOptions(gone as HTMLSelectElement, 'Alba')
  expect(state.extAutomationRules.map(({ filterText }) => filterText)).toEqual(['Alba', ''])
})
