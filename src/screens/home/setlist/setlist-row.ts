/*
 * Turns a setlist item into the description that listRow draws: sign, bare name, tools, launch
 * button and marks. Whether the item is offline or on air is worked out anew at each call. The
 * tools change the setlist by the item's id, while the launch button hands the whole item to the
 * running order.
 */
import { html } from 'lit-html'
import { isMediaAssetOffline } from '#library/media/offline'
import { removeSetlistItem, stepSetlistItem } from '#library/setlists/setlists'
import { triggerMasterEventItem } from '#live/running-order/fire-item'
import { isSetlistItemCurrentlyOnAir } from '#live/running-order/on-air'
import type { SetlistItem } from '#model/running-order-records'
import { showAlert } from '#ui/dialogs/messages'
import { listRow } from '#ui/list-row'
import { pressOnce } from '#ui/press-once'

/**
 * The first entry is the sign for a name that brings none, the second the word in the tooltip. A
 * kind missing here would fail in setlistRow when its pair is taken apart.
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
 * Either the item carries the flag itself, or it is a video whose media is found to be offline.
 * The other kinds depend on the flag alone.
 */
const isOffline = (item: SetlistItem) =>
  item._markedOffline === true || (item.kind === 'video' && isMediaAssetOffline(item.videoData))

/** Names carry their sign, as others read them; a row shows signs of its own. */
const signAtFront = /^(?:\p{Extended_Pictographic}\uFE0F?)+\s*/u

/**
 * Asks again at the click, not at the drawing, so an item whose media has gone since then gives a
 * message and is not launched.
 */
const launch = (item: SetlistItem) =>
  pressOnce(() => {
    if (isOffline(item)) void showAlert(`⚠️ "${item.name}" está fuera de línea o fue eliminado.`)
    else triggerMasterEventItem(item, { goLive: true, stay: true })
  })

const tool = (sign: string, title: string, run: () => void) => html`
  <button class="btn quiet square small" title=${title} aria-label=${title} @click=${run}>${sign}</button>
`

export function setlistRow(item: SetlistItem, index: number) {
  // An item without a kind is treated as a scene.
  const { id = '', name, kind = 'preset' } = item
  const isGone = isOffline(item)
  // Offline wins: a row that is muted is not marked as on air as well.
  const isOnAir = !isGone && isSetlistItemCurrentlyOnAir(item)
  const [sign, kindName] = kinds[kind]
  // A name such as '🎵 3. Santo' gives the sign '🎵' and the name 'Santo': first the signs at the
  // front go, then a number with its dot. A name without a sign takes that of its kind, and one
  // with nothing left becomes 'Ítem'. The tooltip keeps the full name.
  return listRow({
    id,
    number: index + 1,
    sign: signAtFront.exec(name)?.[0].trim() ?? sign,
    name: name.replace(signAtFront, '').replace(/^\d+\.\s*/, '') || 'Ítem',
    title: `${kindName} · ${name}\n1 Clic: Ir a la pestaña correspondiente y ver Previo · Doble Clic o ▶ Vivo: Lanzar al aire`,
    tools: [
      tool('↑', 'Subir', () => stepSetlistItem(id, -1)),
      tool('↓', 'Bajar', () => stepSetlistItem(id, 1)),
      tool('✕', 'Quitar del Setlist', () => removeSetlistItem(id)),
    ],
    end: html`
      <button
        class="btn small square launch ${isOnAir ? 'on-air' : ''}"
        title=${isOnAir ? '● AIRE' : '▶ Vivo'}
        aria-label=${isOnAir ? '● AIRE' : '▶ Vivo'}
        @click=${launch(item)}
      >
        ${isOnAir ? '●' : '▶'}
      </button>
    `,
    marks: { 'on-air': isOnAir, muted: isGone },
  })
}
