import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const source = new URL('../..', import.meta.url).pathname

/** On a machine without an emoji font they would be empty boxes. `scripts/make-icons.py` adds them. */
test('every emoji that the desk shows is among its own signs', () => {
  const signs = new Set(readFileSync(`${source}/styles/icons/signs.txt`, 'utf8'))
  const files = readdirSync(source, { recursive: true, encoding: 'utf8' }).filter((name) =>
    /^(?!.*test).*\.ts$/.test(name),
  )
  const used = new Set(
    files.flatMap(
      (name) =>
        readFileSync(`${source}/${name}`, 'utf8').match(
          /\p{Emoji_Presentation}|\p{Extended_Pictographic}(?=\uFE0F)/gu,
        ) ?? [],
    ),
  )
  expect([...used].filter((sign) => !signs.has(sign))).toEqual([])
})
