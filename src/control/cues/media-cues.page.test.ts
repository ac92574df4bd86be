/*
 * Checks that media files keep cue ids which find them again, by firing ids against a bank of two
 * pictures with the same name. The replaced live action notes the id of the file it was given.
 */
import { beforeEach, expect, test } from 'vitest'
import { actions } from '#state/actions'
import { pressedOutside } from '#state/press'
import { state } from '#state/state'
import { collectUnifiedExternalCueAssets, fireUnifiedExternalCueById } from './catalogue'

const picture = (folder: string) =>
  ({ id: folder, name: '1 de mayo', url: `file:///${folder}/1%20de%20mayo.png`, mediaType: 'image' }) as const

const fired: string[] = []
const fire = (cueId: string) => fireUnifiedExternalCueById(pressedOutside(), cueId)
const cueIds = () => collectUnifiedExternalCueAssets('images').map(({ cueId }) => cueId)

beforeEach(() => {
  fired.length = 0
  actions.launchMediaObjectToLive = async (_press, item) => {
    fired.push((item as { id: string }).id)
    return true
  }
  Object.assign(state, {
    videoLoopsBank: [picture('a'), picture('b')],
    extPresetAutoTake: true,
    customPresetTriggers: {},
  })
})

test('each of two pictures of one name has a cue of its own, whatever their order', () => {
  // Taken before the bank is turned round, so the ids must find their files by address and not by
  // position.
  const ids = cueIds()
  state.videoLoopsBank = state.videoLoopsBank.toReversed()
  ids.forEach(fire)
  expect(fired).toEqual(['a', 'b'])
})

test('an id that was stored by name alone goes on working, and its key is shown beside the file', () => {
  fire('media:1 de mayo')
  // A key stored under the short id makes the catalogue list the first file by it; the second
  // keeps its address.
  state.customPresetTriggers = { 'media:1 de mayo': { note: 5, key: '' } }
  fire('media:1 de mayo')
  expect(fired).toEqual(['a', 'a'])
  expect(cueIds()).toEqual(['media:1 de mayo', `media:1 de mayo ${picture('b').url}`])
  fire(`media:1 de mayo ${picture('a').url}`)
  expect(fired.at(-1)).toBe('a')
})
