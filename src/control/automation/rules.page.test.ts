/*
 * Drives the automation rules from an emitted event, or straight from the sender, to the packet,
 * request or MIDI message that leaves and to the entry it makes in the log. Two mocks stand in for
 * the desktop host, so OSC and HTTP cues can be read back as calls. Rules and output settings are
 * put into the shared state first, because they are read when the event comes. The registered
 * follower and the log outlive a test: whoever swaps the follower must put it back.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type AutomationRule, externalOutputAtStart, newRule } from '#model/control/automation-records'
import { actions } from '#state/actions'
import { emitInternalEventForAutomation } from '#state/automation'
import { state } from '#state/state'
import { addRuleFor, exportedRules, importRules } from './edit-rules'
import { followRules, tellRules } from './run-rules'
import { executeSingleAutomationRule } from './send'
import { sentCues } from './sent-log'

/**
 * The log takes both its success mark and the reason of a failure from this answer.
 */
const sendOscPacket = vi.fn(async () => ({ ok: true, error: null }))
/**
 * A 404 on purpose: only an answer with an error field makes an HTTP cue fail.
 */
const fetchUrl = vi.fn(async () => ({ ok: false, status: 404, body: '' }))
const rule = (about: Partial<AutomationRule> = {}) => ({ ...newRule('rule_1', externalOutputAtStart()), ...about })
/**
 * Entry 0 is the latest one, so this has to be read before another cue is logged.
 */
const newest = () => [sentCues.entries()[0]?.protocolTag, sentCues.entries()[0]?.summary, sentCues.entries()[0]?.ok]
/**
 * A timer runs after the promise callbacks that already wait, so sends that nobody awaits get
 * their log entry written.
 */
const soon = () => new Promise((resolve) => setTimeout(resolve))

followRules()
beforeEach(() => {
  vi.stubGlobal('morvaneDesktop', { sendOscPacket, fetchUrl })
  sendOscPacket.mockClear()
  fetchUrl.mockClear()
  // A new record each time, since tests switch the outputs off or choose a MIDI port.
  state.extOutputConfig = externalOutputAtStart()
})

test('a rule sends when its event is about what it names, and none while the engine is off', async () => {
  // The filter is trimmed and compared in lower case: 'intro' is found in 'intro $&' but not in
  // 'cierre'.
  state.extAutomationRules = [
    rule({ trigger: 'on_song_start', filterText: ' INTRO ', oscArg: 'Cue {name} {name}' }),
    rule({ trigger: 'on_song_start', enabled: false }),
  ]
  emitInternalEventForAutomation('on_song_start', { name: 'Cierre' })
  emitInternalEventForAutomation('on_song_close', { name: 'Intro' })
  // As a plain replacement string '$&' would put the matched text back in. It has to arrive as
  // typed, and only the first {name} is filled.
  emitInternalEventForAutomation('on_song_start', { name: 'Intro $&' })
  // The event after this would match the first rule, so nothing but the switch holds it back.
  state.extOutputConfig = { ...state.extOutputConfig, enabled: false }
  emitInternalEventForAutomation('on_song_start', { name: 'Intro' })
  await soon()
  expect(sendOscPacket.mock.calls).toEqual([
    [{ host: '127.0.0.1', port: 8000, address: '/lights/cue/1', arg: 'Cue Intro $& {name}' }],
  ])
  expect(newest()).toEqual(['OSC UDP', '127.0.0.1:8000 /lights/cue/1 Cue Intro $& {name}', true])
})

test('a cue by OSC that fails is logged with its reason', async () => {
  const error = 'getaddrinfo ENOTFOUND luces'
  vi.stubGlobal('morvaneDesktop', { sendOscPacket: async () => ({ ok: false, error }) })
  await executeSingleAutomationRule(rule({ oscHost: 'luces' }))
  expect(newest()).toEqual(['OSC UDP', expect.stringContaining(`(${error})`), false])
})

test('the second console passes on what it does itself, and sends no cue', () => {
  // This rule would send on the event below if the desk still followed its rules.
  state.extAutomationRules = [rule({ trigger: 'on_song_start' })]
  const tellEvent = vi.fn()
  Object.assign(actions, { tellEvent })
  tellRules()
  emitInternalEventForAutomation('on_song_start', { name: 'Alba' })
  // Takes the place of the follower set by tellRules, so that the tests below send again.
  followRules()
  expect(tellEvent.mock.calls).toEqual([['on_song_start', { name: 'Alba' }]])
  expect(sendOscPacket).not.toHaveBeenCalled()
})

test('a delayed cue goes out as its rule stands by then, also when it was deleted', () => {
  vi.useFakeTimers()
  state.extAutomationRules = [rule({ delayMs: '1500' }), rule({ id: 'rule_2', delayMs: 1500 })]
  emitInternalEventForAutomation('on_video_end')
  vi.advanceTimersByTime(1400)
  expect(sendOscPacket).not.toHaveBeenCalled()
  // At 1400 ms rule_1 gets another address and rule_2 is gone. At 1500 ms the first is found by
  // its id and goes to /later; the second is not found and goes out as it stood at the event.
  state.extAutomationRules = [rule({ oscAddress: '/later' })]
  vi.advanceTimersByTime(100)
  vi.useRealTimers()
  // No wait is needed: a cue by OSC calls the host before its first await, so the calls are there
  // once the timers have run.
  const addresses = (sendOscPacket.mock.calls as unknown[][]).map(([packet]) => (packet as { address: string }).address)
  expect(addresses).toEqual(['/later', '/lights/cue/1'])
})

test('the name is encoded in an address and escaped in JSON, and any answer counts as sent', async () => {
  const about = { httpMethod: 'POST', httpUrl: 'http://x/{name}', httpBody: '{"song":"{name}"}' } as const
  await executeSingleAutomationRule(rule({ protocol: 'http', ...about }), { name: 'El "Sí"' })
  const url = 'http://x/El%20%22S%C3%AD%22'
  const headers = { 'Content-Type': 'application/json' }
  expect(fetchUrl).toHaveBeenCalledWith({ url, opts: { method: 'POST', body: '{"song":"El \\"Sí\\""}', headers } })
  expect(newest()).toEqual(['HTTP POST', url, true])
})

test.each([
  [{ protocol: 'ws' }, ['WS OFF', 'Cliente WS desconectado (tocá Conectar a la izq.)', false]],
  [{ protocol: 'osc' }, ['OSC SIM', expect.stringContaining('Abrí el EXE Desktop'), false]],
  [{ protocol: 'http', httpUrl: 'http://127.0.0.1:1/' }, ['HTTP ERR', expect.stringContaining('127.0.0.1:1'), false]],
] as const)('without anybody to hear it %j is logged as not sent', async (about, log) => {
  // Without the host, OSC turns to the bridge socket and HTTP to the page's own fetch. No test
  // here connects a socket.
  vi.stubGlobal('morvaneDesktop', undefined)
  await executeSingleAutomationRule(rule(about))
  expect(newest()).toEqual(log)
})

test('MIDI reaches every output or the chosen one, and each note ends', async () => {
  const output = (id: string) => ({ id, send: vi.fn() })
  const [first, second] = [output('a'), output('b')]
  const outputs = new Map([first, second].map((each) => [each.id, each]))
  Object.defineProperty(navigator, 'requestMIDIAccess', { value: async () => ({ outputs }) })
  // Channel 3 gives 0x90 + 3 - 1 = 0x92. Note 0 is kept as a real number, while the empty velocity
  // becomes 127.
  await executeSingleAutomationRule(rule({ protocol: 'midi', midiCh: '3', midiNum: 0, midiVal: '' }))
  expect(newest()).toEqual(['MIDI NOTE', 'Ch3 Note#0 Vel=127 (2 puerto/s)', true])
  // The end of the note, 0x82, follows by timer, so it is not there yet when the send resolves.
  await vi.waitFor(() => expect(first.send.mock.calls).toEqual([[[0x92, 0, 127]], [[0x82, 0, 0]]]))
  state.extOutputConfig = { ...state.extOutputConfig, midiOutId: 'b' }
  // Channel 20 is held to 16 and number 300 to 127, which gives 0xb0 + 15 = 0xbf.
  await executeSingleAutomationRule(rule({ protocol: 'midi', midiType: 'cc', midiCh: 20, midiNum: 300 }))
  expect(second.send).toHaveBeenLastCalledWith([0xbf, 127, 127])
  // An id that no output has leaves no port to send to, and a cue that reached none is logged as
  // failed.
  state.extOutputConfig = { ...state.extOutputConfig, midiOutId: 'gone' }
  await executeSingleAutomationRule(rule({ protocol: 'midi' }))
  expect(newest()).toEqual(['MIDI NOTE', 'Ch1 Note#60 Vel=127 (0 puerto/s)', false])
})

test('rules travel as a file, and one without rules leaves those that are there', async () => {
  state.extAutomationRules = []
  const cue = { cueId: 'song:1', badge: '', name: 'Himno', sub: '', filterName: 'Himno', fire: () => {} }
  addRuleFor({ ...cue, outTrigger: 'on_song_start' })
  expect(state.extAutomationRules).toMatchObject([
    { name: 'Cue → Himno', trigger: 'on_song_start', filterText: 'Himno' },
  ])
  const file = exportedRules()
  const [before] = state.extAutomationRules
  state.extAutomationRules = []
  expect([file.name, importRules(await file.text())]).toEqual(['zolvavj_cues_automatizacion.json', 1])
  expect(state.extAutomationRules).toEqual([before])
  // Rules that are no list are passed over, so the one from before still counts. Settings are
  // judged one by one: the port is taken, the unusable switch stays true and the host stays as it
  // was.
  expect(importRules('{"extAutomationRules": 7, "extOutputConfig": {"oscPort": 9000, "enabled": {}}}')).toBe(1)
  expect(state.extOutputConfig).toMatchObject({ enabled: true, oscPort: 9000, oscHost: '127.0.0.1' })
  expect(() => importRules('{')).toThrow()
})
