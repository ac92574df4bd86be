/*
 * Follows stream presets out to a file and back in. The table gives presetsInPack the shapes it
 * may meet and compares names only, since normalizing may fill in other fields. The last test
 * makes the whole trip: streamPresetsPack writes the file, its text is parsed, and asNewPresets
 * and newTemplatesInPack then take in what is already there.
 */
import { expect, test } from 'vitest'
import { DEFAULT_STREAM_OUTPUT_CONFIG, DEFAULT_STREAM_PIP_TEMPLATES } from '#model/stream/stream-records'
import { DEFAULT_STREAM_TEXT_THEMES } from '#model/stream/stream-themes'
import { asNewPresets, newTemplatesInPack, presetsInPack, streamPresetsPack } from './stream-presets'

const a = { id: 'a', name: 'A', font: 'Syne' }
const b = { id: 'b', name: 'B', font: 'Lora' }

test.each<[string, unknown, string[]]>([
  ['a bare list', [a, b], ['A', 'B']],
  ['a pack', { type: 'any', streamPresets: [a], streamTextThemes: [b] }, ['A']],
  ['a pack of all styles', { styles: [a], streamTextThemes: [b] }, ['B']],
  ['a preset alone', a, ['A']],
  ['a list with other things', [a, 3, null, 'b', [b], { id: 'song', title: 'Sol' }], ['A']],
  ['a pack of something else', { songs: [a] }, []],
])('%s is read', (_what, pack, names) => {
  expect(presetsInPack(pack).map(({ name }) => name)).toEqual(names)
})

// The 5 is not nullish, so it is taken as the list, while 3 and null are passed on as they are;
// all three fail the array check.
test.each([[{ streamPresets: 5 }], [3], [null]])('%o is refused', (pack) => {
  expect(() => presetsInPack(pack)).toThrow('lista')
})

test('an exported pack adds its presets once more, and no template twice', async () => {
  const present = DEFAULT_STREAM_TEXT_THEMES
  const templates = DEFAULT_STREAM_PIP_TEMPLATES
  const file = streamPresetsPack({
    streamPresets: present,
    pipTemplates: templates,
    streamOutputConfig: DEFAULT_STREAM_OUTPUT_CONFIG,
  })
  expect(file.name).toMatch(/^presets_stream_zolvavj_\d{4}-\d\d-\d\d\.zolvastream\.json$/)
  const pack = JSON.parse(await file.text())
  const added = asNewPresets(presetsInPack(pack), present)
  // Ids are left out because each of them is taken and has to change; everything else must
  // survive.
  expect(added.map(({ id, ...preset }) => preset)).toEqual(present.map(({ id, ...preset }) => preset))
  expect(new Set([...added, ...present].map(({ id }) => id)).size).toBe(6)
  expect(newTemplatesInPack(pack, templates)).toEqual([])
  const own = { id: 'pip_usr_1', name: 'Mía' }
  // The second `own` is dropped because the first has put its id among those taken; a number as id
  // and a template already present fall out too.
  expect(newTemplatesInPack({ pipTemplates: [own, own, 5, { id: 3 }, templates[0]] }, templates)).toEqual([own])
})
