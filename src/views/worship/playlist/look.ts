/*
 * Keeps the playlist's layout and size, read from the store once at load. Each setter changes the
 * shared object, stores the value and only then raises 'worship', so listeners find it in place.
 */
import { clamp } from '#model/basics/arithmetic'
import { raise } from '#state/hub'
import { store } from '#state/store'

type ListOrGrid = 'list' | 'grid'

const VIEW = 'zolvavj_wp_view_v60'
const SCALE = 'zolvavj_wp_scale_v60'

/**
 * Any view but 'grid' means list. Without a usable number the scale is 1; a stored "3" becomes
 * 1.45.
 */
const kept = {
  view: store.text(VIEW) === 'grid' ? 'grid' : 'list',
  scale: clamp(Number(store.text(SCALE)) || 1, 0.8, 1.45),
}

/** How the playlist is laid out, and how large. */
export const look = kept as Readonly<{ view: ListOrGrid; scale: number }>

export function setView(view: ListOrGrid): void {
  kept.view = view
  store.write({ [VIEW]: view })
  raise('worship')
}

export function setScale(scale: number): void {
  kept.scale = scale
  store.write({ [SCALE]: String(scale) })
  raise('worship')
}
