/*
 * Puts one overlay on air by a favourite, a key, a MIDI note and a cue, and expects the same of
 * all four: the transition chosen in the switcher and a single automation event. The listener is
 * registered once and its list is emptied before each test.
 */
import { beforeEach, expect, test } from 'vitest'
import { triggerQuickFavoriteItem } from '#live/running-order/favourites'
import { switcher } from '#live/switcher/switcher'
import { offerSwitcherActions } from '#live/switcher/switcher-actions'
import { onAutomationEvent } from '#state/automation'
import { pressedHere, pressedOutside } from '#state/press'
import { state } from '#state/state'
import { fireUnifiedExternalCueById } from './cues/catalogue'
import { pressesOf } from './keys/key-map'
import { handleIncomingMidiMessage } from './midi/incoming'

const events: string[] = []
onAutomationEvent((event, { name }) => events.push(`${event} ${name}`))

beforeEach(() => {
  offerSwitcherActions()
  events.length = 0
  // The choice differs from the 'fade' and 800 set in the state below, so the test shows that it
  // is carried over, and that the text '300' arrives as the number 300.
  Object.assign(switcher, { type: 'push', milliseconds: '300' })
  Object.assign(state, {
    presets: [{ id: 'ov', name: 'Aviso', isOverlay: true, layers: [] }],
    activeOverlayIds: [],
    transitionType: 'fade',
    transitionDuration: 800,
    midiMappings: [],
    customPresetTriggers: { ov: { key: 'KeyQ', note: 40 } },
  })
})

test.each<[string, () => void]>([
  ['favourite', () => triggerQuickFavoriteItem(pressedHere(), { uid: 'q', kind: 'overlay', refId: 'ov', name: '' })],
  ['key', () => pressesOf('KeyQ')[0]?.run()],
  ['pad', () => handleIncomingMidiMessage('Pad', 0x90, 40, 100)],
  ['cue', () => fireUnifiedExternalCueById(pressedOutside(), 'ov')],
])('an overlay comes by a %s with the transition that is chosen, and other programs hear of it', (_, fire) => {
  fire()
  expect(state).toMatchObject({ activeOverlayIds: ['ov'], transitionType: 'push', transitionDuration: 300 })
  expect(events).toEqual(['on_overlay_on Aviso'])
})
