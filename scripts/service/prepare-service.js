/** @typedef {import('./hand.js').Hand} Hand */
/** @typedef {Awaited<ReturnType<typeof import('./made-files.js').makeFiles>>} Files */

/** Each song with a style and a background of its own. */
const looks = /** @type {const} */ ([
  ['Lugar en', 'th_editorial_serif', 'ref_aurora_sweep'],
  ['Firme', 'th_gloria_oro', 'ref_dark_silk_water'],
  ['Gloria por', 'th_adoracion_ocean', 'ref_golden_curtains_cross'],
  ['puente de', 'th_modern_outline', 'ref_sky_clouds'],
  ['Del otro', 'th_editorial_serif', 'ref_blue_stepped_arches'],
])

/** Puts the whole service into a new setlist, as the volunteer does on Saturday. */
export async function prepareService(/** @type {Hand} */ hand, /** @type {Files} */ files) {
  await hand.press('#newEventBtn')
  await hand.press('#zolvaPromptOkBtn')
  await hand.pressOf('[data-id="placa_countdown"]', '[data-act="addSet"]')
  await bringSongs(hand, files)
  await choosePassages(hand)
  await bringMedia(hand)
  await bringDeck(hand, files)
}

async function bringSongs(/** @type {Hand} */ hand, /** @type {Files} */ { songs }) {
  await hand.press('[data-view="worship"]')
  await hand.press('[data-wlib="songs"]')
  await hand.bring('#importHolyricsInput', ...songs)
  await hand.press('#confirmHolyricsImpModalBtn')
  await hand.press('#zolvaMessageModal .btn-primary')

  await hand.press('#newWorshipItemBtn')
  await hand.write('#edSongTitle', 'Del otro lado')
  await hand.write(
    '#edSongSlidesRaw',
    '[VERSO 1]\nCruzamos el río\ncon la ropa mojada\n\n[CORO]\nDel otro lado hay fuego',
  )
  await hand.press('#songEditorCard summary')
  for (const [title, style, background] of looks) {
    const song = `#worshipLibraryList [data-id]::-p-text(${title})`
    await hand.press(song)
    await hand.seen('#songEditorCard', title)
    await hand.write('#edSongThemeSelect', style)
    await hand.write('#edSongBgPresetSelect', background)
    await hand.pressOf(song, '::-p-text(+Lista)')
  }
}

async function choosePassages(/** @type {Hand} */ hand) {
  await hand.press('[data-wlib="bible"]')
  for (const [place, row] of [
    ['Juan 3 16', 'Juan|3|16'],
    ['Sal 1', 'Salmos|23|1'],
  ]) {
    await hand.press('#bibleBreadcrumbBar ::-p-text(Libros)')
    await hand.write('#bibleQuickTypeInput', String(place))
    await hand.pressOf(`#bibleVersesList [data-id="${row}"]`, '::-p-text(+Lista)')
  }
}

/** A clip with sound, a camera, the announcements as a carousel, and one of them as the logo. */
async function bringMedia(/** @type {Hand} */ hand) {
  const card = '#videoLoopsGrid [data-id]'
  await hand.press('[data-view="home"]')
  await hand.press('[data-home-sub="media"]')
  await hand.press('[data-mbank="media"]')
  await hand.press('#linkLoopsFolderBtn')
  await hand.pressOf(`${card}::-p-text(testimonio)`, '::-p-text(+Lista)')
  await hand.press('[data-mbank="live_in"]')
  await hand.press('#addLiveCamSourceBtn')
  await hand.pressOf(`${card}::-p-text(VIVO)`, '::-p-text(+Lista)')
  await hand.press('[data-mbank="images"]')
  await hand.pressOf(`${card}::-p-text(anuncio 1)`, '[data-act="logo"]')
  await hand.press('[data-mbank="slideshow"]')
  await hand.write('#ssFolderSelect', 'Domingo')
  await hand.press('#slideshowQuickBar [title="Más del carrusel"]')
  await hand.press('#ssSendToSetlistBtn')
}

async function bringDeck(/** @type {Hand} */ hand, /** @type {Files} */ { deck }) {
  await hand.press('[data-home-sub="presentations"]')
  await hand.bring('#importPresentationFileInput', deck)
  await hand.seen('#presDeck', 'prédica')
  await hand.press('#presAddToSetlistBtn')
}

/** The hall on two displays, the stream, band and preacher. */
export async function openOutputs(/** @type {Hand} */ hand) {
  await hand.press('#studioDropdownBtn')
  await hand.press('[data-view="setup"]')
  await hand.press('[title="Abrir ventana dedicada Output 1 Master"]')
  await hand.press('#screensListContainer ::-p-text(Ventana)')
  await hand.press('[title="⧉ Ventana Stream"]')
  await hand.press('#setupTabs ::-p-text(2. Salidas)')
  for (const profile of ['stage_band', 'stage_pastor']) {
    await hand.press(`[data-profile="${profile}"] [title="Abrir ventana dedicada de esta salida"]`)
  }
  await hand.press('[data-view="home"]')
}
