/*
 * Renames a stored scene through putPresets and checks that copies of its name change by id, so an
 * item of another scene with the same name keeps its own.
 */
import { expect, test } from 'vitest'
import { putPresets } from '#library/scenes/presets'
import { state } from '#state/state'

test('a scene has its new name in every setlist and among the favourites', () => {
  const scene = { id: 's', name: 'Alba', layers: [] }
  const items = [
    { presetId: 's', name: '🌌 Alba' },
    { presetId: 'other', name: '🌌 Alba' },
  ]
  const event = { id: 'e', name: 'Domingo', date: '', time: '' }
  Object.assign(state, {
    presets: [scene],
    events: [
      { ...event, items },
      { ...event, id: 'f', items: [{ kind: 'preset', presetId: 's', name: 'Alba' }] },
    ],
    quickFavoritesDock: [{ uid: 'q', kind: 'overlay', refId: 's', name: 'Alba' }],
  })
  // As a plain replacement string, "$&" would put the matched "Alba" back in; the new name must
  // arrive literally.
  putPresets([{ ...scene, name: '$& <b>Ocaso</b>' }])
  expect(state.events.map((each) => each.items.map(({ name }) => name))).toEqual([
    ['🌌 $& <b>Ocaso</b>', '🌌 Alba'],
    ['$& <b>Ocaso</b>'],
  ])
  expect(state.quickFavoritesDock[0]?.name).toBe('$& <b>Ocaso</b>')
})
