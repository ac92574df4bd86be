/*
 * Turns one item of the setlist into a row with its sign, name, state and buttons, and opens the
 * menu with the same steps for it. An item can lack something in two degrees: offline ones refuse
 * to launch and show a message, while those that are merely empty are muted but still go out. Both
 * are worked out from the library and the state at each drawing. Buttons and menu act on the id of
 * the item, not on its position, which may have changed by the time they are used.
 */
import { findDeckOf } from '#library/decks/decks'
import { isCarouselEmpty, isMediaAssetOffline } from '#library/media/offline'
import { itemsNow, removeSetlistItem, stepSetlistItem } from '#library/setlists/setlists'
import { findSong } from '#library/songs/song-library'
import { isMediaOnItsWay } from '#live/media/on-its-way'
import { triggerMasterEventItem } from '#live/running-order/fire-item'
import { isSetlistItemCurrentlyOnAir } from '#live/running-order/on-air'
import type { SetlistItem } from '#model/setlists/running-order-records'
import { pressedHere } from '#state/press'
import { state } from '#state/state'
import { openZolvaUniversalContextMenu } from '#ui/dialogs/context-menu'
import { showAlert } from '#ui/dialogs/messages'
import { listRow } from '#ui/lists/list-row'
import { launchButton, rowTool } from '#ui/lists/row-buttons'

/**
 * One entry for each kind, sign first and then the name for the tooltip. setlistRow indexes this
 * without a fallback, so a new kind needs its entry here.
 */
const kinds = {
  preset: ['🌌', 'Escena'],
  song: ['🎵', 'Canción'],
  text: ['📝', 'Texto'],
  verse: ['📖', 'Cita'],
  video: ['🎬', 'Media'],
  carousel: ['📢', 'Carrusel'],
  presentation: ['📊', 'PPT/PDF'],
} as const

/**
 * Only songs and texts are looked up in the library; a verse is never reported as deleted.
 */
const isDeletedText = (item: SetlistItem) =>
  (item.kind === 'song' || item.kind === 'text') && !findSong(item.kind, item.refId)

/**
 * The flag holds for any kind, the check of the file only for videos. Any one of the three is
 * enough to block the launch.
 */
const isOffline = (item: SetlistItem) =>
  item._markedOffline === true || (item.kind === 'video' && isMediaAssetOffline(item.videoData)) || isDeletedText(item)

/** Also that of a loop whose file was picked by hand, after each start. */
const isSceneGone = (item: SetlistItem) =>
  (item.kind === undefined || item.kind === 'preset') && !state.presets.some(({ id }) => id === item.presetId)

/** The second console reads what the main one has brought in only when it is launched. */
const isDeckGone = (item: SetlistItem) =>
  item.kind === 'presentation' && !state.IS_COMPANION_CONTROL_WIN && !findDeckOf(item.presId, item.name)

/** It may still be launched, and then tells what it lacks. */
const isEmpty = (item: SetlistItem) =>
  isSceneGone(item) ||
  isDeckGone(item) ||
  (item.kind === 'carousel' && isCarouselEmpty({ ...item.carouselSnapshot, carouselId: item.carouselId }))

/** Names carry their sign, as others read them; a row shows signs of its own. */
const signAtFront = /^(?:\p{Extended_Pictographic}\uFE0F?)+\s*/u

function launch(item: SetlistItem): void {
  // Asks again at the press, because a file may have come or gone since the row was drawn. isEmpty
  // is left out on purpose of the rule above: such items do start.
  if (isOffline(item)) void showAlert(`⚠️ "${item.name}" está fuera de línea o fue eliminado.`)
  else triggerMasterEventItem(pressedHere(), item, { goLive: true, stay: true })
}

/** What the row has buttons for, but no room. */
export function openItemMenu(event: MouseEvent, id: string): void {
  // Looks the item up by id at the click; if it has been removed meanwhile, no menu opens.
  const item = itemsNow().find((each) => each.id === id)
  if (!item) return
  openZolvaUniversalContextMenu(event, item.name, [
    { label: '⬆ Subir', onClick: () => stepSetlistItem(id, -1) },
    { label: '⬇ Bajar', onClick: () => stepSetlistItem(id, 1) },
    { label: '🗑 Quitar del Setlist', danger: true, onClick: () => removeSetlistItem(id) },
  ])
}

export function setlistRow(item: SetlistItem, index: number) {
  // Items without a kind count as scenes. The default fills in only for undefined, the same case
  // that isSceneGone allows for.
  const { id = '', name, kind = 'preset' } = item
  const isGone = isOffline(item)
  // Both degrees mute the row and put a warning into its tooltip, but only isGone keeps it from
  // being marked as on air.
  const isMissing = isGone || isEmpty(item)
  const isOnAir = !isGone && isSetlistItemCurrentlyOnAir(item)
  const [sign, kindName] = kinds[kind]
  // A camera has no file to import again, so its warning asks to connect it.
  const isCamera = item.kind === 'video' && item.videoData?.mediaType === 'live'
  const missing = isCamera
    ? 'Sin señal: conectala en 🎬 Media · 📹 Vivo'
    : isDeletedText(item)
      ? 'Ya no está en la biblioteca'
      : 'Faltan sus archivos: volvé a importarlos en 🎬 Media'
  // A sign at the front of the name replaces that of the kind and is cut from the text, then a
  // typed number goes too, as the row has its own. '📢 3. Avisos' gives the sign 📢 and the name
  // 'Avisos'; '3. Avisos' keeps the sign of its kind. A name made of a sign alone becomes 'Ítem'.
  // The tooltip still has the whole name.
  return listRow({
    id,
    number: index + 1,
    sign: signAtFront.exec(name)?.[0].trim() ?? sign,
    name: name.replace(signAtFront, '').replace(/^\d+\.\s*/, '') || 'Ítem',
    title: `${isMissing ? `⚠️ ${missing}\n` : ''}${kindName} · ${name}\n1 Clic: Ir a la pestaña correspondiente y ver Previo · Doble Clic o ▶ Vivo: Lanzar al aire · Clic Derecho: Subir, bajar o quitar`,
    tools: [
      rowTool('↑', 'Subir', () => stepSetlistItem(id, -1)),
      rowTool('↓', 'Bajar', () => stepSetlistItem(id, 1)),
      rowTool('✕', 'Quitar del Setlist', () => removeSetlistItem(id)),
    ],
    end: launchButton(isOnAir, () => launch(item), item.kind === 'video' && isMediaOnItsWay(item.videoData)),
    marks: { 'on-air': isOnAir, muted: isMissing },
  })
}
