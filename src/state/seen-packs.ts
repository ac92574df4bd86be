import { store } from './store'
import { readTexts } from './stored-values'

const SEEN_PACKS_STORAGE_KEY = 'zolvavj_seen_gallery_packs_v1'

/** The online style packs that the operator has seen by id; all others are news. */
export const getSeenGalleryPackIds = (): Set<string> => new Set(readTexts(store, SEEN_PACKS_STORAGE_KEY))
