import { html } from 'lit-html'
import { findSoundOutputs } from '#live/captures/sound-outputs'
import { fold } from '#ui/controls/fold'
import { label } from '#ui/controls/label'
import { soundDevice, soundDeviceName } from '#ui/controls/sound-device'

/** What the operator hears alone, and what the hall hears. */
export const soundDevices = () =>
  fold(
    {
      key: 'zolvavj_sound_devices',
      title: '🎧 Salidas de audio:',
      summary: `Cue ${soundDeviceName('preview')} · VIVO ${soundDeviceName('program')}`,
    },
    html`
      ${soundDevice('pvwAudioDeviceSelect', '🎧 Audio Previo (Cue):', 'preview')}
      ${soundDevice('pgmAudioDeviceSelect', '🔊 Audio Program (VIVO):', 'program')}
      <button class="btn small" id="refreshAudioDevicesBtn" @click=${() => findSoundOutputs(true)}>
        ${label('🔄 Detectar Todas')}
      </button>
    `,
  )
