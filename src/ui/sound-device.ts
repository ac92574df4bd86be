/*
 * Draws the select for a sound output and names the chosen device in short. Both read the choice
 * from the state field that belongs to the kind of sound, where an empty string is the system's
 * default, and look it up in the list of present devices.
 */
import { html, type TemplateResult } from 'lit-html'
import { chooseSoundOutput, type SoundFor, soundFields, soundOutputs } from '#live/captures/sound-outputs'
import { state } from '#state/state'
import { label } from './label'

/** Where sound goes. A device that is not there keeps its place, and says so. */
export function soundDevice(id: string, text: string, soundFor: SoundFor): TemplateResult {
  const chosen = state[soundFields[soundFor]]
  // A chosen device that is absent gets an option of its own below; otherwise the select would
  // show another one as chosen.
  const isMissing = chosen !== '' && !soundOutputs.list.some(({ deviceId }) => deviceId === chosen)
  const option = (value: string, name: string) =>
    html`<option value=${value} .selected=${value === chosen}>${name}</option>`
  return html`
    <label class="sound-device">
      <span>${label(text)}</span>
      <select
        class="field small"
        id=${id}
        @change=${({ target }: Event) => chooseSoundOutput(soundFor, (target as HTMLSelectElement).value)}
      >
        ${option('', 'Por defecto del sistema')}
        ${soundOutputs.list.map((device, index) => option(device.deviceId, device.label || `Salida de Audio #${index + 1}`))}
        ${isMissing ? option(chosen, '⚠ No está conectada') : ''}
      </select>
    </label>
  `
}

/** The chosen device in a few words. */
export const soundDeviceName = (soundFor: SoundFor): string => {
  const chosen = state[soundFields[soundFor]]
  if (!chosen) return 'Sistema'
  // A present device with an empty label also ends in the warning text here, while the select
  // numbers it.
  return soundOutputs.list.find(({ deviceId }) => deviceId === chosen)?.label || '⚠ No está conectada'
}
