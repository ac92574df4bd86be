import type { CueCategory } from '#control/cues/catalogue'
import type { Alternative } from '#ui/controls/choice'

/** What can be fired, as its tabs say. */
export const cueTabs: readonly Alternative<CueCategory>[] = [
  ['favorites', '⭐ Favoritos{ Rápidos}'],
  ['setlist', '📅 {Evento / }Setlist'],
  ['overlays', '💬 Overlays'],
  ['loops', '🌌 {Loops & }Fondos'],
  ['videos', '🎬 {Media (}Videos{)}'],
  ['audio', '🎵 Audio'],
  ['images', '🖼 Imágenes'],
  ['carousels', '📢 Anuncios'],
  ['presentations', '📊 Presentaciones'],
  ['songs', '🎵 Canciones'],
  ['texts', '📝 Textos'],
  ['bible', '📖 Biblia'],
]
