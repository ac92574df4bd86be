import type { AutomationEventName } from '#model/control/automation-records'

/** When a rule sends its cue. */
export const AUTOMATION_TRIGGER_OPTIONS: readonly (readonly [event: AutomationEventName, text: string])[] = [
  ['on_video_end', '🏁 Al terminar un Video en VIVO (sin Loop)'],
  ['on_video_start', '🎬 Al lanzar un Video / Loop a VIVO'],
  ['on_audio_start', '🎵 Al lanzar Música / Audio sobre Loop'],
  ['on_audio_end', '🔇 Al finalizar Música / Audio'],
  ['on_image_start', '🖼 Al lanzar una Imagen a VIVO'],
  ['on_live_cam_start', '📹 Al lanzar Cámara / NDI / Captura a VIVO'],
  ['on_take_preset', '🌌 Al cruzar un Preset / Fondo a VIVO (Take)'],
  ['on_song_start', '📖 Al proyectar Canción / Texto / Cita Bíblica'],
  ['on_song_slide', '⏭ Al cambiar de Slide en Canción / Cita'],
  ['on_song_close', '🧹 Al cerrar Canción / Cita (ESC)'],
  ['on_pres_start', '📊 Al proyectar Presentación (PPTX / PDF)'],
  ['on_pres_slide', '⏭ Al cambiar Diapositiva en Presentación'],
  ['on_pres_close', '🧹 Al cerrar Presentación'],
  ['on_overlay_on', '💬 Al encender un Overlay'],
  ['on_overlay_off', '💬 Al apagar un Overlay'],
  ['on_logo_on', '🎬 Al entrar a "Ir a Logo"'],
  ['on_logo_off', '🎬 Al salir de "Ir a Logo"'],
  ['on_blackout_on', '⬛ Al activar "Ir a Negro" (Blackout ON)'],
  ['on_blackout_off', '☀️ Al salir de "Ir a Negro" (Blackout OFF)'],
  ['on_flash', '⚡ Al disparar Flash Blinder'],
]
