import { newId } from '#model/basics/chance'
import type { Song, SongType } from '#model/songs/worship-records'

/** What "+ Crear" starts with. */
export const newSong = (type: SongType): Song => ({
  id: newId(type === 'text' ? 'txt' : 'song'),
  title: type === 'text' ? 'NUEVO TEXTO / LECTURA' : 'NUEVA CANCIÓN',
  author: '',
  key: '',
  bpm: '',
  defaultThemeId: '',
  slides: [
    {
      tag: type === 'text' ? 'PUNTO 1' : 'VERSO 1',
      text: 'ESCRIBÍ AQUÍ LA PRIMERA DIAPOSITIVA\nSEGUNDA LÍNEA DEL SLIDE',
      isBlank: false,
      metaTags: {},
    },
  ],
})
