import { openBrowserPage, sourceUrl } from '../browser-page.js'

export const title =
  'A library of 3,000 songs with chords, some 27 MB: milliseconds for which the console stands still (goal: below 50)'

const SONGS = 3000
const ROUNDS = 15

export async function measure() {
  const { page, close } = await openBrowserPage()
  const urls = {
    parse: sourceUrl('library/songs/parse-editor-text.ts'),
    search: sourceUrl('library/songs/search-songs.ts'),
    edit: sourceUrl('live/worship/edit-song.ts'),
    goLive: sourceUrl('live/worship/go-live.ts'),
    state: sourceUrl('state/state.ts'),
    store: sourceUrl('state/store.ts'),
  }
  const megabytes = await page.evaluate(storeSongs, urls, SONGS)
  await page.reload()
  const rows = await page.evaluate(measureLetters, urls, ROUNDS)
  await close()
  return { rows, summary: `${megabytes} MB` }
}

/** @typedef {Record<'parse' | 'search' | 'edit' | 'goLive' | 'state' | 'store', string>} Urls */

/** Runs in the console: songs of twelve slides, as their editor makes them. */
async function storeSongs(/** @type {Urls} */ urls, /** @type {number} */ count) {
  const { parseEditorTextToSlides } = await import(urls.parse)
  const { store } = await import(urls.store)
  const words = 'Señor tu gracia cubre todo cielo corazón alabanza santo digno canto eterno fuego Jesús vida'.split(' ')
  let next = 0
  const word = () => {
    next = (next * 7 + 5) % 9973
    return words[next % words.length]
  }
  const line = () => [word(), word(), word(), word()].join(' ')
  const songs = Array.from({ length: count }, (_, index) => {
    const block = (/** @type {number} */ at) =>
      `[VERSO ${at}]\n${Array.from({ length: 4 }, () => `.G    D/F#    Em7   C\n${line()}`).join('\n')}`
    const text = Array.from({ length: 12 }, (_, at) => block(at + 1)).join('\n\n')
    return { id: `song_${index}`, title: `Canción ${index}`, author: line(), slides: parseEditorTextToSlides(text) }
  })
  await store.write({ zolvavj_songs_v55: songs })
  return Math.round(JSON.stringify(songs).length / 1e6)
}

/** Runs in the console after a new start. */
async function measureLetters(/** @type {Urls} */ urls, /** @type {number} */ rounds) {
  const startedAt = performance.now()
  const { state } = await import(urls.state)
  const started = performance.now() - startedAt
  const { searchSongs } = await import(urls.search)
  const { parseEditorTextToSlides } = await import(urls.parse)
  const { editSong } = await import(urls.edit)
  const { goLiveWithSlideItem } = await import(urls.goLive)

  /** The longest time for which nothing else runs, until this is done and whatever it started. */
  const standstill = async (/** @type {() => unknown} */ work) => {
    let [before, longest, isDone] = [performance.now(), 0, false]
    const ticks = new MessageChannel()
    const ended = new Promise((resolve) => {
      ticks.port1.onmessage = () => {
        const now = performance.now()
        longest = Math.max(longest, now - before)
        before = now
        if (isDone) resolve(undefined)
        else ticks.port2.postMessage('')
      }
    })
    ticks.port2.postMessage('')
    await work()
    isDone = true
    await ended
    return longest
  }
  const row = async (/** @type {(round: number) => unknown} */ work) => {
    const times = []
    for (let round = 0; round < rounds; round++) times.push(await standstill(() => work(round)))
    const [first] = times
    times.sort((a, b) => a - b)
    return Object.fromEntries(
      Object.entries({ first, median: times[rounds >> 1], slowest: times.at(-1) }).map(([name, time]) => [
        name,
        Number(time?.toFixed(1)),
      ]),
    )
  }

  const song = state.songsDb[1500]
  goLiveWithSlideItem(song)
  const text = song.slides.map((/** @type {{ editorRawBlock: string }} */ slide) => slide.editorRawBlock).join('\n\n')
  return {
    'start (once)': { first: Number(started.toFixed(1)) },
    'a letter in the search': await row((round) =>
      searchSongs(state.songsDb, 'gracia cubre'.slice(0, 1 + (round % 12))),
    ),
    'a letter in the song on air, until it is kept': await row((round) =>
      editSong('song', song.id, { slides: parseEditorTextToSlides(`${text} ${'x'.repeat(round)}`) }),
    ),
  }
}
